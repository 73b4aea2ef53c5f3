import { RebateLevel, type RebateLevelInfo } from '@/core/account/membershipLevels';
import type { Translate } from '@/core/i18n/translate';

const { rebate0, rebatePro } = RebateLevel;

/** Texts for a rebate level: its name, and what it means for the user who has reached it. */
export function rebateTexts($st: Translate, level: RebateLevel, { nextLevel }: Partial<RebateLevelInfo> = {}) {
  if (level === rebatePro) {
    return { title: $st('zorvik_commission_pro_title'), text: $st('zorvik_commission_pro_desc') };
  }
  const title = $st('zorvik_commission_percent_title', { percent: `${level}%` });
  if (level !== rebate0) return { title, text: $st('zorvik_commission_percent_desc') };
  const next = { percent: nextLevel?.level ?? RebateLevel.rebate20, number: nextLevel?.inviteNumber ?? 2 };
  return { title, text: $st('zorvik_commission_inactive_desc', next) };
}
