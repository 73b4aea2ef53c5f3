import { useEffect } from 'react';
import { useStr } from '@/core/i18n/useTranslators';
import type { FollowOrder } from '@/features/trading';
import { type AmountInput, NO_AMOUNT } from '@/lib/bot-trading/TextAndSliderSyncTool';
import { amountText } from '@/lib/common/figures';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { OrderFollowType } from '@/lib/trade/wireBotSettings';

/** The investment that a form begins with. Only a bot that moves with its owner hands on its own. */
export function firstAmount(copyType: FollowOrder['copyType'], investment: number | undefined): AmountInput {
  if (copyType !== OrderFollowType.migrate_reopen || !investment) return NO_AMOUNT;
  const text = new SafeDecimal(investment).toString();
  return { ...NO_AMOUNT, text, earlier: text };
}

interface Bounds {
  /** Empty while it isn't known. */
  least: string;
  available: string;
  /** Decimals of the amount. */
  places: number;
}

/**
 * What a new bot can begin with of the money that an earlier one had: that may have come back as other coins. It stays as it
 * was where there isn't enough for any bot. What a bot needs may have grown, too: the form says so, and people decide.
 */
export function startableAmount(earlier: string, { least, available, places }: Bounds): string {
  const rounded = (sum: string) => new SafeDecimal(sum).toDP(places, SafeDecimal.ROUND_DOWN);
  const [most, had] = [rounded(available), rounded(earlier)];
  return (most.lt(least) ? had : SafeDecimal.min(most, had)).toString();
}

/**
 * For forms that a moved bot fills in: keeps the amount to what there is now, until the user enters one. Money of the
 * earlier bot may still be on its way, and whoever sets up one bot after another spends it here.
 * Answers what to say where the balance is lower than what the earlier bot had.
 */
export function useEarlierAmount(
  { earlier, text }: AmountInput,
  bounds: Bounds,
  quote: string,
  onChange: (amount: AmountInput) => void,
): string | undefined {
  const $st = useStr();
  const isFollowing = !!earlier && bounds.least !== '' && bounds.available !== '';
  const fitting = isFollowing ? startableAmount(earlier, bounds) : text;
  useEffect(() => {
    if (fitting !== text) onChange({ ...NO_AMOUNT, text: fitting, earlier });
  });
  if (!isFollowing || new SafeDecimal(earlier).lte(bounds.available)) return undefined;
  return $st('earlier_bot_had_more', { amount: amountText(earlier, quote), coin: quote });
}
