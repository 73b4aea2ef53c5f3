/*
 * Checks which leftovers keep an account open and how much of a document number stays readable.
 * The rows of the first table build their account with a helper that turns short tuples into full
 * balance rows, and the result has to match in order as well as content. The second table calls
 * the masking directly.
 */
import type { BALANCE_TYPE_V2 } from '@/lib/balances/balanceRecords';
import { VIRTUAL_CURRENCY } from '@/lib/quotation/symbolData';
import type { Holdings } from './closing';
import { leftoversOf, maskedNumber } from './closing';

type Coins = Record<string, [available: string, price?: number, balanceType?: BALANCE_TYPE_V2]>;

/**
 * The total is passed in and not summed from the coins, so a row can hold 500 of an unpriced coin
 * while its total stays '0'.
 */
const holding = (totalInUSD: string, coins: Coins = {}, rest: Partial<Holdings> = {}): Holdings => {
  const rows = Object.entries(coins).map(([currency, [available, usdPrice, balanceType = 'TRADE']]) => {
    const names = { currency, currencyAlias: currency, fullName: currency };
    return { ...names, balanceType, usdPrice, available, frozen: '0', balance: available };
  });
  const traderBalances = rows.filter(({ balanceType }) => balanceType === 'TRADER_ACCOUNT');
  const exchangeBalances = rows.filter((row) => !traderBalances.includes(row));
  const balances = { exchangeBalances, traderBalances, total: { totalInUSD } };
  return { runningBots: 0, openOrders: 0, balances, ...rest };
};

// Money counts from 11 on: 10.5 gives an empty list, 11 gives 'money'. A priced coin counts only
// with type TRADE, an unpriced one with any type.
it.each([
  ['nothing', holding('0'), []],
  ['10.5 dollars', holding('10.5', { USDT: ['10.5', 1] }), []],
  ['11 dollars', holding('11', { USDT: ['11', 1] }), ['money']],
  ['a trace of a coin', holding('10.00001', { USDT: ['10', 1], BTC: ['0.0000000001', 60_000] }), ['coins']],
  ['a coin that is worth nothing', holding('0', { OLD: ['500', 0] }), []],
  ['a coin without a known price', holding('0', { NEW: ['500'] }), ['coins']],
  ['such a coin in the fund', holding('0', { NEW: ['500', undefined, 'DEPOSIT'] }), ['coins']],
  ['such a coin as margin', holding('0', { NEW: ['500', undefined, 'TRADER_ACCOUNT'] }), ['coins']],
  ['play money', holding('0', { [VIRTUAL_CURRENCY]: ['500', undefined, 'TRADER_ACCOUNT'] }), []],
  ['a trace of a coin in the fund', holding('0.1', { BTC: ['0.000001', 60_000, 'DEPOSIT'] }), []],
  ['the last dollars', holding('0.42', { USD: ['0.42', 1], ETH: ['0', 3000] }), []],
  [
    'everything',
    holding('5000', { ETH: ['1', 3000] }, { runningBots: 2, openOrders: 1 }),
    ['bots', 'orders', 'coins', 'money'],
  ],
])('an account with %s is kept open by %j', (_, holdings, expected) => {
  expect(leftoversOf(holdings)).toEqual(expected);
});

// With two characters, showing the first and last would hide nothing, so 'A1' is masked whole.
// 'A12' is the shortest that keeps its ends.
it.each([
  [undefined, '******'],
  ['A1', '******'],
  ['A12', 'A*2'],
  ['D12345', 'D****5'],
])('of the number %s people see %s', (number, expected) => {
  expect(maskedNumber(number)).toBe(expected);
});
