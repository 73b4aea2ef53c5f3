import { computedQuoteBatch } from '@/lib/bot-trading/martingale/minInvest';
import type { MessageKey } from '@/locales/en';

export interface SafetyOrderRow {
  safetyOrders: string;
  /** The first buy's part of the round: "1/50.3". */
  initialBuy: string;
  riskLevel: MessageKey;
}

/** Effect of each number of safety orders on a round: the more orders, the smaller the first buy. */
export const safetyOrderTable = (volumeScale: string, most: number): SafetyOrderRow[] =>
  Array.from({ length: most }, (_, index) => {
    const parts = computedQuoteBatch(volumeScale, index + 1).toDP(1);
    return {
      safetyOrders: String(index + 1),
      initialBuy: `1/${parts}`,
      riskLevel: parts.gt(1000) ? 'risk_level_low' : parts.gt(100) ? 'risk_level_medium' : 'risk_level_high',
    };
  });
