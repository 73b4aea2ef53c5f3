/*
 * Runs entries of the remote configuration through `readAppRoute` and `openAppRoute` and looks at
 * where they end up. `openWebPage` stays real but calls the mocked `navigate`, so screens and our
 * own web pages are both seen there, while addresses that leave the app arrive at the mocked
 * `openURL`.
 */
import { openURL } from '@/platform/openURL';
import { Log } from '../log/Log';
import { fastReport } from '../reports/fastReport';
import { sandboxOrigin } from '../settings';
import { navigate } from './navigate';
import { openAppRoute, readAppRoute } from './openAppRoute';

jest.mock('@/platform/openURL', () => ({ openURL: jest.fn() }));
jest.mock('../reports/fastReport', () => ({ fastReport: jest.fn() }));
jest.mock('./navigate', () => ({ navigate: jest.fn() }));

beforeEach(() => jest.clearAllMocks());

/**
 * Has to be an address that `isOwnPage` accepts: any other goes to a browser tab, and `navigate`
 * would see no call.
 */
const PAGE = `${sandboxOrigin()}/page`;

// A type of 'video' wins over the name, so 'grids' opens the player. Both address fields of the
// withdrawal are dropped, though its coin stays. When the name itself is an address, it is opened
// and `params.url` is ignored.
test.each<[unknown, unknown[]]>([
  ['TrialFund', ['TrialFund', undefined]],
  ['TRADE', ['main.TRADE', undefined]],
  [{ name: 'main.MARKET', type: 'app' }, ['main.MARKET', undefined]],
  [PAGE, ['webview', { url: PAGE }]],
  [{ name: 'Deposit', params: { coin: 'BTC' }, report: { key: 'x' } }, ['Deposit', { coin: 'BTC' }]],
  [
    { name: 'withdraw', params: { currentCoin: 'BTC', assetAddress: {}, coinAddress: '1' } },
    ['withdraw', { currentCoin: 'BTC' }],
  ],
  [{ name: 'webview', params: { url: PAGE } }, ['webview', { url: PAGE }]],
  [{ name: 'grids', type: 'video', params: { id: 'abc' } }, ['YoutubePlayer', { id: 'abc' }]],
  [{ name: PAGE, params: { url: 'https://else.where' } }, ['webview', { url: PAGE }]],
])('an entry of the configuration, %j, opens %j', (entry, opened) => {
  const route = readAppRoute(entry);
  if (route) openAppRoute(route);
  // `toEqual` passes over the undefined `title` that `openWebPage` adds to the parameters.
  expect(jest.mocked(navigate).mock.calls).toEqual([opened]);
  expect(fastReport).toHaveBeenCalledTimes(1);
});

// Type 'browser' opens the name itself, 'link' opens its `url`. An unknown screen leaves just a
// warning, and an entry without a usable name is already refused by `readAppRoute`.
test('leads out of the app, or nowhere without a name', () => {
  openAppRoute({ name: PAGE, type: 'browser' });
  expect(openURL).toHaveBeenCalledWith(PAGE);
  openAppRoute({ name: 'link', params: { url: PAGE } });
  expect(openURL).toHaveBeenCalledTimes(2);
  const warn = jest.spyOn(Log, 'w').mockImplementation(() => {});
  openAppRoute({ name: 'PageOfAnotherVersion' });
  expect(warn).toHaveBeenCalledTimes(1);
  expect(navigate).not.toHaveBeenCalled();
  expect([undefined, '', null, {}, { params: {} }, 5].map(readAppRoute)).toEqual(Array(6).fill(undefined));
});
