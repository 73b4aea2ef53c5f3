import type { FollowOrder } from '@/features/trading';
import { addingLimit } from '@/lib/bot-trading/arbitrage/gapLimit';
import type { AmountInput } from '@/lib/bot-trading/TextAndSliderSyncTool';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { OrderFollowType } from '@/lib/trade/wireBotSettings';
import { isArbitrage, limitedBotOf, recordOf } from '../arbitrageBot';

export const NO_AMOUNT: AmountInput = { moved: 'text', text: '', slider: 0 };

/**
 * What a form begins with: the price gap, in percent, of the bot that it is made after. Only one that moves with its owner
 * takes its investment along.
 */
export function firstFields(followed: FollowOrder | undefined, usualLimit: string) {
  const bot = followed?.order;
  if (!isArbitrage(bot)) return { amount: NO_AMOUNT, limit: usualLimit };
  const investment = new SafeDecimal(recordOf(bot).investment).toString();
  return {
    amount:
      followed?.copyType === OrderFollowType.migrate_reopen
        ? { ...NO_AMOUNT, text: investment, earlier: investment }
        : NO_AMOUNT,
    limit: addingLimit(limitedBotOf(bot)),
  };
}
