import { type DecimalInput, SafeDecimal } from '../../common/SafeDecimal';
import type { OrderOf } from '../../trade/orderModel/ExchangeOrder';
import { isNumber } from '../isNumber';
import { HEDGE_SIDES, type HedgeSide } from './sides';

export type HedgeGridOrder = OrderOf<'gridV4FuturesHedgeGrid'>;

/** What the page of a hedge grid shows of one of its grids. */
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

export interface ClosedHedge {
  /** With its profit at `curPrice`. */
  exchangeOrder: HedgeGridOrder;
  /** Without one, both grids are closed. */
  trend?: HedgeSide;
  curPrice: DecimalInput;
  /** A fraction. */
  takerFeeRate: DecimalInput;
}

/** What closing would cost, and leave of the profit. Nothing until the price and the fee are known. */
export function hedgeCloseInfo({ exchangeOrder, trend, curPrice, takerFeeRate }: ClosedHedge) {
  if (!isNumber(curPrice) || !SafeDecimal.known(takerFeeRate)) return undefined;
  let estimateClosePositionFee = new SafeDecimal(0);
  let currentTotalProfit = new SafeDecimal(0);
  for (const side of trend ? [trend] : HEDGE_SIDES) {
    const grid = exchangeOrder.exchangeGridV4FuturesHedgeGridOrder[side];
    if (!grid) continue;
    if (!Number.isFinite(grid.totalProfit)) return undefined;
    const fee = SafeDecimal.abs(grid.position).mul(curPrice).mul(takerFeeRate);
    estimateClosePositionFee = estimateClosePositionFee.add(fee);
    currentTotalProfit = currentTotalProfit.add(grid.totalProfit);
  }
  return {
    estimateClosePositionFee,
    currentTotalProfit,
    currentTotalProfitAfterFee: currentTotalProfit.sub(estimateClosePositionFee),
  };
}
