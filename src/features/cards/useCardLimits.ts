import { BALANCE_CHANNEL, useRemainingQuotas } from '@/core/account/withdrawalQuota';
import { $st } from '@/core/i18n/translate';
import { useUserCircleAchDebitCardLimitConfig } from '@/core/wallet/dollarLimits';
import { amountText } from '@/lib/common/figures';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { CardAccount } from './cardAccount';

/** Limits for payments with a card, in US dollars. */
export interface CardLimits {
  /** Least amount of one payment. `max` is the largest. */
  min: string;
  max: string;
  /** Amount that the card's processor still accepts for now; undefined while that isn't known. */
  left?: string;
}

const CHANNELS = { CIRCLE: BALANCE_CHANNEL.CIRCLE_CARD, CHECKOUT: BALANCE_CHANNEL.CHECKOUT_CARD } as const;

/** Limits for payments with a card. `left` is unknown before a card is chosen. */
export function useCardLimits(account: CardAccount | undefined): CardLimits {
  const range = useUserCircleAchDebitCardLimitConfig();
  const quotas = useRemainingQuotas(account && CHANNELS[account.card.channel ?? 'CHECKOUT'], 'deposit').data;
  return { ...range, left: quotas?.DEPOSIT_ROLLING_QUOTA_CHECK };
}

const dollars = (amount: string): string => amountText(amount, 'USD', { unit: false });

/** Text about the limits, which the user reads before they type an amount. */
export const limitsText = ({ min, max, left }: CardLimits): string =>
  left === undefined
    ? $st('card_limits', { min: dollars(min), max: dollars(max) })
    : $st('card_limits_left', { min: dollars(min), max: dollars(max), left: dollars(left) });

/**
 * Tells what is wrong with an amount. The remaining quota comes first, so that nobody tries the usual limit in vain.
 */
export function cardAmountError(amount: string, { min, max, left }: CardLimits): string | undefined {
  const value = SafeDecimal.known(amount);
  if (!value?.gt(0)) return $st('usd_amount_missing');
  if (left !== undefined && value.gt(left)) return $st('card_quota', { left: dollars(left) });
  if (value.lt(min)) return $st('buy_crypto_error_min_limit', { num: dollars(min) });
  if (value.gt(max)) return $st('buy_crypto_error_max_limit2', { num: dollars(max) });
}
