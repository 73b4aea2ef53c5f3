import { useMemo } from 'react';
import { useExchangeSymbolData } from '@/core/market/symbolHooks';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import { TradeUtils } from '@/lib/trade/TradeUtils';

const coinOf = (symbol: SymbolRecord) => TradeUtils.getCurrencyBase(symbol);

/**
 * All markets of a coin. For a leveraged token, these are the other tokens of the same coin, and the coin itself
 * against USDT.
 */
export function relatedSymbols(symbol: SymbolRecord, all: readonly SymbolRecord[]): SymbolRecord[] {
  const coin = coinOf(symbol);
  const fits = ({ isLeverage, quote }: SymbolRecord) => !symbol.isLeverage || isLeverage || quote === 'USDT';
  return all.filter((other) => coinOf(other) === coin && fits(other));
}

const NONE: readonly SymbolRecord[] = [];

export function useRelatedSymbols(symbol: SymbolRecord): readonly SymbolRecord[] {
  const data = useExchangeSymbolData(symbol.isSpot);
  return useMemo(() => (data ? relatedSymbols(symbol, data.allSymbols) : NONE), [symbol, data]);
}
