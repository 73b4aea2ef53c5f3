import { useSubject } from '../common/streamHooks';
import { SymbolDataProvider } from './SymbolDataProvider';
import type { ExchangeSymbolData } from './symbolData';
import type { SymbolRecord } from './symbolRecord';

/** Everything that can be traded, spot first. */
export const useSymbolAll = (): ExchangeSymbolData => useSubject(SymbolDataProvider.data);

/** The record of a pair of any kind; nothing while it isn't known. */
export const useSymbol = (base: string | undefined, quote: string | undefined): SymbolRecord | undefined =>
  useSymbolAll().symbolMap.get(`${base}/${quote}`);
