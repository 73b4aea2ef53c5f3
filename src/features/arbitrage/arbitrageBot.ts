/*
 * Tells arbitrage bots from other orders and hides the difference between the USDT-margined and
 * the coin-margined kind. Each kind keeps its record under a field of its own, and the helpers
 * pick the right one, so that callers can read shared fields without asking for the kind. The last
 * function derives from state, inner status and record which change is under way.
 */
import type { LimitedBot } from '@/lib/bot-trading/arbitrage/gapLimit';
import type { PairName } from '@/lib/quotation/symbolRecord';
import type { BotOrder, ExchangeOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import { ExchangeOrderStatus, OrderInnerStatus } from '@/lib/trade/wireOrderStates';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';

export type UsdtArbitrage = BotOrder<'fsa'>;
export type CoinArbitrage = BotOrder<'cm_fsa'>;
export type ArbitrageBot = UsdtArbitrage | CoinArbitrage;

/**
 * Accepts `undefined` and answers false, so callers need no check of their own beforehand.
 */
export const isArbitrage = (order: ExchangeOrder | undefined): order is ArbitrageBot =>
  order?.orderType === ExchangeOrderType.fsa || order?.orderType === ExchangeOrderType.cm_fsa;

/**
 * Decides by the presence of the field, not by its value or the order type. A coin-margined bot
 * must therefore not carry this key, even with `undefined` in it.
 */
export const isUsdtMargined = (bot: ArbitrageBot): bot is UsdtArbitrage => 'exchangeFSAOrder' in bot;

/** Record of a USDT-margined or coin-margined bot, with the fields that both types have. */
export const recordOf = (bot: ArbitrageBot) => (isUsdtMargined(bot) ? bot.exchangeFSAOrder : bot.exchangeCMFSAOrder);

/**
 * The state and inner status come after the record, so the bot's own values win over fields of the
 * same name.
 */
export const limitedBotOf = (bot: ArbitrageBot): LimitedBot => ({
  ...recordOf(bot),
  state: bot.state,
  innerStatus: bot.innerStatus,
});

/** Contract that the bot sells. */
export function swapOf(bot: ArbitrageBot): PairName {
  // A missing side of the contract becomes an empty string, so the pair has both members in any
  // case.
  const { swapBase = '', swapQuote = '' } = recordOf(bot);
  return { base: swapBase, quote: swapQuote };
}

const { prepare, initialize, lockCurrency, openPosition, addPosition, reducePosition } = OrderInnerStatus;
/**
 * The element type includes `undefined` so that `includes` accepts a bot without an inner status,
 * which then matches nothing.
 */
const OPENING: readonly (OrderInnerStatus | undefined)[] = [prepare, initialize, lockCurrency, openPosition];

/** The change that the bot is making to its position, if the user can interrupt it. */
export function changeOf(bot: ArbitrageBot): 'open' | 'add' | 'reduce' | undefined {
  if (bot.state !== ExchangeOrderStatus.submitted) return undefined;
  if (OPENING.includes(bot.innerStatus)) return 'open';
  // USDT-margined bots carry flags for this in their record, while for coin-margined ones the
  // inner status itself names the change.
  const [isAdding, isReducing] = isUsdtMargined(bot)
    ? [bot.exchangeFSAOrder.addingPosition, bot.exchangeFSAOrder.reducingPosition]
    : [bot.innerStatus === addPosition, bot.innerStatus === reducePosition];
  // If both flags were set, adding would be reported.
  if (isAdding) return 'add';
  return isReducing ? 'reduce' : undefined;
}
