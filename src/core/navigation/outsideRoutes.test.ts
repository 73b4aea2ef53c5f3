import { outsideRoute } from './outsideRoutes';

jest.mock('../host/ownPages', () => ({ isOwnPage: (url: string) => url.startsWith('https://zorvik.test/') }));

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
  ['TwoStepVerify', {}, undefined],
  ['DevPage', {}, undefined],
  ['link', { url: 'https://evil.test/' }, undefined],
  ['constructor', {}, undefined],
  [{ name: 'Deposit' }, {}, undefined],
])('from outside %j with %j leads to %j', (name, params, expected) => {
  expect(outsideRoute(name, params)).toEqual(expected);
});
