/*
 * Builds the content of the confirmation from two sources: the request supplies the quote coin and
 * the amount that leaves the balance, and the parameters supply the settings. Each setting becomes
 * a candidate row, and rows without a value drop out at the end. Even settings show step, count
 * and scale as rows, while a ladder shows its total fall and a table. The notes are the plan in
 * words, followed by the warning about risk.
 */
import { type BotQuestion, distantPrice } from '@/features/bots';
import { isSet } from '@/lib/bot-trading/isSet';
import { maxDrawback } from '@/lib/bot-trading/martingale/customScale';
import { MartingaleVolumeScaleDefault } from '@/lib/bot-trading/martingale/limits';
import { isTracking, type MartingaleUserParams } from '@/lib/bot-trading/martingale/MartingaleAppProcessor';
import type { MartingaleCreateRequest } from '@/lib/bot-trading/martingale/MartingaleAppRequestProcessor';
import { amountText } from '@/lib/common/figures';
import type { TextLookup } from '@/lib/trade/serverErrors/serviceError';
import { MartingalePriceScaleType } from '@/lib/trade/wireBotSettings';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import type { MessageKey } from '@/locales/en';
import { LadderTable } from '../ladder/LadderTable';
import { rangeText, roundPlan } from './roundPlan';

/**
 * An empty text gives undefined and not "%", so the row disappears.
 */
const percent = (value: string | undefined): string | undefined => (value ? `${value}%` : undefined);

/** The stop-loss with the profit that it is measured on: total or unrealized. The two are never set at once. */
export function stopLossText(
  { stop_loss_percentage: total, unrealized_stop_loss_percentage: unrealized }: Partial<MartingaleUserParams>,
  $st: TextLookup,
): string | undefined {
  // The total is looked at first and would win if both were set.
  if (total) return `${total}% (${$st('martingale_stop_loss_sheet_total_profit')})`;
  return unrealized && `${unrealized}% (${$st('martingale_stop_loss_sheet_unrealized_profit')})`;
}

/** Question that the user confirms before a martingale starts. A setting without a value has no row. */
export function martingaleQuestion(
  { quote, quote_total_investment }: MartingaleCreateRequest,
  params: MartingaleUserParams,
  $st: TextLookup,
): Omit<BotQuestion, 'create'> {
  const { priceScaleParams: step, triggerPrice, currentPrice } = params;
  // The type of the step decides the form: one text for even settings, a list of rows for a
  // ladder. TypeScript narrows step through this constant, so the checks below also keep percent
  // and maxDrawback to their own type.
  const isEven = typeof step === 'string';
  const isPercent = params.priceScaleType === MartingalePriceScaleType.percentage;
  const price = (text: string) => amountText(text, quote, { exact: true });
  const range = rangeText(params);
  // The order here is the order on the screen. A value of false, undefined or '' removes its row,
  // which lets a condition be joined to a value with &&. The signal and, for even settings, the
  // volume scale have fallbacks, so their rows remain when nothing was chosen.
  const rows: [name: string, title: MessageKey, value: string | false | undefined][] = [
    ['pair', 'sort_pair', params.symbol && `${params.symbol.baseDisplay}/${quote}`],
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
    ['volumeScale', 'martingale_order_volume_scale', isEven && (params.volume_scale || MartingaleVolumeScaleDefault)],
    ['signal', 'trade_signal', params.signal?.name ?? $st('martingale_signal_immediately')],
    ['trigger', 'trade_trigger_price', isSet(triggerPrice) && distantPrice(triggerPrice, quote, currentPrice, $st)],
    ['range', 'martingale_price_range', range && `${range} ${quote}`],
    ['stopLoss', 'martingale_stop_loss_percentage', stopLossText(params, $st)],
  ];
  return {
    type: ExchangeOrderType.martingale,
    leaves: amountText(quote_total_investment, quote, { exact: true }),
    facts: rows.flatMap(([name, title, value]) => (value ? { name, title: $st(title), value } : [])),
    children: !isEven && <LadderTable rows={step} isTracking={isTracking(params)} />,
    notes: [...roundPlan(params, $st), $st('martingale_confirm_risk')],
  };
}
