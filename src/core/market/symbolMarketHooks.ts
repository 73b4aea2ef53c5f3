import * as Quotation from '@/lib/quotation/marketHooks';
import type { OrderBookRecord } from '@/lib/quotation/orderBook';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import type { TradeRecord } from '@/lib/quotation/TradesWebSocket';
import type { KlineInterval } from '@/lib/quotation/wire';
import { ExchangeID } from '@/lib/trade/wireExchangeIds';
import { usePageFocused } from '../PageFocusManager';

// This file has the hooks for the data that a market's page shows beside the price. They follow nothing while the page
// is hidden.

type Market = Pick<SymbolRecord, 'base' | 'quote' | 'isSpot'>;

const marketOf = ({ base, quote, isSpot }: Market) => ({
  base,
  quote,
  exchange: isSpot ? ExchangeID.VURUDUZ2 : ExchangeID.ZORVIK_SWAP,
});

/** Past and live candles for a chart. */
export const useCandles = (symbol: Market, interval: KlineInterval) =>
  Quotation.useCandles({ ...marketOf(symbol), interval, isActive: usePageFocused() });

interface Asked {
  /** Number of levels on each side of the order book, or of trades. */
  limit: number;
  /** Whether the user sees this part of the page now. */
  isShown?: boolean;
}

/** The best levels on each side of the order book, joined to price steps with this many decimals. */
export function useOrderBook(symbol: Market, decimals: number, asked: Asked): OrderBookRecord | undefined {
  const focused = usePageFocused() && asked.isShown !== false;
  return Quotation.useOrderBookData({ ...marketOf(symbol), precision: decimals, limit: asked.limit, focused });
}

/** The last trades, the newest first; nothing until the first have come. */
export function useRecentTrades(symbol: Market, asked: Asked): readonly TradeRecord[] | undefined {
  const isActive = usePageFocused() && asked.isShown !== false;
  return Quotation.useTrades({ ...marketOf(symbol), maxCount: asked.limit, isActive });
}
