import { VIRTUAL_CURRENCY } from '@/lib/quotation/symbolData';

/** While it is on, play money looks like US dollars. */
export const hiddenDemoMode = { isHiddenDemoMode: false };

/** Whether something is traded with play money. */
export const isVirtualSymbol = (symbol?: string): boolean => symbol?.includes(VIRTUAL_CURRENCY) ?? false;

/** Whether play money has to be told as such. */
export const isVirtualSymbolInHiddenDemoMode = (symbol?: string): boolean =>
  !hiddenDemoMode.isHiddenDemoMode && isVirtualSymbol(symbol);

/** What people read for a coin. */
export function getDisplayCurrency(coin: string): string {
  if (coin !== VIRTUAL_CURRENCY) return coin;
  return hiddenDemoMode.isHiddenDemoMode ? 'USDT' : 'ZUSD';
}

const DECIMALS: Partial<Record<string, number>> = { ETH: 5, BTC: 6 };

/** Decimals of margins and profits. */
export const getFuturesCoinPrecision = (coin = 'USDT'): number => DECIMALS[coin] ?? 2;
