/*
 * Joins the account's daily history, the daily candles of a chosen coin and today's figures into
 * one result for a screen. The time range and the coin are held as state and go into the keys
 * under which history and candles are asked for. The chart's candles need both answers, since the
 * history's timestamps decide which candles are kept.
 */
import { useMemo, useState } from 'react';
import { now } from '@/lib/common/serverTime';
import { useAnswer, useSubject } from '@/lib/common/streamHooks';
import { QuotationService } from '@/lib/quotation/QuotationService';
import { statisticsCalls } from '../api/statisticsCalls';
import { futuresUsers } from '../FuturesUser';
import { BaseCoinType } from '../wireFutures';
import type { WireBalancesHistory } from '../wireFuturesStatistics';
import { candleSpan, chartCandles, getStatTimeRange, type StatTimeRange, willHiddenTodayPnl } from './statWindows';
import { calculateTotalFuturesPnl, useFuturesPnl } from './todayPnl';

/** Figures of the last day that the user can share with others. */
function shareDataOf({ yield_items = [], pnl_items = [], assets_items = [] }: WireBalancesHistory) {
  const [first] = yield_items;
  const last = yield_items.at(-1);
  // Without yield items there is nothing to share; a single item is both first and last.
  if (!first || !last) return undefined;
  return {
    lastDayProfitRate: last.daily_pnl_yield,
    lastDayAmountProfitRate: last.total_pnl_yield,
    lastDayProfit: pnl_items.at(-1)?.amount,
    lastDayAssets: assets_items.at(-1)?.amount,
    shareTimeRange: { beginTime: first.timestamp, endTime: last.timestamp },
  };
}

interface Options {
  timeRange?: StatTimeRange;
  /** Value of the account now. */
  totalAsset?: string;
}

/** Profits and losses of the account, day by day, beside the price of a coin. */
export function useProfitAnalysis({ timeRange: startsWith = '7days', totalAsset }: Options = {}) {
  // `useState` reads the option on the first render only; later changes go through
  // `changeStatTimeRange`.
  const [timeRange, changeStatTimeRange] = useState(startsWith);
  const [coinType, changeCoinType] = useState<BaseCoinType>(BaseCoinType.BTC);
  const stat = useFuturesPnl();
  const user = useSubject(futuresUsers());
  // The user's id is part of the key, so another account doesn't share it; dates of a custom range
  // become ISO text.
  const asked = JSON.stringify([user?.id, timeRange]);
  const history = useAnswer(asked, () => statisticsCalls.getBalancesHistory(getStatTimeRange(timeRange, now())));
  // Adding the coin only here leaves the history's key as it is when the coin changes.
  const candles = useAnswer(`${asked} ${coinType}`, () => {
    const span = candleSpan(getStatTimeRange(timeRange, now()));
    return QuotationService.getKlineData({ base: coinType, quote: 'USDT', interval: '1d', ...span });
  });
  const { data: days } = history;
  const { data: prices } = candles;
  const kLineData = useMemo(() => {
    const times = days?.yield_items?.map(({ timestamp }) => timestamp);
    // Undefined until both answers are there, but an empty list when the history has no items.
    return prices && times && chartCandles(prices.data, times[0], times.at(-1));
  }, [prices, days]);
  const { data: today } = stat;
  // Hiding goes by the time when today's figures were read, not by the time of rendering.
  return {
    balancesStat: today && totalAsset ? { ...today, today: calculateTotalFuturesPnl(today, totalAsset) } : undefined,
    hiddenTodayPnl: today !== undefined && willHiddenTodayPnl(today.updated_at),
    /** Profits by day, for `Loaded`, like `kLineData`. */
    history,
    kLineData: { ...candles, data: kLineData },
    shareData: useMemo(() => days && shareDataOf(days), [days]),
    timeRange,
    changeStatTimeRange,
    coinType,
    changeCoinType,
  };
}
