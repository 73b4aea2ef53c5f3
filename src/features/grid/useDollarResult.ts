import { useTradeAPI } from '@/core/market/providerHooks';
import { useTickerForUI } from '@/core/market/tickerHooks';
import { calcGridValuationInfo, type GridValuation } from '@/lib/bot-trading/grid/valuation';
import type { SpotGrid } from './spotGrid';

const DOLLARS: readonly string[] = ['USDT', 'USD', 'BUSD', 'USDC'];

/** Whether a running grid counts in a coin whose own price moves, so that its result in dollars is another one. */
export function tellsDollars({ quote, isRunning, exchangeGridV4Order: grid }: SpotGrid): boolean {
  return isRunning && !DOLLARS.includes(quote) && grid.openInitPrice > 0 && grid.openQuotePrice > 0;
}

/** What a grid at the latest prices has won or lost in dollars; nothing while one of them isn't known. */
export function useDollarResult(order: SpotGrid | undefined, isActive: boolean): GridValuation | undefined {
  const quotePrice = useTickerForUI(useTradeAPI(), order?.quote ?? '', 'USD', isActive)?.latest;
  const price = order?.exchangeGridV4Order.latestPrice;
  if (!order || !price || !quotePrice) return undefined;
  return calcGridValuationInfo({ order, baseQuotePrice: price, quoteUSDTPrice: quotePrice }).usdtValuation;
}
