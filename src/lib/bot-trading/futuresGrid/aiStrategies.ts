import { map, of } from 'rxjs';
import { useAnswer } from '../../common/streamHooks';
import { gridV4FuturesAI, gridV4FuturesRecommendAI } from '../../trade/api/futuresGridCalls';
import type { TextLookup } from '../../trade/serverErrors/serviceError';
import { GridFuturesTrend } from '../../trade/wireBotSettings';

/** Suggested futures grid for a pair and a direction; no `data` when there is none. */
export const useGridV4FuturesAI = (base: string, quote: string, trend: GridFuturesTrend) =>
  useAnswer(`futures grid of ${base}/${quote} ${trend}`, () =>
    gridV4FuturesAI({ base, quote, trend }).pipe(map(([best]) => best)),
  );

/** Suggested futures grids for an investment; none before there is one. */
export const useGridV4FuturesRecommendAI = ({
  quote_investment: sum,
  limit,
}: {
  quote_investment?: number;
  limit: number;
}) =>
  useAnswer(`${limit} futures grids for ${sum}`, () =>
    sum !== undefined && Number.isFinite(sum)
      ? gridV4FuturesRecommendAI({ quote_investment: String(sum), limit })
      : of([]),
  );

const TRENDS = {
  [GridFuturesTrend.long]: 'trade_trend_long',
  [GridFuturesTrend.short]: 'trade_trend_short',
  [GridFuturesTrend.no_trend]: 'trade_trend_null',
} as const;

/** Name of a futures grid's direction. Servers may send one that this app doesn't know. */
export const localizeGridFuturesTrend = (trend: string | undefined, $st: TextLookup): string =>
  trend !== undefined && Object.hasOwn(TRENDS, trend) ? $st(TRENDS[trend as GridFuturesTrend]) : '--';
