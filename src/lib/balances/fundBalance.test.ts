/*
 * Shares of a fund count as frozen money at their price: 1 + (2 + 1) × 1.1 = 4.3, which with the
 * available 10 makes 14.3.
 */
import { transformFundBalance } from './fundBalance';

it('adds the worth of a fund’s parts to what lies there in its currency', () => {
  const usdt = { fundCurrency: 'USDT', usdPrice: 1 };
  const rows = transformFundBalance([
    { ...usdt, fundCode: 'USDT', available: '10', frozen: 1 },
    { ...usdt, fundCode: 'USDT_A', available: '2', frozen: '1', price: '1.1' },
  ]);
  const row = { balanceType: 'FUND', available: '10', frozen: '4.3', balance: '14.3', usdPrice: 1 };
  expect(rows).toEqual([expect.objectContaining(row)]);
});
