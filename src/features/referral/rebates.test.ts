/*
 * Checks that withIds gives equal rebates different ids, and gives the same ids when run again.
 */
import { withIds } from './rebates';

it('keeps the rebates of one moment apart, and knows each again', () => {
  const rebate = { timestamp: 1, rebate_type: 'SPOT', coin: 'USDT' };
  const rebates = ['1', '2', '1'].map((value) => ({ ...rebate, value }));
  const ids = withIds(rebates).map(({ id }) => id);
  expect(new Set(ids).size).toBe(3);
  expect(withIds(rebates).map(({ id }) => id)).toEqual(ids);
});
