import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { ReleasableProfit } from '@/lib/trade/api/botTransfers';
import type { BotOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import { getInnerOrder } from '@/lib/trade/orderModel/innerOrder';
import { atPrices, heldProfit, type ProfitRecord, sharedProfit, takenProfit } from '@/lib/trade/profit/orderProfit';
import { arriving, MIN_PROFIT_WITHDRAWN_VALUE, releasable } from './releaseProfits';

/** Profit that a bot has earned and still holds. It doesn't depend on the current price, so none is given. */
const undrawnProfit = (bot: BotOrder) => heldProfit(atPrices(bot, new Map()));

const recordOf = (bot: BotOrder) => (getInnerOrder(bot) ?? {}) as ProfitRecord;

/** The profit that was taken out of a bot for good. */
const releasedProfit = (bot: BotOrder): SafeDecimal => takenProfit(recordOf(bot));

/** The part of the released profit that its owner got. */
export const drawnProfit = (bot: BotOrder): SafeDecimal => arriving(releasedProfit(bot), bot);

/**
 * Part of a copy's gains that went to the owner of the original when the copy ended. What the owner got of profit that
 * was taken out earlier isn't included.
 */
export const sharedAtEnd = (bot: BotOrder): SafeDecimal =>
  sharedProfit(bot).sub(releasedProfit(bot)).add(drawnProfit(bot));

/**
 * Profit that can be taken out of bots of one quote coin now, and profit that was taken out before. `offers` is the
 * exchange's own answer for each bot, if known. It is preferred to the app's own figure, since part of a bot's profit
 * can be at work in its orders.
 */
export function profitFigures(bots: readonly BotOrder[], offers: readonly ReleasableProfit[] = []) {
  const offerOf = ({ id }: BotOrder) => offers.find(({ orderId }) => orderId === id);
  const open = bots
    .map((bot) => ({ bot, profit: releasable(offerOf(bot)?.maxAmount ?? undrawnProfit(bot)) }))
    .filter(({ profit }) => profit.gt(MIN_PROFIT_WITHDRAWN_VALUE));
  const [first] = bots;
  return {
    /** The bots whose profit is worth a transfer. */
    open,
    extractable: SafeDecimal.sum(open.map(({ profit }) => profit)),
    /** Coin of `extractable`. */
    coin: (first && (offerOf(first)?.withdrawCurrency ?? first.quote)) ?? '',
    /** Part of the profit that the owner of a copied bot gets, as a fraction. */
    shareRatio: new SafeDecimal(first && recordOf(first).share_ratio),
    drawn: SafeDecimal.sum(bots.map(drawnProfit)),
  };
}
