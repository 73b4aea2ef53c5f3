import { createContext, useContext } from 'react';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import type { GridFacts, PairGrid } from '../pairGrid';

/**
 * Data that the tabs of a grid's page share. Prices aren't included: each figure reads the price that it needs by
 * itself.
 */
export interface OrderDetailEnv {
  bot: PairGrid;
  /** The bot's own figures, whatever its type. */
  grid: GridFacts;
  symbolInfo?: SymbolRecord;
  /** Reads the bot again. */
  reload: () => void;
}

export const OrderDetailEnvContext = createContext<OrderDetailEnv | undefined>(undefined);

export function useOrderDetailEnv(): OrderDetailEnv {
  const env = useContext(OrderDetailEnvContext);
  if (!env) throw new Error('Only for the tabs of a grid');
  return env;
}
