import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import { convertState, handleState } from '../orderStates';
import { parseDisplay, TransferToSymbol, toSymbol } from '../symbolNames';
import { ExchangeOrderType } from '../wireOrderTypes';
import type { WireSpotOrder, WireTime } from '../wireRecords';
import type { OrderFacts } from './botFacts';
import { numberOf, whenSet } from './readWire';

/** Figures that limit and market orders have. */
export interface SpotOrderFigures {
  side?: string;
  type?: string;
  /** Price of a limit order. For a market order neither `price` nor `amount` has a meaning. */
  price: number;
  amount: number;
  filled_amount: number;
  /** Amount traded so far, in the quote coin. */
  filled_value: number;
  /** Average price of the trades; 0 before the first. */
  avgDealPrice: number;
  average?: number;
  fee: number;
  feeCoin: string;
  feeInQuote: number;
  feeRefund?: number;
  feeRefundCoin?: string;
  source: string;
  /** Reason for which a bot placed the order: an expert's signal, or a price that was reached. */
  triggerSource?: string;
  tag?: string | number;
  /** Price change since the order traded, a fraction. */
  priceChange?: number;
}

/** A limit or market order, placed by hand or by a bot. */
export interface SpotOrder extends OrderFacts {
  orderType: typeof ExchangeOrderType.limit | typeof ExchangeOrderType.market;
  lastTradeTime?: number;
  /** Tag that a bot's buy and its sale have in common. */
  tag?: string | number;
  originOrderData?: unknown;
  exchangeCustomOrder: SpotOrderFigures;
}

/**
 * A limit or market order as the services and the account websocket send it, or as the order lists of the trade API
 * hold it.
 */
export type SpotOrderSource = WireSpotOrder & { lastTradeTimestamp?: WireTime; base?: string; quote?: string };

export const isSpotOrderType = (type: string | null | undefined): type is SpotOrder['orderType'] =>
  type === ExchangeOrderType.limit || type === ExchangeOrderType.market;

/** Fee of an order in the quote coin. The services name the fee in the coin in which it was taken. */
function feeInQuote(record: SpotOrderSource, base: string, quote: string): number {
  const fee = record.fee;
  if (fee?.currency === quote) return numberOf(fee.cost);
  return fee?.currency === base ? SafeDecimal.mul(fee.cost, record.average).toNumber() : 0;
}

export function convertSpotOrder(record: SpotOrderSource, symbol?: SymbolRecord): SpotOrder | undefined {
  if (!isSpotOrderType(record.type)) return undefined;
  const pair = TransferToSymbol(record.symbol ?? toSymbol(record.base, record.quote));
  const names = symbol ?? parseDisplay(pair.base, pair.quote);
  const filled = numberOf(record.filled);
  const state = convertState(record.status, filled > 0);
  const lastTrade = record.lastTradeTimestamp ?? record.last_trade_timestamp;
  return {
    id: record.id,
    orderType: record.type,
    ...pair,
    symbol: toSymbol(pair.base, pair.quote),
    timestamp: numberOf(record.timestamp),
    lastTradeTime: lastTrade ? numberOf(lastTrade) : undefined,
    state,
    isRunning: handleState(state),
    baseDisplay: names.baseDisplay,
    isLeverage: names.isLeverage,
    originOrderData: record,
    exchangeCustomOrder: {
      side: whenSet(record.side),
      type: record.type,
      price: numberOf(record.price),
      amount: numberOf(record.amount),
      filled_amount: filled,
      filled_value: numberOf(record.cost),
      avgDealPrice: numberOf(record.average),
      fee: numberOf(record.fee?.cost),
      feeCoin: record.fee?.currency ?? '',
      feeInQuote: feeInQuote(record, pair.base, pair.quote),
      source: '',
    },
  };
}
