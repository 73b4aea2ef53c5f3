/*
 * Checks the arithmetic under a grid: its list of prices, how many prices fit, what each step
 * earns, which coins the orders need and where a leveraged grid is liquidated. The list of prices
 * is the base of the rest, so its limits come first and the later tests reuse the same small
 * ranges, mostly from 100 to 200. A price near the market has no order, which shapes the volumes
 * and needs below. Results are mostly compared as texts, so rounding and the way small numbers are
 * written are part of what is tested.
 */
import { BTC_USDT } from '../../trade/api/testing';
import { calculateGridsMax, findPriceIndexInArr, getPriceInterverArr } from './ladder';
import { calculateLiquidationPrice } from './liquidation';
import { getNoTrendPerGridVolume, getNoTrendTPPriceRange, getNoTrendTPProfit } from './noTrend';
import { calculateGridRequireBalance, calcuPairInvest, getPerGridValume } from './position';
import { GridTradingCalcProfitPerGrid, getProfitPerGrid, profitPerGridDesc, shownProfitPerGrid } from './profitPerGrid';

type GridType = 'arithmetic' | 'geometric';
/**
 * Takes the bottom before the top. Rows with the two swapped test on purpose that such a range
 * gives no result.
 */
const grid = (bottom: string, top: string, count: string, gridType: GridType = 'arithmetic') => ({
  bottom,
  top,
  count,
  gridType,
});
const texts = (list: readonly { toString(): string }[] | undefined) => list?.map(String);

// The count is a number of prices and not of steps: 5 prices from 100 to 200 are 4 steps of 25,
// and 4 prices from 1 to 8 have the ratio ∛8 = 2. Both ends belong to the list, and tiny prices
// must not turn into exponents.
test.each<[bottom: string, top: string, count: string, GridType, prices: string[]]>([
  ['100', '200', '2', 'arithmetic', ['100', '200']],
  ['100', '200', '2', 'geometric', ['100', '200']],
  ['100', '200', '5', 'arithmetic', ['100', '125', '150', '175', '200']],
  ['1', '8', '4', 'geometric', ['1', '2', '4', '8']],
  ['100', '100000', '4', 'geometric', ['100', '1000', '10000', '100000']],
  ['0.00000001', '0.00000004', '3', 'geometric', ['0.00000001', '0.00000002', '0.00000004']],
  ['0.00000001', '0.00000004', '4', 'arithmetic', ['0.00000001', '0.00000002', '0.00000003', '0.00000004']],
])('between %s and %s stand %s prices, %s', (bottom, top, count, gridType, prices) => {
  expect(texts(getPriceInterverArr(grid(bottom, top, count, gridType)))).toEqual(prices);
});

// Price 333 of the geometric list is 1000^(333/999), exactly 10. An error that grew from step to
// step would show there and at the top.
test('a thousand prices end at the top, and whole ones stay whole on the way', () => {
  const equalSteps = getPriceInterverArr(grid('0.00000001', '100000', '1000')) ?? [];
  const equalRatios = texts(getPriceInterverArr(grid('1', '1000', '1000', 'geometric'))) ?? [];
  expect([equalSteps.length, String(equalSteps[0]), String(equalSteps[999])]).toEqual([1000, '0.00000001', '100000']);
  expect([equalRatios[333], equalRatios[666], equalRatios[999]]).toEqual(['10', '100', '1000']);
});

// A range needs a bottom above 0, a top above it and a whole count from 2 to 1000. The count of a
// billion must be refused rather than worked through, or the test would build a huge list.
test.each([
  ['', '200', '5'],
  ['0', '200', '5'],
  ['-1', '200', '5'],
  ['200', '200', '5'],
  ['100', '', '5'],
  ['100', '200', ''],
  ['100', '200', '1'],
  ['100', '200', '2.5'],
  ['100', '200', '1001'],
  ['100', '200', '1000000000'],
])('from %s to %s with %s prices is no range, and nothing is worked out', (bottom, top, count) => {
  for (const gridType of ['arithmetic', 'geometric'] as const) {
    const range = grid(bottom, top, count, gridType);
    expect(getPriceInterverArr(range)).toBeUndefined();
    expect(GridTradingCalcProfitPerGrid(range, '0.001', 2)).toBeUndefined();
    expect(getPerGridValume(range, { base: 0, quote: 1000 }, '150')).toBeUndefined();
  }
});

