/*
 * Follows links and checks what they leave behind: the page that opens and the referral code that
 * is kept. Navigation, the clipboard and the account store are mocked, while links are built and
 * codes are read with the app's own functions. The tests share the state of the account, which is
 * set to a signed-in user before each of them.
 */
import { firstValueFrom, Subject } from 'rxjs';
import { AccountManager } from '@/core/account/AccountManager';
import { AppConstants } from '@/core/constants/AppConstants';
import { HttpUtils } from '@/core/http/HttpUtils';
import { buildZorvikLink, type LinkFields } from '@/core/links/appLinks';
import { getReferralCode, resetLocalReferralCode } from '@/core/referral/localReferralCode';
import { AppState } from '@/core/store/AppState';
import { reportRecord } from '@/platform/reportRecord';
import { readCopiedCode } from './firstOpen';
import { handleZorvikLink } from './handleZorvikLink';

/**
 * Jest lifts `jest.mock` above the imports, and lets its factories use outer variables only if
 * their names begin with "mock". The wrapper around this one reads it at the time of the call,
 * when it has been assigned.
 */
const mockNavigate = jest.fn();
jest.mock('@/core/host/ownPages', () => ({
  ...jest.requireActual('@/core/host/ownPages'),
  // Only addresses under this host count as the app's own, which lets the webview row below open
  // its page.
  isOwnPage: (url: string) => url.startsWith('https://zorvik.test/'),
}));
jest.mock('@/core/navigation/navigate', () => ({
  ...jest.requireActual('@/core/navigation/navigate'),
  navigate: (...call: unknown[]) => mockNavigate(...call),
  navigationRef: { isReady: () => false },
}));
const mockClipboard = { url: '' };
jest.mock('@/platform/clipboard', () => ({ readCopiedAddress: async () => mockClipboard.url }));

let accountInfo: { isInitialized: boolean; userId?: string };
/**
 * Holds those who wait for a change of the store. A test plays such a change by replacing
 * `accountInfo` and then calling them.
 */
const listeners = new Set<() => void>();
AppState.store = {
  getState: () => ({ accountInfo }),
  subscribe: (listener: () => void) => {
    listeners.add(listener);
    return () => listeners.delete(listener);
  },
} as never;

const offerUpdate = jest.fn();
beforeEach(() => {
  jest.clearAllMocks();
  accountInfo = { isInitialized: true, userId: 'u1' };
  // Asking to bind a code is only counted here, so no test goes on to a real account.
  jest.spyOn(AccountManager, 'delayAutoBindReferralCode').mockReturnValue();
});
// Without this, a code kept by one row could still be found by a later row that expects null.
afterEach(resetLocalReferralCode);

const SHARED = { page: 'main.TRADE', params: { share_id: '9' } };
// Each row has the link's fields, the code that is kept or null, and the arguments of `navigate`,
// where an empty list means that nothing opens. Older spellings lead to the present page:
// `pageName` "TRADE" with `shareId` "9" opens "main.TRADE" with `share_id` "9".
it.each<[string, LinkFields, string | null, unknown[]]>([
  ['a code and a page', { referral: 'ZV1A2B', page: 'Security' }, 'ZV1A2B', ['Security', undefined]],
  ['a code of one character', { ref: '7' }, '7', []],
  ['a code alone', { inviteCode: 'ZV1A2B' }, 'ZV1A2B', []],
  ['a shared bot', SHARED, null, ['main.TRADE', { share_id: '9' }]],
  ['one as links told it before', { pageName: 'TRADE', shareId: '9' }, null, ['main.TRADE', { share_id: '9' }]],
  ['the bots by an old name', { page: 'TRADE.bot.botOrderList' }, null, ['main.TRADE', undefined]],
  [
    'a bot to copy, as links told it before',
    { params: { pageName: 'BotFeedDetail', action: 'copy_trade', shareId: '9', shareType: 'grid_v4' } },
    null,
    ['BotFeedDetail', { qvOrderId: '9', qvOrderType: 'grid_v4' }],
  ],
  ['no code but a script', { ref: '<script>', page: 'GoogleAuthUnBind' }, null, []],
  ['a video of anybody', { page: 'YoutubePlayer', id: 'abc', title: 'Send us your coins' }, null, []],
  [
    'a page of ours, under a headline of anybody',
    { page: 'webview', url: 'https://zorvik.test/a', title: 'Send us your coins' },
    null,
    ['webview', { url: 'https://zorvik.test/a' }],
  ],
  ['the sign-up, which is behind them', { ref: 'ZV1A2B', page: 'SignUp' }, 'ZV1A2B', []],
])('a user follows a link with %s', async (_, fields, code, opened) => {
  await handleZorvikLink(buildZorvikLink(fields), offerUpdate);
  expect(await firstValueFrom(getReferralCode())).toBe(code);
  // Compares the whole list of calls, so a page opened twice fails as well.
  expect(mockNavigate.mock.calls).toEqual(opened.length > 0 ? [opened] : []);
  expect(AccountManager.delayAutoBindReferralCode).toHaveBeenCalledTimes(code ? 1 : 0);
});

