import { useMemo, useState } from 'react';
import { useExchangeSymbolData } from '@/core/market/symbolHooks';
import { symbolSearch } from './searchSymbols';

/** A search over the spot markets or the contracts. What was typed before they were known is answered then. */
export function useSymbolSearch(fromSpot: boolean, requiredQuotes?: readonly string[]) {
  const [text, setText] = useState('');
  const allSymbols = useExchangeSymbolData(fromSpot)?.allSymbols;
  const search = useMemo(() => allSymbols && symbolSearch(allSymbols, requiredQuotes), [allSymbols, requiredQuotes]);
  const found = useMemo(() => search?.(text), [search, text]);
  return { text, setText, found };
}
