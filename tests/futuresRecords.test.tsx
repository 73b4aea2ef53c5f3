/** @jest-environment node */
import { renderHook, waitFor } from '@testing-library/react-native/pure';
import { EMPTY, firstValueFrom } from 'rxjs';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { useCustomAssets, useCustomBalance } from '@/lib/futures/account/accountHooks';
import { FuturesApi } from '@/lib/futures/api/futuresApi';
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
  Object.assign(globalThis, { IS_REACT_ACT_ENVIRONMENT: false });
  sandbox = await startFutures();
});
afterAll(() => endFutures(sandbox));

const price = (value: string) => command(sandbox, 'prices', { symbol, price: value });

const trade = (side: 'buy' | 'sell', rest: Partial<NewFuturesOrder> = {}) =>
  firstValueFrom(
    FuturesApi.postCustomOrder({ symbol, type: 'market_qty', side, position_side: 'both', amount: '0.01', ...rest }),
  );

/** A thousand dollars, a gain of 100 and what was paid for it. */
async function winOnce(): Promise<string> {
  await price('60000');
  await enterTrader(sandbox);
  await trade('buy');
  await price('70000');
  await trade('sell');
  const { balances } = await firstValueFrom(FuturesApi.queryFutureBalance());
  return balances[0]?.free ?? '';
}

it('tells what was won today, and day by day', async () => {
  const total = await winOnce();
  const won = String(new SafeDecimal(total).sub(1000));
  const today = renderHook(() => useTodayFuturesPnlV2(total));
  await waitFor(() => expect(today.result.current).toBe(won));
  today.unmount();

  await passDay(sandbox);
  const { result, unmount } = renderHook(() => useProfitAnalysis({ totalAsset: total }));
  await waitFor(() => expect(result.current.balancesStat?.today).toBe('0'));
  await waitFor(() => expect(Number(result.current.shareData?.lastDayProfit)).toBe(Number(won)));
  expect(result.current.history.data?.yield_items).toHaveLength(7);
  await waitFor(() => expect(result.current.kLineData.data).toHaveLength(7));
  result.current.changeCoinType('ETH.PERP');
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
  expect(result.current.trial?.trialBalance).toBeUndefined();
  await firstValueFrom(result.current.applyVirtualCoin?.() ?? EMPTY);
  await waitFor(() => expect(result.current).toMatchObject({ isApplied: true, play: '10000' }));
  unmount();
});
