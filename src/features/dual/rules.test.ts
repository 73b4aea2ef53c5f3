/*
 * Pins down the rules that the dual pages share: choosing and filtering products, the limits of
 * the trial fund, amounts, the pace of reading orders again, and the geometry of price lines. Each
 * rule is called directly with small hand-made objects, without rendering a page. The casts allow
 * these objects to hold only the fields that matter to the rule under test, so a rule that starts
 * to read another field finds undefined here.
 */
import { calendarDays } from '@/lib/common/days';
import { DAY, HOUR } from '@/lib/common/durations';
import { type DualProduct, filterProduct } from '@/lib/earn/dualFigures';
import { getDualPolyLineInterval, getDualPolyLineWindow } from '@/lib/earn/dualLine';
import {
  DCMActivityType,
  DualCoinType,
  DualInvestmentStatus,
  DualSettlementStatus,
  type WireDualOrder,
  type WireDualProduct,
} from '@/lib/earn/wireDual';
import { isAboveStrike, layOutLine } from './chart/lineLayout';
import { boundsOf, isSoldOut } from './invest/offer';
import { changesEvery } from './orders/useOrderList';
import { timeLeft } from './parts/times';
import { filterProducts, NO_FILTERS } from './products/productFilters';
import { atStrike, onDay, trialProducts } from './products/productLists';

/**
 * The id repeats strike and day, so an expected '95 2' reads as strike 95 on day 2.
 */
const product = (strike: string, day: number, rate = '0.1') =>
  ({ product_id: `${strike} ${day}`, strike, expire_time: day, annualizedRate: rate }) as DualProduct;
const idsOf = (products: readonly DualProduct[]) => products.map(({ product_id }) => product_id);

test('another day keeps the strike as near as it can, another strike the day', () => {
  const products = [product('90', 1), product('100', 1), product('95', 2), product('110', 2), product('110', 9)];
  // Day 2 offers the strikes 95 and 110. They are 5 and 10 away from 100, so 95 wins.
  expect(onDay(products, 2, { strike: '100' })?.product_id).toBe('95 2');
  // Strike 110 ends on days 2 and 9, and day 2 is nearer to day 1.
  expect(atStrike(products, '110', 1)?.product_id).toBe('110 2');
  // A day without products gives nothing; it isn't replaced by the nearest day.
  expect(onDay(products, 5, { strike: '100' })).toBeUndefined();
});

test.each([
  ['none', {}, ['90 1', '100 1', '95 2']],
  ['a day', { end: 2 }, ['95 2']],
  ['a rate, which it may just reach', { rate: 20 }, ['90 1']],
  ['strikes, both included', { minStrike: '95', maxStrike: '100' }, ['100 1', '95 2']],
])('filters by %s', (_, filters, ids) => {
  // Given out of order on purpose: the expected ids also show that the result is sorted by day and
  // then by strike. The filter's rate is in percent while the product's is a fraction, so 20 just
  // admits '0.2'.
  const products = [product('95', 2), product('100', 1), product('90', 1, '0.2')];
  expect(idsOf(filterProducts(products, { ...NO_FILTERS, ...filters }))).toEqual(ids);
});

test.each([
  ['a product that ends within two days', '0.15', 47, true],
  ['the second of two days, in the last hour before the end of another', '0.15', 48.9, true],
  ['one that ends later', '0.15', 49.1, false],
  ['one that earns more', '0.1501', 47, false],
])('the trial fund and %s', (_, profit_cos_ratio, hours, isMeant) => {
  // The rows enclose both limits: 48.9 hours pass and 49.1 don't, a ratio of 0.15 passes and
  // 0.1501 doesn't. The end is counted from the real clock, as trialProducts is given no time.
  const terms = { base_profit: '0.01', profit_cos_ratio, expire_time: Date.now() + hours * HOUR };
  const extra = { activity_type: DCMActivityType.user_first, extra_profit_mul: '2' };
  // With a single product in the list, found is undefined when the product is refused. Otherwise
  // it has to equal the product built from the terms alone, without the extra.
  const [found] = trialProducts([filterProduct({ ...terms, extra } as WireDualProduct)]);
  // Its bonus is for the user's own money.
  expect(found).toEqual(isMeant ? filterProduct(terms as WireDualProduct) : undefined);
});

test('the days until an end are those of the calendar', () => {
  // Months count from 0, so this is 30 December at 23:30. After 3.5 hours it is the 31st and after
  // 28 hours 1 January, giving 1 and 2, although fewer than 24 and 48 hours have passed.
  const evening = new Date(2026, 11, 30, 23, 30).getTime();
  const days = [0, 3.5, 28].map((hours) => calendarDays(evening + hours * HOUR, evening));
  expect(days).toEqual([0, 1, 2]);
});

// Once there are whole days the minutes are dropped, so 2 days and 5.5 hours give 0 minutes.
// Without days, 59 seconds are rounded up to a minute. A time that has passed gives zeros, not
// negative numbers.
test.each([
  [2 * DAY + 5.5 * HOUR, { days: 2, hours: 5, minutes: 0 }],
  [HOUR + 59_000, { days: 0, hours: 1, minutes: 1 }],
  [-HOUR, { days: 0, hours: 0, minutes: 0 }],
])('%d ms are told in two units', (ms, left) => {
  expect(timeLeft(ms)).toEqual(left);
});