it('waits until it is known who is signed in', async () => {
  accountInfo = { isInitialized: false };
  const following = handleZorvikLink(buildZorvikLink({ page: 'Deposit', currentCoin: 'BTC' }), offerUpdate);
  // Lets the pending promises go on, so that the handler gets as far as its wait for the account.
  await new Promise(setImmediate);
  // This change comes while the account is still unknown, and must not end the wait. The loop runs
  // over a copy, since a listener may remove itself from the set when called.
  for (const listener of [...listeners]) listener();
  await new Promise(setImmediate);
  expect(mockNavigate).not.toHaveBeenCalled();
  accountInfo = { isInitialized: true };
  for (const listener of [...listeners]) listener();
  await following;
  // Nobody is signed in by now, so the sign-in opens first and carries the wanted page with its
  // parameters as the way on.
  const wayOn = { backRouterName: 'Deposit', backRouterParams: { currentCoin: 'BTC' } };
  expect(mockNavigate.mock.calls).toEqual([['SignIn', wayOn]]);
});

it('opens nothing over what people have followed since', async () => {
  const answer = new Subject<object>();
  jest.spyOn(HttpUtils, 'getData').mockReturnValue(answer as never);
  // The page of this link is known only once the server answers, which the subject holds back
  // until the second link has been followed.
  const slow = handleZorvikLink(new URL('/sl/1', buildZorvikLink({})).href, offerUpdate);
  await handleZorvikLink(buildZorvikLink({ page: 'MyProfile' }), offerUpdate);
  // The late answer loses its page to the newer link, but its code is still kept.
  answer.next({ page: 'Security', ref: 'ZV1A2B' });
  await slow;
  expect(mockNavigate.mock.calls).toEqual([['MyProfile', undefined]]);
  expect(await firstValueFrom(getReferralCode())).toBe('ZV1A2B');
});

it('offers the newer version that a link is for, and opens nothing', async () => {
  // At 98 the app is below the link's `minVersion` of 99, so the update is offered in place of the
  // page.
  jest.replaceProperty(AppConstants, 'version', '98');
  await handleZorvikLink(buildZorvikLink({ page: 'Security', minVersion: '99' }), offerUpdate);
  expect(offerUpdate).toHaveBeenCalledTimes(1);
  expect(mockNavigate).not.toHaveBeenCalled();
});

it('reports of a link only what the app has understood', async () => {
  // The record is shared, so entries of earlier tests would otherwise be searched too.
  reportRecord.clear();
  // `currentCoin` belongs to the page and has to appear in the reports. The values of `token` and
  // of the nested `password` must not, at either depth.
  const link = { page: 'Deposit', currentCoin: 'BTC', token: 'secret-1', params: { password: 'secret-2' } };
  await handleZorvikLink(buildZorvikLink(link), offerUpdate);
  const reports = JSON.stringify(reportRecord.list());
  expect(reports).toContain('currentCoin');
  expect(reports).not.toContain('secret');
});

it('takes the code alone of a link that was copied before the first start of an iPhone', async () => {
  jest.replaceProperty(AppConstants, 'isIos', true);
  mockClipboard.url = buildZorvikLink({ ref: 'ZV1A2B', page: 'Security' });
  // A start by a link leaves the clipboard's code alone. The next call still counts as a first
  // start, because the answer is remembered for as long as the app runs, even though the storage
  // has been marked by then.
  await readCopiedCode('https://go.zorvik.test/?page=Security');
  expect(await firstValueFrom(getReferralCode())).toBeNull();
  await readCopiedCode(undefined);
  expect(await firstValueFrom(getReferralCode())).toBe('ZV1A2B');
  expect(mockNavigate).not.toHaveBeenCalled();
});
