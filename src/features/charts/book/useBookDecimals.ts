import { useState } from 'react';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';

/** Of the prices that an order book's levels are joined to: all that the pair has, until somebody chooses fewer. */
export function useBookDecimals({ symbol, precision }: SymbolRecord) {
  const [chosen, choose] = useState<{ of: string; decimals: number }>();
  const most = precision || 4;
  return {
    decimals: chosen?.of === symbol ? chosen.decimals : most,
    setDecimals: (decimals: number) => choose({ of: symbol, decimals }),
    reset: () => choose(undefined),
  };
}
