import type { DecimalInput } from '../../common/SafeDecimal';
import { botData } from '../../trade/orderModel/botFacts';
import type { ExchangeOrder } from '../../trade/orderModel/ExchangeOrder';
import { GRID_TYPE, GridFuturesTrend } from '../../trade/wireBotSettings';
import type { WireGridData } from '../../trade/wireGridData';
import { ExchangeOrderType } from '../../trade/wireOrderTypes';
import { isSet } from '../isSet';
import type { GridShape } from './ladder';

/** A running grid in the server's own figures, which are exact. */
export interface RunningGrid extends GridShape {
  trend: GridFuturesTrend;
  /** Base amount of one order. */
  perVolume: DecimalInput;
  /** Amount of the base coin that the grid holds; `quote` is that of the quote coin. */
  base: DecimalInput;
  quote: DecimalInput;
  /** Average cost of the base coins that the grid holds. Absent where the server doesn't send it. */
  costPrice?: DecimalInput;
}

const costOf = (orderType: ExchangeOrderType, data: Partial<WireGridData>): DecimalInput =>
  orderType === ExchangeOrderType.gridV4 ? data.break_even_without_grid_profit : data.avg_open_price;

/** Data of a grid whose range and number of prices can be changed; undefined for every other bot. */
export function runningGrid({ orderType, originOrderData }: ExchangeOrder): RunningGrid | undefined {
  if (orderType !== ExchangeOrderType.gridV3 && orderType !== ExchangeOrderType.gridV4) return undefined;
  const data: Partial<WireGridData> = botData(originOrderData);
  const cost = costOf(orderType, data);
  return {
    top: data.top,
    bottom: data.bottom,
    count: data.row,
    gridType: data.grid_type || GRID_TYPE.arithmetic,
    trend: data.trend || GridFuturesTrend.long,
    perVolume: data.per_volume,
    base: data.base_amount,
    quote: data.quote_amount,
    costPrice: isSet(cost) ? cost : undefined,
  };
}
