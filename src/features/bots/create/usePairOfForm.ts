import { useEffect, useState } from 'react';
import { changeExchangeSymbolInfo, useSelectExchangeSymbol } from '@/core/market/selectedPairs';
import { getSymbolData, useExchangeSymbolData } from '@/core/market/symbolHooks';
import type { PairName, SymbolRecord } from '@/lib/quotation/symbolRecord';

/**
 * Pair that a form trades: the one that is chosen in the app. A form that was opened for another pair has none until
 * the app has changed to that pair, so that nobody invests in the wrong pair without noticing.
 */
export function usePairOfForm(asked: PairName | undefined): SymbolRecord | 'loading' | 'missing' {
  const selected = useSelectExchangeSymbol();
  const symbols = useExchangeSymbolData();
  const [isThere, setThere] = useState(!asked);
  useEffect(() => {
    if (asked) changeExchangeSymbolInfo(asked);
  }, [asked]);
  if (!isThere && asked && selected.base === asked.base && selected.quote === asked.quote) setThere(true);
  if (isThere || !asked) return selected;
  return symbols && !getSymbolData(asked.base, asked.quote, symbols) ? 'missing' : 'loading';
}
