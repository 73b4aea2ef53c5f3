import { VIRTUAL_CURRENCY } from '@/lib/quotation/symbolData';

/** While this mode is on, play money has the name of real dollars (USDT). */
export const hiddenDemoMode = { isHiddenDemoMode: false };

/** Whether a contract is traded with play money, or a coin is play money. */
export const isVirtualSymbol = (symbol?: string): boolean => symbol?.includes(VIRTUAL_CURRENCY) ?? false;

/** Whether play money must be marked as such. */
export const isVirtualSymbolInHiddenDemoMode = (symbol?: string): boolean =>
  !hiddenDemoMode.isHiddenDemoMode && isVirtualSymbol(symbol);

/** Name of a coin on screens. */
export function getDisplayCurrency(coin: string): string {
  if (coin !== VIRTUAL_CURRENCY) return coin;
  return hiddenDemoMode.isHiddenDemoMode ? 'USDT' : 'ZUSD';
}

const DECIMALS: Partial<Record<string, number>> = { ETH: 5, BTC: 6 };

/** Decimals of margins and profits in a coin. */
export const getFuturesCoinPrecision = (coin = 'USDT'): number => DECIMALS[coin] ?? 2;
