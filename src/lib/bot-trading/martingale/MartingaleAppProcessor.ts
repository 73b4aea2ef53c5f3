import type { MessageKey } from '@/locales/en';
import { amountText } from '../../common/figures';
import { NumberCommonUtils } from '../../common/NumberCommonUtils';
import { type DecimalInput, SafeDecimal } from '../../common/SafeDecimal';
import type { SymbolRecord } from '../../quotation/symbolRecord';
import { MartingalePriceScaleType, MartingaleSubType } from '../../trade/wireBotSettings';
import { startPrice, type TriggerDirection } from '../grid/createRequest';
import { type InvestState, investState } from '../investState';
import { isSet } from '../isSet';
import { type AmountInput, TextAndSliderSyncTool } from '../TextAndSliderSyncTool';
import type { MartingaleDIYRow } from './customScale';
import { investFor, type RoundScale } from './ladder';
import {
  getMaxSafetyOrdersByVolumeScale,
  MartingalePriceScalePercentageMax,
  MartingalePriceScalePercentageMin,
  MartingalePriceScalePercentageMin_SmartTradeMode,
  MartingalePriceScaleTrailingPercentageMin,
  MartingaleTakeProfitRatioMin,
  MartingaleTakeProfitTrailingPercentageMin,
  MartingaleVolumeScaleDefault,
  PriceScalePercentageMaxDisplay,
  PriceScalePercentageMinDisplay,
  PriceScalePercentageMinDisplay_SmartTradeMode,
  PriceScaleTrailingPercentageMin,
  TakeProfitTrailingPercentageMin,
} from './limits';
import { calcMTGDiyMinInvest, calculateMartingaleMinInvest, leastOrderCost } from './minInvest';

/** Signal that a bot waits for before each round. */
export interface MartingaleSignal {
  /** "immediately", "time_lapse", or the type of an indicator. */
  type: string;
  /** Settings of the signal: empty, {`time`: seconds}, or those of the indicator. */
  param: string | Readonly<Record<string, unknown>>;
  /** Name of the signal on screens. */
  name: string;
}

/**
 * Settings that all martingale forms have: decimal texts, with percentages as typed, empty or absent where nothing is
 * set.
 */
export interface RoundSettings {
  /** Type of the martingale bot; `normal` when absent. */
  sub_order_type?: MartingaleSubType;
  priceScaleType: MartingalePriceScaleType;
  /** Distance between two buys: a percentage, a price difference, or the rows of a scale laid out by hand. */
  priceScaleParams: string | readonly MartingaleDIYRow[];
  takeProfitRatio: string;
  safetyOrders?: string;
  volume_scale?: string;
  /**
   * For tracking bots: percentage by which the price must turn before a buy; `take_profit_trailing_percentage` is that
   * before the sale.
   */
  price_scale_trailing_percentage?: string;
  take_profit_trailing_percentage?: string;
  /** Stops that count the whole bot's profit, in percent. Those for a loss have a minus sign. */
  stop_profit_percentage?: string;
  stop_loss_percentage?: string;
  unrealized_stop_loss_percentage?: string;
  signal?: MartingaleSignal;
}

export interface MartingaleSettings extends RoundSettings {
  symbol: SymbolRecord;
  /** Latest price; empty until it is known. */
  currentPrice: string;
  triggerPrice?: string;
  /** Whether the price must rise or fall to the trigger price, settled when the user typed that price. */
  triggerDirection?: TriggerDirection;
  /** Upper end of the price range in which the bot buys; `downStopPrice` is the lower end. */
  stopPrice?: string;
  downStopPrice?: string;
}

export interface MartingaleForm extends MartingaleSettings {
  amount: AmountInput;
  /** Balance in the quote coin; absent until it is known. */
  balance?: string;
  /** Pairs on which a tracking bot may have the larger investment. */
  supportBook?: readonly string[];
}

export interface SafetyOrderError {
  type: 'rangeError';
  min: number;
  max: number;
}

/** Errors and limits that follow from the fields of any martingale form. */
export interface RoundChecks {
  isPriceScaleError: boolean;
  isPriceScaleTrailingError: boolean;
  isTakeProfitError: boolean;
  isTakeProfitTrailingError: boolean;
  safetyOrderError?: SafetyOrderError;
  /** Names of the fields that are still empty, in the form's order. */
  emptyErrors: readonly MessageKey[];
  priceScalePercentageMinDisplay: string;
  priceScalePercentageMaxDisplay: string;
  priceScaleTrailingPercentageMinDisplay: string;
  takeProfitTrailingPercentageMinDisplay: string;
}

