import { percentText } from '@/lib/common/figures';
import { type DecimalInput, SafeDecimal } from '../../common/SafeDecimal';
import type { TextLookup } from '../../trade/serverErrors/serviceError';
import { ExchangeOrderStatus, OrderInnerStatus } from '../../trade/wireOrderStates';

/**
 * Largest limit for the price gap, in percent. Bots open both legs only while the gap is above their limit, and close
 * them only while it is below.
 */
const MOST = 100;
const SIGNED_DECIMAL = /^-?(\d+\.?\d*|\.\d+)$/;

/** Error text for a limit that the user has typed, in percent. An empty field doesn't count as 0. */
export function gapLimitError(text: string, $st: TextLookup): string | undefined {
  if (text === ANY_GAP) return undefined;
  if (!SIGNED_DECIMAL.test(text)) return $st('fsa_order_gap_change_range');
  const percent = new SafeDecimal(text);
  const most = percentText(MOST);
  if (percent.gt(MOST)) return $st('fsa_order_gap_change_max', { max: most });
  if (percent.lt(-MOST)) return $st('fsa_order_gap_change_min', { min: `-${most}` });
  return undefined;
}

/** Fraction that is sent for a typed percentage. An empty text stays empty. */
export const gapFraction = (percent: DecimalInput): string => SafeDecimal.known(percent)?.div(100).toString() ?? '';

/** Lowest limit that a new bot may have, as a fraction. */
const LEAST_OF_NEW = '-0.5';

/** Error text for a limit at which a new bot would open at any loss. */
export const newBotLimitError = (fraction: string, $st: TextLookup): string | undefined =>
  fraction && new SafeDecimal(fraction).lt(LEAST_OF_NEW)
    ? $st('fsa_create_order_price_diff_too_low', { min: '-50%' })
    : undefined;

/** Stands in place of a limit: the bot trades whatever the gap is. */
export const ANY_GAP = 'any';

/** Whether a bot's own limit, in percent, means any gap: `ANY_GAP` is sent as a limit that no gap can reach. */
export const isAnyGap = (percent: DecimalInput): boolean => SafeDecimal.abs(percent).gte(MOST);

/** Data of a running bot that tells which of its two limits counts. */
export interface LimitedBot {
  state: ExchangeOrderStatus;
  innerStatus?: OrderInnerStatus;
  /**
   * Limit for opening; `closePriceDiffLimit` is the one for closing. Both are fractions, with the sign that users read.
   */
  priceDiffLimit: number;
  closePriceDiffLimit: number;
  adjustPositionDirection?: 'open' | 'close';
}

const { prepare, initialize, lockCurrency, openPosition, adjustPosition, addPosition } = OrderInnerStatus;
const OPENING: readonly (OrderInnerStatus | undefined)[] = [
  prepare,
  initialize,
  lockCurrency,
  openPosition,
  addPosition,
];

/** Whether the bot's next trade sells what it holds: then its closing limit counts. */
export function isClosingNext({ state, innerStatus, adjustPositionDirection }: LimitedBot): boolean {
  if (state === ExchangeOrderStatus.canceling) return true;
  if (innerStatus === adjustPosition) return adjustPositionDirection === 'close';
  return !OPENING.includes(innerStatus);
}

/** The limit of a running bot in percent, as its field shows it. */
export const limitOfBot = (bot: LimitedBot, isClosing = isClosingNext(bot)): string =>
  SafeDecimal.mul(isClosing ? bot.closePriceDiffLimit : bot.priceDiffLimit, 100).toString();

/** A typed limit for opening or closing as it is sent. On the wire the closing limit has the other sign. */
export function wireLimit(percent: string, isClosing: boolean): string {
  const typed = percent === ANY_GAP ? (isClosing ? MOST : -MOST) : percent;
  const fraction = new SafeDecimal(typed).div(100);
  return (isClosing && !fraction.isZero() ? new SafeDecimal(0).sub(fraction) : fraction).toString();
}

/** A typed limit as it is sent, for the bot's next trade. */
export const limitToSend = (bot: LimitedBot, percent: string): string => wireLimit(percent, isClosingNext(bot));

const USUAL_OPEN = '-0.1';

/** Limit that new money of a bot begins with: the bot's own, unless the user once let the bot trade at any gap. */
export function addingLimit(bot: LimitedBot): string {
  const limit = limitOfBot(bot, false);
  return isAnyGap(limit) ? USUAL_OPEN : limit;
}

const USUAL_CLOSE = '0.1';

/** Limit, in percent, with which a bot can close at the current gap: the gap, rounded up, and never less than usual. */
export function closingLimitAt(gap: SafeDecimal): string {
  const percent = gap.mul(100).toDecimalPlaces(3);
  return percent.gt(USUAL_CLOSE) ? percent.toDecimalPlaces(1, SafeDecimal.ROUND_UP).toString() : USUAL_CLOSE;
}
