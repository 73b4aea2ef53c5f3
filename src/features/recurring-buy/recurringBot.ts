import type { Desk } from '@/features/bots';
import { nextTradeOf } from '@/lib/bot-trading/nextTrade';
import { DAY_IN_SECONDS, SECOND } from '@/lib/common/durations';
import { type DecimalInput, SafeDecimal } from '@/lib/common/SafeDecimal';
import { now } from '@/lib/common/serverTime';
import type { BotOrder, ExchangeOrder, OrderOf } from '@/lib/trade/orderModel/ExchangeOrder';
import { ExchangeOrderStatus, OrderInnerStatus } from '@/lib/trade/wireOrderStates';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import type { DueBuys } from './dueBuys';

export type RecurringBuy = OrderOf<'enhanced_aip'>;
/** A recurring buy of the older kind, which no form makes any more. */
export type OlderRecurringBuy = OrderOf<'aip'>;
export type AnyRecurringBuy = RecurringBuy | OlderRecurringBuy;

export const isRecurringBuy = (order: ExchangeOrder | undefined): order is RecurringBuy =>
  order?.orderType === ExchangeOrderType.enhanced_aip;

export const isPaused = ({ isRunning, innerStatus }: BotOrder): boolean =>
  isRunning && innerStatus === OrderInnerStatus.paused;

export const coinOf = ({ exchangeEnhancedAipOrder }: RecurringBuy) => exchangeEnhancedAipOrder.coins[0];
export type RecurringCoin = NonNullable<ReturnType<typeof coinOf>>;

/** Data for a sheet that changes or stops a bot. */
export interface SheetProps {
  bot: RecurringBuy;
  coin: RecurringCoin;
  desk: Desk;
}

/** Average price of all that the bot has bought; 0 before its first buy. */
export const averagePriceOf = ({ exchangeAIPOrder: { investment, traded } }: OlderRecurringBuy): number =>
  traded ? new SafeDecimal(investment).div(traded).toNumber() : 0;

/** Time between two buys, in seconds. */
export const intervalOf = (bot: AnyRecurringBuy): number =>
  isRecurringBuy(bot) ? (coinOf(bot)?.interval ?? 0) : bot.exchangeAIPOrder.interval;

/** What each buy costs, in the quote coin. */
export const costOfBuy = (bot: AnyRecurringBuy): SafeDecimal =>
  new SafeDecimal(isRecurringBuy(bot) ? coinOf(bot)?.perVolume : bot.exchangeAIPOrder.perVolume);

/** The bot's buys from a moment on; nothing if it won't buy any more. */
export function dueBuysOf(bot: AnyRecurringBuy, now: number): DueBuys | undefined {
  const nextAt = nextTradeOf(bot, now);
  return nextAt ? { cost: costOfBuy(bot), interval: intervalOf(bot), nextAt, since: bot.timestamp } : undefined;
}

/**
 * How often a bot has bought. If its record doesn't tell, the buys that were due until now, or until its end, are
 * counted.
 */
export function buyCountOf(bot: RecurringBuy): number {
  const { orderCount, interval = 0 } = coinOf(bot) ?? {};
  if (orderCount !== undefined) return orderCount;
  const { triggerTime, isConditionAndNotTriggered } = bot.exchangeEnhancedAipOrder;
  if (isConditionAndNotTriggered || !interval) return 0;
  const end = bot.isRunning ? now() : bot.closeTimestamp;
  return Math.max(0, Math.ceil((end - (triggerTime || bot.timestamp)) / (interval * SECOND)));
}

/** Other recurring buys that spend from the same balance as this one. */
export const sharingBalance = (
  bots: readonly ExchangeOrder[],
  { id, quote }: Partial<Pick<AnyRecurringBuy, 'id'>> & Pick<AnyRecurringBuy, 'quote'>,
): AnyRecurringBuy[] =>
  bots
    .filter((bot) => isRecurringBuy(bot) || bot.orderType === ExchangeOrderType.aip)
    .filter((bot) => bot.quote === quote && bot.id !== id && bot.state === ExchangeOrderStatus.submitted)
    .filter((bot) => !isPaused(bot));

/** Decimals to which days are rounded before they are rounded up, so that a 7.0000000001 from a division stays 7. */
const DAY_PLACES = 9;

/**
 * Number of days for which a balance pays this bot's buys and those of `others`; 0 when it is too low for this bot's
 * next buy.
 */
export function daysOfBuys(
  bot: AnyRecurringBuy,
  available: DecimalInput,
  others: readonly AnyRecurringBuy[] = [],
): number {
  const [cost, interval] = [costOfBuy(bot), intervalOf(bot)];
  if (cost.gt(available ?? 0)) return 0;
  // `together` is what all bots spend in the time between two buys of this one.
  const together = others.reduce((sum, each) => sum.add(costOfBuy(each).mul(interval).div(intervalOf(each))), cost);
  const days = new SafeDecimal(available).mul(interval).div(DAY_IN_SECONDS).div(together);
  return days.toDP(DAY_PLACES).ceil().toNumber();
}
