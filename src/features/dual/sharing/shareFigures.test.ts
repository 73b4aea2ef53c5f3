/*
 * Checks yearlyReturn and latestReturn against tables of cases. Each row overrides a few fields of
 * a default order, which is settled, lasts ten days and has a delivery price of 200, so a row
 * names just what matters to it.
 */
import { DAY } from '@/lib/common/durations';
import { DualCoinType, DualInvestmentStatus, DualSettlementStatus, type WireDualOrder } from '@/lib/earn/wireDual';
import { latestReturn, yearlyReturn } from './shareFigures';

/**
 * The given fields are spread last, so they win over the defaults.
 */
const order = (fields: Partial<WireDualOrder>): WireDualOrder => ({
  ...{ client_dual_id: '1', product_id: '1', base: 'BTC', quote: 'USDT', currency: 'USDT', invest_tag: 2 },
  dual_type: DualCoinType.base,
  investment_state: DualInvestmentStatus.FILLED,
  settlement_state: DualSettlementStatus.SETTLED,
  ...{ create_time: DAY, expire_time: 11 * DAY, strike: '100', delivery_price: '200', base_profit: '1' },
  ...{ profit_cos_ratio: '1', base_amount: '0', currency_amount: '0', base_filled: '0', currency_filled: '0' },
  ...{ dual_filled: '0', base_settlement: '0', currency_settlement: '0', base_precision: 8, currency_precision: 4 },
  ...{ base_settle_ratio: '0', currency_settle_ratio: '0' },
  ...fields,
});
const currency = DualCoinType.currency;

// A ratio of 0.01 over ten days gives 0.01 * 365 / 10 * 100 = 36.5. An order that expires when it
// was created has no length to divide by, so the result is undefined.
it.each([
  ['a coin', { base_settle_ratio: '0.01' }, '36.5'],
  ['dollars have a ratio of their own', { dual_type: currency, currency_settle_ratio: '0.02' }, '73'],
  ['one that ended as it began', { expire_time: DAY }, undefined],
])('a year’s return of %s', (_, fields, percent) => {
  expect(yearlyReturn(order(fields))?.toString()).toBe(percent);
});

// The sold coin brings back 101 / 200 = 0.505 of a coin for 1, a return of -49.5. The dollars that
// bought get 0.51 * 200 = 102 for 100, a return of 2.
it.each([
  ['a coin that was kept', { base_filled: '1', base_settlement: '1.01' }, '1'],
  ['a coin that was sold below the market', { base_filled: '1', currency_settlement: '101' }, '-49.5'],
  ['dollars that were kept', { dual_type: currency, currency_filled: '50', currency_settlement: '51' }, '2'],
  ['dollars that bought', { dual_type: currency, currency_filled: '100', base_settlement: '0.51' }, '2'],
  ['one that still runs', { base_filled: '1', settlement_state: DualSettlementStatus.UNSETTLED }, undefined],
])('the latest return of %s', (_, fields, percent) => {
  expect(latestReturn(order(fields))?.toString()).toBe(percent);
});
