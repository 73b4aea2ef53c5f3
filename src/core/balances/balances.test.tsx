/*
 * Checks the hooks and functions by which screens learn what can be spent and what today's profit
 * is. Subjects take the place of the balance stream and of the requests, so each test decides
 * itself when an answer arrives and in which order. The hooks run in `renderHook`, and news for
 * them is sent inside `act`, so React has drawn again before the next expectation. The sums are
 * tested directly with decimal texts, and the stream that feeds them runs on fake timers.
 */
import { act, renderHook } from '@testing-library/react-native';
import { Subject } from 'rxjs';
import { AssetAPILib } from '@/lib/balances/AssetAPILib';
import { BalanceProvider } from '@/lib/balances/BalanceProvider';
import type { BalanceTotals } from '@/lib/balances/balanceRecords';
import { BALANCE_TYPE_V2, type BalanceRow, type FullBalance } from '@/lib/balances/balanceRecords';
import { countUnderWay } from '@/lib/trade/api/ordersUnderWay';
import { useAvailableBalance } from './balanceHooks';
import { followToday, type Today, todayPnl, todayPnlPercent } from './todayPnl';
import { useSpendable } from './useSpendable';

// `useSpendable` asks both of these modules: here its page is in front and there is a key, without
// a store behind them.
jest.mock('../PageFocusManager', () => ({ usePageFocused: () => true }));
jest.mock('../account/useAccount', () => ({ useApiKey: () => ({ exchange: 'zorvik.v2', key_id: 'ann', alias: '' }) }));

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
      // Counts the draws that the hook causes itself as well as those by `rerender`.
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
  // The new ETH row touches none of the five figures for BTC and USDT, so the hook must not draw
  // again.
  const before = draws;
  tell(row('BTC', '1', '3'), row('USDT', '20', '20'), row('ETH', '7', '7'));
  expect(draws).toBe(before);

  rerender({ base: 'ETH', keyId: 'ann' });
  // Figures for BTC must not pass as those for ETH, so there is nothing until balances arrive
  // again. The same holds below for another key.
  expect(result.current).toBeUndefined();
  tell(row('ETH', '7', '7'));
  // A currency without a row counts as '0': this answer has no USDT.
  expect(result.current).toMatchObject({ baseAvailable: '7', quoteAvailable: '0' });
  rerender({ base: 'ETH', keyId: 'ben' });
  expect(result.current).toBeUndefined();
});

test('a form goes by the balance of before while its order is on its way', () => {
  const balances = new Subject<FullBalance>();
  jest.spyOn(BalanceProvider.instance, 'getAllBalanceObservable').mockReturnValue(balances);
  const tell = (usdt: string) =>
    act(() => balances.next({ exchangeBalances: [row('USDT', usdt, '20')] } as FullBalance));
  const { result } = renderHook(() => useSpendable({ base: 'BTC', quote: 'USDT' })?.quoteAvailable);
  tell('20');
  const answer = new Subject<void>();
  // The order counts as under way from this subscription until `answer` completes.
  act(() => void countUnderWay(answer).subscribe());
  tell('5');
  expect(result.current).toBe('20');
  act(() => answer.complete());
  // A subject doesn't repeat old values, and the form wasn't listening to the first '5', so it has
  // to be sent again.
  tell('5');
  expect(result.current).toBe('5');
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
  // 1200 - 1000 = 200, less the deposit of 300, plus the withdrawal of 50, gives -50. For all:
  // 1500 - 1200.1 - 300 + 50 = 49.9. The finance part is the bare difference, 300 - 200.
  expect(todayPnl('trade', totals, stat)).toBe('-50');
  expect(todayPnl('all', totals, stat)).toBe('49.9');
  expect(todayPnl('finance', totals, stat)).toBe('100');
  expect(todayPnl('all', undefined, stat)).toBeUndefined();
  expect(todayPnl('all', totals, undefined)).toBeUndefined();
});

// Both limits still count as meaningful: 100000 on 1000 is exactly 10000 percent, while 0.1 more
// gives 10000.01 and so nothing. A start of zero is caught before the division.
test.each([
  ['50', '1000', '5'],
  ['50', '0', undefined],
  ['100000', '1000', '10000'],
  ['100000.1', '1000', undefined],
  ['-99.99', '100', '-99.99'],
  ['-99.991', '100', undefined],
])('a profit of %s on %s is %s percent', (pnl, start, percent) => {
  expect(todayPnlPercent(pnl, start)).toBe(percent);
});

test('a deposit is neither profit nor loss, whichever side tells of it first', async () => {
  jest.useFakeTimers();
  const moves = new Subject<void>();
  const balances: Subject<FullBalance>[] = [];
  const stats: Subject<unknown>[] = [];
  // Each request gets a subject of its own, and the helpers below answer the latest one.
  const asked = <T,>(list: Subject<T>[]) => {
    const answer = new Subject<T>();
    list.push(answer);
    return answer;
  };
  jest.spyOn(BalanceProvider.instance, 'getBalanceOnce').mockImplementation(() => asked(balances));
  jest.spyOn(AssetAPILib, 'getBalancesStat').mockImplementation(() => asked(stats) as never);
  const answerBalance = (total: string) => {
    balances.at(-1)?.next({ total: { totalInUSD: total } } as FullBalance);
    // `forkJoin` and `takeLast` pass a value on only when their source completes, so an answer has
    // to end as well.
    balances.at(-1)?.complete();
  };
  const answerStat = (deposit: string) => {
    stats.at(-1)?.next({
      today_deposit_withdraw: { deposit_in_usd: deposit, withdraw_in_usd: '0' },
      today_init_balances: { total_in_usd: '1000' },
    });
    stats.at(-1)?.complete();
  };
  const profits: (string | undefined)[] = [];
  const tell = (today: Today | undefined) => profits.push(todayPnl('all', today?.totals, today?.stat));
  const following = followToday({ cloudKeyId: 'key' } as never, moves).subscribe(tell);
  await jest.advanceTimersByTimeAsync(0);
  answerBalance('1010');
  answerStat('0');
  moves.next();
  answerBalance('1510');
  // The total already holds the deposit of 500 but the statistics don't: 1510 - 1000 would show a
  // profit of 510. The move has put `undefined` in between.
  expect(profits).toEqual(['10', undefined]);
  answerStat('500');
  expect(profits).toEqual(['10', undefined, '10']);
  // An answer may take longer than the pause between two requests, and must arrive all the same.
  await jest.advanceTimersByTimeAsync(15_000);
  answerBalance('1520');
  // The pause of 15 seconds starts only when a read has completed, so these 40 seconds don't cut
  // off the one that waits for its statistics: 1520 - 1000 - 500 = 20.
  await jest.advanceTimersByTimeAsync(40_000);
  answerStat('500');
  expect(profits).toEqual(['10', undefined, '10', '20']);
  following.unsubscribe();
  jest.useRealTimers();
});
