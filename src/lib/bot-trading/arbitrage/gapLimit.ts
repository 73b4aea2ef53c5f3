import { percentText } from '@/lib/common/figures';
import { type DecimalInput, SafeDecimal } from '../../common/SafeDecimal';
import type { TextLookup } from '../../trade/serverErrors/serviceError';
import { ExchangeOrderStatus, OrderInnerStatus } from '../../trade/wireOrderStates';

/** Bots open both legs only while the price gap is above their limit, and close them only while it is below. */

const MOST = 100;
const SIGNED_DECIMAL = /^-?(\d+\.?\d*|\.\d+)$/;

/** What is wrong with a limit, in percent, as the user has typed it. An empty field is no limit of 0. */
export function gapLimitError(text: string, $st: TextLookup): string | undefined {
  if (text === ANY_GAP) return undefined;
  if (!SIGNED_DECIMAL.test(text)) return $st('fsa_order_gap_change_range');
  const percent = new SafeDecimal(text);
  const most = percentText(MOST);
  if (percent.gt(MOST)) return $st('fsa_order_gap_change_max', { max: most });
  if (percent.lt(-MOST)) return $st('fsa_order_gap_change_min', { min: `-${most}` });
  return undefined;
}

/** A typed percent as the fraction that is sent. What is empty stays empty. */
export const gapFraction = (percent: DecimalInput): string => SafeDecimal.known(percent)?.div(100).toString() ?? '';

/** New bots may not wait for less. */
const LEAST_OF_NEW = '-0.5';

/** What is wrong with a limit at which a new bot would open at any loss. */
export const newBotLimitError = (fraction: string, $st: TextLookup): string | undefined =>
  fraction && new SafeDecimal(fraction).lt(LEAST_OF_NEW)
    ? $st('fsa_create_order_price_diff_too_low', { min: '-50%' })
    : undefined;

/** In place of a limit: the bot trades whatever the gap is. */
export const ANY_GAP = 'any';

/** The same of a bot's own limit, in percent: it is sent as one that no gap can reach. */
export const isAnyGap = (percent: DecimalInput): boolean => SafeDecimal.abs(percent).gte(MOST);

/** What tells which of its two limits counts for a bot that runs. */
export interface LimitedBot {
  state: ExchangeOrderStatus;
  innerStatus?: OrderInnerStatus;
  /** Fractions, both as people read them. */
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

/** Whether the bot sells next what it holds: then its closing limit counts. */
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

/** The same for what the bot does next. */
export const limitToSend = (bot: LimitedBot, percent: string): string => wireLimit(percent, isClosingNext(bot));

const USUAL_OPEN = '-0.1';

/** The limit that new money of a bot begins with: the bot's own, unless its owner once let it trade at any gap. */
export function addingLimit(bot: LimitedBot): string {
  const limit = limitOfBot(bot, false);
  return isAnyGap(limit) ? USUAL_OPEN : limit;
}

const USUAL_CLOSE = '0.1';

/** The limit, in percent, with which a bot can close at the gap of now: a little beyond it, and never less than usual. */
export function closingLimitAt(gap: SafeDecimal): string {
  const percent = gap.mul(100).toDecimalPlaces(3);
  return percent.gt(USUAL_CLOSE) ? percent.toDecimalPlaces(1, SafeDecimal.ROUND_UP).toString() : USUAL_CLOSE;
}
