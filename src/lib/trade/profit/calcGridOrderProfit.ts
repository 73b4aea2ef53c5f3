import type { ExchangeOrder } from '../orderModel/ExchangeOrder';
import { getInnerOrder, innerFieldOf } from '../orderModel/innerOrder';
import { NOT_KNOWN } from '../orderModel/noProfitYet';
import { ExchangeOrderType } from '../wireOrderTypes';
import { _calcCMFSAProfit, _calcFSAProfit, _calcReverseFSAProfit } from './arbitrageProfit';
import {
  _calcSmartTradeProfit,
  _calcTrailingStopProfit,
  calcSlicedOrderProfit,
  calcStopLimitProfit,
} from './conditionalProfit';
import { _calcGridProfit } from './firstGridProfit';
import { _calcGridProProfit } from './gridProProfit';
import { _calcEnhancedAipProfit, _calcMTGProfit, _calcSRProfit } from './portfolioProfit';
import { _calcSCProfit } from './smartCopyProfit';
import type { Ticker } from './ticker';

/**
 * Fills the profit figures of an order from fresh prices: the pair's last price, that of its perpetual swap for
 * arbitrage bots, and those of all its coins for portfolio bots. A price that is missing or 0 isn't known yet, and no
 * more is any figure that needs it. The order is changed in place; use what is returned.
 */
export function calcGridOrderProfit<O extends ExchangeOrder>(
  order: O,
  latestPrice: number | undefined,
  latestSwapPrice?: number,
  tickers?: readonly Ticker[],
): O {
  const known: ExchangeOrder = order;
  const price = latestPrice || NOT_KNOWN;
  const swapPrice = latestSwapPrice || NOT_KNOWN;
  switch (known.orderType) {
    case ExchangeOrderType.grid:
    case ExchangeOrderType.ig:
      _calcGridProfit(known, price);
      break;
    case ExchangeOrderType.gridV3:
    case ExchangeOrderType.gridPro:
    case ExchangeOrderType.gridClassic:
    case ExchangeOrderType.gridShort:
    case ExchangeOrderType.gridLoan:
    case ExchangeOrderType.gridLeverage:
    case ExchangeOrderType.gridFuture:
    case ExchangeOrderType.gridLeverageShort:
      // Without a closing price these have no figures: their holdings were paid out.
      _calcGridProProfit(known, known.isRunning ? price : (getInnerOrder(known).closedPrice ?? 0));
      break;
    case ExchangeOrderType.gridV4:
    case ExchangeOrderType.gridV5:
    case ExchangeOrderType.gridV4Futures:
    case ExchangeOrderType.gridV4FuturesHedgeGrid:
      _calcGridProProfit(known, price);
      break;
    case ExchangeOrderType.stopLimit:
      calcStopLimitProfit(known);
      break;
    case ExchangeOrderType.trailingStop:
      _calcTrailingStopProfit(known, price);
      break;
    case ExchangeOrderType.aip:
    case ExchangeOrderType.twap:
      calcSlicedOrderProfit(known, price);
      break;
    case ExchangeOrderType.smartTrade:
      _calcSmartTradeProfit(known, price);
      break;
    case ExchangeOrderType.fsa:
      _calcFSAProfit(known, price, swapPrice);
      break;
    case ExchangeOrderType.cm_fsa:
      _calcCMFSAProfit(known, price, swapPrice);
      break;
    case ExchangeOrderType.reverse_fsa:
      _calcReverseFSAProfit(known, price, swapPrice);
      break;
    case ExchangeOrderType.SR:
      _calcSRProfit(known, tickers);
      break;
    case ExchangeOrderType.martingale:
      _calcMTGProfit(known, tickers);
      break;
    case ExchangeOrderType.SC:
      _calcSCProfit(known, tickers);
      break;
    case ExchangeOrderType.enhanced_aip:
      _calcEnhancedAipProfit(known, tickers);
      break;
  }
  return order;
}

/**
 * The order with figures of its own, for a card that computes them anew at each price. The server's record, by far its
 * largest part, is shared: the profit rules only read it.
 */
export function copyForProfit<O extends ExchangeOrder>(order: O): O {
  const field = innerFieldOf(order.orderType);
  if (!field) return order;
  // Spreading is compiled to a loop over definitions of properties, which costs ten times as much.
  const inner = Object.assign({}, (order as Record<string, unknown>)[field] as object);
  if ('long' in inner && inner.long) inner.long = { ...inner.long };
  if ('short' in inner && inner.short) inner.short = { ...inner.short };
  return Object.assign({}, order, { [field]: inner });
}
