/*
 * Checks the money of futures grids to fractions of a USDT: funding fees, trading fees and the
 * share for the owner of a copied bot. The tests use one desk with fake time, which is reset
 * before each of them. Afterwards the desk's totals must equal `sums`, so a test that pays in more
 * money has to renew `sums` too.
 */
import { HOUR } from '@/lib/common/durations';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { GRID } from '../contractGrid/testGrids';
import { testDesk } from '../timed/testDesk';
import { futuresGridKind } from './futuresGridKind';

const REQUEST = { ...GRID, quote_total_investment: '1000', extra_margin: '0' };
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

// Every eight hours, a long position pays a funding fee of 0.1 % of its value (2559.60), and a short one gets 0.1 % of
// its own (2414.52).
test.each([
  ['long', ['-2.5596', '-2.5596']],
  ['short', ['2.41452', '2.41452']],
])('a grid (%s) pays or is paid the funding fees', (trend, amounts) => {
  const request = { ...REQUEST, trend };
  const { qv_order_id: id } = desk.ask('POST', 'orders/future_grid_v4/', request);
  // From 15:42 UTC, ten hours pass both 16:00 and 00:00, hence two payments although only one full
  // period of eight hours fits in.
  desk.pass(10 * HOUR);
  const bot = `newer/future_grid_v4/${id}`;
  const { results } = desk.ask('GET', `${bot}/income/`);
  expect(results.map(({ amount }: { amount: string }) => amount)).toEqual(amounts);
  const sum = Number(amounts[0]) * 2;
  expect(Number(desk.ask('GET', `${bot}/`).qv_order_data.swap_fee_total)).toBeCloseTo(sum, 8);
  desk.ask('POST', `${bot}/cancel/`);
  desk.pass(HOUR);
  // Opening and closing the position costs a fee of 0.06 % each.
  const fees = Number(desk.ask('GET', `${bot}/`).qv_order_data.future_fee_total);
  // The price stays at 60000, so funding and trading fees are the only difference from the 2000 at
  // the start.
  expect(desk.free('USDT')).toBeCloseTo(2000 + sum - fees, 6);
});

test('whoever runs the original of a copy gets a part of all that the copy has earned, when it ends', () => {
  const trading = desk.trading();
  trading.payIn('bea', { USDT: '1000' });
  desk.sums = desk.totals();
  const original = trading.createBot(futuresGridKind, { userId: 'bea', keyId: 'key' }, 'future_grid_v4', REQUEST);
  trading.copies.publish(original, { name: 'Up', ratio: new SafeDecimal('0.1'), isHidden: false, tags: [] });
  const copy = { ...REQUEST, copy_type: 'copy_trade', copy_from: original.origin.id };
  const { qv_order_id: id } = desk.ask('POST', 'orders/future_grid_v4/', copy);
  const bot = `newer/future_grid_v4/${id}`;
  desk.pass(5000);
  // After the sale at 61000, a purchase at 60000 and another sale at 61000 complete a round, which
  // leaves grid profit to withdraw.
  for (const price of ['61000', '60000', '61000']) desk.hold(price);
  const profit = desk.ask('POST', `${bot}/profit_transfer_check/`).max_amount;
  desk.ask('POST', `${bot}/transfer/`, { type: 'profit', direction: 'out', amount: profit });
  expect(desk.free('USDT')).toBeCloseTo(1000 + Number(profit), 8);

  const { margin_balance, position, position_open_price } = desk.ask('GET', `${bot}/`).qv_order_data;
  // What closing at 61000 yields: the margin balance plus the gain on the position, less the
  // closing fee of 0.06 % of its value.
  const worth = Number(margin_balance) + (61_000 - position_open_price - 61_000 * 0.0006) * position;
  // Profit that was already withdrawn counts as earned, so taking it out early doesn't make the
  // share smaller.
  const share = (worth + Number(profit) - 1000) / 10;
  desk.ask('POST', `${bot}/cancel/`);
  desk.pass(5000);
  expect(Number(trading.ledger.free('bea', 'USDT'))).toBeCloseTo(share, 6);
  expect(desk.free('USDT')).toBeCloseTo(1000 + Number(profit) + worth - share, 6);
});
