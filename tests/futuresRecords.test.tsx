/*
 * Checks the statistics and histories of a futures account against trades made in a sandbox. Its
 * helpers bring a new user into a known state, and the hooks are then read until they show it.
 * Lists are loaded page by page to their end, so that sums over them can be compared with the
 * balance. Amounts are added as decimals, because the comparisons are exact.
 */
import { act, renderHook, waitFor } from '@testing-library/react-native/pure';
import { EMPTY, firstValueFrom } from 'rxjs';
import type { ListSource } from '@/lib/common/listSource';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { useCustomAssets, useCustomBalance } from '@/lib/futures/account/accountHooks';
import { FuturesApi } from '@/lib/futures/api/futuresApi';
import { getCashflowTypeText, usePositionCashflow, useTradeCashflow } from '@/lib/futures/records/cashflows';
import { findFuturesChartsSteps } from '@/lib/futures/records/findFuturesChartsSteps';
import { usePositionHistory } from '@/lib/futures/records/positionHistory';
import { useFundingFeeRecord, useFuturesHistoryRates, useTrialRecord } from '@/lib/futures/records/records';
import { useApplyVirtualCoin, useFuturesTrialBalance } from '@/lib/futures/statistics/givenMoney';
import { useTodayFuturesPnlV2 } from '@/lib/futures/statistics/todayPnl';
import { useProfitAnalysis } from '@/lib/futures/statistics/useProfitAnalysis';
import type { NewFuturesOrder } from '@/lib/futures/wireFuturesRequests';
import type { Sandbox } from '../sandbox/server';
import { command } from '../sandbox/testClient';
import { endFutures, enterTrader, startFutures } from './futuresApp';
import { passDay } from './sandboxApp';

const symbol = 'BTC.PERP/USDT';

let sandbox: Sandbox;
beforeAll(async () => {
  sandbox = await startFutures();
});
afterAll(() => endFutures(sandbox));

const price = (value: string) => command(sandbox, 'prices', { symbol, price: value });

/**
 * The rest comes last, so a caller can replace any of the defaults, the amount included.
 */
const trade = (side: 'buy' | 'sell', rest: Partial<NewFuturesOrder> = {}) =>
  firstValueFrom(
    FuturesApi.postCustomOrder({ symbol, type: 'market_qty', side, position_side: 'both', amount: '0.01', ...rest }),
  );

const balance = async (): Promise<string> => {
  const { balances } = await firstValueFrom(FuturesApi.queryFutureBalance());
  return balances?.[0]?.free ?? '';
};

/** Lets a new user with 1000 dollars gain 100 in a trade. Answers the balance, which is less by the fees. */
async function winOnce(): Promise<string> {
  await price('60000');
  await enterTrader(sandbox);
  await trade('buy');
  await price('70000');
  await trade('sell');
  return balance();
}

it('tells what was won today, and day by day', async () => {
  const total = await winOnce();
  // What remains of the 100 after the fees of both trades. Working from the real balance keeps the
  // fee rate out of the test.
  const won = String(new SafeDecimal(total).sub(1000));
  const today = renderHook(() => useTodayFuturesPnlV2(total));
  await waitFor(() => expect(today.result.current).toBe(won));
  today.unmount();

  await passDay(sandbox);
  const { result, unmount } = renderHook(() => useProfitAnalysis({ totalAsset: total }));
  // After midnight the gain must move from today to the day before, so today is back at '0'.
  await waitFor(() => expect(result.current.balancesStat?.today).toBe('0'));
  // Compared as numbers, since the two texts may be written with different numbers of decimals.
  await waitFor(() => expect(Number(result.current.shareData?.lastDayProfit)).toBe(Number(won)));
  expect(result.current.history.data?.yield_items).toHaveLength(7);
  await waitFor(() => expect(result.current.kLineData.data).toHaveLength(7));
  result.current.changeCoinType('ETH.PERP');
  // Bitcoin was traded at 60000 and more here, so an opening price below 10000 shows that the
  // chart really has changed its coin.
  await waitFor(() => expect(result.current.kLineData.data?.[0]?.open).toBeLessThan(10_000));
  unmount();
});

