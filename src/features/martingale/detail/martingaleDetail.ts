import { createContext, useContext } from 'react';
import type { MartingaleCoin } from '@/lib/bot-trading/martingale/round';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import type { WireStartSignal } from '@/lib/trade/wireAdvice';
import type { Martingale } from '../martingaleBot';

/**
 * Data that the tabs of a martingale's page share. Prices aren't included: each figure reads the price that it needs by
 * itself.
 */
export interface MartingaleDetail {
  bot: Martingale;
  /** Coin that the current round trades. */
  coin: MartingaleCoin;
  symbolInfo?: SymbolRecord;
  /** The indicator that each round waits for, once the service has described it. */
  signal?: WireStartSignal;
}

export const MartingaleDetailContext = createContext<MartingaleDetail | undefined>(undefined);

export function useMartingaleDetail(): MartingaleDetail {
  const detail = useContext(MartingaleDetailContext);
  if (!detail) throw new Error('Only for the tabs of a martingale');
  return detail;
}
