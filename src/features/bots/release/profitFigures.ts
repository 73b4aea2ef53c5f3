import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { ReleasableProfit } from '@/lib/trade/api/botTransfers';
import type { BotOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import { getInnerOrder } from '@/lib/trade/orderModel/innerOrder';
import { atPrices, heldProfit, sharedProfit, type TakenProfit, takenProfit } from '@/lib/trade/profit/orderProfit';
import { arriving, MIN_PROFIT_WITHDRAWN_VALUE, releasable } from './releaseProfits';

/** What bots that give out profit say of it, each as far as its type knows it. */
interface ProfitRecord extends TakenProfit {
  share_ratio?: string | number | null;
}

/** What a bot has earned and not given out doesn't depend on today's price. */
const undrawnProfit = (bot: BotOrder) => heldProfit(atPrices(bot, new Map()));

const recordOf = (bot: BotOrder) => (getInnerOrder(bot) ?? {}) as ProfitRecord;

/** The profit that was taken out of a bot for good. */
const releasedProfit = (bot: BotOrder): SafeDecimal => takenProfit(recordOf(bot));

/** The part of the released profit that its owner got. */
export const drawnProfit = (bot: BotOrder): SafeDecimal => arriving(releasedProfit(bot), bot);

/**
 * What of a copy's gains went to whoever runs the original as the copy ended. Their part of profit that was released
 * earlier had already left the bot.
 */
export const sharedAtEnd = (bot: BotOrder): SafeDecimal =>
  sharedProfit(bot).sub(releasedProfit(bot)).add(drawnProfit(bot));

/**
 * What bots of one quote coin could give out now, and what they have given out. The exchange knows best: part of a bot's
 * profit can be at work in its orders. `offers` is what it would give out of each bot, if it has said so.
 */
export function profitFigures(bots: readonly BotOrder[], offers: readonly ReleasableProfit[] = []) {
  const offerOf = ({ id }: BotOrder) => offers.find(({ orderId }) => orderId === id)?.maxAmount;
  const open = bots
    .map((bot) => ({ bot, profit: releasable(offerOf(bot) ?? undrawnProfit(bot)) }))
    .filter(({ profit }) => profit.gt(MIN_PROFIT_WITHDRAWN_VALUE));
  const [first] = bots;
  return {
    /** The bots whose profit is worth a transfer. */
    open,
    extractable: open.reduce((sum, { profit }) => sum.add(profit), new SafeDecimal(0)),
    /** What the owner of a copied bot gets, as a fraction. */
    shareRatio: new SafeDecimal(first && recordOf(first).share_ratio),
    drawn: bots.reduce((sum, bot) => sum.add(drawnProfit(bot)), new SafeDecimal(0)),
  };
}