/** Figures that a martingale form shows beside its fields, and that its request is made of. */
export interface MartingaleUserParams extends MartingaleSettings, RoundChecks {
  invest: string;
  /** Position of the slider, from 0 to 1; absent while it stays where the user has left it. */
  investPercent?: number;
  /** Balance in the quote coin; empty until it is known. */
  availableBalance: string;
  precision: number;
  /** Smallest investment; empty while it isn't known. */
  minInvest: string;
  /** Smallest investment as the form shows it: a tenth more, for a price that moves while the user thinks. */
  minInvestDisplay: string;
  investState: InvestState;
  /** Largest investment of a tracking bot. */
  maxLimit?: string;
}

export const isTracking = ({ sub_order_type }: Pick<RoundSettings, 'sub_order_type'>): boolean =>
  sub_order_type === MartingaleSubType.smart_trade;

/** Fraction for a typed percentage. */
export const fractionOf = (percent: DecimalInput): SafeDecimal => new SafeDecimal(percent).div(100);

/** Buys of a round, as the form describes them. */
export function roundScale(form: MartingaleSettings): RoundScale {
  const { priceScaleType: type, priceScaleParams: step, safetyOrders, volume_scale: volumeScale } = form;
  if (type === MartingalePriceScaleType.custom || typeof step !== 'string') {
    const rows = typeof step === 'string' ? [] : step;
    return {
      type: MartingalePriceScaleType.custom,
      rows: rows.map(({ price_scale, shares }) => ({ price_scale: fractionOf(price_scale), shares })),
    };
  }
  return {
    type,
    step: type === MartingalePriceScaleType.percentage ? fractionOf(step) : step,
    safetyOrders,
    volumeScale,
    trailing: isTracking(form) ? fractionOf(form.price_scale_trailing_percentage) : undefined,
  };
}

/** Whether a trailing percentage is too small, or not below the percentage that it belongs to. */
function isTrailingError(trailing: string | undefined, least: number, whole: DecimalInput, isWholeValid: boolean) {
  if (!trailing) return false;
  return fractionOf(trailing).lt(least) || (Boolean(whole) && isWholeValid && new SafeDecimal(trailing).gte(whole));
}

/** Tells which fields are out of their ranges; empty fields don't count. */
function rangeFlags(form: RoundSettings) {
  const { priceScaleType, priceScaleParams, takeProfitRatio } = form;
  const tracks = isTracking(form);
  const step = typeof priceScaleParams === 'string' ? priceScaleParams : '';
  const leastStep = tracks ? MartingalePriceScalePercentageMin_SmartTradeMode : MartingalePriceScalePercentageMin;
  const isPriceScaleError =
    priceScaleType === MartingalePriceScaleType.percentage &&
    step !== '' &&
    (fractionOf(step).lt(leastStep) || fractionOf(step).gt(MartingalePriceScalePercentageMax));
  const isTakeProfitError = takeProfitRatio !== '' && fractionOf(takeProfitRatio).lt(MartingaleTakeProfitRatioMin);
  return {
    isPriceScaleError,
    isPriceScaleTrailingError:
      tracks &&
      priceScaleType !== MartingalePriceScaleType.custom &&
      isTrailingError(
        form.price_scale_trailing_percentage,
        MartingalePriceScaleTrailingPercentageMin,
        step,
        !isPriceScaleError,
      ),
    isTakeProfitError,
    isTakeProfitTrailingError:
      tracks &&
      isTrailingError(
        form.take_profit_trailing_percentage,
        MartingaleTakeProfitTrailingPercentageMin,
        takeProfitRatio,
        !isTakeProfitError,
      ),
  };
}

/** Error in the number of safety orders. A scale laid out by hand has none, since it has as many orders as rows. */
function safetyOrderErrorOf({ priceScaleType, safetyOrders, volume_scale }: RoundSettings) {
  if (priceScaleType === MartingalePriceScaleType.custom) return undefined;
  const { minSafetyOrder: min, maxSafeOrder: max } = getMaxSafetyOrdersByVolumeScale(
    volume_scale || MartingaleVolumeScaleDefault,
  );
  const count = new SafeDecimal(safetyOrders);
  return count.lt(min) || count.gt(max) ? ({ type: 'rangeError', min, max } as const) : undefined;
}

/**
 * Factor on the smallest investment of a deep ladder. Its last orders cost far less than the first one, and must reach
 * the market's smallest order, too.
 */
const PRICE_MARGIN = '1.05';

