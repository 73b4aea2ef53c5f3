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

/** What the position has cost, or was closed at. Nothing while there is none. */
function calcPositionAvgPrice({
  isRunning,
  exchangeFSTOrder,
}: Pick<OrderOf<'futures_smart_trade'>, 'isRunning' | 'exchangeFSTOrder'>): SafeDecimal | undefined {
  const [holding] = exchangeFSTOrder.portfolio;
  if (!holding) return undefined;
  return isRunning ? averageCost(holding) : closingPrice(holding);
}

/**
 * The price at which the position is closed once it has given back a part of its margin since its best price, and what its
 * owner has won then. Nothing while there is no position.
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

/** What the book doesn't hold is taken at its last price. */
function priceBeyond(levels: readonly OrderBookLevel[], value: number): number | undefined {
  const last = levels.at(-1);
  return last && value / (last.accQuantity + (value - last.accVolume) / last.price);
}

/** What an order worth this much would fill at on average, written by `format`; "--" while that isn't known. */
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

/** What forms and pages of futures smart trades reckon. */
export const FSTTradeUtils = { calcPositionAvgPrice, calcClosePositionPNL, useEstimatedTransactionPrice };
