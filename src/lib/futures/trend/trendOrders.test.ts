/*
 * Checks how one change alters a list of two orders, and when the change alone is too little to
 * keep that list right.
 */
import { type TrendOrder, withTrendOrder } from './trendOrders';

const order = (qv_order_id: string): TrendOrder => ({
  qv_order_id,
  status: 'waiting',
  base: 'BTC.PERP',
  quote: 'USDT',
  symbol: 'BTC.PERP/USDT',
  amount: '1',
});

it('follows the orders that run, and reads those that it doesn’t know', () => {
  const [one, other] = [order('1'), order('2')];
  const change = (qv_order_id: string, status: string, qv_order_data = {}) =>
    withTrendOrder([one, other], { qv_order_id, status, qv_order_data });
  expect(change('1', 'running', { amount: '2' })).toEqual([[{ ...one, status: 'running', amount: '2' }, other], true]);
  expect(change('1', 'triggered')).toEqual([[other], true]);
  // Order 3 would belong in the list, but the change lacks its full data, so the flag is false.
  expect(change('3', 'waiting')).toEqual([[one, other], false]);
  expect(change('3', 'triggered')).toEqual([[one, other], true]);
});
