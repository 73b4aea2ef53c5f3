import * as Quotation from '@/lib/quotation/marketHooks';
import type { OrderBookRecord } from '@/lib/quotation/orderBook';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import type { TradeRecord } from '@/lib/quotation/TradesWebSocket';
import type { KlineInterval } from '@/lib/quotation/wire';
import { ExchangeID } from '@/lib/trade/wireExchangeIds';
import { usePageFocused } from '../PageFocusManager';

// What the page of one market shows beside its price. All of it rests while the page is out of sight.

type Market = Pick<SymbolRecord, 'base' | 'quote' | 'isSpot'>;

const marketOf = ({ base, quote, isSpot }: Market) => ({
  base,
  quote,
  exchange: isSpot ? ExchangeID.VURUDUZ2 : ExchangeID.ZORVIK_SWAP,
});

/** History and live candles for a chart. */
export const useCandles = (symbol: Market, interval: KlineInterval) =>
  Quotation.useCandles({ ...marketOf(symbol), interval, isActive: usePageFocused() });

interface Asked {
  /** Levels a side, or trades. */
  limit: number;
  /** For what isn't always seen on the page. */
  isShown?: boolean;
}

/** The best levels of each side, joined to a price step of so many decimals. */
export function useOrderBook(symbol: Market, decimals: number, asked: Asked): OrderBookRecord | undefined {
  const focused = usePageFocused() && asked.isShown !== false;
  return Quotation.useOrderBookData({ ...marketOf(symbol), precision: decimals, limit: asked.limit, focused });
}

/** The newest first; nothing until the first have come. */
export function useRecentTrades(symbol: Market, asked: Asked): readonly TradeRecord[] | undefined {
  const isActive = usePageFocused() && asked.isShown !== false;
  return Quotation.useTrades({ ...marketOf(symbol), maxCount: asked.limit, isActive });
}
