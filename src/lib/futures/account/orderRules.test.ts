/*
 * Checks the rules for futures orders as pure functions, with plain figures and no account or
 * request. Tables go through the effect on a held position, the side an order goes to, the
 * conversion of typed amounts and the limits on order size. Expected amounts are exact decimal
 * strings, so a change in rounding or in a safety factor fails here.
 */
import { calcReverseMaxCanBuy, getEstNotional, getPriceDiff } from './openable';
import { getPositionChanged, getPositionSide, getTradeQty } from './orderRules';

it.each([
  [1, false, 'KEEP_ORIGIN'],
  [-1, false, 'PARTIAL_CLOSING'],
  [-2, false, 'FULL_CLOSING'],
  [-3, false, 'REVERSE'],
  [-3, true, 'FULL_CLOSING'],
])('an order of %p (reduce only: %p) on a long position of 2: %s', (qty, reduceOnly, change) => {
  // An order of -3 leaves 2 - 3 = -1, which has crossed zero: a reversal, or just a full closing
  // when the order may only reduce.
  expect(getPositionChanged(qty, reduceOnly, { positionQuantity: '2' })).toBe(change);
  // Flipping both signs gives the short position, which must behave the same.
  expect(getPositionChanged(-qty, reduceOnly, { positionQuantity: '-2' })).toBe(change);
});

it.each([
  ['BUYSELL', false, ['both', 'both']],
  ['BUYSELL', true, ['short', 'long']],
  ['OPENCLOSE', false, ['long', 'short']],
  ['OPENCLOSE', true, ['short', 'long']],
] as const)('in %s mode (reduce only: %p) buys and sells go to %p', (mode, reduceOnly, sides) => {
  // With reduce only, the mode makes no difference: a buy can only shrink a short position and a
  // sell a long one.
  expect([getPositionSide(mode, reduceOnly, 'buy'), getPositionSide(mode, reduceOnly, 'sell')]).toEqual(sides);
});

it.each([
  ['base', '10'],
  ['quote', '0.1'],
  ['cost', '0.5'],
] as const)('10 typed as %s at a price of 100 and 5x leverage are %s coins', (investSide, amount) => {
  // As cost, 10 is margin: 10 × 5 / 100 = 0.5 coins. As quote it is value: 10 / 100 = 0.1.
  const typed = { qty: '10', price: '', curPrice: '100', investSide, leverage: 5 };
  expect(getTradeQty({ ...typed, orderSide: 'buy' })).toBe(amount);
  expect(getTradeQty({ ...typed, orderSide: 'sell' })).toBe(`-${amount}`);
});

describe('what a position will be worth, and what can be added to it', () => {
  // The tier of 5000 holds 50 coins at 100, and the 5 typed are worth 500.
  const order = {
    positionMode: 'BUYSELL',
    invest: '5',
    investSide: 'base',
    orderSide: 'buy',
    reduceOnly: false,
    isLimitOrder: true,
    precision: 2,
    amountPrecision: 3,
    leverageRow: { notional_limit: '5000' },
    marginType: 'CROSS',
    markPrice: '100',
    esMarkPrice: '100',
    avgMarkPrice: '100',
  } as const;

  it.each([
    ['nothing held: the whole tier', {}, ['500', '50']],
    ['a market order leaves room for the price to move', { isLimitOrder: false }, ['500', '49']],
    ['more of a long one', { positionQty: '10' }, ['1500', '39']],
    // A sale makes a short position grow, as a purchase does with a long one.
    ['more of a short one', { positionQty: '-10', orderSide: 'sell' }, ['1500', '39']],
    ['less of it', { positionQty: '10', reduceOnly: true }, ['500', '39']],
    ['by value', { positionQty: '10', investSide: 'quote', invest: '500' }, ['1500', '3900']],
    [
      'long and short beside each other share the tier',
      { positionMode: 'OPENCLOSE', positionQty: '10', reversePositionQty: '-20' },
      ['3500', '19'],
    ],
    [
      'unless each has its own margin',
      { positionMode: 'OPENCLOSE', marginType: 'ISOLATED', positionQty: '10', reversePositionQty: '-20' },
      ['1500', '39'],
    ],
    ['the tier is full', { positionQty: '49.5' }, ['5450', '0']],
    ['no price yet', { markPrice: '0' }, ['500', '0']],
  ] as const)('%s', (_case, changes, figures) => {
    // Once something is held, or for a market order, only 98 % of the tier counts: with 10 held,
    // (4900 - 1000) / 100 = 39. At 49.5 held, 4950 is already beyond 4900, so nothing can be
    // added.
    expect(getEstNotional({ ...order, ...changes })).toEqual(figures);
  });
});

it('counts what is paid beyond the mark price, never a gain', () => {
  const at = (latestPrice: string, orderSide: 'buy' | 'sell') =>
    getPriceDiff({ latestPrice, orderSide, markPrice: '1000' }).toString();
  // The fill is taken as 0.1 % worse than the latest price: 1010 × 1.001 - 1000 = 11.01, and 1000
  // - 990 × 0.999 = 10.99.
  expect([at('1010', 'buy'), at('990', 'sell')]).toEqual(['11.01', '10.99']);
  expect([at('900', 'buy'), at('1100', 'sell'), at('0', 'buy')]).toEqual(['0', '0', '0']);
});

describe('the largest order that turns a position of 2 at 100 with 5x leverage around', () => {
  const reversal = {
    markPrice: '100',
    tradePrice: '100',
    reverseQtyAbs: '2',
    availableMargin: '60',
    priceDiff: '0',
    position: { leverage: '5', isolated_mode: 'CROSS', currency: 'USDT' },
  } as const;
  // Margin of the isolated case: (50 - 10) × 0.98 = 39.2 comes back on closing, so (60 + 39.2) /
  // 20 + 2 = 6.96.
  const own = [{ coin: 'USDT', free: '50', unrealized_pnl: '-10' }] as never;

  it.each([
    // Each coin takes a margin of 20: the available 60 and the 40 that closing frees pay for 5 coins, after the 2 that
    // close.
    ['shared margin', {}, '7'],
    // Closing frees 40, less the missing 10: enough for 1.5 coins.
    ['nothing available', { availableMargin: '-10' }, '3.5'],
    [
      'its own margin, of which 2 % stay',
      { position: { ...reversal.position, isolated_mode: 'ISOLATED_BOTH', balances: own } },
      '6.96',
    ],
    ['far too little', { availableMargin: '-90' }, '2'],
  ] as const)('%s', (_case, changes, most) => {
    // The 2 coins that close need no margin, so the result stays at 2 even when the margin is
    // below 0.
    expect(calcReverseMaxCanBuy({ ...reversal, ...changes }).toString()).toBe(most);
  });
});
