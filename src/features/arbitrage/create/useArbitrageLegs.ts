import { useMemo } from 'react';
import { useExchangeSymbolData } from '@/core/market/symbolHooks';
import { type ArbitrageLegs, arbitrageLegs } from '@/lib/bot-trading/arbitrage/legs';
import type { PairName } from '@/lib/quotation/symbolRecord';

/** Spot market and contract of the first pair that has both; null if none has, nothing until that is known. */
export function useArbitrageLegs(pairs: readonly PairName[]): ArbitrageLegs | null | undefined {
  const spot = useExchangeSymbolData();
  const futures = useExchangeSymbolData(false);
  const names = JSON.stringify(pairs.map(({ base, quote }) => ({ base, quote })));
  return useMemo(() => {
    if (!spot || !futures) return undefined;
    const wanted: PairName[] = JSON.parse(names);
    for (const pair of wanted) {
      const legs = arbitrageLegs(pair, spot.symbolMap, futures.symbolMap);
      if (legs) return legs;
    }
    return null;
  }, [spot, futures, names]);
}
