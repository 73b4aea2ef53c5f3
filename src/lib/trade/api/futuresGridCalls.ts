import { map, type Observable } from 'rxjs';
import { hosts } from '@/lib/common/dependency';
import { ObservableUtils } from '@/lib/common/ObservableUtils';
import type { GridFuturesTrend } from '../wireBotSettings';
import { authorized } from './calls';

/** A futures grid that would have earned lately: the fields of its form. */
export type FuturesStrategy = Readonly<Record<string, unknown>>;

const service = (path: string): string => `${hosts().tradingBotApiHost}/future_grid_v4${path}`;
const listed = map((answer: FuturesStrategy[] | null) => answer ?? []);

/** For a pair and a direction, the best first. Anybody may ask. */
export const gridV4FuturesAI = (query: {
  base: string;
  quote: string;
  trend: GridFuturesTrend;
}): Observable<readonly FuturesStrategy[]> =>
  ObservableUtils.getV2<FuturesStrategy[] | null>(service('/ai_strategy/'), query).pipe(listed);

/** Of all pairs, for what somebody wants to invest. */
export const gridV4FuturesRecommendAI = (query: {
  quote_investment: string;
  limit: number;
}): Observable<readonly FuturesStrategy[]> =>
  authorized.get<FuturesStrategy[] | null>(service('/recommend/ai_strategy/'), query).pipe(listed);

export const modifyFuturesOrderNote = (orderId: string, note: string): Observable<unknown> =>
  authorized.post(`${hosts().TRADE_HOST}/orders/future_grid_v4/${encodeURIComponent(orderId)}/note/`, { note });
