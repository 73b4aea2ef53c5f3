import { act, renderHook } from '@testing-library/react-native';
import { Subject } from 'rxjs';
import { BalanceProvider } from '@/lib/balances/BalanceProvider';
import type { BalanceTotals } from '@/lib/balances/balanceRecords';
import { BALANCE_TYPE_V2, type BalanceRow, type FullBalance } from '@/lib/balances/balanceRecords';
import { useAvailableBalance } from './balanceHooks';
import { todayPnl, todayPnlPercent } from './todayPnl';

const row = (currency: string, available: string, balance: string): BalanceRow => ({
  balanceType: BALANCE_TYPE_V2.TRADE,
  currency,
  currencyAlias: currency,
  fullName: currency,
  frozen: '0',
  available,
  balance,
  usdPrice: 1,
  usdChangePercent: 0,
  btcPrice: 0,
  btcChangePercent: 0,
});

test('what can be traded is unknown until the balances are there, and draws only when it has changed', () => {
  const balances = new Subject<FullBalance>();
  jest.spyOn(BalanceProvider.instance, 'getAllBalanceObservable').mockReturnValue(balances);
  const tell = (...exchangeBalances: BalanceRow[]) => act(() => balances.next({ exchangeBalances } as FullBalance));
  let draws = 0;
  const { result, rerender } = renderHook(
    ({ base, keyId }: { base: string; keyId: string }) => {
      draws += 1;
      return useAvailableBalance(true, base, 'USDT', { exchange: 'zorvik.v2', key_id: keyId, alias: '' });
    },
    { initialProps: { base: 'BTC', keyId: 'ann' } },
  );
  expect(result.current).toBeUndefined();
  tell(row('BTC', '1', '3'), row('USDT', '20', '20'));
  expect(result.current).toEqual({
    baseTotalBalance: '3',
    baseAvailable: '1',
    quoteAvailable: '20',
    usdtAvailable: '20',
    usdAvailable: '0',
  });
  const before = draws;
  tell(row('BTC', '1', '3'), row('USDT', '20', '20'), row('ETH', '7', '7'));
  expect(draws).toBe(before);

  rerender({ base: 'ETH', keyId: 'ann' });
  expect(result.current).toBeUndefined();
  tell(row('ETH', '7', '7'));
  expect(result.current).toMatchObject({ baseAvailable: '7', quoteAvailable: '0' });
  rerender({ base: 'ETH', keyId: 'ben' });
  expect(result.current).toBeUndefined();
});

test("today's profit leaves out what came in and went out, and waits for both its sides", () => {
  const totals = { totalInUSD: '1500', tradeTotalInUSD: '1200', financeTotalInUSD: '300' } as BalanceTotals;
  const stat = {
    depositInUSD: '300',
    withdrawInUSD: '50',
    totalInUSD: '1200.1',
    tradeTotalInUSD: '1000',
    financeTotalInUSD: '200',
  };
  expect(todayPnl('trade', totals, stat)).toBe('-50');
  expect(todayPnl('all', totals, stat)).toBe('49.9');
  expect(todayPnl('finance', totals, stat)).toBe('100');
  expect(todayPnl('all', undefined, stat)).toBeUndefined();
  expect(todayPnl('all', totals, undefined)).toBeUndefined();
});

test.each([
  ['50', '1000', '5'],
  ['50', '0', '0'],
  ['100000', '1000', '10000'],
  ['100000.1', '1000', '0'],
  ['-99.99', '100', '-99.99'],
  ['-99.991', '100', '0'],
])('a profit of %s on %s is %s percent', (pnl, start, percent) => {
  expect(todayPnlPercent(pnl, start)).toBe(percent);
});
