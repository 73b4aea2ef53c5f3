import { useEffect } from 'react';
import { useStr } from '@/core/i18n/useTranslators';
import type { FollowOrder } from '@/features/trading';
import { type AmountInput, NO_AMOUNT } from '@/lib/bot-trading/TextAndSliderSyncTool';
import { amountText } from '@/lib/common/figures';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { OrderFollowType } from '@/lib/trade/wireBotSettings';

/**
 * Investment that a form begins with. It is copied only from a bot that the user opens again after their account has
 * moved.
 */
export function firstAmount(copyType: FollowOrder['copyType'], investment: number | undefined): AmountInput {
  if (copyType !== OrderFollowType.migrate_reopen || !investment) return NO_AMOUNT;
  const text = new SafeDecimal(investment).toString();
  return { ...NO_AMOUNT, text, earlier: text };
}

interface Bounds {
  /** Least amount that the bot takes; empty while it isn't known. */
  least: string;
  available: string;
  /** Decimals of the amount. */
  places: number;
}

/**
 * The part of an earlier bot's investment that a new bot can begin with: some of that money may have come back as other
 * coins. Where the balance isn't enough for any bot, the amount stays as it was. The least amount may have grown, too:
 * the form says so, and the user decides.
 */
export function startableAmount(earlier: string, { least, available, places }: Bounds): string {
  const rounded = (sum: string) => new SafeDecimal(sum).toDP(places, SafeDecimal.ROUND_DOWN);
  const [most, had] = [rounded(available), rounded(earlier)];
  return (most.lt(least) ? had : SafeDecimal.min(most, had)).toString();
}

/**
 * Keeps the investment that a form takes from a moved bot within the available balance, until the user enters an
 * amount. The balance can still change: money of the earlier bot may be on its way, and other new bots spend some.
 * Answers a text for the user where the balance is lower than the earlier bot's investment.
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
