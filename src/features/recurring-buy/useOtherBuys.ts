import { useRunningBots } from '@/core/orders/liveOrderHooks';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import type { DueBuys } from './dueBuys';
import { dueBuysOf, sharingBalance } from './recurringBot';

const RECURRING = [ExchangeOrderType.enhanced_aip, ExchangeOrderType.aip];

/**
 * What the user's other recurring buys will spend of a coin from a moment on. Nothing until they are known; an empty
 * list if they can't be read.
 */
export function useOtherBuys(quote: string, botId?: string): (now: number) => readonly DueBuys[] | undefined {
  const { data, failure } = useRunningBots({ orderTypes: RECURRING });
  const bots = data ?? (failure && []);
  const others = bots && sharingBalance(bots, { id: botId, quote });
  return (now) => others?.flatMap((bot) => dueBuysOf(bot, now) ?? []);
}
