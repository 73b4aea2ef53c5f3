/*
 * Tests the way of a spot order from form to request: the bounds at a price, the figures of the
 * form, and the check that answers a request or throws. `order` joins these as the hooks do, so a
 * case states only how it differs from a valid limit purchase of 0.1 at 60000.
 */
import { installTrader } from '@/lib/trade/api/testing';
import * as errors from '../futuresErrors';
import { maxBase, maxQuote, minBase, minQuote } from './spotBounds';
import { type SpotForm, spotFigures } from './spotFigures';
import { checkSpotOrder, type SpotOrderInput } from './spotOrder';

beforeEach(() => installTrader());

/**
 * The outer `amount` and `precision` count decimal places, while `limit.amount` is a range in
 * coins. Market orders have tighter maxima here than limit orders.
 */
const symbol: SpotOrderInput['symbol'] = {
  symbol: 'BTC/USDT',
  base: 'BTC',
  quote: 'USDT',
  baseDisplay: 'BTC',
  quoteDisplay: 'USDT',
  isLeverage: false,
  isSpot: true,
  symbolType: 'spot',
  precision: 2,
  amount: 5,
  precisionCost: 2,
  limit: {
    amount: { min: 0.001, max: 2 },
    cost: { min: 10, max: 50_000 },
    price: { min: 10_000, max: 90_000 },
    spending: { min: 10, max: 20_000 },
    dumping: { min: 0.001, max: 1 },
  },
};

// The stricter of both limits wins once there is a price. At 5000 the least value of 10 needs
// 0.002 coins, more than 0.001; at 60000 the highest value of 50000 allows 0.83333, less than 2.
// Without a price only the coin's own limit counts.
test.each([
  [minBase, 20_000, '0.001'],
  [minBase, 5000, '0.002'],
  [minBase, undefined, '0.001'],
  [maxBase, 60_000, '0.83333'],
  [minQuote, 20_000, '20'],
  [maxQuote, 30_000, '50000'],
  [maxQuote, 20_000, '40000'],
])('the bounds of an order hang on its price (%#)', (bound, price, value) => {
  expect(bound(symbol, price).toString()).toBe(value);
});

it('takes a bound of 0 for none', () => {
  const none = { min: 0, max: 0 };
  const open = { ...symbol, limit: { amount: none, cost: none, price: none, spending: none, dumping: none } };
  expect(maxBase(open).isFinite()).toBe(false);
  expect(() => order({ symbolInfo: open, orderType: 'market' })).not.toThrow();
});

/**
 * At 60000 the quote balance buys 0.5 coins, as many as the base balance holds.
 */
const FUNDS = { baseBalance: '0.5', quoteBalance: '30000', baseTotal: '0.5' };
function order(rest: Partial<SpotForm>, more: Partial<SpotOrderInput> = {}) {
  const form: SpotForm = {
    symbolInfo: symbol,
    orderSide: 'buy',
    orderType: 'limit',
    investSide: 'base',
    price: '60000',
    curPrice: '60000',
    invest: '0.1',
    ...rest,
  };
  const { symbolInfo, orderSide: side, ...input } = form;
  // `more` is spread last in the call below, so a case can replace a computed figure, such as
  // emptying `available`.
  const known = { ...input, side, symbol: symbolInfo, ...spotFigures(form, FUNDS) };
  return checkSpotOrder({ accountType: 'trader', ...known, ...more });
}

// 100 at 60000 is 0.001666…, cut to five places.
test.each<[string, Partial<SpotForm>, object]>([
  ['a limit', {}, { type: 'limit', amount: '0.1', price: '60000' }],
  ['a value with a limit', { investSide: 'quote', invest: '100' }, { amount: '0.00166' }],
  ['a purchase at the market', { orderType: 'market' }, { type: 'market', spending: '6000' }],
  [
    'a sale at the market, by value',
    { orderType: 'market', orderSide: 'sell', investSide: 'quote', invest: '100' },
    { amount: '0.00166' },
  ],
])('%s goes out', (_, form, request) => {
  expect(order(form)).toMatchObject(request);
});

// The first error is thrown, so each case has to pass the checks before its own. 59 buys about
// 0.00098 coins, below 0.001; 0.4 coins cost 24000, above the 20000 for `spending`; 0.50001 is
// within the bounds but exceeds the balance. In the last case the value of 6000 just reaches the
// quota, which already counts as too much.
test.each<[string, Partial<SpotForm>, Partial<SpotOrderInput>, string]>([
  ['no price of now', { curPrice: '' }, {}, errors.TRADE_NO_CURRENT_PRICE.code],
  ['no balance yet', {}, { available: '' }, errors.TRADE_NO_AVAILABLE.code],
  ['too little', { invest: '0.0009' }, {}, errors.TRADE_QTY_LOW_THAN_MIN.code],
  ['a value that buys too little', { invest: '59', investSide: 'quote' }, {}, errors.TRADE_QUOTE_LOW_THAN_MIN.code],
  [
    'too much for a purchase at the market',
    { invest: '0.4', orderType: 'market' },
    {},
    errors.TRADE_QUOTE_HIGH_THAN_MAX.code,
  ],
  ['a price between two steps', { price: '60000.001' }, {}, errors.TRADE_PRICE_STEP.code],
  ['a price above the bound', { price: '90000.01' }, {}, errors.TRADE_LIMIT_PRICE_HIGH.code],
  ['more than there is', { invest: '0.50001' }, {}, errors.TRADE_AVAILABLE_NOT_ENOUGH.code],
  [
    'a leveraged token beyond its quota',
    { leveragedCoinQuota: '6000', leveragedCoinAccountQuota: '90000' },
    { symbol: { ...symbol, symbolType: 'leveraged_coin' } },
    errors.TRADE_LEVERAGED_TOTAL_QUOTA.code,
  ],
])('%s: nothing goes out', (_, form, more, code) => {
  // Only the code is compared, because some errors are copies that carry a limit.
  expect(() => order(form, more)).toThrow(expect.objectContaining({ code }));
});
