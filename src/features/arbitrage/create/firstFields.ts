import { firstAmount } from '@/features/bots';
import type { FollowOrder } from '@/features/trading';
import { addingLimit } from '@/lib/bot-trading/arbitrage/gapLimit';
import { NO_AMOUNT } from '@/lib/bot-trading/TextAndSliderSyncTool';
import { isArbitrage, limitedBotOf, recordOf } from '../arbitrageBot';

/** The investment that a form begins with, and the price gap in percent: those of the bot that it is made after. */
export function firstFields({ order, copyType }: FollowOrder = {}, usualLimit: string) {
  if (!isArbitrage(order)) return { amount: NO_AMOUNT, limit: usualLimit };
  return { amount: firstAmount(copyType, recordOf(order).investment), limit: addingLimit(limitedBotOf(order)) };
}
