import { useRunningBots } from '@/core/orders/liveOrderHooks';
import { nextTradeOf } from '@/lib/bot-trading/nextTrade';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import type { DueBuys } from './dueBuys';
import { costOfBuy, intervalOf, sharingBalance } from './recurringBot';

const RECURRING = [ExchangeOrderType.enhanced_aip, ExchangeOrderType.aip];

/** What the user's recurring buys, but for this one, will spend of a coin from a moment on. Nothing until they are known. */
export function useOtherBuys(quote: string, botId?: string): (now: number) => readonly DueBuys[] | undefined {
  const bots = useRunningBots({ orderTypes: RECURRING }).data;
  const others = bots && sharingBalance(bots, { id: botId, quote });
  return (now) =>
    others?.flatMap((bot) => {
      const nextAt = nextTradeOf(bot, now);
      return nextAt ? { cost: costOfBuy(bot), interval: intervalOf(bot), nextAt } : [];
    });
}
