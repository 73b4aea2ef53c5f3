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

/** The best levels of each side, joined to a price step of so many decimals. */
export const useOrderBook = (symbol: Market, decimals: number, limit = 10): OrderBookRecord | undefined =>
  Quotation.useOrderBookData({ ...marketOf(symbol), precision: decimals, limit, focused: usePageFocused() });

/** The newest first; nothing until the first have come. */
export const useRecentTrades = (symbol: Market, limit: number): readonly TradeRecord[] | undefined =>
  Quotation.useTrades({ ...marketOf(symbol), maxCount: limit, isActive: usePageFocused() });
