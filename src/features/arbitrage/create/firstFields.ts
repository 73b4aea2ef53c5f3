import { firstAmount } from '@/features/bots';
import type { FollowOrder } from '@/features/trading';
import { addingLimit } from '@/lib/bot-trading/arbitrage/gapLimit';
import { NO_AMOUNT } from '@/lib/bot-trading/TextAndSliderSyncTool';
import { isArbitrage, limitedBotOf, recordOf } from '../arbitrageBot';

/** Investment and price gap (in percent) that a form begins with: those of the bot that it copies, if there is one. */
export function firstFields({ order, copyType }: FollowOrder = {}, usualLimit: string) {
  if (!isArbitrage(order)) return { amount: NO_AMOUNT, limit: usualLimit };
  return { amount: firstAmount(copyType, recordOf(order).investment), limit: addingLimit(limitedBotOf(order)) };
}
