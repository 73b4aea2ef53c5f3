/*
 * Checks the figures of a loan before it is taken, at its end, and the choice of a proposed
 * product. The cases vary one order whose numbers are round enough to follow by hand. Its
 * loan_amount of 990 differs on purpose from the computed 1000, so a result shows which of the two
 * was used.
 */
import { DAY } from '@/lib/common/durations';
import { now } from '@/lib/common/serverTime';
import {
  calcCallAmount,
  calcFee,
  calcOrderDebt,
  calcPreLendAndApi,
  calcPutAmount,
  defaultLendProduct,
} from './structuredLend';

const YEAR = 365 * DAY;
/** A coin worth 2000, half of it lent for a tenth of a year at 10%: a loan of 1000 with an interest of 10. */
const ORDER = {
  ...{ tag_price: '2000', invest_amount: '1', put_strike_ratio: '50', api: '0.1' },
  ...{ create_time: 0, expire_time: YEAR / 10, put_strike: '1500', call_strike: '2500', rebate_ratio: '20' },
  ...{ loan_amount: '990', api_amount: '0', put_amount: '7', call_amount: '8', pay_proft_first: false },
};

it('tells a loan and its cost before it is taken', () => {
  // The clock must stand still: the end is set from now() here, and calcPreLendAndApi reads now()
  // again, so time passing in between would bring the interest below 10.
  jest.useFakeTimers();
  const product = { price: '2000', put_strike_ratio: '50', api: '0.1', expire_time: now() + YEAR / 10 };
  const { expectLend, expectFee } = calcPreLendAndApi(product, '1');
  expect([expectLend, expectFee].map(String)).toEqual(['1000', '10']);
});

// Without a price, or exactly at a strike, the debt is 990 + 10. At 1400 it is 1000 + 10 - 100 =
// 910; at 2600 it is 1000 + 10 + 100 × 20% = 1030.
it.each([
  ['no price: as the service counts the loan', {}, undefined, '1000'],
  ['at the lower strike', {}, '1500', '1000'],
  ['at the upper strike', {}, '2500', '1000'],
  ['below both', {}, '1400', '910'],
  ['above both', {}, '2600', '1030'],
  ['below both, with interest paid before', { pay_proft_first: true }, '1400', '900'],
])('a debt with %s', (_, fields, price, debt) => {
  expect(calcOrderDebt({ ...ORDER, ...fields }, price).toString()).toBe(debt);
});

it('amounts of the strikes have a sign, and without a price they are the service’s', () => {
  expect([calcPutAmount(ORDER, '1600'), calcPutAmount(ORDER)].map(String)).toEqual(['-100', '7']);
  expect([calcCallAmount(ORDER, '2400'), calcCallAmount(ORDER)].map(String)).toEqual(['-20', '8']);
  expect([calcFee(ORDER), calcFee({ ...ORDER, api_amount: '12' })].map(String)).toEqual(['10', '12']);
});

// 0.03 and 0.05 are equally far from the usual 0.04, so the earlier one stays.
it.each([
  [['0.03', '0.05'], '0.03'],
  [['0.01', '0.041', '0.04', '0.05'], '0.04'],
  [[], undefined],
])('of %j it proposes %s', (rates, expected) => {
  expect(defaultLendProduct(rates.map((api) => ({ api })))?.api).toBe(expected);
});
