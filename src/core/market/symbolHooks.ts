import { useSubject } from '@/lib/common/streamHooks';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import { ExchangeSymbolCache, type SymbolData } from './ExchangeSymbolCache';

/** The spot markets, or all contracts; nothing until they are known. */
export const useExchangeSymbolData = (spot = true): SymbolData | undefined =>
  useSubject((spot ? ExchangeSymbolCache.spot : ExchangeSymbolCache.future).data);

export const getSymbolData = (base: string, quote: string, data: SymbolData | undefined): SymbolRecord | undefined =>
  data?.symbolMap.get(`${base}_${quote}`);
