import { createContext, useContext } from 'react';
import type { SRRuleItem } from '@/lib/bot-trading/rebalance/ruleItems';
import type { Rebalance } from '../rebalanceBot';

/**
 * Data that the tabs of a portfolio's page share. Prices aren't included: each figure reads the price that it needs by
 * itself.
 */
export interface RebalanceDetail {
  bot: Rebalance;
  rule: SRRuleItem;
}

export const RebalanceDetailContext = createContext<RebalanceDetail | undefined>(undefined);

export function useRebalanceDetail(): RebalanceDetail {
  const detail = useContext(RebalanceDetailContext);
  if (!detail) throw new Error('Only for the tabs of a portfolio');
  return detail;
}
