import { useSubject } from '../common/streamHooks';
import { SymbolDataProvider } from './SymbolDataProvider';
import type { ExchangeSymbolData } from './symbolData';
import type { SymbolRecord } from './symbolRecord';

/** All markets that can be traded, spot markets first. */
export const useSymbolAll = (): ExchangeSymbolData => useSubject(SymbolDataProvider.data);

/** Record of a pair, whatever its type; nothing while unknown. */
export const useSymbol = (base: string | undefined, quote: string | undefined): SymbolRecord | undefined =>
  useSymbolAll().symbolMap.get(`${base}/${quote}`);