it('gives play money to who asks for it, which is worth nothing', async () => {
  await enterTrader(sandbox);
  const { result, unmount } = renderHook(() => ({
    ...useApplyVirtualCoin(),
    play: useCustomBalance('VUJZYX').data?.free,
    mode: useCustomAssets().data?.positionMode,
    trial: useFuturesTrialBalance().data,
  }));
  await waitFor(() =>
    expect(result.current).toMatchObject({ isApplied: false, play: '0', trial: { transferable: '1000' } }),
  );
  // No trial money has been given yet, and that reads as undefined rather than as zero.
  expect(result.current.trial?.trialBalance).toBeUndefined();
  // If the hook offers no way to apply, firstValueFrom rejects on EMPTY. The test then fails here
  // instead of going on without a request.
  await firstValueFrom(result.current.applyVirtualCoin?.() ?? EMPTY);
  await waitFor(() => expect(result.current).toMatchObject({ isApplied: true, play: '10000' }));
  unmount();
});

/** Loads a list to its end, as a user does who scrolls through it. */
async function whole<T>(useList: () => ListSource<T>): Promise<readonly T[]> {
  const { result, unmount } = renderHook(useList);
  const load = async (next_page_token?: string) => {
    // Wrapped in act so that the hook has taken in the new page before the wait looks at loading.
    act(() => result.current.setParams({ next_page_token }));
    await waitFor(() => expect(result.current.loading).toBe(false));
  };
  await load();
  // Token and hasMore are read from the current result in each round; a copy from before would
  // load the same page again.
  while (result.current.hasMore) await load(result.current.next_page_token);
  const { list, error } = result.current;
  unmount();
  // Without this check, a list that broke off halfway would pass for a complete one.
  expect(error).toBeUndefined();
  return list;
}

const sum = (amounts: readonly (string | undefined)[]) => SafeDecimal.sum(amounts).toString();

it('every movement of the balance is told, in all or by kind, and a position brings what its own say', async () => {
  const total = await winOnce();
  // The user holds nothing after winOnce, so each sell opens a short and each buy closes it. That
  // makes two more positions, and with the two trades before, six fees.
  for (const side of ['sell', 'buy', 'sell', 'buy'] as const) await trade(side);
  const flows = await whole(() => useTradeCashflow('all', 2));
  expect(sum(flows.map(({ amount }) => amount))).toBe(await balance());
  expect(flows.map(getCashflowTypeText)).not.toContain(undefined);
  const fees = await whole(() => useTradeCashflow('TRADING_FEE'));
  expect(fees.map(({ cashflow_type }) => cashflow_type)).toEqual(Array(6).fill('TRADING_FEE'));

  // Three positions with a limit of 2 need a second page.
  const positions = await whole(() => usePositionHistory({ limit: 2 }));
  const long = positions.at(-1);
  // Newest first, so the long from winOnce comes last. It was the user's only trade until total
  // was read, hence its result is total - 1000, fees included.
  expect(positions).toMatchObject([
    { position_side: 'short' },
    { position_side: 'short', positionQuantity: '0.01', hidePnl: false },
    { position_side: 'long', costAvgPrice: '60000', avgPrice: '70000', realizedPnl: sum([total, '-1000']) },
  ]);
  const own = await whole(() => usePositionCashflow(long?.position_id ?? ''));
  // The position's own cash flows must explain its result completely, just as all flows together
  // explain the balance.
  expect(sum(own.map(({ amount }) => amount))).toBe(long?.realizedPnl);
});

it('tells transfers, fundings and trial money', async () => {
  const { email } = await enterTrader(sandbox);
  await command(sandbox, 'trialMoney', { account: email, coin: 'USDT', amount: '50.129' });
  // Set before the purchase, so that the position is open when the day passes and the funding
  // falls due. At a positive rate longs pay, which makes the amount negative.
  await command(sandbox, 'funding', { symbol, rate: '0.001' });
  await trade('buy');
  await passDay(sandbox);
  expect(await whole(() => useTrialRecord())).toMatchObject([{ coin: 'USDT', amount: '50.129' }]);
  const [funding] = await whole(() => useFundingFeeRecord());
  expect(funding).toMatchObject({ symbol, coin: 'USDT', funding_rate: '0.001' });
  expect(Number(funding?.amount)).toBeLessThan(0);
  const { result, unmount } = renderHook(() => ({
    ...useFuturesTrialBalance(),
    rates: useFuturesHistoryRates(symbol).data,
  }));
  // The record keeps 50.129 in full, but the balance is cut to two decimals and not rounded, which
  // would give 50.13.
  await waitFor(() => expect(result.current.data?.trialBalance).toBe('50.12'));
  // The rates are missing until they have loaded, so an empty list stands in for them and the wait
  // goes on.
  await waitFor(() => expect(findFuturesChartsSteps(result.current.rates ?? []).labelCount).toBeGreaterThan(1));
  unmount();
});
