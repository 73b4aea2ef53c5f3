/*
 * Pins figures and texts of futures trading by hand: what a margin can open, how large a position
 * a leverage allows, and what a refusal says.
 */
import { maxPositionAt } from '../arbitrage/leverageLevels';
import { $st } from '../testing';
import { calculateMarginCanBuy, futureErrorText } from './futureManual';

const order = {
  side: 'buy',
  tradeType: 'limit',
  price: '101',
  referencePrice: '100',
  fillPrice: '101',
  leverage: 10,
  symbol: { amount: 3 },
} as const;

// At 101 against a reference of 100 a buy begins with a loss of 1, so one unit needs 101 / 10 + 1
// = 11.1 and 101 / 11.1 is cut to 9.099. At 99 there is no loss, which leaves 10.1 each. A market
// order ignores the typed 99 and takes the fill price.
it.each([
  ['at a worse price', {}, '9.099'],
  ['at a better price', { price: '99' }, '10'],
  ['to sell at a worse price', { side: 'sell', price: '99' }, '9.099'],
  ['at the market', { tradeType: 'market', price: '99' }, '9.099'],
  ['without a price', { price: '' }, '0'],
] as const)('a margin of 101 opens an order %s of %s', (_what, more, amount) => {
  expect(calculateMarginCanBuy('101', { ...order, ...more })).toBe(amount);
});

it('a contract allows smaller positions at a higher leverage', () => {
  const levels = [
    { leverage: 125, value: 50_000 },
    { leverage: 100, value: 250_000 },
    { leverage: 50, value: 1_000_000 },
    { leverage: 20, value: 5_000_000 },
  ];
  const terms = { symbols: [], maintenance_margin_levels: [], max_position_levels: levels };
  // No level names 60, so the next higher one, 100, sets the limit; 150 is beyond them all.
  expect([60, 20, 150].map((leverage) => maxPositionAt(terms, leverage))).toEqual([250_000, 5_000_000, undefined]);
  expect(maxPositionAt(undefined, 20)).toBeUndefined();
});

// A known code wins over its message, even when it comes as a number.
it.each([
  [undefined, 'trade_error_unknown'],
  ["Limit price can't be higher than 2700.5", 'future_error_limit_price_need_lower 2700.5'],
  [{ message: 'Margin is insufficient.' }, /^future_margin_insufficient/],
  [{ code: 40300970, message: 'whatever' }, 'future_trading_margin_need_low 20 USDT'],
  [{ message: 'Something new' }, 'Something new'],
  [{ reason: 7, config: { headers: { Authorization: 'Bearer secret' } } }, '{"reason":7}'],
])('says of %j: %s', (error, text) => {
  expect(futureErrorText(error, $st)).toEqual(typeof text === 'string' ? text : expect.stringMatching(text));
});
