/** @jest-environment node */

import { GRID } from '../contractGrid/testGrids';
import { testDesk } from '../timed/testDesk';

const HOUR = 3_600_000;
const desk = testDesk('BTC/USDT', { USDT: '2000' });

beforeEach(() => {
  jest.useFakeTimers({ now: Date.UTC(2026, 4, 12, 15, 42) });
  desk.reset();
  desk.hold('60000');
  const market = desk.trading().market('BTC/USDT');
  if (market) market.funding.rate = 0.001;
});
afterEach(() => {
  expect(desk.totals()).toEqual(desk.sums);
  jest.useRealTimers();
});

// Every eight hours a thousandth of 2559.60 goes from who has bought to who has sold.
test.each([
  ['long', ['-2.5596', '-2.5596']],
  ['short', ['2.41452', '2.41452']],
])('a grid (%s) pays or is paid the funding fees', (trend, amounts) => {
  const request = { ...GRID, trend, quote_total_investment: '1000', extra_margin: '0' };
  const { qv_order_id: id } = desk.ask('POST', 'orders/future_grid_v4/', request);
  // Ten hours from 15:42 UTC pass 16:00 and 00:00, so two fees fall due. The price stays at 60000,
  // so the position and both fees stay the same: 0.04266 × 60000 × 0.001 = 2.5596 for the long
  // grid.
  desk.pass(10 * HOUR);
  const bot = `newer/future_grid_v4/${id}`;
  const { results } = desk.ask('GET', `${bot}/income/`);
  expect(results.map(({ amount }: { amount: string }) => amount)).toEqual(amounts);
  const sum = Number(amounts[0]) * 2;
  expect(Number(desk.ask('GET', `${bot}/`).qv_order_data.swap_fee_total)).toBeCloseTo(sum, 8);
  desk.ask('POST', `${bot}/cancel/`);
  desk.pass(HOUR);
  // The position is opened and closed for 0.06 % each.
  const fees = Number(desk.ask('GET', `${bot}/`).qv_order_data.future_fee_total);
  // Closing at the opening price brings neither gain nor loss, so the balance differs from 2000
  // only by the funding, which is negative for the long grid, and the fees.
  expect(desk.free('USDT')).toBeCloseTo(2000 + sum - fees, 6);
});
