/*
 * Turns the settings of a martingale into titled rows of text. `parametersOf` gives each setting a
 * value that may be empty and drops the empty ones at the end; `martingaleFacts` reuses the
 * remaining rows for a reader other than the owner. `ownLadder` makes the main distinction: a
 * numeric price scale is a single step for the bot, while anything else is a ladder laid out order
 * by order, which changes or removes several rows.
 */
import type { Translate } from '@/core/i18n/translate';
import type { BotFact } from '@/features/bots';
import { type MartingaleDIYRow, maxDrawback, rowsOf } from '@/lib/bot-trading/martingale/customScale';
import { MartingaleVolumeScaleDefault } from '@/lib/bot-trading/martingale/limits';
import type { MartingaleCoin } from '@/lib/bot-trading/martingale/round';
import { amountText, fromTo, percentText, priceText } from '@/lib/common/figures';
import { type DecimalInput, SafeDecimal } from '@/lib/common/SafeDecimal';
import { investmentOf } from '@/lib/trade/profit/orderProfit';
import type { WireStartSignal } from '@/lib/trade/wireAdvice';
import { MartingaleSubType, MTGCoinScaleType } from '@/lib/trade/wireBotSettings';
import type { MessageKey } from '@/locales/en';
import { coinOf, type Martingale } from '../../martingaleBot';
import { signalName } from '../../signals/signalName';

/**
 * Settings are stored as fractions, so 0.012 becomes 1.2 and is written as `1.20%`.
 */
const percentOf = (fraction: DecimalInput): string => percentText(SafeDecimal.mul(fraction, 100));

/** The ladder of a bot whose orders were laid out one by one, with its percents as the user types them. */
export const ownLadder = ({ priceScaleParam: scale }: MartingaleCoin): MartingaleDIYRow[] | undefined =>
  typeof scale === 'number' ? undefined : rowsOf(scale);

/** The prices between which the bot buys. */
function rangeText({ stopScalingPriceBottom: low, stopScalingPrice: high }: MartingaleCoin): string | undefined {
  const price = (value: number) => priceText(value, { exact: true });
  // A limit of zero counts as unset: 50000 and 70000 give `50,000 – 70,000`, but 0 and 70000 give
  // `≤ 70,000`.
  if (low && high) return fromTo(price(low), price(high));
  if (high) return `≤ ${price(high)}`;
  return low ? `≥ ${price(low)}` : undefined;
}

export interface Parameter {
  /**
   * Fixed key of the row, unlike the translated title. `ParametersPage` finds the rows that open
   * the ladder by it.
   */
  name: string;
  title: string;
  value: string;
}

/** Rows with the bot's settings. A setting without a value has no row. */
export function parametersOf(
  bot: Martingale,
  coin: MartingaleCoin,
  signal: WireStartSignal | undefined,
  $st: Translate,
): Parameter[] {
  const { quote, exchangeMTGOrder: record } = bot;
  const { priceScaleParam: scale, priceScaleType, condition } = coin;
  const isTracking = record.subType === MartingaleSubType.smart_trade;
  const ladder = ownLadder(coin);
  const price = (value: DecimalInput) => amountText(value, quote, { exact: true });
  // A fixed step is an amount in the quote coin, and another numeric step is a fraction. An own
  // ladder has no single step, so it gets the name of the mode.
  const step = () => {
    if (typeof scale !== 'number') return $st('mtg_custom_mode');
    return priceScaleType === MTGCoinScaleType.fixedNum ? price(scale) : percentOf(scale);
  };
  const range = rangeText(coin);
  // `stopLossPercent` wins when both are set, and the kind below is chosen by the same field so
  // that the label fits the figure.
  const loss = record.stopLossPercent ?? record.unrealizedStopLossPercent;
  const lossKind = record.stopLossPercent === undefined ? 'unrealized_profit' : 'total_profit';
  // The order here is the order on the page. The trailing rows are only for `smart_trade`, and the
  // trailing step also needs a bot without its own ladder. The stop-loss can come as a negative
  // fraction, so its sign is removed: -0.2 is shown as `20%`.
  const rows: [name: string, title: MessageKey, value: string | false | undefined][] = [
    ['investment', 'grid_param_investment', price(investmentOf(bot))],
    ['step', 'martingale_price_scale', step()],
    ['fall', 'martingale_DIY_max_drawback', ladder && maxDrawback(ladder)],
    [
      'stepTrailing',
      'martingale_price_scale_trailing_percentage',
      isTracking && !ladder && percentOf(coin.priceScaleTrailingPercent),
    ],
    [
      'volumeScale',
      'martingale_order_volume_scale',
      ladder ? $st('mtg_custom_mode') : String(coin.volumeScale ?? MartingaleVolumeScaleDefault),
    ],
    ['safetyOrders', 'martingale_safety_orders', String(coin.safetyOrders)],
    ['takeProfit', 'martingale_take_profit_ratio', percentOf(coin.takeProfitRatio)],
    [
      'profitTrailing',
      'martingale_take_profit_trailing_percentage',
      isTracking && percentOf(coin.takeProfitTrailingPercent),
    ],
    ['signal', 'trade_signal', signalName(coin, $st, signal?.lang?.title)],
    ['trigger', 'trade_trigger_price', !!condition && price(condition)],
    ['range', 'martingale_price_range', range && `${range} ${quote}`],
    [
      'stopLoss',
      'martingale_stop_loss_percentage',
      loss !== undefined &&
        `${percentOf(new SafeDecimal(loss).abs())} (${$st(`martingale_stop_loss_sheet_${lossKind}`)})`,
    ],
  ];
  // False, undefined and empty text leave no row. The text `0` is truthy, so a bot with 0 safety
  // orders keeps that row.
  return rows.flatMap(([name, title, value]) => (value ? { name, title: $st(title), value } : []));
}

/** Settings of a martingale for users who don't know the bot. The owner's investment is left out. */
export function martingaleFacts(bot: Martingale, $st: Translate): readonly BotFact[] {
  const coin = coinOf(bot);
  if (!coin) return [];
  // The investment is found by its name, so renaming that row in `parametersOf` would let it
  // through to others. No description of the signal is at hand here, so `signalName` gets no title
  // from the service.
  const rows = parametersOf(bot, coin, undefined, $st).filter(({ name }) => name !== 'investment');
  return [
    [$st('grid_param_pair'), `${coin.baseDisplay}/${bot.quote}`],
    ...rows.map(({ title, value }): BotFact => [title, value]),
  ];
}
