import type { Translate } from '@/core/i18n/translate';
import { amountText, percentText, priceWithCoin } from '@/lib/common/figures';
import { UNKNOWN_FIGURE } from '@/lib/common/NumberCommonUtils';
import { type DecimalInput, SafeDecimal } from '@/lib/common/SafeDecimal';
import type { SpotOrder, SpotOrderFigures } from '@/lib/trade/orderModel/spotOrders';
import { OrderExternalStatus } from '@/lib/trade/wireOrderStates';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import type { WireSpotOrder } from '@/lib/trade/wireRecords';

type Figures = Partial<SpotOrderFigures>;

/** An amount exactly as it was ordered. The coin stands in the title. */
export const figure = (value: DecimalInput, coin?: string): string =>
  amountText(value, coin, { exact: true, unit: false });

/** The price that an order names, else the one that it was filled at; nothing while there is neither. */
export function priceOf({ price = 0, filled_value, filled_amount = 0, amount }: Figures): SafeDecimal | undefined {
  if (price > 0) return new SafeDecimal(price);
  const average = SafeDecimal.known(filled_value)?.div(filled_amount > 0 ? filled_amount : amount);
  return average?.isFinite() && average.gt(0) ? average : undefined;
}

/** Hides a figure of a market order, which names neither a price nor, when it buys, an amount. */
export const ordered = ({ orderType }: Pick<SpotOrder, 'orderType'>, text: string): string =>
  orderType === ExchangeOrderType.market ? UNKNOWN_FIGURE : text;

/** Values that tell a limit order from the others of its pair. */
const wishOf = ({ exchangeCustomOrder: figures, baseDisplay, quote }: SpotOrder) => ({
  side: figures.side,
  amount: amountText(figures.amount, baseDisplay, { exact: true }),
  price: priceWithCoin(figures.price, quote, { exact: true }),
});

const pairOf = ({ baseDisplay, quote }: SpotOrder): string => `${baseDisplay}/${quote}`;

/**
 * Question before an order is canceled. It names the order, since the user may have pressed the button of the next
 * card: cards move when an order is filled, or placed in another window.
 */
export function cancelQuestion(order: SpotOrder, $st: Translate): string {
  if (order.orderType === ExchangeOrderType.market) {
    return $st('trading_confirmCancelAllOrders_1', { count: 1, tradePairType: pairOf(order) });
  }
  const filled = order.exchangeCustomOrder.filled_amount > 0 ? 'part' : 'none';
  return $st('manual_cancel_order_question', { ...wishOf(order), filled });
}

/** Spoken name of the button that cancels an order: every card shows one that only reads "Cancel". */
export const cancelLabel = (order: SpotOrder, $st: Translate): string =>
  order.orderType === ExchangeOrderType.market
    ? `${$st('button_cancel')}: ${pairOf(order)}`
    : $st('manual_cancel_order_label', wishOf(order));

/** The filled amount with its share of the order: "0.5 (25%)". */
export function filledText({ filled_amount, amount }: Figures): string {
  const percent = new SafeDecimal(filled_amount).mul(100).div(amount || 1);
  return `${figure(filled_amount ?? 0)} (${percentText(percent)})`;
}

/**
 * Change of the price since an order was filled, as a fraction; nothing while it isn't known. `merged` is how many
 * tokens from that time have become one. A merge raises the price as many times, which has earned nobody anything.
 */
export function changeSince(
  { avgDealPrice, priceChange }: Figures,
  latest: number | undefined,
  merged: DecimalInput = 1,
): SafeDecimal | undefined {
  const growth =
    latest && avgDealPrice ? new SafeDecimal(latest).div(avgDealPrice) : SafeDecimal.known(priceChange)?.add(1);
  return growth?.div(merged).sub(1);
}

/** Whether a limit order was canceled after a part of it had traded. Such an order counts as filled. */
export const isCutShort = ({ orderType, originOrderData, exchangeCustomOrder }: SpotOrder): boolean =>
  orderType === ExchangeOrderType.limit &&
  (originOrderData as WireSpotOrder | undefined)?.status === OrderExternalStatus.canceled &&
  exchangeCustomOrder.filled_amount > 0;