// A price halfway between two levels goes to the upper one, as 125 does between 100 and 150.
// Outside the range the nearest end is taken.
test.each([
  ['99', 0],
  ['100', 0],
  ['124.99', 0],
  ['125', 1],
  ['150', 1],
  ['174.99', 1],
  ['500', 2],
])('the level nearest to %s is number %i', (price, index) => {
  expect(findPriceIndexInArr(getPriceInterverArr(grid('100', '200', '3')) ?? [], price)).toBe(index);
});

// The answer counts prices, one more than the steps: 100 / 0.4 = 250 steps make 251 prices. With
// one decimal no step of 0.1 fits into 0.05, which leaves 1. For equal ratios a step must cover
// the fee twice, so 0.05 gives the ratio 1.1, and 3.993 / 3 = 1.331 holds three such steps while
// 3.992 / 3 holds two.
test.each<[bottom: string, top: string, GridType, fee: string, precision: number, most: number | undefined]>([
  // Steps of 200 × 0.001 × 2 = 0.4.
  ['100', '200', 'arithmetic', '0.001', 2, 251],
  // Without a fee a step of the price decides.
  ['1', '1.05', 'arithmetic', '0', 2, 6],
  ['1', '1.05', 'arithmetic', '0', 1, 1],
  // 1.1 × 1.1 = 1.21 and 1.1 × 1.1 × 1.1 = 1.331: logarithms that must not fall short.
  ['1', '1.21', 'geometric', '0.05', 8, 3],
  ['3', '3.993', 'geometric', '0.05', 8, 4],
  ['3', '3.992', 'geometric', '0.05', 8, 3],
  // One step from 1 is 10 %.
  ['1', '1.21', 'geometric', '0', 1, 3],
  ['200', '100', 'arithmetic', '0.001', 2, undefined],
])(
  'between %s and %s fit, %s with a fee of %s and %i decimals, %p prices',
  (bottom, top, gridType, fee, precision, most) => {
    expect(calculateGridsMax({ bottom, top, gridType }, fee, precision)).toBe(most);
  },
);

// The pair is the lowest and the highest profit. With equal steps the lowest comes from the top of
// the grid, where the same step is a smaller share of the price, unless rounding to 2 decimals
// makes steps uneven or zero. Equal ratios earn the same everywhere, so one value is enough: 2 − 1
// − 2 × 0.001 = 0.998.
test.each<[ReturnType<typeof grid>, fee: string, profits: string[]]>([
  // 200 / 150 × 0.999 − 1.001 and 150 / 100 × 0.999 − 1.001
  [grid('100', '200', '3'), '0.001', ['0.331', '0.4975']],
  // 1, 1.33, 1.66, 2: 0.33 / 1.33 is more than 0.34 / 1.66
  [grid('1', '2', '4'), '0', ['0.20481927', '0.33']],
  // 1, 1, 1.01, 1.01, 1.02: some grids only pay their fees
  [grid('1', '1.02', '5'), '0.001', ['-0.002', '0.00799']],
  [grid('100', '400', '3', 'geometric'), '0.001', ['0.998']],
  // The lowest order would stand at 0.
  [grid('0.001', '1', '3'), '0.001', ['0', '0']],
])('%j earns at a fee of %s %j per grid', (range, fee, profits) => {
  expect(texts(GridTradingCalcProfitPerGrid(range, fee, 2))).toEqual(profits);
});

// This function takes the top first. Its prices aren't rounded to the decimals of the market:
// 0.005 / 1.015 = 0.0049261 at the top and 0.005 / 1 at the bottom.
test('the first kind of grid earns between its own prices, however small their steps are', () => {
  expect(texts(getProfitPerGrid('1.02', '1', '5', '0'))).toEqual(['0.0049261', '0.005']);
  expect(getProfitPerGrid('1', '2', '5', '0')).toBeUndefined();
});

