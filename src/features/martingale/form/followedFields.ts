/*
 * Converts a running bot into first values for the two forms of a mode. The order holds fractions
 * and numbers, while the forms hold percentages and texts, so the small helpers convert each
 * figure. The defaults of the mode are laid down first and the copied values spread over them.
 * Which form gets the full copy depends on whether the bot has one step or a list of them, and the
 * other form keeps mostly defaults.
 */
import { firstAmount } from '@/features/bots';
import type { FollowOrder } from '@/features/trading';
import { rowsOf } from '@/lib/bot-trading/martingale/customScale';
import { MartingaleVolumeScaleDefault } from '@/lib/bot-trading/martingale/limits';
import type { MartingaleSignal } from '@/lib/bot-trading/martingale/MartingaleAppProcessor';
import type { MartingaleCoin } from '@/lib/bot-trading/martingale/round';
import { type DecimalInput, SafeDecimal } from '@/lib/common/SafeDecimal';
import type { TextLookup } from '@/lib/trade/serverErrors/serviceError';
import { MartingaleSubType, MTGCoinScaleType } from '@/lib/trade/wireBotSettings';
import { StartSignal } from '@/lib/trade/wireMartingale';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { signalName } from '../signals/signalName';
import { type EvenFields, evenFields, type LadderFields, ladderFields } from './fields';

/**
 * Both forms always get values, so either tab can be opened. `isLadder` only tells which one
 * matches the copied bot.
 */
export interface FollowedFields {
  even: EvenFields;
  ladder: LadderFields;
  /** Whether the copied bot has its orders laid out one by one. */
  isLadder: boolean;
}

/**
 * Multiplies as a decimal and not as a float, so that 0.07 becomes "7" without a rounding tail.
 */
const percent = (fraction: DecimalInput): string => SafeDecimal.mul(fraction, 100).toString();
/**
 * Zero counts as not set, like undefined, so such a field stays blank instead of showing "0".
 */
const percentWhenSet = (fraction: number | undefined) => (fraction ? percent(fraction) : undefined);
const written = (figure: number | undefined) => (figure ? new SafeDecimal(figure).toString() : undefined);

/**
 * A bot that started at once has no signal to copy, so it gives undefined, as does a coin without
 * a signal type.
 */
function signalOf(coin: MartingaleCoin, $st: TextLookup): MartingaleSignal | undefined {
  const { signal_type: type, signal_param: param = {} } = coin;
  return type && type !== StartSignal.atOnce ? { type, param, name: signalName(coin, $st) } : undefined;
}

/**
 * First values for the forms of a mode when the new bot copies another one. Nothing when no bot of this mode is copied.
 */
export function followedFields(
  { order, copyType }: FollowOrder = {},
  subType: MartingaleSubType,
  $st: TextLookup,
): FollowedFields | undefined {
  // The mode has to match as well as the order type: a tracking bot gives nothing to the standard
  // forms, which then start from their own defaults.
  if (order?.orderType !== ExchangeOrderType.martingale || order.exchangeMTGOrder.subType !== subType) return undefined;
  const { coins, totalInvest, stopLossPercent, unrealizedStopLossPercent, ...bot } = order.exchangeMTGOrder;
  // Settings are read from the first coin only. The list may be empty, hence the checks on `coin`
  // below.
  const [coin] = coins;
  const [even, ladder] = [evenFields(subType), ladderFields(subType)];
  const scale = coin?.priceScaleParam;
  const isLadder = coin?.priceScaleType === MTGCoinScaleType.custom;
  // Settings that concern the bot's money and not its coin. The unrealized loss is taken over only
  // when there is no total one, since a form holds just one of them. The amount is copied in the
  // normal mode only; elsewhere the default amount stays.
  const money = {
    // A stop-loss of 0 means that none is set.
    stop_loss_percentage: percentWhenSet(stopLossPercent),
    unrealized_stop_loss_percentage: stopLossPercent ? undefined : percentWhenSet(unrealizedStopLossPercent),
    ...(subType === MartingaleSubType.normal && { amount: firstAmount(copyType, totalInvest) }),
  };
  // A key that is undefined here still overwrites the default when it is spread. A copied bot
  // without a trailing percentage therefore leaves that field unset and doesn't get the default
  // 0.2.
  const common = {
    ...(coin && {
      takeProfitRatio: percent(coin.takeProfitRatio),
      take_profit_trailing_percentage: percentWhenSet(coin.takeProfitTrailingPercent),
      // A trigger price is only taken over while the other bot waits for it. One that was reached says nothing about a
      // new bot.
      triggerPrice: bot.isConditionAndNotTriggered ? written(coin.condition) : undefined,
      signal: signalOf(coin, $st),
      stopPrice: written(coin.stopScalingPrice),
      downStopPrice: written(coin.stopScalingPriceBottom),
    }),
    ...money,
  };
  // With no step to copy, the even form keeps its default step and takes over the rest. Without a
  // coin, the rest is just the money settings.
  if (!coin || scale === undefined) return { even: { ...even, ...common }, ladder, isLadder };
  // An object is a list of steps, which fits only the ladder form. The even form takes the money
  // settings and otherwise keeps its defaults.
  if (typeof scale === 'object') {
    const own = { ...ladder, ...common, priceScaleParams: rowsOf(scale) };
    return { even: { ...even, ...money }, ladder: own, isLadder };
  }
  // A fixed step is a price difference and is copied as it is, while a percentage is stored as a
  // fraction: 0.02 becomes "2".
  const isFixed = coin.priceScaleType === MTGCoinScaleType.fixedNum;
  return {
    even: {
      ...even,
      ...common,
      priceScaleType: coin.priceScaleType ?? even.priceScaleType,
      priceScaleParams: isFixed ? new SafeDecimal(scale).toString() : percent(scale),
      price_scale_trailing_percentage: percentWhenSet(coin.priceScaleTrailingPercent),
      safetyOrders: String(coin.safetyOrders),
      volume_scale: String(coin.volumeScale ?? MartingaleVolumeScaleDefault),
    },
    ladder,
    isLadder,
  };
}
