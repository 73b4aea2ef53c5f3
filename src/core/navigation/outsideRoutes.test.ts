/*
 * Pins down which screens and parameters may come from a link, and how a link is written for a
 * screen. `outsideRoute` turns a name and loose parameters into a route or undefined; `linkTo`
 * goes the other way, from a screen of the app to a query string or undefined.
 */
import { linkTo, outsideRoute } from './outsideRoutes';

// Fixes which addresses count as our own, so the 'webview' rows depend on no host configuration.
jest.mock('../host/ownPages', () => ({ isOwnPage: (url: string) => url.startsWith('https://zorvik.test/') }));

// Parameters that a screen doesn't take from outside are dropped and the screen still opens: a
// withdrawal loses its address and amount, and a blank coin for 'Deposit' vanishes. Where a
// parameter is needed, a missing or malformed one refuses the whole route: 'BotDetail' wants both
// an id and a type, and neither '..' nor 201 letters pass as an id. Values are also converted:
// position '1' becomes 1, order id 7 becomes '7', and base 'ETH' without a quote becomes
// 'ETH/USD'.
it.each<[unknown, unknown, unknown]>([
  ['main.MARKET', { x: 1 }, { name: 'main.MARKET' }],
  ['ACCOUNT', undefined, { name: 'main.ACCOUNT' }],
  ['Deposit', { currentCoin: 'BTC', onDone: 'x' }, { name: 'Deposit', params: { currentCoin: 'BTC' } }],
  ['withdraw', { assetAddress: 'theirs', amount: '5' }, { name: 'withdraw' }],
  ['Security', { cancel: 1 }, { name: 'Security' }],
  [
    'webview',
    { url: 'https://zorvik.test/a', title: 'A', injectedJavascript: 'steal()' },
    { name: 'webview', params: { url: 'https://zorvik.test/a', title: 'A' } },
  ],
  ['webview', { url: 'https://evil.test/' }, undefined],
  ['webview', undefined, undefined],
  ['CoinMarket', { symbol: 'BTC/USD', enableIndexPrice: true }, { name: 'CoinMarket', params: { symbol: 'BTC/USD' } }],
  ['CoinMarket', { base: 'ETH' }, { name: 'CoinMarket', params: { symbol: 'ETH/USD' } }],
  ['CoinMarket', { base: 'ETH', quote: 'BTC' }, { name: 'CoinMarket', params: { symbol: 'ETH/BTC' } }],
  ['CoinMarket', {}, undefined],
  ['HistoryOrder', { position: '1' }, { name: 'HistoryOrder', params: { position: 1 } }],
  [
    'BotDetail',
    { orderId: 7, orderType: 'grid_v4', orderInfo: {}, fromCopyTrade: true },
    { name: 'BotDetail', params: { orderId: '7', orderType: 'grid_v4' } },
  ],
  [
    'BotDetail',
    { qv_order_id: '7', qv_order_type: 'aip' },
    { name: 'BotDetail', params: { qv_order_id: '7', qv_order_type: 'aip' } },
  ],
  ['BotDetail', { orderId: '7' }, undefined],
  [
    'BotFeedDetail',
    { qvOrderId: '7', qvOrderType: 'grid_v4', defaultIndex: '1', messageId: 'm1', screen: 'own' },
    { name: 'BotFeedDetail', params: { qvOrderId: '7', qvOrderType: 'grid_v4', defaultIndex: 1, messageId: 'm1' } },
  ],
  ['BotDetail', { orderId: '..', orderType: 'grid_v4' }, undefined],
  ['KolPage', { kolUserId: 'x'.repeat(201) }, undefined],
  ['Deposit', { currentCoin: ' ' }, { name: 'Deposit' }],
  ['TwoStepVerify', {}, undefined],
  ['DevPage', {}, undefined],
  ['link', { url: 'https://evil.test/' }, undefined],
  ['constructor', {}, undefined],
  [{ name: 'Deposit' }, {}, undefined],
])('from outside %j with %j leads to %j', (name, params, expected) => {
  expect(outsideRoute(name, params)).toEqual(expected);
});

// Functions can't travel in a link, so `onDone` is left out. A market's record shrinks to its
// name, with the slash written as %2F, and a bare tab name gets its full path. 'TwoStepVerify' has
// no link, just as `outsideRoute` refuses it.
it.each<[string, object | undefined, string | undefined]>([
  ['Deposit', { currentCoin: 'ETH', onDone: () => {} }, '/?page=Deposit&currentCoin=ETH'],
  ['CoinMarket', { symbol: { symbol: 'BTC/USD', base: 'BTC', precision: 2 } }, '/?page=CoinMarket&symbol=BTC%2FUSD'],
  ['MARKET', undefined, '/?page=main.MARKET'],
  ['TwoStepVerify', { cancel: () => {} }, undefined],
])('the link to %s with %j is %s', (name, params, expected) => {
  expect(linkTo(name, params)).toBe(expected);
});