// A very small profit keeps more decimals, since 0.0050% would read 0.01% with two. A range
// without a result reads as an empty text.
test.each([
  [grid('100', '200', '3'), '33.10%-49.75%'],
  [grid('100', '400', '3', 'geometric'), '99.80%'],
  [grid('100', '100.20501', '2', 'geometric'), '0.0050%'],
  [grid('200', '100', '3'), ''],
])('the profit per grid of %j reads %s', (range, text) => {
  expect(profitPerGridDesc(shownProfitPerGrid(range, '0.001', 2))).toBe(text);
});

describe('the coins of a grid from 100 to 200 with 3 prices, at 150', () => {
  const range = grid('100', '200', '3');
  // One buy at 100, one sale at 200 whose coin costs 150 now.
  const orders = { ...range, price: '150', symbol: BTC_USDT, fee: '0.001' };
  const least = { amount: { min: '0.01', max: null }, cost: { min: '5', max: null } };

  // One unit of volume ties up 100 for the buy and 150 for the coin to sell, 250 together. So 1000
  // buys 4, one coin worth 150 gives 0.6, and both coins together, worth 250, give 1.
  test.each([
    [{ base: 0, quote: 1000 }, '4'],
    [{ base: 1, quote: 0 }, '0.6'],
    [{ base: 1, quote: 100 }, '1'],
  ])('%j buy orders of %s', (coins, volume) => {
    expect(String(getPerGridValume(range, coins, '150'))).toBe(volume);
    expect(getPerGridValume(range, coins, '')).toBeUndefined();
  });

  // The reserve is added to what the orders lock, 4 coins and 400: two fees of 1 make 402, and 2 /
  // 150 of a coin rounds up to 4.0134. With bounds, twice the smallest order is kept instead, 4 +
  // 2 × 0.01 and 400 + 2 × 5. A volume under the smallest amount has no answer.
  test.each([
    // Fees of (400 + 4 × 150) × 0.001 = 1, in the base coin 1 / 150, twice each.
    ['4', undefined, { needBase: '4.0134', needQuote: '402' }],
    // The smallest orders are more than the fees.
    ['4', least, { needBase: '4.02', needQuote: '410' }],
    ['0.009', least, undefined],
    ['', undefined, undefined],
  ])('orders of %s need with the bounds %j %j', (perVolume, limit, needs) => {
    expect(calculateGridRequireBalance({ ...orders, perVolume }, limit)).toEqual(needs);
  });

  test('without fees and bounds they need what the orders lock', () => {
    expect(calculateGridRequireBalance({ ...orders, perVolume: '4', fee: '0' })).toEqual({
      needBase: '4',
      needQuote: '400',
    });
  });
});

// The coin that is earned is spent first and the other one fills the gap. Half of everything,
// worth 300, is 150: counted in BTC that is 1.5 coins, but counted in USDT it is all 100 USDT and
// 0.5 coins. Without both coins the share applies to the earned one alone. Amounts are cut, so
// 33.3333 becomes 33.33.
test.each<[earnCoin: string, both: boolean, fraction: number, base: string, quote: string]>([
  ['BTC', true, 1, '2', '100'],
  ['BTC', true, 0.5, '1.5', '0'],
  ['BTC', false, 0.5, '1', '0'],
  ['USDT', true, 1, '2', '100'],
  ['USDT', true, 0.5, '0.5', '100'],
  ['USDT', false, 0.333333, '0', '33.33'],
  ['USDT', false, 0, '0', '0'],
])(
  'of 2 BTC at 100 and 100 USDT, counted in %s, both: %p, a share of %d is %s and %s',
  (earnCoin, both, fraction, base, quote) => {
    const funds = { symbol: BTC_USDT, price: '100', baseAvailable: '2', quoteAvailable: '100' };
    expect(calcuPairInvest(fraction, { ...funds, earnCoin, useBothCoins: both })).toEqual({
      baseInvest: base,
      quoteInvest: quote,
    });
  },
);

