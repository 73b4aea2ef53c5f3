/*
 * Picks the profit rule for a grid order by its type and hands it the inner record, the status and
 * a price. The rules write into that record, so the order that comes back is the one passed in.
 */
import type { OrderOf } from '../orderModel/ExchangeOrder';
import { earnsBase } from '../orderModel/gridRecord';
import { getInnerOrder } from '../orderModel/innerOrder';
import { ExchangeOrderType } from '../wireOrderTypes';
import { _calcGridV4FuturesHedgeGridProfit, _calcGridV4FuturesProfit } from './futuresGridProfit';
import { _calcGridProfitByEarnBase, _calcGridProfitByEarnQuote, _calcGridV4Profit } from './gridProfit';

export type EarlierGrid = OrderOf<
  'gridV3' | 'gridPro' | 'gridClassic' | 'gridShort' | 'gridLoan' | 'gridLeverage' | 'gridFuture' | 'gridLeverageShort'
>;
export type CurrentGrid = OrderOf<'gridV4' | 'gridV5' | 'gridV4Futures' | 'gridV4FuturesHedgeGrid'>;

/**
 * Fills in the profit of any grid except the first two types, `grid` and `ig`. A stopped grid is valued at its closing
 * price, not at the current price.
 */
export function _calcGridProProfit<O extends EarlierGrid | CurrentGrid>(order: O, latestPrice: number): O {
  const grid: EarlierGrid | CurrentGrid = order;
  const { isRunning, innerStatus, msg } = grid;
  // Undefined while the grid runs, so a closing price in the record can't replace the current one.
  // The callers' `||` also falls back to the current price when a stopped grid has a closing price
  // of 0.
  const closedPrice = (record: { closedPrice?: number }) => (isRunning ? undefined : record.closedPrice);
  switch (grid.orderType) {
    case ExchangeOrderType.gridV4FuturesHedgeGrid:
      // Each half brings its own status, and a stopped half is computed from the amounts it gave
      // back, so no closing price is chosen here.
      _calcGridV4FuturesHedgeGridProfit(grid.exchangeGridV4FuturesHedgeGridOrder, latestPrice);
      break;
    case ExchangeOrderType.gridV4Futures: {
      const record = grid.exchangeGridV4FuturesOrder;
      _calcGridV4FuturesProfit(record, innerStatus, closedPrice(record) || latestPrice, isRunning, msg);
      break;
    }
    case ExchangeOrderType.gridV4:
    case ExchangeOrderType.gridV5: {
      const record = getInnerOrder(grid);
      _calcGridV4Profit(record, innerStatus, closedPrice(record) || latestPrice, isRunning);
      break;
    }
    default: {
      const record = getInnerOrder(grid);
      // Decides the coin of all figures. Own coins of 1 base and 100 quote at a price of 50 are
      // worth 3 base under one rule and 150 quote under the other.
      const inBase = earnsBase(grid.orderType, grid.base, record);
      const rule = inBase ? _calcGridProfitByEarnBase : _calcGridProfitByEarnQuote;
      rule(record, innerStatus, closedPrice(record) || latestPrice);
    }
  }
  return order;
}
