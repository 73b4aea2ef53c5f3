/*
 * Checks where a press on a banner leads, by replacing navigation, sign-in, browser tab, URL
 * opening and reporting with mocks and looking at which of them ran. A row of the first table
 * gives openBanner an entry, a banner and an account, and names the mock that must be called with
 * its arguments. The steps in between, such as reading the KYC level, aren't mocked here, so a row
 * covers the path from the press to the mock. The other tests cover the name read aloud for a
 * banner and the choice of a banner by language.
 */
import type { AccountInfo } from '@/core/account/accountInfo';
import { gotoSignInOrSignUp } from '@/core/account/gotoSignIn';
import { navigate } from '@/core/navigation/navigate';
import { ReportManager } from '@/core/reports/ReportManager';
import { sandboxOrigin } from '@/core/settings';
import { openBrowserTab } from '@/platform/browserTab';
import { openURL } from '@/platform/openURL';
import { type Banner, type BannerEntry, bannerOf } from './banners';
import { bannerTarget } from './bannerTarget';
import { openBanner } from './openBanner';

// Jest lifts these calls above the imports, so openBanner already gets the mocks when it loads.
jest.mock('@/core/account/gotoSignIn', () => ({ gotoSignInOrSignUp: jest.fn() }));
jest.mock('@/core/navigation/navigate', () => ({ navigate: jest.fn() }));
jest.mock('@/platform/browserTab', () => ({ openBrowserTab: jest.fn() }));
jest.mock('@/platform/openURL', () => ({ openURL: jest.fn() }));
jest.mock('@/core/reports/ReportManager', () => ({ ReportManager: { report: jest.fn() }, DATA_REPORT_CHANNEL: {} }));

const guest = {} as AccountInfo;
const user = (kycLevel: number) => ({ userId: '1', kycData: { kycLevel } }) as AccountInfo;
/**
 * Signed in but without KYC data, so openBanner has no level to judge by and lets the banner open.
 */
const stranger = { userId: '1' } as AccountInfo;

const image = 'https://pictures/1.png';
const link = `${sandboxOrigin()}/news`;
const foreign = 'https://other.test/news';
const deposit = 'https://zorvik.test/en-US/signature_dw/deposit?utm_source=app_us_banner&from_app=1';

/**
 * The first item is the mock that must run, the rest are its arguments. A row with undefined
 * instead expects that nothing opens.
 */
type Opened = [open: unknown, ...args: unknown[]];

test.each<[string, Partial<BannerEntry>, Omit<Banner, 'image'>, AccountInfo, Opened | undefined]>([
  ['a screen', {}, { app: 'CreateBot', link }, guest, [navigate, 'CreateBot', {}]],
  [
    'a screen with its origin',
    {},
    { app: 'CommunityGroup' },
    guest,
    [navigate, 'CommunityGroup', { from_app: 'banner' }],
  ],
  ['a screen that is not there', {}, { app: 'Casino', link, linkType: 'browser' }, guest, [openURL, link]],
  ['a page in the app', {}, { link, linkType: 'webview' }, guest, [navigate, 'webview', { url: link }]],
  ['a page of others', {}, { link: foreign, linkType: 'webview' }, guest, [openBrowserTab, foreign]],
  ['an unknown way', {}, { link, linkType: 'pigeon' }, guest, undefined],
  ['a video', {}, { ytbVideo: { id: 'v1' } }, guest, [navigate, 'YoutubePlayer', { id: 'v1' }]],
  ['without the user that it needs', { requireKYC: true }, { app: 'CreateBot' }, guest, [gotoSignInOrSignUp]],
  [
    'without the identity that it needs',
    { requireKYC: true },
    { app: 'CreateBot' },
    user(1),
    [navigate, 'KycResultPage'],
  ],
  [
    'while the identity is not known',
    { requireKYC: true },
    { app: 'CreateBot' },
    stranger,
    [navigate, 'CreateBot', {}],
  ],
  ['the deposit of the web site', {}, { link: deposit }, user(1), [navigate, 'KycResultPage', { autoStart: true }]],
])('%s', (_, entry, target, account, opened) => {
  // The mocks are shared by the rows, so calls of an earlier row would otherwise be counted here.
  jest.clearAllMocks();
  openBanner({ id: 'b1', ...entry }, { image, ...target }, account);
  // For undefined, `open` is undefined too and equals none of the ways, so each must have 0 calls.
  const [open, ...args] = opened ?? [];
  for (const way of [navigate, openURL, openBrowserTab, gotoSignInOrSignUp]) {
    expect(jest.mocked(way as jest.Mock).mock.calls.length).toBe(way === open ? 1 : 0);
  }
  // A row that names only a mock, such as the one for sign-in, checks the call but not its
  // arguments.
  if (args.length) expect(open).toHaveBeenCalledWith(...args);
  expect(ReportManager.report).toHaveBeenCalledWith('app_banner_click_b1', { from_app: 'b1' }, 'all');
});

test.each<[string | undefined, Omit<Banner, 'image'>]>([
  ['home_opens_dollars', { link: deposit }],
  ['other.test', { link: foreign }],
  [undefined, { app: 'Settings', link: foreign }],
])('people who listen hear "%s"', (name, target) => {
  // `String` takes the place of the translator, so a message key comes back as it is.
  expect(bannerTarget({ image, ...target }, String)).toBe(name);
});

test('a language with a region has its own banners', () => {
  // Banners are keyed with an underscore, while the locale has a hyphen. A language without a
  // banner gets none, even though English has one.
  const entry = { id: 'b1', info: { en: { image: 'en' }, zh_TW: { image: 'tw' } } };
  expect(bannerOf(entry, 'zh-TW')?.image).toBe('tw');
  expect(bannerOf(entry, 'de')).toBeUndefined();
});