test.each([
  ['the balance', DualCoinType.currency, '50', '10', { by: 'balance', most: '50' }],
  ['the product', DualCoinType.currency, '5000', '10', { by: 'product', most: '1000' }],
  ['what is left of it', DualCoinType.currency, '5000', '0.5', { by: 'left', most: '50' }],
  ['what is left, in the coin itself', DualCoinType.base, '5000', '0.5', { by: 'left', most: '0.5' }],
  ['nothing known yet', DualCoinType.currency, undefined, '10', { most: undefined }],
])('an amount is bounded by %s', (_, dual_type, balance, left, bounds) => {
  // What is left is counted in the base coin and converted at the strike for a currency product:
  // 0.5 × 100 = 50. With 10 left that makes 1000, the same as currency_max, and the tie is put
  // down to the product.
  const limits = { base_min: '0.1', base_max: '9', currency_min: '10', currency_max: '1000' };
  const places = { base_precision: 8, currency_precision: 2 };
  const offer = { product: { ...limits, ...places, dual_type, strike: '100' } as DualProduct, left };
  expect(boundsOf(offer, balance)).toMatchObject(bounds);
});

// Less than the smallest investment counts as sold out. For the currency side 0.1 × 100 = 10 just
// reaches currency_min, while 0.09 × 100 = 9 doesn't.
test.each([
  [DualCoinType.base, '0.1', false],
  [DualCoinType.base, '0.09', true],
  [DualCoinType.currency, '0.1', false],
  [DualCoinType.currency, '0.09', true],
])('a product of %s with %s left is sold out: %s', (dual_type, left, isOut) => {
  const product = { base_min: '0.1', currency_min: '10', dual_type, strike: '100' } as DualProduct;
  expect(isSoldOut({ product, left })).toBe(isOut);
});

/**
 * Settled, yet still to be read again: the trial's own span is added to the end. With now at
 * 1000000, an end of 1 leads to 1000001, still ahead, and an end of 0 to exactly now.
 */
const trial = {
  settlement_state: DualSettlementStatus.SETTLED,
  extra: { activity_type: DCMActivityType.user_adv, expire_span_time: 1_000_000 },
};

test.each([
  ['soon while it opens', { investment_state: DualInvestmentStatus.SUBMITTED, create_time: 999_000 }, 5000],
  ['less often when it hangs', { investment_state: DualInvestmentStatus.PARTIAL_FILLED, create_time: 0 }, 60_000],
  ['not before its last day', { expire_time: 1_000_001 }, undefined],
  ['each minute from then on', { expire_time: 1_000_000 }, 60_000],
  ['never again once it is settled', { expire_time: 1, settlement_state: DualSettlementStatus.SETTLED }, undefined],
  ['not before the profit of a trial is lost', { ...trial, expire_time: 1 }, undefined],
  ['each minute from then on, until it says so', { ...trial, expire_time: 0 }, 60_000],
])('an investment is read again %s', (_, changes, every) => {
  const { FILLED } = DualInvestmentStatus;
  // The changes are spread last, so a row can override both states. Rows that don't name a state
  // describe an investment that is filled but not settled.
  const order = { investment_state: FILLED, settlement_state: DualSettlementStatus.UNSETTLED, ...changes };
  expect(changesEvery(order as WireDualOrder, 1_000_000)).toBe(every);
});

test('a price line has more than fifty points, and reaches back as far as its end lies ahead', () => {
  // The present is passed as 0, so each span is the time in seconds until the end. A day holds 96
  // steps of 15m but only 48 of 30m. Fifty hours hold exactly 50 steps of 1h, which isn't more
  // than fifty, so 30m is taken.
  const spans = [86_400, 2 * 86_400, 7 * 86_400, 50 * 3600, 60].map((span) => getDualPolyLineWindow(span, 0).interval);
  expect(spans).toEqual(['15m', '30m', '1h', '30m', '1m']);
  // The window should cover about 2000 seconds, 1000 on either side of now. One second less is
  // accepted, for rounding and for the clock moving on between the two readings.
  const soon = Math.round(Date.now() / 1000) + 1000;
  expect(soon - getDualPolyLineWindow(soon).start).toBeGreaterThanOrEqual(1999);
  // Half of the chart's time range lies in the past.
  const ends = [12, 24, 84, 360].map((hours) => Math.round(Date.now() / 1000) + hours * 3600);
  // An end 12 hours ahead means a range of 24 hours, or 48 steps of 30m; one 24 hours ahead means
  // 48 steps of 1h.
  expect(ends.map((end) => getDualPolyLineInterval(0, end)[0])).toEqual(['30m', '1h', '4h', '12h']);
});

test('a price line ends at the settlement price, or at the latest one as long as there is none', () => {
  // Ten units of time over a width of 100 put x = 5 at 50 and the window's end at 100. A settled
  // price of '0' counts as none.
  const line = { data: [{ x: 0, y: 90 }], strike: 100, window: { start: 0, end: 10 }, width: 100, height: 50 };
  const latest = { x: 5, y: 100 };
  expect(layOutLine({ ...line, latest, settledPrice: '0' })).toMatchObject({ lastPrice: 100, last: { x: 50 } });
  expect(layOutLine({ ...line, latest, settledPrice: '80' })).toMatchObject({ lastPrice: 80, last: { x: 100 } });
  expect(layOutLine({ ...line, data: [], latest })).toBeUndefined();
  // A price equal to the strike counts as above it. Without a latest price the last point, 90,
  // decides.
  expect([isAboveStrike({ ...line, latest, settledPrice: '0' }), isAboveStrike(line)]).toEqual([true, false]);
});
