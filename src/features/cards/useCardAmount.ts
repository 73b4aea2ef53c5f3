/*
 * Joins the configured range for one card payment with the deposit quota left at the card's
 * processor. The result is a text with the limits and a check for a typed amount, both based on
 * the same reading.
 */
import { BALANCE_CHANNEL, useRemainingQuotas } from '@/core/account/withdrawalQuota';
import { useStr } from '@/core/i18n/useTranslators';
import { useUserCircleAchDebitCardLimitConfig } from '@/core/wallet/dollarLimits';
import { amountText } from '@/lib/common/figures';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { CardAccount } from './cardAccount';

const dollars = (amount: string): string => amountText(amount, 'USD', { unit: false });

/** What one payment with a card may be. Its processor sets a quota besides. */
export function useCardAmount({ card }: CardAccount) {
  const $st = useStr();
  const { min, max } = useUserCircleAchDebitCardLimitConfig();
  const channel = card.channel === 'CIRCLE' ? BALANCE_CHANNEL.CIRCLE_CARD : BALANCE_CHANNEL.CHECKOUT_CARD;
  const quota = useRemainingQuotas(channel, 'deposit').data?.DEPOSIT_ROLLING_QUOTA_CHECK;
  // An unread quota doesn't lower the ceiling. With a max of 500 and a quota of 200, this is 200.
  const most = quota === undefined ? new SafeDecimal(max) : SafeDecimal.min(max, quota);
  return {
    limits: $st('card_limits', { min: dollars(min), max: dollars(most.toString()) }),
    /** What is wrong with an amount. */
    errorOf: (amount: string): string | undefined => {
      // Text that gives no number gets the same answer as zero or less.
      const value = SafeDecimal.known(amount);
      if (!value?.gt(0)) return $st('usd_amount_missing');
      if (value.lt(min)) return $st('buy_crypto_error_min_limit', { num: dollars(min) });
      if (value.gt(max)) return $st('buy_crypto_error_max_limit2', { num: dollars(max) });
      // Reached only up to `max`, so the quota is named just when it is the tighter bound: with
      // 500 and 200, 300 ends here but 600 above.
      if (value.gt(most)) return $st('card_quota', { left: dollars(most.toString()) });
    },
  };
}
