/*
 * Checks the arithmetic of dual investments, from the offer to the settled result. The builders
 * `product` and `order` share one set of terms, and cases override single fields. The first tests
 * work out possible returns and yearly rates of an offer; the later ones read investments: what
 * was put in, what came back, in which coin and with what profit.
 */
import { DAY } from '@/lib/common/durations';
import { now } from '@/lib/common/serverTime';
import {
  calculateDCFMReturn,
  calculateTrialReturn,
  dualOrderConvertInfo,
  dualOrderInvestInfo,
  earnedOf,
  filterProduct,
  parseDualOrder,
  withPrice,
} from './dualFigures';
import {
  DCMActivityType,
  DualCoinType,
  DualInvestmentStatus,
  DualInvestTag,
  DualSettlementStatus,
  type WireDualOrder,
  type WireDualProduct,
} from './wireDual';

/**
 * The interest is `base_profit` times `profit_cos_ratio`, here 1 × 0.01 = 1% for the whole time.
 * The precisions cap results at 8 places for BTC and 4 for USDT.
 */
const terms = {
  base: 'BTC',
  quote: 'USDT',
  currency: 'USDT',
  base_profit: '1',
  profit_cos_ratio: '0.01',
  base_precision: 8,
  currency_precision: 4,
};
/**
 * The product ends one day from now, which makes the yearly rate simply 365 times the interest.
 */
const product = (changes: Partial<WireDualProduct>): WireDualProduct => ({
  ...terms,
  product_id: 'one',
  invest_tag: DualInvestTag.dualCoin,
  dual_type: DualCoinType.base,
  strike: '100',
  expire_time: now() + DAY,
  base_min: '0',
  base_max: '1',
  currency_min: '0',
  currency_max: '1',
  is_risk: false,
  ...changes,
});
/**
 * A settled base-coin investment whose amounts are all zero, so a case names just the amounts it
 * needs. The strike of 20,000 replaces the product's 100.
 */
const order = (changes: Partial<WireDualOrder>): WireDualOrder => ({
  ...product({}),
  client_dual_id: 'mine',
  investment_state: DualInvestmentStatus.FILLED,
  settlement_state: DualSettlementStatus.SETTLED,
  create_time: 0,
  strike: '20000',
  delivery_price: '20000',
  base_amount: '0',
  currency_amount: '0',
  base_filled: '0',
  currency_filled: '0',
  dual_filled: '0',
  base_settlement: '0',
  currency_settlement: '0',
  base_settle_ratio: '0',
  currency_settle_ratio: '0',
  ...changes,
});

test.each([
  ['a coin', DualCoinType.base, '1', '100', '101', '1.01'],
  ['dollars', DualCoinType.currency, '100', '50', '101', '2.02'],
  ['dollars at an uneven strike', DualCoinType.currency, '100', '3', '101', '33.66666666'],
  ['a sum whose interest is too small', DualCoinType.base, '0.0000001', '100', '0', '0.0000001'],
])('%s that is put in comes back in one of two sums', (_, dual_type, amount, strike, bigger, lower) => {
  const back = calculateDCFMReturn(amount, { ...terms, dual_type, strike });
  expect(back).toEqual({ biggerReturn: bigger, biggerReturnUnit: 'USDT', lowerReturn: lower, lowerReturnUnit: 'BTC' });
});

test('a trial brings its interest alone', () => {
  const back = calculateTrialReturn('100', { ...terms, dual_type: DualCoinType.currency, strike: '50' });
  // 100 × 0.01 = 1 USDT, and at a strike of 50 that is 0.02 BTC; the 100 itself is not part of
  // either sum.
  expect([back.biggerReturn, back.lowerReturn]).toEqual(['1', '0.02']);
});

test.each([
  ['as it is', undefined, '0.365', '0.002'],
  [
    'doubled for a first investment',
    { activity_type: DCMActivityType.user_first, extra_profit_mul: '2' },
    '0.73',
    '0.004',
  ],
  ['without a bonus that names no size', { activity_type: DCMActivityType.user_first }, '0.365', '0.002'],
])('a rate is scaled to a year %s', (_, extra, annualizedRate, profit_cos_ratio) => {
  // The clock must stand still between building the product and reading it, or less than a day
  // would remain and the rate would shift. Then 0.5 × 0.002 × 365 = 0.365, and the doubled ratio
  // of 0.004 gives 0.73.
  jest.useFakeTimers();
  const told = filterProduct(product({ base_profit: '0.5', profit_cos_ratio: '0.002', extra }));
  expect(told).toMatchObject({ annualizedRate, profit_cos_ratio, origin_profit_cos_ratio: '0.002' });
  jest.useRealTimers();
});

