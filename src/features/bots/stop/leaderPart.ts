import type { Translate } from '@/core/i18n/translate';
import { partOfLeader } from '@/lib/bot-trading/copyShare';
import { percentText } from '@/lib/common/figures';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { BotOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import { getInnerOrder } from '@/lib/trade/orderModel/innerOrder';
import { type BotCoins, type Coins, coinsAfterDebt } from './coinsAfterDebt';

interface CopyRecord {
  /** Part of a copy's gains that goes to the owner of the original. */
  share_ratio?: string | number | null;
  totalCost?: number;
  investment?: number;
}

const recordOf = (bot: BotOrder) => (getInnerOrder(bot) ?? {}) as CopyRecord;

/** Part of a copy's gains that goes to the owner of the original, as a fraction; 0 for all other bots. */
export const leaderRatio = (bot: BotOrder): SafeDecimal => new SafeDecimal(recordOf(bot).share_ratio);

/**
 * Amount that goes to the owner of the original when a copy stops now, in the copy's quote coin; nothing while the
 * copy's worth isn't known.
 */
export function leaderPart(bot: BotOrder, worth: SafeDecimal | undefined): SafeDecimal | undefined {
  const ratio = leaderRatio(bot);
  if (ratio.isZero()) return new SafeDecimal(0);
  const { totalCost, investment = totalCost } = recordOf(bot);
  return worth && investment !== undefined ? partOfLeader(worth.sub(investment), ratio) : undefined;
}

/** Coins that the user gets back as they are when a copy stops; nothing as long as that isn't known. */
export function coinsAfterShare(
  bot: BotOrder,
  coins: Pick<BotCoins, 'baseAmount' | 'quoteAmount'>,
  price: number | undefined,
): Coins | undefined {
  const { base, quote } = bot;
  if (leaderRatio(bot).isZero()) return coinsAfterDebt(coins, base, undefined, price);
  const worth = price ? new SafeDecimal(coins.baseAmount).mul(price).add(coins.quoteAmount) : undefined;
  const part = leaderPart(bot, worth);
  return coinsAfterDebt(coins, base, part ? { coin: quote, amount: part } : 'unknown', price);
}

/** Tells users who stop a copy that the amounts are without the part for the owner of the original. */
export function shareNote(bot: BotOrder, $st: Translate): string | undefined {
  const ratio = leaderRatio(bot);
  return ratio.isZero() ? undefined : $st('copy_stop_share', { percent: percentText(ratio.mul(100)) });
}
