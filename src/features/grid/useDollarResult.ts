import { useTradeAPI } from '@/core/market/providerHooks';
import { useTickerForUI } from '@/core/market/tickerHooks';
import { calcGridValuationInfo } from '@/lib/bot-trading/grid/valuation';
import { type DecimalInput, SafeDecimal } from '@/lib/common/SafeDecimal';
import { sharedProfit } from '@/lib/trade/profit/orderProfit';
import type { SpotGrid } from './spotGrid';

const DOLLARS: readonly string[] = ['USDT', 'USD', 'BUSD', 'USDC'];

/**
 * Whether a running grid counts its profit in a coin whose own price moves. Its result in dollars is then another one.
 */
export function tellsDollars({ quote, isRunning, exchangeGridV4Order: grid }: SpotGrid): boolean {
  return isRunning && !DOLLARS.includes(quote) && grid.openInitPrice > 0 && grid.openQuotePrice > 0;
}

export interface DollarResult {
  profit: SafeDecimal;
  percent: SafeDecimal;
}

/**
 * Profit or loss of a grid in dollars at these prices. Profit that was taken out counts, but not the part of it that
 * went to the owner of a copy's original.
 */
export function dollarResult(order: SpotGrid, price: DecimalInput, quotePrice: DecimalInput): DollarResult {
  const prices = { baseQuotePrice: price, quoteUSDTPrice: quotePrice };
  const { initValue, accumulativePNLInfo } = calcGridValuationInfo({ order, ...prices }).usdtValuation;
  const shared = sharedProfit(order).mul(quotePrice);
  const profit = new SafeDecimal(accumulativePNLInfo.accumulativePnl).sub(shared);
  return { profit, percent: profit.mul(100).div(initValue) };
}

/** `dollarResult` at the latest prices; nothing while one of them isn't known. */
export function useDollarResult(order: SpotGrid | undefined, isActive: boolean): DollarResult | undefined {
  const quotePrice = useTickerForUI(useTradeAPI(), order?.quote ?? '', 'USD', isActive)?.latest;
  const price = order?.exchangeGridV4Order.latestPrice;
  if (!order || !price || !quotePrice) return undefined;
  return dollarResult(order, price, quotePrice);
}
