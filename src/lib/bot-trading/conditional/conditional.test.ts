import { BTC_USDT } from '@/lib/trade/api/testing';
import { SLProProcessor } from './SLProProcessor';
import { SmartTradeMarketProcessor, SmartTradeProcessor } from './SmartTradeProcessor';
import { TrailingBuySellProcessor } from './TrailingBuySellProcessor';
import { TrailingStopProcessor } from './TrailingStopProcessor';

const $st = (key: string, values: object = {}) => [key, ...Object.values(values)].join(' ');
const range = (min = 0, max = 0) => ({ min, max });
const symbol = {
  ...BTC_USDT,
  precision: 2,
  precisionCost: 2,
  amount: 4,
  limit: {
    amount: range(0.01, 1000),
    price: range(),
    cost: range(5),
    spending: range(5, 5000),
    dumping: range(0.01, 10),
  },
} as typeof BTC_USDT;
const textOf = (error: { field: string; text: string } | undefined) => error && `${error.field}: ${error.text}`;

test.each([
  [{}, undefined],
  [{ available: '299.99' }, 'amount: trade_error_balance_not_enough'],
  [{ available: '4.99' }, 'amount: trade_error_balance_below_least'],
  [{ side: 'sell', available: '3' }, undefined],
  [{ side: 'sell', available: '2.9999' }, 'amount: trade_error_balance_not_enough'],
  [{ amount: '0.04' }, 'amount: trade_error_low_amount 0.05 BTC'],
  // An empty field isn't an error.
  [{ amount: '', price: '', available: '0' }, undefined],
] as const)('a stop limit of 3 at 100 with %o', (change, expected) => {
  const form = { symbol, side: 'buy', trigger: '95', price: '100', amount: '3', available: '300', ...change } as const;
  expect(textOf(SLProProcessor.errorOf(form, $st))).toBe(expected);
});

const trade = { symbol, price: '100', trigger: '125', stopLoss: '90', amount: '1', available: '100', latest: '110' };

test.each([
  [{}, undefined],
  [{ trailing: '20' }, undefined],
  [{ trailing: '21' }, 'trailing: trailing_percent_need_be_lower 20%'],
  [{ trigger: '100' }, 'trigger: take_profit_price_need_bigger_than_buy_price'],
  [{ stopLoss: '100' }, 'stopLoss: stop_loss_price_need_lower_than_buy_price'],
  [{ latest: '90' }, 'stopLoss: grid_bullish_stop_loss_error_current_price'],
  // The amount must still be worth an order when it is sold at the stop: 5 / 50, with 5 % more.
  [{ amount: '0.1', stopLoss: '50' }, 'amount: trade_error_low_amount 0.105 BTC'],
  [{ amount: '11', available: undefined }, 'amount: trade_error_high_amount 10 BTC'],
  [{ available: '99' }, 'amount: trade_error_balance_not_enough'],
  [{ available: '5' }, 'amount: trade_error_balance_below_least'],
])('a smart trade with %o', (change, expected) => {
  expect(textOf(SmartTradeProcessor.errorOf({ ...trade, ...change }, $st))).toBe(expected);
});

const atMarket = { symbol, invest: '900', trailing: '15', available: '9000', latest: '100' };

test.each([
  [{ invest: '800' }, undefined],
  // The market takes 10 coins at once, which must be enough even after a rise by a fifth.
  [{}, 'invest: trade_error_high_cost 833.33 USDT'],
  [{ invest: '5' }, 'invest: trade_error_low_cost 5.25 USDT'],
  [{ invest: '800', trailing: '100' }, 'trailing: trade_trailing_percent_range_error 0% 100%'],
  [{ invest: '800', trailing: '99.9' }, undefined],
  [{ invest: '800', symbol: { ...symbol, limit: undefined } }, undefined],
])('one that buys at once with %o', (change, expected) => {
  expect(textOf(SmartTradeMarketProcessor.errorOf({ ...atMarket, ...change }, $st))).toBe(expected);
});

const buy = { symbol, side: 'buy', trigger: '100', trailing: '0.1', invest: '50', available: '9000' } as const;
const unbound = { ...symbol, limit: { ...symbol.limit, spending: { min: 5 }, dumping: {} } } as typeof symbol;

test.each([
  [{}, undefined],
  [{ invest: '5001' }, 'invest: trade_error_high_cost 5000 USDT'],
  [{ invest: '9001' }, 'invest: trade_error_balance_not_enough'],
  [{ available: '4' }, 'invest: trade_error_balance_below_least'],
  // A market without a limit takes the whole balance.
  [{ invest: '9000', symbol: unbound }, undefined],
  [{ side: 'sell', invest: '9000', symbol: unbound }, undefined],
  [{ side: 'sell', invest: '0.04' }, 'invest: trade_error_low_amount 0.05 BTC'],
] as const)('a trailing order with %o', (change, expected) => {
  expect(textOf(TrailingBuySellProcessor.errorOf({ ...buy, ...change }, $st))).toBe(expected);
});

test('both sides of a trailing order say what they give, get and wait for', () => {
  const sale = { ...buy, side: 'sell', trigger: '200.', invest: '2', trailing: '15' } as const;
  const volumes = (latest: string) =>
    [{ ...buy, trailing: '25' }, sale].map((form) => String(TrailingBuySellProcessor.volumeOf(form, latest)));
  expect(volumes('150')).toEqual(['0.4', '340']);
  // The price is beyond the trigger already.
  expect([volumes('80')[0], volumes('300')[1]]).toEqual(['0.5', '510']);
  expect(TrailingBuySellProcessor.minInvest({ ...sale, trigger: '' })).toBeUndefined();
  expect([buy, sale].map((form) => TrailingBuySellProcessor.beginsAtOnce(form, '99'))).toEqual([true, false]);
  expect(TrailingBuySellProcessor.requestOf(buy)).toMatchObject({ buy: '100', trailing_buy_percent: '0.001' });
  const request = TrailingBuySellProcessor.requestOf(sale);
  expect(request).toMatchObject({ buy: '0', trigger: '200', amount: '2', trailing_percentage: '0.15' });
  expect(request).not.toHaveProperty('trailing_buy_percent');
});

const stop = { symbol, side: 'buy', price: '100', trailing: '50', amount: '1', available: '100' } as const;

test.each([
  [{}, undefined],
  [{ available: '99' }, 'amount: trade_error_balance_not_enough'],
  [{ side: 'sell', available: '0.5' }, 'amount: trade_error_balance_not_enough'],
  [{ side: 'sell', available: '0.09' }, 'amount: trade_error_balance_below_least'],
  // After a fall by half the amount must still be worth an order: 5 / 50.
  [{ amount: '0.09' }, 'amount: trade_error_low_amount 0.1 BTC'],
  [{ trailing: '100' }, 'trailing: trade_trailing_percent_range_error 0% 100%'],
] as const)('a trailing stop with %o', (change, expected) => {
  expect(textOf(TrailingStopProcessor.errorOf({ ...stop, ...change }, $st))).toBe(expected);
});

test('a trailing stop that only sells names no buy price', () => {
  expect(TrailingStopProcessor.requestOf(stop)).toMatchObject({
    buy: '100',
    trigger: '100',
    trailing_percentage: '0.5',
  });
  expect(TrailingStopProcessor.requestOf({ ...stop, side: 'sell' })).toMatchObject({ buy: '0', trigger: '100' });
});
