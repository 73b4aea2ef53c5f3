import type { FollowOrder } from '@/features/trading';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { ExchangeOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import { OrderFollowType, SmartTradeType } from '@/lib/trade/wireBotSettings';
import { ExchangeOrderSide, ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import type { WireAmount } from '@/lib/trade/wireRecords';

/** A figure of an order as text for a field; empty if the order has none. */
function typed(value: WireAmount | undefined, factor = 1): string {
  const figure = new SafeDecimal(value).mul(factor);
  return figure.isFinite() && !figure.isZero() ? figure.toString() : '';
}

/** Amount for the form. It isn't copied, unless the user's account has moved and they open their own order again. */
const sumOf = ({ copyType }: FollowOrder, sum: WireAmount | undefined): string =>
  copyType === OrderFollowType.migrate_reopen ? typed(sum) : '';

const isOf = <T extends ExchangeOrder['orderType']>(
  order: ExchangeOrder | undefined,
  type: T,
): order is Extract<ExchangeOrder, { orderType: T }> => order?.orderType === type;

const sideOf = (side: string | null | undefined): ExchangeOrderSide =>
  side === ExchangeOrderSide.sell ? ExchangeOrderSide.sell : ExchangeOrderSide.buy;

/** Fields of a form that copies a stop limit order. */
export function followedStopLimit(follow: FollowOrder = {}) {
  const { order } = follow;
  if (isOf(order, ExchangeOrderType.stopLimit)) {
    const { side, stop, limit, amount } = order.exchangeStopLimitOrder;
    return { side: sideOf(side), trigger: typed(stop), price: typed(limit), amount: sumOf(follow, amount) };
  }
  const data = isOf(order, ExchangeOrderType.SL_Pro) ? order.exchangeSLProOrder : undefined;
  return {
    side: sideOf(data?.side),
    trigger: typed(data?.condition),
    price: typed(data?.price),
    amount: sumOf(follow, data?.amount),
  };
}

/** Fields of a form that copies a smart trade. A trade that buys at once has no buy price, and names what it spends. */
export function followedSmartTrade(follow: FollowOrder = {}) {
  const data = isOf(follow.order, ExchangeOrderType.smartTrade) ? follow.order.exchangeSmartTradeOrder : undefined;
  const isAtMarket = !!data && data.smartType !== SmartTradeType.smart_trade_sell_only && !typed(data.buy);
  return {
    isAtMarket,
    price: typed(data?.buy),
    trigger: typed(data?.trigger),
    stopLoss: typed(data?.lossStop),
    trailing: typed(data?.trailingPercentage, 100),
    buyTrailing: typed(data?.trailingBuyPercent, 100),
    amount: sumOf(follow, isAtMarket ? data?.totalInvest : data?.amount),
  };
}

/** Fields of a form that copies a trailing stop. One that sells coins which the user had has no buy price. */
export function followedTrailingStop(follow: FollowOrder = {}) {
  const { order } = follow;
  const data = isOf(order, ExchangeOrderType.trailingStop) ? order.exchangeTrailingStopLimitOrder : undefined;
  return {
    side: data && !typed(data.buy) ? ExchangeOrderSide.sell : ExchangeOrderSide.buy,
    price: typed(data?.trigger),
    trailing: typed(data?.trailing_percentage, 100),
    amount: sumOf(follow, data?.amount),
  };
}
