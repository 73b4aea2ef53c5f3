import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { OrderOf } from '../orderModel/ExchangeOrder';
import { NOT_KNOWN } from '../orderModel/noProfitYet';
import { SmartTradeType } from '../wireBotSettings';
import { OrderInnerStatus } from '../wireOrderStates';
import { ExchangeOrderSide } from '../wireOrderTypes';
import { guardedPercentOf, percentOf } from './percent';

export function calcStopLimitProfit(order: OrderOf<'stopLimit'>): void {
  const record = order.exchangeStopLimitOrder;
  const investment = SafeDecimal.mul(record.amount, record.limit);
  record.investment = investment.toNumber();
  if (record.filled_value > 0) record.profit = new SafeDecimal(record.filled_value).sub(investment).toNumber();
}

/**
 * Profit of a recurring buy or TWAP bot: worth of the coins bought so far, less their cost. A sale has no profit:
 * nothing tells the cost of its coins.
 */
export function calcSlicedOrderProfit(order: OrderOf<'aip'> | OrderOf<'twap'>, price: number): void {
  const record = 'exchangeAIPOrder' in order ? order.exchangeAIPOrder : order.exchangeTWAPOrder;
  if ('side' in record && record.side === ExchangeOrderSide.sell) return;
  const profit = SafeDecimal.mul(record.traded, price).sub(record.investment);
  record.profit = profit.toNumber();
  if ('profitPercent' in record) {
    record.latestPrice = price;
    record.profitPercent = guardedPercentOf(record.profit, record.investment);
  }
}

export function _calcTrailingStopProfit(order: OrderOf<'trailingStop'>, price: number): OrderOf<'trailingStop'> {
  const record = order.exchangeTrailingStopLimitOrder;
  record.latestPrice = price;
  const onlySells = record.buy === 0;
  const bought = record.buy_amount;
  const invested = onlySells
    ? SafeDecimal.mul(record.trigger, record.amount)
    : bought > 0
      ? SafeDecimal.mul(record.average_buy_price || record.buy, bought)
      : SafeDecimal.mul(record.buy, record.amount);
  record.investment = invested.toNumber();

  if (!order.isRunning) {
    record.profit = record.trailing_stop_profit;
    return order;
  }
  // A selling order counts as invested only once it follows the price.
  const follows = record.state === OrderInnerStatus.stateStopPriceTest;
  const atStake = onlySells ? (follows ? record.amount : 0) : bought;
  record.profit = atStake > 0 ? SafeDecimal.mul(atStake, price).sub(invested).toNumber() : 0;
  return order;
}

/**
 * Profit of a trade that only buys, in coins: how many more it brings than the same money would have bought at the
 * agreed price.
 */
function calcBuyOnlyProfit(order: OrderOf<'smartTrade'>, price: number): void {
  const record = order.exchangeSmartTradeOrder;
  if (!record.buy) return;
  const agreed = new SafeDecimal(record.amount).div(record.buy);
  const bought = order.isRunning ? new SafeDecimal(record.amount).div(price) : new SafeDecimal(record.buyAmountFilled);
  const profit = bought.sub(agreed);
  record.profit = profit.toNumber();
  record.profitPercent = percentOf(record.profit, agreed);
}

export function _calcSmartTradeProfit(order: OrderOf<'smartTrade'>, price: number): OrderOf<'smartTrade'> {
  const record = order.exchangeSmartTradeOrder;
  record.latestPrice = price;
  if (record.smartType === SmartTradeType.smart_trade_buy_only) {
    calcBuyOnlyProfit(order, price);
    return order;
  }
  if (!record.buyAmountFilled) return order;
  // Coins that the owner kept are worth their price at the end of the trade.
  const valuedAt = order.isRunning ? price : record.sellPrice || record.closedPrice || NOT_KNOWN;
  const value = SafeDecimal.mul(record.buyAmountFilled, valuedAt);
  const profit = record.buyCost
    ? value.sub(record.buyCost)
    : new SafeDecimal(record.amount).sub(record.buyAmountFilled).mul(record.buy).add(value).sub(record.totalInvest);
  record.profit = profit.toNumber();
  record.profitPercent = percentOf(record.profit, record.totalInvest);
  return order;
}
