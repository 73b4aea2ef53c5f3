import { type DecimalInput, SafeDecimal } from '@/lib/common/SafeDecimal';
import type { OrderBookLevel } from '@/lib/quotation/orderBook';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import { averageCost, closingPrice, heldAmount } from '@/lib/trade/futuresHolding';
import type { OrderOf } from '@/lib/trade/orderModel/ExchangeOrder';
import type { FuturesTradeRecord } from '@/lib/trade/orderModel/futuresTrade';
import type { CustomOrderSide } from '../wireFutures';
import { fillPrice, useBookFor } from './fillPrice';

const BOOK = { step: 10, duration: 5000 };
const SIDES = { buy: ['asks'], sell: ['bids'] } as const;

/**
 * Average price that a running position has cost, or at which an ended one was closed. None while there is no position.
 */
function calcPositionAvgPrice({
  isRunning,
  exchangeFSTOrder,
}: Pick<OrderOf<'futures_smart_trade'>, 'isRunning' | 'exchangeFSTOrder'>): SafeDecimal | undefined {
  const [holding] = exchangeFSTOrder.portfolio;
  if (!holding) return undefined;
  return isRunning ? averageCost(holding) : closingPrice(holding);
}

/**
 * Price at which a position is closed once it has given back `ratio` of its margin since its best price, and the user's
 * profit at that price. None while there is no position.
 */
function calcClosePositionPNL(
  record: FuturesTradeRecord,
  ratio: DecimalInput,
  feeRate: DecimalInput,
): { closePositionPrice: SafeDecimal; closePositionPnl: SafeDecimal } | undefined {
  const [holding] = record.portfolio;
  const cost = holding && averageCost(holding);
  if (!cost || !new SafeDecimal(holding.hl_reach_price).gt(0)) return undefined;
  const held = heldAmount(holding);
  const price = new SafeDecimal(holding.hl_reach_price).sub(SafeDecimal.mul(ratio, record.quote_invest).div(held));
  const pnl = new SafeDecimal(record.quote_amount)
    .add(price.sub(cost).mul(held))
    .sub(record.quote_invest)
    .sub(record.transfer_in)
    .add(record.transfer_out)
    .sub(held.abs().mul(price).mul(feeRate));
  return { closePositionPrice: price, closePositionPnl: pnl };
}

/** Average price of an order that is larger than the book: its rest is assumed to fill at the book's last price. */
function priceBeyond(levels: readonly OrderBookLevel[], value: number): number | undefined {
  const last = levels.at(-1);
  return last && value / (last.accQuantity + (value - last.accVolume) / last.price);
}

/** Average price at which an order worth `value` would fill, written by `format`; "--" while it isn't known. */
function useEstimatedTransactionPrice(
  symbol: SymbolRecord,
  value: DecimalInput,
  side: CustomOrderSide,
  format: (price: number, decimals: number) => string,
): string {
  const volume = new SafeDecimal(value).toNumber();
  const [levelsOf] = SIDES[side];
  const levels = useBookFor(symbol, volume, SIDES[side], { ...BOOK, isActive: true })?.[levelsOf] ?? [];
  const price = volume > 0 ? (fillPrice(levels, volume) ?? priceBeyond(levels, volume)) : undefined;
  return price === undefined ? '--' : format(price, symbol.precision);
}

/** Calculations for forms and pages of futures smart trades. */
export const FSTTradeUtils = { calcPositionAvgPrice, calcClosePositionPNL, useEstimatedTransactionPrice };
