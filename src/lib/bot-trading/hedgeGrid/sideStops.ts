/*
 * Reads the stops of one grid out of a running hedge grid for editing, and sends changes of stops,
 * name or note back to the exchange. Reading is local and gives undefined where there is nothing
 * to edit. The senders fill in the order type themselves, so callers pass just the bot's id and
 * the new values.
 */
import { SafeDecimal } from '../../common/SafeDecimal';
import { botOperations, type TriggerChange } from '../../trade/api/botOperations';
import type { ExchangeOrder } from '../../trade/orderModel/ExchangeOrder';
import type { TextLookup } from '../../trade/serverErrors/serviceError';
import { ExchangeOrderType } from '../../trade/wireOrderTypes';
import type { HedgeSide } from './sides';

const orderType = ExchangeOrderType.gridV4FuturesHedgeGrid;
const USUAL_DECIMALS = 5;

export interface SideStops {
  exchangeOrder: ExchangeOrder;
  currentTrend: HedgeSide;
  /** Take-profit or stop-loss. */
  type: 'tp' | 'sl';
  /**
   * Decimals of the average open price; 5 if left out.
   */
  avgPricePrecision?: number;
  $st: TextLookup;
}

/** Values with which the sheet that changes a stop of one grid begins. */
export function getGridHedgeFuturesTpSlTrendInfo(options: SideStops) {
  const { exchangeOrder, currentTrend, type, avgPricePrecision = USUAL_DECIMALS, $st } = options;
  // The hedge fields below are read only from an order of this type.
  if (exchangeOrder.orderType !== orderType) return undefined;
  const side = exchangeOrder.exchangeGridV4FuturesHedgeGridOrder[currentTrend];
  // A bot may have just one of the two grids.
  if (!side) return undefined;
  const stop =
    type === 'tp'
      ? { stop_type: side.profit_stop_type, price: side.profit_stop, delay: side.profit_stop_delay }
      : { stop_type: side.loss_stop_type, price: side.loss_stop, delay: side.loss_stop_delay };
  // Prices pass through SafeDecimal to become plain text. The average open price is rounded up:
  // 101.234561 gives 101.23457 at 5 decimals. `trigger` stays undefined for a grid without a start
  // condition, so that it isn't mistaken for a price.
  return {
    ...stop,
    top: new SafeDecimal(side.high).toString(),
    bottom: new SafeDecimal(side.low).toString(),
    liquidTitle: $st(currentTrend === 'long' ? 'hedge_grid_long_liquid_label' : 'hedge_grid_short_liquid_label'),
    liquidPrice: { up: side.estimate_liquidation_price_up, down: side.estimate_liquidation_price_down },
    avgOpenPrice: new SafeDecimal(side.position_open_price).toDP(avgPricePrecision, SafeDecimal.ROUND_CEIL).toString(),
    totalProfit: side.totalProfit,
    totalProfitPercent: side.totalProfitPercent,
    isConditionAndNotTriggered: side.isConditionAndNotTriggered,
    trigger: side.condition === undefined ? undefined : new SafeDecimal(side.condition).toString(),
  };
}

/** Changes a stop or the start of one grid, or without `trend` a stop of the whole bot. */
export const modifySLTPSettingSubmit = (orderId: string, change: Omit<TriggerChange, 'orderId' | 'orderType'>) =>
  botOperations.changeOrderTriggerPrices({ ...change, orderId, orderType });

/**
 * The name goes first and the id last here, unlike the note below. Both are strings, so the
 * compiler wouldn't notice a swap.
 */
export const modifyBotName = (orderId: string, name: string) =>
  botOperations.modifyOrderBotName(name, orderType, orderId);

export const modifyOrderNode = (orderId: string, note: string) =>
  botOperations.modifyBotOrderNote(orderId, note, orderType);
