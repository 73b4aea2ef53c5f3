import type { Holdings } from './closing';
import { leftoversOf, maskedNumber } from './closing';

type Coins = Record<string, [available: string, price?: number]>;

const holding = (totalInUSD: string, coins: Coins = {}, rest: Partial<Holdings> = {}): Holdings => {
  const balances = Object.entries(coins).map(([base, [available, USDPrice]]) => ({ base, available, USDPrice }));
  // Only the fields that count.
  const trade = { balances } as unknown as Holdings['balances']['trade'];
  return { runningBots: 0, openOrders: 0, balances: { trade, total: { totalInUSD } }, ...rest };
};

it.each([
  ['nothing', holding('0'), []],
  ['10.5 dollars', holding('10.5', { USDT: ['10.5', 1] }), []],
  ['11 dollars', holding('11', { USDT: ['11', 1] }), ['money']],
  ['a trace of a coin', holding('10.00001', { USDT: ['10', 1], BTC: ['0.0000000001', 60_000] }), ['coins']],
  ['a coin that is worth nothing', holding('0', { OLD: ['500', 0] }), []],
  ['a coin without a known price', holding('0', { NEW: ['500'] }), ['coins']],
  ['the last dollars', holding('0.42', { USD: ['0.42', 1], ETH: ['0', 3000] }), []],
  [
    'everything',
    holding('5000', { ETH: ['1', 3000] }, { runningBots: 2, openOrders: 1 }),
    ['bots', 'orders', 'coins', 'money'],
  ],
])('an account with %s is kept open by %j', (_, holdings, expected) => {
  expect(leftoversOf(holdings)).toEqual(expected);
});

it.each([
  [undefined, '******'],
  ['A1', '******'],
  ['A12', 'A*2'],
  ['D12345', 'D****5'],
])('of the number %s people see %s', (number, expected) => {
  expect(maskedNumber(number)).toBe(expected);
});
