/*
 * Turns a create request and the form's params into texts for a confirmation. The amount and its
 * coin come from the request, and the other facts come from the params. Each possible fact is
 * first listed with a value or with something falsy, and the falsy ones are then dropped, so the
 * conditions stay beside the rows they concern. Bots with a shared step and bots with single rows
 * go through the same list.
 */
import { isNumber } from '@/lib/bot-trading/isNumber';
import type { MartingaleDIYRow } from '@/lib/bot-trading/martingale/customScale';
import { maxDrawback } from '@/lib/bot-trading/martingale/customScale';
import { MartingaleVolumeScaleDefault } from '@/lib/bot-trading/martingale/limits';
import { isTracking, type MartingaleUserParams } from '@/lib/bot-trading/martingale/MartingaleAppProcessor';
import type { MartingaleCreateRequest } from '@/lib/bot-trading/martingale/MartingaleAppRequestProcessor';
import { amountText } from '@/lib/common/figures';
import type { Translate } from '@/lib/trade/serverErrors/serviceError';
import { MartingalePriceScaleType } from '@/lib/trade/wireBotSettings';
import type { MessageKey } from '@/locales/en';
import { rangeText, roundPlan } from './roundPlan';

/**
 * `name` is a fixed key that doesn't depend on the language, while `title` is already translated.
 */
export interface ConfirmationFact {
  name: string;
  title: string;
  value: string;
}

export interface MartingaleConfirmation {
  facts: readonly ConfirmationFact[];
  /** Of a bot whose orders are laid out one by one. */
  ladder?: readonly MartingaleDIYRow[];
  isTracking: boolean;
  /** What the exchange will do. */
  plan: readonly string[];
}

/**
 * Nothing or an empty text gives undefined, so that its row is dropped and no bare percent sign
 * appears. The text "1.5" gives "1.5%".
 */
const percent = (value: string | undefined): string | undefined => (value ? `${value}%` : undefined);

/** A loss with what it is measured on. The two are never set at once. */
export function stopLossText(
  { stop_loss_percentage: total, unrealized_stop_loss_percentage: unrealized }: Partial<MartingaleUserParams>,
  $st: Translate,
): string | undefined {
  // The total comes first, so it would win if both were given. The sign is part of the text: "-5"
  // gives "-5%" followed by the name of its basis.
  if (total) return `${total}% (${$st('martingale_stop_loss_sheet_total_profit')})`;
  return unrealized && `${unrealized}% (${$st('martingale_stop_loss_sheet_unrealized_profit')})`;
}

/** The facts of a bot that is about to be created. What isn't set has no row. */
export function confirmationOf(
  { quote, quote_total_investment }: MartingaleCreateRequest,
  params: MartingaleUserParams,
  $st: Translate,
): MartingaleConfirmation {
  const { priceScaleParams: step, triggerPrice } = params;
  // The type of the step tells the two kinds of bot apart: a text is one step for all orders, a
  // list has a row for each. TypeScript also narrows `step` through this constant in the rows
  // below.
  const isEven = typeof step === 'string';
  const isPercent = params.priceScaleType === MartingalePriceScaleType.percentage;
  // Used for the fixed step, the investment and the trigger price, so that they are all written in
  // the quote coin.
  const price = (text: string) => amountText(text, quote, { exact: true });
  const range = rangeText(params);
  // Rows stand in the order in which they are shown. The step, its trailing percentage, the safety
  // orders and the volume scale appear for an even bot only, and the drawback for a ladder only.
  // Without a signal the row says that the bot starts immediately, so it isn't dropped.
  const rows: [name: string, title: MessageKey, value: string | false | undefined][] = [
    ['step', 'martingale_price_scale', isEven && (isPercent ? percent(step) : price(step))],
    ['fall', 'martingale_DIY_max_drawback', !isEven && maxDrawback(step)],
    [
      'stepTrailing',
      'martingale_price_scale_trailing_percentage',
      isTracking(params) && isEven && percent(params.price_scale_trailing_percentage),
    ],
    ['takeProfit', 'martingale_take_profit_ratio', percent(params.takeProfitRatio)],
    [
      'profitTrailing',
      'martingale_take_profit_trailing_percentage',
      isTracking(params) && percent(params.take_profit_trailing_percentage),
    ],
    ['safetyOrders', 'martingale_safety_orders', isEven && params.safetyOrders],
    ['invest', 'trading_total_investment', price(quote_total_investment)],
    ['volumeScale', 'martingale_order_volume_scale', isEven && (params.volume_scale || MartingaleVolumeScaleDefault)],
    ['signal', 'trade_signal', params.signal?.name ?? $st('martingale_signal_immediately')],
    ['trigger', 'trade_trigger_price', isNumber(triggerPrice) && price(triggerPrice ?? '')],
    ['range', 'martingale_price_range', range && `${range} ${quote}`],
    ['stopLoss', 'martingale_stop_loss_percentage', stopLossText(params, $st)],
  ];
  // An empty array from `flatMap` adds nothing, which removes a row and narrows its value to a
  // string in one pass. Titles are translated only for rows that stay.
  return {
    facts: rows.flatMap(([name, title, value]) => (value ? { name, title: $st(title), value } : [])),
    ladder: isEven ? undefined : step,
    isTracking: isTracking(params),
    plan: roundPlan(params, $st),
  };
}
