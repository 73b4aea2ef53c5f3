import type { Translate } from '@/core/i18n/translate';
import { partOfLeader } from '@/lib/bot-trading/copyShare';
import { percentText } from '@/lib/common/figures';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { BotOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import { getInnerOrder } from '@/lib/trade/orderModel/innerOrder';
import { type BotCoins, type Coins, coinsAfterDebt } from './coinsAfterDebt';

interface CopyRecord {
  /** Of a copy's gains, to whoever runs the original. */
  share_ratio?: string | number | null;
  totalCost?: number;
  investment?: number;
}

const recordOf = (bot: BotOrder) => (getInnerOrder(bot) ?? {}) as CopyRecord;

/** Which part of a copy's gains goes to whoever runs the original; 0 for all other bots. */
export const leaderRatio = (bot: BotOrder): SafeDecimal => new SafeDecimal(recordOf(bot).share_ratio);

/** What of a copy's coins doesn't come back when it stops now, in its quote coin; nothing while its worth isn't known. */
export function leaderPart(bot: BotOrder, worth: SafeDecimal | undefined): SafeDecimal | undefined {
  const ratio = leaderRatio(bot);
  if (ratio.isZero()) return new SafeDecimal(0);
  const { totalCost, investment = totalCost } = recordOf(bot);
  return worth && investment !== undefined ? partOfLeader(worth.sub(investment), ratio) : undefined;
}

/** What of a copy's coins comes back as they are; nothing as long as that isn't known. */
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

/** Tells whoever stops a copy that the amounts are theirs alone. */
export function shareNote(bot: BotOrder, $st: Translate): string | undefined {
  const ratio = leaderRatio(bot);
  return ratio.isZero() ? undefined : $st('copy_stop_share', { percent: percentText(ratio.mul(100)) });
}
