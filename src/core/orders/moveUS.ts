import { useMemo } from 'react';
import { catchError, map, type Observable, of } from 'rxjs';
import type { BalanceRow } from '@/lib/balances/balanceRecords';
import { anything, mapOf } from '@/lib/common/readers';
import { requestWithRetry } from '@/lib/common/requestWithRetry';
import { useAnswer, useLatest } from '@/lib/common/streamHooks';
import type { ExchangeOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import { ARBITRAGE, blocksMove } from '@/lib/trade/usMove/blockers';
import { coinsToSell } from '@/lib/trade/usMove/coinsToSell';
import { USSymbolStringsObservable } from '@/lib/trade/usMove/moveCalls';
import { countArbitrage, countStructured, lendingPositions, moveCounts } from '@/lib/trade/usMove/obstacles';
import { useApiKey } from '../account/useAccount';
import { fetchConfigFile } from '../config/remoteConfig';
import { useExchangeDataProvider } from '../market/providerHooks';
import type { LiveData } from '../useLive';
import { useOpenOrders, useRunningBots } from './liveOrderHooks';

/*
 * This file finds the orders, bots and coins that keep a user of another edition from moving their account to the US
 * edition.
 */

const useUSMarkets = () => useAnswer('US markets', USSymbolStringsObservable);

/** Names of the pairs that the US edition trades; empty until they are known. */
export function useUSEnableSymbolStrings(): readonly string[] {
  const { data } = useUSMarkets();
  return useMemo(() => (data ?? []).map(({ symbol }) => symbol), [data]);
}

/** The orders that block the move; nothing until both the orders and the pairs of the US edition are known. */
function useBlocking<T extends ExchangeOrder>(all: LiveData<readonly T[]>): LiveData<readonly T[]> {
  const markets = useUSMarkets();
  const data = useMemo(() => {
    const pairs = markets.data && new Set(markets.data.map(({ symbol }) => symbol));
    return pairs && all.data?.filter((order) => blocksMove(order, pairs));
  }, [markets.data, all.data]);
  const reload = () => {
    all.reload();
    if (markets.failure) markets.reload();
  };
  return { ...all, data, failure: all.failure ?? markets.failure, reload };
}

/**
 * The running bots that block the move: the arbitrage bots, or all others. `useOrderProfit` tells what each bot has
 * earned.
 */
export function useMoveUSBotDataSource(withoutArbitrage = true): LiveData<readonly ExchangeOrder[]> {
  const blocking = useBlocking(useRunningBots());
  const { data } = blocking;
  const wanted = useMemo(
    () => data?.filter(({ orderType }) => ARBITRAGE.includes(orderType) !== withoutArbitrage),
    [data, withoutArbitrage],
  );
  return { ...blocking, data: wanted };
}

export const useMoveUSManualDataSource = () => useBlocking(useOpenOrders());

const unlessFailed = <T>(answer: Observable<T>) => answer.pipe(catchError(() => of(undefined)));

/**
 * How many bots, orders and positions have to end before the move, by kind; nothing while one of the counts isn't known
 * for sure.
 */
export function useMoveUSOrderCountInfo() {
  const apiKey = useApiKey();
  const api = useExchangeDataProvider(apiKey)?.api;
  const user = apiKey?.key_id ?? '';
  const lending = useMemo(() => api && unlessFailed(lendingPositions().pipe(map(({ length }) => length))), [api]);
  const arbitrage = useMemo(() => api && unlessFailed(countArbitrage(api)), [api]);
  const structured = useMemo(() => api && unlessFailed(countStructured()), [api]);
  const others = [useLatest(lending, user), useLatest(arbitrage, user), useLatest(structured, user)];
  return moveCounts(useMoveUSBotDataSource(), useMoveUSManualDataSource(), others);
}

const NOTHING: readonly BalanceRow[] = [];

/** Coins that can't move along, by their worth; none until the coins of the US edition are known. */
export function useMoveUSCoinsNeedSell(rows: readonly BalanceRow[]) {
  const { data } = useUSMarkets();
  return useMemo(
    () => coinsToSell(data ? rows : NOTHING, new Set(data?.flatMap(({ base, quote }) => [base, quote]))),
    [data, rows],
  );
}

const readSettings = mapOf(anything);

/** Settings and texts of the operators for the move; nothing until they are known. */
export function useMoveUSConfigure(): Record<string, unknown> | undefined {
  const file = useMemo(
    () =>
      requestWithRetry(() => fetchConfigFile('/move_us_config.json'), { name: 'useMoveUSConfigure', maxRetryCount: 2 }),
    [],
  );
  return readSettings(useLatest(file, ''));
}
