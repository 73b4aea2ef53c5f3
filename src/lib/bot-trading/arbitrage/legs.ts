import type { SymbolRecord } from '../../quotation/symbolRecord';

/** A coin's spot market, and the perpetual contract that is sold against it. */
export interface ArbitrageLegs {
  spotSymbol: SymbolRecord;
  swapSymbol: SymbolRecord;
}

type Markets = ReadonlyMap<string, SymbolRecord>;

/** The two markets of a pair; none for a pair that arbitrage isn't possible on. The maps name markets "BASE_QUOTE". */
export function arbitrageLegs(
  { base, quote }: { base: string; quote: string },
  spot: Markets,
  futures: Markets,
): ArbitrageLegs | undefined {
  const spotSymbol = spot.get(`${base}_${quote}`);
  const swapSymbol = futures.get(`${base}.SWAP_${quote}`);
  // The same code can stand for two different coins.
  return spotSymbol && swapSymbol && spotSymbol.baseDisplay === swapSymbol.baseDisplay
    ? { spotSymbol, swapSymbol }
    : undefined;
}
