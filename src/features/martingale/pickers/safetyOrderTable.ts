import { computedQuoteBatch } from '@/lib/bot-trading/martingale/minInvest';
import type { MessageKey } from '@/locales/en';

export interface SafetyOrderRow {
  safetyOrders: string;
  /** The part of a round that the first buy is: "1/50.3". */
  initialBuy: string;
  riskLevel: MessageKey;
}

/** What each number of safety orders means for a round: the more there are, the less is at work at first. */
export const safetyOrderTable = (volumeScale: string, most: number): SafetyOrderRow[] =>
  Array.from({ length: most }, (_, index) => {
    const parts = computedQuoteBatch(volumeScale, index + 1).toDP(1);
    return {
      safetyOrders: String(index + 1),
      initialBuy: `1/${parts}`,
      riskLevel: parts.gt(1000) ? 'risk_level_low' : parts.gt(100) ? 'risk_level_medium' : 'risk_level_high',
    };
  });
