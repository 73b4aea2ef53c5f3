import { createContext, useContext } from 'react';
import type { RecurringBuy, RecurringCoin } from '../recurringBot';

/** Data that the tabs of a recurring buy's page share. */
export interface RecurringDetail {
  bot: RecurringBuy;
  coin: RecurringCoin;
}

export const RecurringDetailContext = createContext<RecurringDetail | undefined>(undefined);

export function useRecurringDetail(): RecurringDetail {
  const detail = useContext(RecurringDetailContext);
  if (!detail) throw new Error('Only for the tabs of a recurring buy');
  return detail;
}
