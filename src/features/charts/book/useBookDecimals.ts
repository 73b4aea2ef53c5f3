import { useState } from 'react';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';

/** Decimals to which the prices of an order book are rounded: all that the pair has, until the user chooses fewer. */
export function useBookDecimals({ symbol, precision }: SymbolRecord) {
  const [chosen, choose] = useState<{ of: string; decimals: number }>();
  const most = precision ?? 4;
  return {
    decimals: chosen?.of === symbol ? chosen.decimals : most,
    setDecimals: (decimals: number) => choose({ of: symbol, decimals }),
    reset: () => choose(undefined),
  };
}
