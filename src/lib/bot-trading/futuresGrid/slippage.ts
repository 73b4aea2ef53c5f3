import type { Observable } from 'rxjs';
import { hosts } from '../../common/dependency';
import { SafeDecimal } from '../../common/SafeDecimal';
import { useAnswer } from '../../common/streamHooks';
import type { PairName } from '../../quotation/symbolRecord';
import { botUrl } from '../../trade/api/botCalls';
import { authorized } from '../../trade/api/calls';
import type { OrderOf } from '../../trade/orderModel/ExchangeOrder';
import { getInnerOrder } from '../../trade/orderModel/innerOrder';
import { GridFuturesTrend } from '../../trade/wireBotSettings';
import { OrderInnerStatus } from '../../trade/wireOrderStates';
import { ExchangeOrderType } from '../../trade/wireOrderTypes';

/*
 * Slippage: the distance by which the opening and closing orders of a grid may move the price. The orders wait until
 * the order book has more within that distance, and so go out in batches.
 */

const { gridV5, gridV4Futures } = ExchangeOrderType;

type SpotGrid = OrderOf<'gridV5'>;
type FuturesGrid = OrderOf<'gridV4Futures'>;
type SlippingGrid = SpotGrid | FuturesGrid;

interface Level {
  price: number;
  quantity: number;
}
/** Order book, with the best levels first. */
export interface OrderBookData {
  bids: readonly Level[];
  asks: readonly Level[];
}

/** Amount that is left to trade until a grid has opened. */
export function getCommonLeftAmount(order: SlippingGrid): string {
  const { initBaseAmount, baseAmount } = getInnerOrder(order);
  return new SafeDecimal(initBaseAmount).sub(baseAmount).toString();
}

/** Amount that is left to trade until a grid has closed; below 0 for a short position. */
export const getCommonLeftPosition = (order: SlippingGrid): string =>
  new SafeDecimal(
    order.orderType === gridV5 ? order.exchangeGridV5Order.baseAmount : order.exchangeGridV4FuturesOrder.position,
  ).toString();

/** Number of batches that a grid still needs to open or close; "--" while it isn't known. */
export function getLeftTime({ order, orderBookData }: { order: SlippingGrid; orderBookData?: OrderBookData }): string {
  const { slippage, close_slippage, trend } = getInnerOrder(order);
  const isClosing = order.innerStatus === OrderInnerStatus.closePosition;
  const rest = new SafeDecimal(isClosing ? getCommonLeftPosition(order) : getCommonLeftAmount(order));
  // A grid that opens holds nothing yet: only its direction tells what it will do.
  const buys = isClosing ? rest.lt(0) : order.orderType === gridV5 || trend === GridFuturesTrend.long;
  // The best level of the order book tells the size of a batch. Where even that level lies beyond the allowed slippage,
  // the next batch waits for one like it.
  const batch = (buys ? orderBookData?.asks : orderBookData?.bids)?.find(({ quantity }) => quantity > 0);
  if (!batch || !(isClosing ? close_slippage : slippage)) return '--';
  return rest.abs().div(batch.quantity).ceil().toString();
}

interface NewSlippage {
  orderId: string;
  isSpot: boolean;
  slippage?: string;
  close_slippage?: string;
}

/** Changes the slippage of a running grid. */
export const submitSlippage = ({ orderId, isSpot, ...body }: NewSlippage): Observable<unknown> =>
  authorized.post(botUrl({ orderType: isSpot ? gridV5 : gridV4Futures, orderId }, 'modify_slippage', true), body);

/** A running grid, or the pair and type of a new one. */
type AskedGrid = SlippingGrid | (PairName & { orderType: SlippingGrid['orderType']; id?: undefined });

/** Slippage that the exchange suggests for a grid. */
export function getCloseOrderRecommendSlippage(grid: AskedGrid): Observable<{ slippage: string }> {
  const { orderType, base, quote } = grid;
  const isNew = grid.id === undefined;
  const isLong = isNew ? orderType === gridV5 : orderType === gridV4Futures && isLongPosition(grid);
  const trend = isLong ? GridFuturesTrend.long : GridFuturesTrend.short;
  return authorized.get(`${hosts().tradingBotApiHost}/${orderType}/recommend_slippage/`, { base, quote, trend });
}

const isLongPosition = (order: SlippingGrid): boolean => new SafeDecimal(getCommonLeftPosition(order)).gt(0);

const USUAL_SLIPPAGE = '0.001';

/**
 * Slippage that the exchange suggests for a grid, or a usual value if the request for it fails; undefined until then.
 */
export function useCloseOrderRecommendSlippage(grid: AskedGrid) {
  const { data, failure, isLoading } = useAnswer(`slippage of ${grid.orderType} ${grid.base}/${grid.quote}`, () =>
    getCloseOrderRecommendSlippage(grid),
  );
  return { loading: isLoading, aiSlippage: data?.slippage ?? (failure && USUAL_SLIPPAGE), errorMsg: failure };
}