function minInvestOf(form: MartingaleSettings, precision: number): string {
  const { symbol, priceScaleParams, safetyOrders, volume_scale } = form;
  if (!isSet(form.currentPrice)) return '';
  const price = NumberCommonUtils.formatterDecimalToStr(form.currentPrice, precision);
  if (form.priceScaleType === MartingalePriceScaleType.custom) {
    return calcMTGDiyMinInvest(symbol, priceScaleParams, price);
  }
  const usual = calculateMartingaleMinInvest(symbol, safetyOrders, volume_scale, price);
  const deep = investFor(roundScale(form), startPrice(form), leastOrderCost(symbol, price)).mul(PRICE_MARGIN);
  return deep.gt(usual) ? deep.toDP(precision, SafeDecimal.ROUND_CEIL).toString() : usual;
}

/** Largest investment of a tracking bot, in its quote coin. */
function trackingCap({ isLeverage, base, symbol }: SymbolRecord, supportBook: readonly string[]): number {
  if (isLeverage) return /^(BTC|ETH)/.test(base) ? 10_000 : 5000;
  return supportBook.includes(symbol) ? 10_000 : 2000;
}

/** Names of the fields that are still empty, in the form's order. */
function emptyFields(form: RoundSettings, invest: string): MessageKey[] {
  const { priceScaleParams, takeProfitRatio, safetyOrders } = form;
  const isEven = form.priceScaleType !== MartingalePriceScaleType.custom;
  const tracks = isTracking(form) && isEven;
  const fields: [MessageKey, boolean][] = [
    ['martingale_price_scale', priceScaleParams === ''],
    ['martingale_price_scale_trailing_percentage', tracks && !form.price_scale_trailing_percentage],
    ['martingale_take_profit_ratio', !takeProfitRatio],
    ['martingale_take_profit_trailing_percentage', tracks && !form.take_profit_trailing_percentage],
    ['trading_total_investment', !isSet(invest)],
    ['martingale_safety_orders', isEven && !isTracking(form) && !safetyOrders],
  ];
  return fields.filter(([, isMissing]) => isMissing).map(([key]) => key);
}

export const checkRound = (form: RoundSettings, invest: string): RoundChecks => ({
  ...rangeFlags(form),
  safetyOrderError: safetyOrderErrorOf(form),
  emptyErrors: emptyFields(form, invest),
  priceScalePercentageMinDisplay: isTracking(form)
    ? PriceScalePercentageMinDisplay_SmartTradeMode
    : PriceScalePercentageMinDisplay,
  priceScalePercentageMaxDisplay: PriceScalePercentageMaxDisplay,
  priceScaleTrailingPercentageMinDisplay: PriceScaleTrailingPercentageMin,
  takeProfitTrailingPercentageMinDisplay: TakeProfitTrailingPercentageMin,
});

/** Smallest investment as forms show it: a tenth more, for a price that moves while the user thinks. */
export const shownMinInvest = (minInvest: string): string => minInvest && SafeDecimal.mul(minInvest, '1.1').toString();

/** Text of a smallest investment, the same wherever a form names it. */
export const leastText = (minInvestDisplay: string, quote: string): string =>
  amountText(minInvestDisplay, quote, { rounding: SafeDecimal.ROUND_CEIL });

/**
 * All figures that a martingale form shows beside its fields. The function remembers nothing: call it whenever the form
 * is drawn.
 */
export function MartingaleAppProcessor({
  amount,
  balance,
  supportBook = [],
  ...form
}: MartingaleForm): MartingaleUserParams {
  const { symbol } = form;
  const precision = Math.max(symbol.precision ?? 0, symbol.precisionCost ?? 0);
  const availableBalance = balance ? NumberCommonUtils.formatterDecimalToStr(balance, precision) : '';
  const [invest, investPercent] = TextAndSliderSyncTool.gridInvestAndInvestPercent(amount, availableBalance, precision);
  const checks = checkRound(form, invest);
  const minInvest = checks.safetyOrderError ? '' : minInvestOf(form, precision);
  const cap = isTracking(form) ? trackingCap(symbol, supportBook) : undefined;
  const most = cap === undefined ? availableBalance : SafeDecimal.min(cap, availableBalance || cap).toString();
  return {
    ...form,
    ...checks,
    invest,
    investPercent,
    availableBalance,
    precision,
    minInvest,
    minInvestDisplay: shownMinInvest(minInvest),
    investState: investState(invest, minInvest, most),
    maxLimit: cap?.toString(),
  };
}
