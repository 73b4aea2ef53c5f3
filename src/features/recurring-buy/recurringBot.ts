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
/** Of the older kind, which no form makes any more. */
export type OlderRecurringBuy = OrderOf<'aip'>;
export type AnyRecurringBuy = RecurringBuy | OlderRecurringBuy;

export const isRecurringBuy = (order: ExchangeOrder | undefined): order is RecurringBuy =>
  order?.orderType === ExchangeOrderType.enhanced_aip;

export const isPaused = ({ isRunning, innerStatus }: BotOrder): boolean =>
  isRunning && innerStatus === OrderInnerStatus.paused;

export const coinOf = ({ exchangeEnhancedAipOrder }: RecurringBuy) => exchangeEnhancedAipOrder.coins[0];
export type RecurringCoin = NonNullable<ReturnType<typeof coinOf>>;

/** What a sheet needs that changes or ends a bot. */
export interface SheetProps {
  bot: RecurringBuy;
  coin: RecurringCoin;
  desk: Desk;
}

/** Of all that it has bought; 0 before its first buy. */
export const averagePriceOf = ({ exchangeAIPOrder: { investment, traded } }: OlderRecurringBuy): number =>
  traded ? new SafeDecimal(investment).div(traded).toNumber() : 0;

/** Between two buys, in seconds. */
export const intervalOf = (bot: AnyRecurringBuy): number =>
  isRecurringBuy(bot) ? (coinOf(bot)?.interval ?? 0) : bot.exchangeAIPOrder.interval;

/** What each buy costs, in the quote coin. */
export const costOfBuy = (bot: AnyRecurringBuy): SafeDecimal =>
  new SafeDecimal(isRecurringBuy(bot) ? coinOf(bot)?.perVolume : bot.exchangeAIPOrder.perVolume);

/** What a bot will spend from a moment on; nothing where it buys no more. */
export function dueBuysOf(bot: AnyRecurringBuy, now: number): DueBuys | undefined {
  const nextAt = nextTradeOf(bot, now);
  return nextAt ? { cost: costOfBuy(bot), interval: intervalOf(bot), nextAt, since: bot.timestamp } : undefined;
}

/** How often a bot has bought. Where its record doesn't tell, each of its times until now, or until its end, counts as one. */
export function buyCountOf(bot: RecurringBuy): number {
  const { orderCount, interval = 0 } = coinOf(bot) ?? {};
  if (orderCount !== undefined) return orderCount;
  const { triggerTime, isConditionAndNotTriggered } = bot.exchangeEnhancedAipOrder;
  if (isConditionAndNotTriggered || !interval) return 0;
  const end = bot.isRunning ? now() : bot.closeTimestamp;
  return Math.max(0, Math.ceil((end - (triggerTime || bot.timestamp)) / (interval * SECOND)));
}

/** The recurring buys that spend from the same balance as this one, which isn't among them. */
export const sharingBalance = (
  bots: readonly ExchangeOrder[],
  { id, quote }: Partial<Pick<AnyRecurringBuy, 'id'>> & Pick<AnyRecurringBuy, 'quote'>,
): AnyRecurringBuy[] =>
  bots
    .filter((bot) => isRecurringBuy(bot) || bot.orderType === ExchangeOrderType.aip)
    .filter((bot) => bot.quote === quote && bot.id !== id && bot.state === ExchangeOrderStatus.submitted)
    .filter((bot) => !isPaused(bot));

/** Days are rounded to so many decimals before they are rounded up: 7 that a division has made 7.0000000001 stay 7. */
const DAY_PLACES = 9;

/** For how many days a balance pays a bot's buys, and those of others; 0 when it is too low for its next one. */
export function daysOfBuys(
  bot: AnyRecurringBuy,
  available: DecimalInput,
  others: readonly AnyRecurringBuy[] = [],
): number {
  const [cost, interval] = [costOfBuy(bot), intervalOf(bot)];
  if (cost.gt(available ?? 0)) return 0;
  // What all bots together spend in the time between two buys of this one.
  const together = others.reduce((sum, each) => sum.add(costOfBuy(each).mul(interval).div(intervalOf(each))), cost);
  const days = new SafeDecimal(available).mul(interval).div(DAY_IN_SECONDS).div(together);
  return days.toDP(DAY_PLACES).ceil().toNumber();
}
