/*
 * Turns a fee level into the title, description and fee texts shown to the user. Title and
 * description choose their case in the same order: unknown level, vip0, the special levels, then
 * the numbered ones.
 */
import { MembershipInfo, VipDiscountInfo } from '@/core/account/membershipLevels';
import type { Translate } from '@/core/i18n/translate';
import { SafeDecimal } from '@/lib/common/SafeDecimal';

/**
 * Multiplies as a decimal, since binary floating point could add stray digits: 0.00045 becomes
 * "0.045%".
 */
const percent = (share: SafeDecimal): string => `${share.mul(100).toString()}%`;

/**
 * Beginnings of translation keys: "_title" or "_desc" is added to them, so both keys must exist
 * for each entry.
 */
const SPECIAL = { vip: 'zorvik_vip_info', svip: 'zorvik_svip_info', mm: 'zorvik_mm_info' } as const;

/** Title of a fee level. One that the app doesn't know has none, nor a text. */
export function getUserVipTitle($st: Translate, level: MembershipInfo | undefined): string {
  if (!level) return '';
  if (level === MembershipInfo.vip0) return $st('zorvik_vip_custom_inactive_title');
  if (level in SPECIAL) return $st(`${SPECIAL[level as keyof typeof SPECIAL]}_title`);
  return $st('zorvik_vip_custom_info_title', { vip: VipDiscountInfo[level].level ?? '' });
}

export function getUserVipDesc($st: Translate, level: MembershipInfo | undefined): string {
  if (!level) return '';
  if (level === MembershipInfo.vip0) return $st('zorvik_vip_custom_inactive_desc');
  if (level in SPECIAL) return $st(`${SPECIAL[level as keyof typeof SPECIAL]}_desc`);
  // These are the shares still paid, not the parts taken off: 0.9 is written as "90%".
  const { spotDiscount, leverageDiscount } = VipDiscountInfo[level];
  return $st('zorvik_vip_custom_info_desc', {
    spot_discount: percent(new SafeDecimal(spotDiscount)),
    leverage_discount: percent(new SafeDecimal(leverageDiscount)),
  });
}

/** Texts for the trading fees of a level. */
export function feesOf(level: MembershipInfo): { spot: string; leverage: string } {
  const { spot, leverage } = VipDiscountInfo[level];
  return { spot: percent(new SafeDecimal(spot)), leverage: percent(new SafeDecimal(leverage)) };
}
