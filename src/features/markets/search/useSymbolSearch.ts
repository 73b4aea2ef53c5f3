import { useMemo, useState } from 'react';
import { useExchangeSymbolData } from '@/core/market/symbolHooks';
import { symbolSearch } from './searchSymbols';

/**
 * Search for spot markets or contracts. A text that is typed before the markets are known is answered once they are.
 */
export function useSymbolSearch(fromSpot: boolean, requiredQuotes?: readonly string[]) {
  const [text, setText] = useState('');
  const allSymbols = useExchangeSymbolData(fromSpot)?.allSymbols;
  const search = useMemo(() => allSymbols && symbolSearch(allSymbols, requiredQuotes), [allSymbols, requiredQuotes]);
  const found = useMemo(() => search?.(text), [search, text]);
  return { text, setText, found };
}