describe('a grid without a direction', () => {
  test('invests 95 % of what it can borrow, less the fee, in all its prices but the nearest', () => {
    // The price of 151 is nearest to 150, so that level is left out of the sum. The fee of 0.1
    // leaves the factor 0.9.
    const form = { ...grid('100', '200', '3'), invest: '100', leverage: '3', price: '151', fee: '0.1' };
    // 300 × 0.95 × 0.9 / (100 + 200)
    expect(getNoTrendPerGridVolume(form)).toBe('0.855');
    // An impossible count gives the text 0 here, not `undefined` as for the volume above.
    expect(getNoTrendPerGridVolume({ ...form, count: '1000000000' })).toBe('0');
  });

  // Nothing bounds the price above the top level, which reads as the text Infinity, and below the
  // bottom the lower bound is 0. An unknown price has no range.
  test.each([
    ['90', { min: '0', max: '150' }],
    ['100', { min: '100', max: '150' }],
    ['150', { min: '100', max: '200' }],
    ['200', { min: '150', max: 'Infinity' }],
    ['300', { min: '150', max: 'Infinity' }],
    ['', null],
  ])('at %s has the neighbours %j', (price, range) => {
    expect(getNoTrendTPPriceRange({ ...grid('100', '200', '3'), price })).toEqual(range);
  });

  // Two sales are done and five are asked for, so three more are added to the profit so far. With
  // equal steps each brings 5 less two fees of 0.5, which is 4, and 1 + 12 = 13. With equal ratios
  // the given rate is used and no fee is taken off. A number of sales that is already reached
  // gives null.
  test('tells what a number of sales will have earned', () => {
    const sales = { trx: '2', trxInput: '5', profit: '1', invest: '100', currentPrice: '100', perGridVol: '0.5' };
    const equalSteps = { ...sales, gridType: 'arithmetic', ariPrice: '10', geoProfit: '', fee: '0.01' } as const;
    // 1 + 3 × (10 × 0.5 − 100 × 0.5 × 0.02)
    expect(getNoTrendTPProfit(equalSteps)).toEqual({
      profit: '13',
      profitPercent: '0.13',
      profitPercentDisplay: '13%',
    });
    // 1 + 3 × 0.02 × 50
    expect(getNoTrendTPProfit({ ...equalSteps, gridType: 'geometric', geoProfit: '0.02' })?.profit).toBe('4');
    expect(getNoTrendTPProfit({ ...equalSteps, trxInput: '2' })).toBeNull();
  });
});

// A long grid owes the quote coin and a short one the base coin. The price sought is the one where
// coins and loan are worth the same: (240 − 50) / 1 = 190 for the long grid at the top. For a loan
// of 270 that would be 220, beyond the top, so there is none. A short grid whose 0.5 coins already
// cover its loan of 0.5 has none either.
test.each<['long' | 'short', loan: string, base: string, quote: string, price: string]>([
  // 1.5 coins at 100 are worth the loan.
  ['long', '150', '1', '0', '100'],
  // At 100 the coins are worth less than the loan already; at the top the grid has 1 coin and 50 of the quote coin.
  ['long', '240', '1', '0', '190'],
  ['long', '270', '1', '0', ''],
  ['long', '20', '1', '50', ''],
  // At the top the grid has 0.5 coins and 150 of the quote coin: 150 / 0.25.
  ['short', '0.75', '0.5', '100', '600'],
  ['short', '2', '0.5', '100', '100'],
  ['short', '0.5', '0.5', '100', ''],
  ['long', '', '1', '0', ''],
])(
  'a %s grid that owes %s and has %s and %s is liquidated at "%s"',
  (trend, loanValue, baseAmount, quoteAmount, price) => {
    // A bar of 1 means that the grid is liquidated when its coins are worth exactly the loan,
    // which keeps the expected prices easy to work out.
    const leveraged = { ...grid('100', '200', '2'), trend, perVolume: '0.5', loanValue, baseAmount, quoteAmount };
    expect(calculateLiquidationPrice({ ...leveraged, liquidationBar: '1', symbol: BTC_USDT })).toBe(price);
  },
);
