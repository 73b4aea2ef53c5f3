import { useTickerWithExchangeInterval } from '@/core/market/tickerHooks';
import { DCATradeUtils } from '@/lib/bot-trading/recurringBuy/DCATradeUtils';
import { useLimitData } from '@/lib/bot-trading/useLimitData';
import { useSymbol } from '@/lib/quotation/symbolHooks';
import type { SheetProps } from '../recurringBot';

const PRICE_EVERY = 5000;
const USUAL_PLACES = 2;

/** Market data for the sheets that change a bot: the current price, and the least that a buy costs. */
export function useBuyMarket({ bot: { quote }, coin: { base }, desk }: SheetProps) {
  const symbol = useSymbol(base, quote);
  const latest = useTickerWithExchangeInterval(base, quote, PRICE_EVERY)?.latest;
  const places = symbol?.precision ?? USUAL_PLACES;
  const least = DCATradeUtils.getMinCost(useLimitData(desk.api, symbol), places);
  return { symbol, latest, least, places };
}
