import { type DecimalInput, SafeDecimal } from '../../common/SafeDecimal';
import type { OrderOf } from '../../trade/orderModel/ExchangeOrder';
import type { HedgeGridRecord, HedgeHalfRecord } from '../../trade/orderModel/futuresGrid';
import { reachedStops } from '../grid/stopChecks';
import { isSet } from '../isSet';
import { HEDGE_SIDES, type HedgeSide } from './sides';

export type HedgeGridOrder = OrderOf<'gridV4FuturesHedgeGrid'>;

/** Figures of one of the two grids, for the page of a hedge grid. */
export function hedgeSideFigures({ exchangeGridV4FuturesHedgeGridOrder: hedge }: HedgeGridOrder, side: HedgeSide) {
  const trendOrder = hedge[side];
  if (!trendOrder) return undefined;
  return {
    profit: trendOrder.gridProfit,
    profitPercent: trendOrder.gridProfitPercent,
    unRealizedProfit: trendOrder.unRealizedProfit,
    unRealizedProfitPercent: trendOrder.unrealizedProfitPercent,
    totalProfit: trendOrder.totalProfit,
    totalProfitPercent: trendOrder.totalProfitPercent,
    totalCost: trendOrder.totalCost,
    low: trendOrder.low,
    high: trendOrder.high,
    number: trendOrder.number,
    trx_24h: trendOrder.trx_24h,
    trx_history: trendOrder.trx_history,
    isRunning: trendOrder.isRunning,
    isConditionAndNotTriggered: trendOrder.isConditionAndNotTriggered,
    state: trendOrder.state,
    msg: trendOrder.msg,
    estimate_liquidation_price_up: trendOrder.estimate_liquidation_price_up,
    estimate_liquidation_price_down: trendOrder.estimate_liquidation_price_down,
    timestamp: trendOrder.timestamp,
    closeTimestamp: trendOrder.closeTimestamp,
    trendOrder,
  };
}

/** Part of the margin that the leverage asks for. A position that keeps this much is far from its liquidation. */
const CLEAR_PART = '0.5';

/**
 * Part of a closed grid's money that stays in the bot while the other grid goes on: as much as the other one lacks to
 * stay clear of its liquidation. Below 0, the closed grid has lost more than it had, and the bot pays the rest.
 */
function keptMargin(hedge: HedgeGridRecord, other: HedgeHalfRecord, money: SafeDecimal, price: DecimalInput) {
  const has = new SafeDecimal(hedge.extra_margin).add(other.quote_investment).add(other.totalProfit);
  const needed = SafeDecimal.abs(other.position).mul(price).div(other.leverage).mul(CLEAR_PART);
  return SafeDecimal.min(money, SafeDecimal.max(0, needed.sub(has)));
}

/**
 * Whether the bot ends when only one grid is left: the bot's stops then count this grid alone, and may be reached at
 * once.
 */
function endsAlone(hedge: HedgeGridRecord, { totalProfit, quote_investment }: HedgeHalfRecord): boolean {
  const stops = {
    takeProfit: hedge.profit_stop,
    tpStopType: hedge.profit_stop_type,
    stopLoss: hedge.loss_stop,
    slStopType: hedge.loss_stop_type,
  };
  return Object.values(reachedStops(stops, totalProfit, quote_investment)).includes(true);
}

export interface ClosedHedge {
  /** The bot, with its profit at `curPrice`. */
  exchangeOrder: HedgeGridOrder;
  /** Grid to close; without one, everything that still runs is closed. */
  trend?: HedgeSide;
  curPrice: DecimalInput;
  /** Fee of closing, as a fraction. */
  takerFeeRate: DecimalInput;
}

/** Cost of closing, and what it leaves of the profit. Undefined until the price and the fee are known. */
export function hedgeCloseInfo({ exchangeOrder, trend, curPrice, takerFeeRate }: ClosedHedge) {
  if (!isSet(curPrice) || !SafeDecimal.known(takerFeeRate)) return undefined;
  const hedge = exchangeOrder.exchangeGridV4FuturesHedgeGridOrder;
  const running = HEDGE_SIDES.flatMap((side) => hedge[side] ?? []).filter(({ isRunning }) => isRunning);
  if (!running.every(({ totalProfit }) => Number.isFinite(totalProfit))) return undefined;
  const closed = trend ? running.filter((grid) => grid.trend === trend) : running;
  const left = running.find((grid) => !closed.includes(grid));
  const endsOther = left !== undefined && endsAlone(hedge, left);
  const sum = (grids: readonly HedgeHalfRecord[], read: (grid: HedgeHalfRecord) => DecimalInput) =>
    SafeDecimal.sum(grids.map(read));
  const feeOf = ({ position }: HedgeHalfRecord) => SafeDecimal.abs(position).mul(curPrice).mul(takerFeeRate);
  const estimateClosePositionFee = sum(closed, feeOf);
  const currentTotalProfit = sum(closed, ({ totalProfit }) => totalProfit);
  const money = sum(endsOther ? running : closed, (grid) =>
    new SafeDecimal(grid.quote_investment).add(grid.totalProfit).sub(feeOf(grid)),
  );
  const other = endsOther ? undefined : left;
  const kept = other ? keptMargin(hedge, other, money, curPrice) : new SafeDecimal(0);
  return {
    estimateClosePositionFee,
    currentTotalProfit,
    currentTotalProfitAfterFee: currentTotalProfit.sub(estimateClosePositionFee),
    /** Money that stays in the bot as margin for the other grid. */
    keptMargin: kept,
    /** Money that comes back to the user. */
    settlement: money.sub(kept).add(other ? 0 : hedge.extra_margin),
    /** True when the other grid ends as well: without this one, it has reached a stop of the bot. */
    endsOther,
  };
}
