/*
 * Tells whether an order is one of four grid types, and narrows it so that callers can read the
 * fields of those types.
 */
import type { ExchangeOrder, OrderOf } from '@/lib/trade/orderModel/ExchangeOrder';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';

/** Grids that trade with borrowed coins. */
export type MarginGrid = OrderOf<'gridLoan' | 'gridLeverage' | 'gridLeverageShort' | 'gridFuture'>;

const { gridLoan, gridLeverage, gridLeverageShort, gridFuture } = ExchangeOrderType;
const TYPES: readonly string[] = [gridLoan, gridLeverage, gridLeverageShort, gridFuture];

/**
 * An absent order is no margin grid.
 */
export const isMarginGrid = (order: ExchangeOrder | undefined): order is MarginGrid =>
  order !== undefined && TYPES.includes(order.orderType);
