import { DCATradeUtils } from '@/lib/bot-trading/recurringBuy/DCATradeUtils';
import { useSymbol } from '@/lib/quotation/symbolHooks';
import { useTicker } from '@/lib/quotation/tickerHooks';
import type { RecurringBuy, RecurringCoin } from '../recurringBot';

const PRICE_EVERY = 5000;
const USUAL_PLACES = 2;

/** What a bot's sheets know of its market: the price of now, and what a buy costs at least. */
export function useBuyMarket({ quote }: Pick<RecurringBuy, 'quote'>, { base }: Pick<RecurringCoin, 'base'>) {
  const symbol = useSymbol(base, quote);
  const latest = useTicker({ base, quote, interval: PRICE_EVERY })?.latest;
  const least = symbol && latest ? DCATradeUtils.getEnhancedAipMinCost(symbol, latest) : undefined;
  return { symbol, latest, least, places: symbol?.precision ?? USUAL_PLACES };
}
