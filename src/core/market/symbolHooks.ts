import { useMemo } from 'react';
import { map } from 'rxjs';
import { useLatest, useSubject } from '@/lib/common/streamHooks';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import type { AccountApiKey } from '../account/accountInfo';
import { ExchangeSymbolCache, type SymbolData } from './ExchangeSymbolCache';
import { useExchangeDataProvider } from './providerHooks';

/** The spot markets, or else all contracts; nothing until they are known. */
export const useExchangeSymbolData = (spot = true): SymbolData | undefined =>
  useSubject((spot ? ExchangeSymbolCache.spot : ExchangeSymbolCache.future).data);

export const getSymbolData = (base: string, quote: string, data: SymbolData | undefined): SymbolRecord | undefined =>
  data?.symbolMap.get(`${base}_${quote}`);

/** The spot markets of coins that also have a contract against USDT; nothing until both kinds are known. */
export function useFutureSpotSymbol(): readonly SymbolRecord[] | undefined {
  const spot = useExchangeSymbolData();
  const futures = useExchangeSymbolData(false);
  return useMemo(() => {
    if (!spot || !futures) return undefined;
    const contracts = futures.allSymbols.filter(({ quote }) => quote === 'USDT');
    return [...new Set(contracts.flatMap(({ baseDisplay, quote }) => getSymbolData(baseDisplay, quote, spot) ?? []))];
  }, [spot, futures]);
}

export interface LeveragePair {
  base: string;
  quote: string;
  maxLeverage: number;
}

/** Pairs that bots can trade with borrowed coins. */
export function useQueryLeverageSymbol(apiKey: AccountApiKey | undefined): readonly LeveragePair[] | undefined {
  const api = useExchangeDataProvider(apiKey)?.api;
  const stream = useMemo(
    () =>
      api?.queryLeverageSupportedConfig().pipe(
        map((pairs) =>
          Object.entries(pairs).map(([name, { leverage_ratios }]) => {
            const [base = '', quote = ''] = name.split('_');
            return { base, quote, maxLeverage: Math.max(...leverage_ratios) };
          }),
        ),
      ),
    [api],
  );
  return useLatest(stream, `${apiKey?.key_id}`);
}
