import { NumberCommonUtils, UNKNOWN_FIGURE } from '../../common/NumberCommonUtils';
import { SafeDecimal } from '../../common/SafeDecimal';
import type { OrderOf } from '../../trade/orderModel/ExchangeOrder';
import { numberOf } from '../../trade/orderModel/readWire';
import type { Translate } from '../../trade/serverErrors/serviceError';
import { OrderInnerStatus } from '../../trade/wireOrderStates';
import { longestUnit } from './periods';
import { nextBuyAt } from './wireBuyTimes';

type RecurringBuy = OrderOf<'enhanced_aip'>;

/**
 * When a bot trades next, in milliseconds; nothing for one that has ended. A paused one is told when it would: its owner
 * may be about to let it go on. `now` is the time of the services, not the phone's.
 */
export function nextTradeOf(
  order: RecurringBuy | OrderOf<'aip'> | OrderOf<'twap'>,
  now: number,
  /** Another one than the bot has, in seconds. */
  period?: number,
): number | undefined {
  if (!order.isRunning) return undefined;
  const createdAt = order.timestamp;
  // The older bots name their last trade only, and one that lies whole periods after the first is as good.
  if ('exchangeAIPOrder' in order) {
    const { interval, lastInvestTime } = order.exchangeAIPOrder;
    return nextBuyAt({ interval: period ?? interval, firstBuyAt: lastInvestTime * 1000, createdAt }, now);
  }
  if ('exchangeTWAPOrder' in order) {
    return nextBuyAt({ interval: period ?? order.exchangeTWAPOrder.interval, createdAt }, now);
  }
  const { coins, trigger_time } = order.exchangeEnhancedAipOrder;
  const [coin] = coins;
  if (!coin) return undefined;
  const startAt = numberOf(trigger_time);
  if (order.innerStatus === OrderInnerStatus.conditionLock) return startAt || undefined;
  const interval = period ?? numberOf(coin.interval);
  return nextBuyAt({ interval, firstBuyAt: numberOf(coin.firstTradeTime), startAt, createdAt }, now);
}

const UNITS = [
  [86_400, 'grid_order_lasting_day'],
  [3600, 'grid_order_lasting_hour'],
  [60, 'grid_order_lasting_minute'],
  [1, 'grid_order_lasting_second'],
] as const;

/** "05 h": the time until then in its longest unit. The last second lasts until it is over. */
function timeLeftText(until: number, now: number, $st: Translate): string {
  const [count, unit] = longestUnit(UNITS, Math.max(1, Math.floor((until - now) / 1000))) ?? [];
  return unit ? `${NumberCommonUtils.complementDigit(count ?? 0, 2)} ${$st(unit)}` : '';
}

/** What the bot buys next, and when; "--" when it buys nothing more. */
export function nextBuyText(order: RecurringBuy, now: number, $st: Translate, period?: number): string {
  const next = nextTradeOf(order, now, period);
  const [coin] = order.exchangeEnhancedAipOrder.coins;
  if (!next || !coin) return UNKNOWN_FIGURE;
  return $st('aip_transaction_next_interval', {
    time: timeLeftText(next, now, $st),
    vol: coin.perVolume,
    base: coin.baseDisplay,
    quote: order.quote,
  });
}

const HOURS_A_YEAR = 365 * 24;
/** That of an hour can be tiny, and is no 0 for that. */
const INTEREST_DIGITS = 4;

/** What the bought coins earn by the next full hour, which is when interest is paid. */
export function nextInterestText(order: RecurringBuy, now: number, $st: Translate): string {
  const { coins, stakingApr } = order.exchangeEnhancedAipOrder;
  const [coin] = coins;
  if (!order.isRunning || !coin) return UNKNOWN_FIGURE;
  const minutes = 60 - new Date(now).getUTCMinutes();
  const interest = new SafeDecimal(coin.stakingAmount).mul(stakingApr).div(HOURS_A_YEAR);
  return $st('enhanced_aip_staking_next_interest_content', {
    date: `${minutes} ${$st('grid_order_lasting_minute')}`,
    amount: interest.toSD(INTEREST_DIGITS, SafeDecimal.ROUND_DOWN).toString(),
    coin: coin.baseDisplay,
  });
}
