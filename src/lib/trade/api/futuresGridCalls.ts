import { map, type Observable } from 'rxjs';
import { AuthType } from '@/lib/common/authHeaders';
import { hosts } from '@/lib/common/dependency';
import { tellLostOutcome } from '@/lib/common/lostOutcome';
import { Network } from '@/lib/common/Network';
import { ObservableUtils } from '@/lib/common/ObservableUtils';
import type { GridFuturesTrend } from '../wireBotSettings';
import {
  AdjustParamsType,
  type PauseResumeType,
  type WireAdjustCheck,
  type WireHedgeCheck,
  type WireHedgeTradeInfo,
  type WireLeverageCheck,
  type WireMarginCheck,
  type WirePauseCheck,
  type WireProfitCheck,
  type WireReduceCheck,
  type WireTradeInfo,
} from '../wireFuturesGrid';
import { ExchangeOrderType } from '../wireOrderTypes';
import { botUrl } from './botCalls';
import { authorized } from './calls';

/** A suggested futures grid that would have earned lately: the fields of its form. */
export type FuturesStrategy = Readonly<Record<string, unknown>>;

const service = (path: string): string => `${hosts().tradingBotApiHost}/future_grid_v4${path}`;
const listed = map((answer: FuturesStrategy[] | null) => answer ?? []);

/** Suggested futures grids for a pair and a direction, best first. Needs no sign-in. */
export const gridV4FuturesAI = (query: {
  base: string;
  quote: string;
  trend: GridFuturesTrend;
}): Observable<readonly FuturesStrategy[]> =>
  ObservableUtils.getV2<FuturesStrategy[] | null>(service('/ai_strategy/'), query).pipe(listed);

/** Suggested futures grids of all pairs, for an investment. */
export const gridV4FuturesRecommendAI = (query: {
  quote_investment: string;
  limit: number;
}): Observable<readonly FuturesStrategy[]> =>
  authorized.get<FuturesStrategy[] | null>(service('/recommend/ai_strategy/'), query).pipe(listed);

const { gridV4Futures, gridV4FuturesHedgeGrid } = ExchangeOrderType;

/** Types of grids that hold contracts. */
export type FuturesGridType = typeof gridV4Futures | typeof gridV4FuturesHedgeGrid;

interface OfBot {
  orderId: string;
}

const at = (orderId: string, operation: string, orderType: FuturesGridType = gridV4Futures): string =>
  botUrl({ orderId, orderType }, operation, true);

/** Asks what an operation would lead to, and changes nothing. */
const check =
  <T, Q extends object>(operation: string) =>
  ({ orderId, ...query }: OfBot & Q, orderType?: FuturesGridType): Observable<T> =>
    authorized.ask(at(orderId, operation, orderType), query);

/** Carries out an operation. The request is sent once. */
const change =
  <Q extends object>(operation: string) =>
  ({ orderId, ...body }: OfBot & Q, orderType?: FuturesGridType): Observable<unknown> =>
    authorized.post(at(orderId, operation, orderType), body);

export interface NewGridQuestion {
  base: string;
  quote: string;
  top: string;
  bottom: string;
  row: number;
  grid_type: string;
  open_price: string;
  trend: GridFuturesTrend;
  leverage: string | number;
  quote_investment: string;
  /** Whether the service keeps a part of the investment as a reserve. If not, the reserve is `extra_margin_amount`. */
  extra_margin: boolean;
  extra_margin_amount: string;
  is_copy_bot: boolean;
}

export interface AdjustParams {
  type: string;
  quote_investment: string;
  open_price: string;
  extra_margin?: boolean | string;
  top?: string;
  bottom?: string;
  row?: number | string;
  extra_margin_amount?: string;
  is_recommend?: boolean;
  is_reinvest?: boolean;
}

export interface HedgeHalf {
  base: string;
  quote: string;
  open_price: string;
  grid_type: string;
  row: string | number;
  top: string;
  bottom: string;
  quote_investment: string;
  leverage: string | number;
}

export interface HedgeQuestion {
  extra_margin: false;
  extra_margin_amount: string;
  qv_order_id?: string;
  long?: HedgeHalf;
  short?: HedgeHalf;
}

/** Checks and operations of futures grids and hedge grids. Lists of bots and stopping work as for all bots. */
export const futuresGridCalls = {
  tradeInfoAPI: ({ leverage, ...question }: NewGridQuestion): Observable<WireTradeInfo> =>
    authorized.ask(service('/check/'), { ...question, leverage: Number(leverage) }),
  hedgeGridParamsCheckAPI: (question: HedgeQuestion): Observable<WireHedgeTradeInfo> =>
    authorized.ask(`${hosts().tradingBotApiHost}/future_hedge_grid/check/`, question),

  adjustParamsCheckAPI: check<WireAdjustCheck, AdjustParams & { precision?: number }>('adjust_params_check'),
  /** Changes the price range of a futures grid, or adds to its investment. Only a new range needs all fields. */
  adjustParamsAPI: (wish: OfBot & AdjustParams) => {
    const { orderId, type, quote_investment, extra_margin, open_price, is_reinvest = false } = wish;
    const addition = { orderId, type, quote_investment, extra_margin, open_price };
    const isRange = type === AdjustParamsType.adjust_params;
    return change<AdjustParams>('adjust_params')(isRange ? { ...wish, is_reinvest } : addition);
  },

  pauseResumeCheckAPI: check<
    WirePauseCheck,
    { type: PauseResumeType; open_price: string; trigger_pause_price_up?: string; trigger_pause_price_down?: string }
  >('pause_resume_check'),

  DWMarginParamsCheckAPI: check<WireMarginCheck, { type: 'in' | 'out'; open_price: string; extra_margin: string }>(
    'margin_transfer_check',
  ),
  withDrawProfitCheckAPI: check<WireProfitCheck, { profit: string; open_price: string }>('profit_transfer_check'),

  reducePositionCheckAPI: (
    { orderId, ...query }: OfBot & { reduce_num: number; open_price: string },
    orderType?: FuturesGridType,
  ): Observable<WireReduceCheck> => authorized.get(at(orderId, 'reduce_check', orderType), query),
  reducePositionAPI: change<{ reduce_num: number; open_price: string }>('reduce'),

  leverageSettingCheckAPI: check<WireLeverageCheck, { leverage: string; open_price: string }>('update_leverage_check'),
  /** Changes the leverage in the bot's own account. The request needs the trading token as well. */
  leverageSettingAPI: ({ orderId, ...data }: OfBot & { leverage: string }, orderType?: FuturesGridType) =>
    Network.post({ url: at(orderId, 'update_leverage', orderType), data, authType: AuthType.AccessAndSpot }).pipe(
      tellLostOutcome(),
    ),

  /**
   * Checks a change of a hedge grid's reserve. The request has the open price of both halves, or only of the half whose
   * reserve changes.
   */
  hedgeGridMarginSettingCheckAPI: (
    question: OfBot & { type: 'in' | 'out'; extra_margin: string; long_open_price?: string; short_open_price?: string },
  ): Observable<WireHedgeCheck> =>
    check<WireHedgeCheck, object>('margin_transfer_check')(question, gridV4FuturesHedgeGrid),
  hedgeGridProfitCheckAPI: (
    question: OfBot & { profit: string; long_open_price: string; short_open_price: string },
  ): Observable<WireHedgeCheck> =>
    check<WireHedgeCheck, object>('profit_transfer_check')(question, gridV4FuturesHedgeGrid),
};
