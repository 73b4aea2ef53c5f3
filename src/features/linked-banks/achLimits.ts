import { BALANCE_CHANNEL, useRemainingQuotas } from '@/core/account/withdrawalQuota';
import { useGlobalConfig } from '@/core/config/configFiles';
import type { Translate } from '@/core/i18n/translate';
import { useUserAchLimitTipConfig } from '@/core/wallet/dollarLimits';
import { amountText } from '@/lib/common/figures';
import { SafeDecimal } from '@/lib/common/SafeDecimal';

/**
 * Limits for one payment from a linked bank account, in US dollars. A limit that isn't known or set doesn't count: the
 * service checks the payment too.
 */
export interface AchLimits {
  min?: string;
  max?: string;
  /** Amount that the user can still deposit through this processor. */
  quota?: string;
  /** The user's limit over several days in words, such as "(up to $10,000 in 10 days)". */
  tip: string;
}

export function useAchCardLimit(processor: string | undefined): AchLimits {
  const range = useGlobalConfig(({ dw }) => dw?.d?.cir_ach?.limit);
  const channel = processor === 'CHECKOUT' ? BALANCE_CHANNEL.CHECKOUT_ACH : BALANCE_CHANNEL.CIRCLE_ACH;
  const { data: quotas } = useRemainingQuotas(channel, 'deposit');
  return { ...range, quota: quotas?.DEPOSIT_ROLLING_QUOTA_CHECK, tip: useUserAchLimitTipConfig() };
}

export const dollars = (amount: string | undefined): string => amountText(amount, 'USD', { unit: false });

/** Tells what is wrong with an amount, if anything. */
export function amountProblem(
  amount: string,
  { min = '0', max, quota, tip }: AchLimits,
  $st: Translate,
): string | undefined {
  const value = SafeDecimal.known(amount);
  if (!value?.gt(0)) return $st('usd_amount_missing');
  // The quota comes first: it says more than the limits for every payment, and the user shouldn't hear of one limit
  // after the other.
  if (quota !== undefined && value.gt(quota)) return $st('ach_amount_quota', { limit: dollars(quota), tip }).trim();
  const isTooMuch = max !== undefined && value.gt(max);
  if (value.lt(min) || isTooMuch) {
    return max === undefined
      ? $st('buy_crypto_error_min_limit', { num: dollars(min) })
      : $st('ach_amount_range', { min: dollars(min), max: dollars(max) });
  }
}
