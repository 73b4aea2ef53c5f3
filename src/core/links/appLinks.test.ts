/*
 * Checks how addresses are read, refused, written, and turned into page parameters or a browser
 * address. The tables give `parseZorvikLink` and `leadsIntoApp` the same text, so both must agree
 * on what counts as a link. One copy of the module serves all tests but the browser one, which
 * loads its own. The import here is of types only, so it doesn't load the module before the
 * settings are in place.
 */
import type * as Links from './appLinks';

const SETTINGS = {
  EXPO_PUBLIC_USE_BETA: '',
  EXPO_PUBLIC_APP_LINK_HOSTS: 'go.zorvik.test,old.zorvik.test',
  EXPO_PUBLIC_HOST_SHARE_V2: 'https://bots.zorvik.test',
  EXPO_PUBLIC_HOST_ACCOUNTS_WEB_V2: 'https://accounts.zorvik.test',
  EXPO_PUBLIC_HOST_WEB_V2: 'https://www.zorvik.test',
  EXPO_PUBLIC_HOST_API_V2: 'https://api.zorvik.test',
};

/** The module under test, loaded as in a production build on a phone. */
let links: typeof Links;
beforeAll(() => {
  // This has to come before `require`, because `linkHosts` builds its list of shared addresses
  // once, while it loads.
  jest.replaceProperty(process, 'env', { ...process.env, ...SETTINGS });
  jest.isolateModules(() => {
    links = require('./appLinks');
  });
});
afterAll(() => jest.restoreAllMocks());

const GO = 'https://go.zorvik.test';
const encoded = (params: object) => encodeURIComponent(JSON.stringify(params));

describe('a link', () => {
  // `%7Bnot` decodes to `{not`, which isn't JSON: the parameters are lost, but the page stays.
  // `a%2Fb` is matched while still encoded and decoded afterwards, so its slash doesn't cut the id
  // short.
  it.each<[string, object]>([
    [`${GO}/?url=https%3A%2F%2Fa.test&page=Deposit&params=${encoded({ currentCoin: 'BTC' })}`, { page: 'Deposit' }],
    ['https://old.zorvik.test/?ref=ABC&pageName=Market', { ref: 'ABC', pageName: 'Market' }],
    [`${GO}/p?ref=ABC&pageName=CoinMarket&base=BTC`, { ref: 'ABC', pageName: 'CoinMarket', base: 'BTC' }],
    [`${GO}/?page=Deposit&params=%7Bnot`, { page: 'Deposit', params: undefined }],
    [`${GO}/?page=Deposit&params=${encoded([1])}`, { page: 'Deposit', params: undefined }],
    ['https://accounts.zorvik.test/en/signup?ref=ZV1', { page: 'SignUp', ref: 'ZV1' }],
    ['https://bots.zorvik.test/share-bot/grid/a%2Fb?inviteCode=ZV1', { share_id: 'a/b', inviteCode: 'ZV1' }],
    ['https://bots.zorvik.test/share-bot/grid/%E0%A4', { share_id: '%E0%A4' }],
    ['https://www.zorvik.test/en-US/copy-bot/grid_v4/7', { page: 'BotFeedDetail', qvOrderId: '7', from: 'share' }],
  ])('%s is read', async (link, fields) => {
    expect(await links.parseZorvikLink(link)).toMatchObject(fields);
    expect(links.leadsIntoApp(link)).toBe(true);
  });

  // The whole origin must match: another scheme, a longer host or a known host in front of `@`
  // isn't enough. The blog address has a known origin but an ordinary path, and the last one has
  // no query.
  it.each([
    '',
    'Deposit',
    'http://go.zorvik.test/?page=Deposit',
    'https://go.zorvik.test.evil.test/?page=Deposit',
    'https://go.zorvik.test@evil.test/?page=Deposit',
    'https://api.zorvik.test/?page=Deposit',
    'zorvik://go.zorvik.test/?page=Deposit',
    'https://www.zorvik.test/en-US/blog/?page=Deposit',
    `${GO}/`,
  ])('is not "%s"', async (text) => {
    expect(await links.parseZorvikLink(text)).toBeNull();
    expect(links.leadsIntoApp(text)).toBe(false);
  });

  it('is read as it was written, and leaves out what is empty', async () => {
    // Unless escaped, the `&` and `=` in the note would split the query.
    const params = { currentCoin: 'BTC', note: 'a&b=c' };
    const link = links.buildZorvikLink({ page: 'Deposit', params, source: '', minVersion: undefined });
    expect(await links.parseZorvikLink(link)).toEqual({ link, page: 'Deposit', params });
    expect(links.buildZorvikLink({})).toBe(`${GO}/?`);
  });
});

it('is whatever address the app was opened with in a browser', async () => {
  // `doMock` affects only modules loaded after it, so `links` keeps the start address it was
  // loaded with.
  jest.doMock('@/platform/startAddress', () => ({ pageOrigin: () => 'https://app.zorvik.test' }));
  let inBrowser = links;
  jest.isolateModules(() => {
    inBrowser = require('./appLinks');
  });
  const link = 'https://app.zorvik.test/p?pageName=Market';
  expect(await inBrowser.parseZorvikLink(link)).toMatchObject({ pageName: 'Market' });
});

it('gives a page the parameters that the link names, and the fields that only it can know', () => {
  // `source` is in both places, and the one in `params` wins: `mail`, not `sms`. `page` and
  // `title` describe the link and are dropped.
  const link = { page: 'X', url: 'https://a.test', title: 'T', params: { source: 'mail' }, source: 'sms', coin: 'BTC' };
  const params = { source: 'mail', coin: 'BTC', url: 'https://a.test' };
  expect(links.getZorvikLinkAppParams(link)).toEqual(params);
  expect(links.getZorvikLinkAppParams(null)).toEqual({});
});

it.each([
  [{ url: 'https://a.test/?ref=1', ref: '2', source: 'x' }, false, 'https://a.test/?ref=1&source=x'],
  [{ url: 'https://a.test/', mUrl: 'https://m.test/', source: 'x' }, true, 'https://m.test/?source=x'],
  [{ url: 'https://a.test/', mUrl: 'https://m.test/', title: 'T' }, true, 'https://a.test/'],
  [{ url: 'no address', source: 'x' }, false, 'no address'],
])('%j in a browser, of a phone: %s', (link, mobile, address) => {
  expect(links.getZorvikLinkWebUrl(link, mobile)).toBe(address);
});
