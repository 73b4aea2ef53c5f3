import type { SymbolRecord } from '../../quotation/symbolRecord';

/** The coin's spot market and the perpetual contract that is sold against it. */
export interface ArbitrageLegs {
  spotSymbol: SymbolRecord;
  swapSymbol: SymbolRecord;
}

type Markets = ReadonlyMap<string, SymbolRecord>;

/** Both markets of a pair, by "BASE_QUOTE"; nothing for a pair that arbitrage isn't possible on. */
export function arbitrageLegs(
  { base, quote }: { base: string; quote: string },
  spot: Markets,
  futures: Markets,
): ArbitrageLegs | undefined {
  const spotSymbol = spot.get(`${base}_${quote}`);
  const swapSymbol = futures.get(`${base}.SWAP_${quote}`);
  // The same code can stand for two coins.
  return spotSymbol && swapSymbol && spotSymbol.baseDisplay === swapSymbol.baseDisplay
    ? { spotSymbol, swapSymbol }
    : undefined;
}
