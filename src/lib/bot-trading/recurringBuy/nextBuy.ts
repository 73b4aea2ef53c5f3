import { amountText } from '../../common/figures';
import { NumberCommonUtils, UNKNOWN_FIGURE } from '../../common/NumberCommonUtils';
import { SafeDecimal } from '../../common/SafeDecimal';
import type { OrderOf } from '../../trade/orderModel/ExchangeOrder';
import type { TextLookup } from '../../trade/serverErrors/serviceError';
import { nextTradeOf } from '../nextTrade';
import { longestUnit } from './periods';

type RecurringBuy = OrderOf<'enhanced_aip'>;

const UNITS = [
  [86_400, 'grid_order_lasting_day'],
  [3600, 'grid_order_lasting_hour'],
  [60, 'grid_order_lasting_minute'],
  [1, 'grid_order_lasting_second'],
] as const;

/** Time until a moment in its longest unit, such as "05 h"; never less than one second. */
function timeLeftText(until: number, now: number, $st: TextLookup): string {
  const [count, unit] = longestUnit(UNITS, Math.max(1, Math.floor((until - now) / 1000))) ?? [];
  return unit ? `${NumberCommonUtils.complementDigit(count ?? 0, 2)} ${$st(unit)}` : '';
}

/** Text for the bot's next buy and its time; "--" when there is none, or its time isn't known. */
export function nextBuyText(order: RecurringBuy, now: number, $st: TextLookup, period?: number): string {
  const next = nextTradeOf(order, now, period);
  const [coin] = order.exchangeEnhancedAipOrder.coins;
  if (!next || !coin) return UNKNOWN_FIGURE;
  return $st('aip_transaction_next_interval', {
    time: timeLeftText(next, now, $st),
    cost: amountText(coin.perVolume, order.quote),
    base: coin.baseDisplay,
  });
}

const HOURS_A_YEAR = 365 * 24;
/** Digits of an hour's interest, which can be tiny and must not read as 0. */
const INTEREST_DIGITS = 4;

/** Text for the interest that the bought coins earn by the next full hour, when interest is paid. */
export function nextInterestText(order: RecurringBuy, now: number, $st: TextLookup): string {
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