// Profit is counted in the coin that comes back. For the sold coin, 0.005 × 20,000 = 100 USDT went
// in, so 105 leaves 5; for dollars that bought, 0.0505 - 0.05 = 0.0005 BTC. A cancelled investment
// still has a result if part of it was filled: 0.606000001 is cut to 0.606, and less 0.6 that
// leaves 0.006.
test.each<[string, Partial<WireDualOrder>, object | undefined]>([
  [
    'a coin that was sold',
    { base_filled: '0.005', dual_filled: '0.005', currency_settlement: '105' },
    { convert: true, coin: 'USDT', count: '105', profit: '5' },
  ],
  [
    'a coin that stayed',
    { base_filled: '1', dual_filled: '1', base_settlement: '1.01' },
    { convert: false, coin: 'BTC', count: '1.01', profit: '0.01' },
  ],
  [
    'dollars that bought',
    { dual_type: DualCoinType.currency, currency_filled: '1000', dual_filled: '0.05', base_settlement: '0.0505' },
    { convert: true, coin: 'BTC', count: '0.0505', profit: '0.0005' },
  ],
  [
    'dollars that stayed',
    { dual_type: DualCoinType.currency, currency_filled: '1000', dual_filled: '0.05', currency_settlement: '1010' },
    { convert: false, coin: 'USDT', count: '1010', profit: '10' },
  ],
  [
    'the part that had opened before the rest was called off',
    {
      investment_state: DualInvestmentStatus.CANCELED,
      ...{ base_amount: '1', base_filled: '0.6', dual_filled: '0.6', base_settlement: '0.606000001' },
    },
    { convert: false, coin: 'BTC', count: '0.606', profit: '0.006' },
  ],
  ['one that still runs', { settlement_state: DualSettlementStatus.UNSETTLED, base_filled: '1' }, undefined],
  ['one that was called off', { investment_state: DualInvestmentStatus.CANCELED }, undefined],
])('tells what came of %s', (_, changes, info) => {
  expect(dualOrderConvertInfo(order(changes))).toEqual(info);
});

// The filled part counts once opening is over; while it goes on, or if nothing was filled, the
// full amount is told.
test.each([
  ['the part that has opened', DualInvestmentStatus.FILLED, '0.6', '0.6'],
  ['all of it while it opens', DualInvestmentStatus.PARTIAL_FILLED, '0.6', '1'],
  ['all of it when nothing had opened', DualInvestmentStatus.CANCELED, '0', '1'],
])('an investment tells %s', (_, investment_state, base_filled, value) => {
  const told = dualOrderInvestInfo(order({ investment_state, base_amount: '1', base_filled }));
  expect(told).toEqual({ value, coin: 'BTC', targetCoin: 'USDT' });
});

test('current terms leave a product the bonus of a first investment', () => {
  const extra = { activity_type: DCMActivityType.user_first, extra_profit_mul: '2' };
  // The multiplier applies to the new ratio, 0.03 × 2 = 0.06, and the plain 0.03 stays available
  // beside it.
  const priced = withPrice(filterProduct(product({ extra })), { base_profit: '1', profit_cos_ratio: '0.03' });
  expect(priced).toMatchObject({ profit_cos_ratio: '0.06', origin_profit_cos_ratio: '0.03' });
});

test('the interest of an investment follows the rate that it really got, also when that is no round quotient', () => {
  const own = { dual_type: DualCoinType.currency, currency_amount: '1000', base_profit: '0.03' };
  // Taking out the precisions shows that reading a record without them yields 8 and 4.
  const { base_precision, currency_precision, ...record } = order({ ...own, currency_settle_ratio: '0.01' });
  // Dollars were put in, so the currency ratio counts and the 9 must be ignored. 0.01 / 0.03 has
  // no finite decimal form, yet the interest must come out as exactly 1000 × 0.01 = 10.
  const read = parseDualOrder({ ...record, base_settle_ratio: '9' } as WireDualOrder);
  expect(earnedOf(read)).toBe('10');
  expect([read.base_precision, read.currency_precision]).toEqual([8, 4]);
  // With a `base_profit` of zero there is nothing to divide by, so the ratio is expected to be 0.
  expect(parseDualOrder(order({ base_profit: '0', base_settle_ratio: '1' })).profit_cos_ratio).toBe('0');
});
