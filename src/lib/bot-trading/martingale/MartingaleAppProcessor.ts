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

/** What a bot waits for before each round. */
export interface MartingaleSignal {
  /** "immediately", "time_lapse", or an indicator's. */
  type: string;
  /** Empty, {`time`: seconds}, or the indicator's settings. */
  param: string | Readonly<Record<string, unknown>>;
  /** What people read for it. */
  name: string;
}

/** What all martingale forms have: decimal texts, percents as typed, and nothing where nothing is set. */
export interface RoundSettings {
  /** `normal` when absent. */
  sub_order_type?: MartingaleSubType;
  priceScaleType: MartingalePriceScaleType;
  /** A percent, a price distance, or the rows of a scale laid out by hand. */
  priceScaleParams: string | readonly MartingaleDIYRow[];
  takeProfitRatio: string;
  safetyOrders?: string;
  volume_scale?: string;
  /** Of tracking bots. */
  price_scale_trailing_percentage?: string;
  take_profit_trailing_percentage?: string;
  /** Of the whole bot's profit; those of a loss carry their minus sign. */
  stop_profit_percentage?: string;
  stop_loss_percentage?: string;
  unrealized_stop_loss_percentage?: string;
  signal?: MartingaleSignal;
}

export interface MartingaleSettings extends RoundSettings {
  symbol: SymbolRecord;
  /** Empty until it is known. */
  currentPrice: string;
  triggerPrice?: string;
  /** Settled as the trigger price was typed. */
  triggerDirection?: TriggerDirection;
  /** Upper and lower end of the range in which the bot buys. */
  stopPrice?: string;
  downStopPrice?: string;
}

export interface MartingaleForm extends MartingaleSettings {
  amount: AmountInput;
  /** Of the quote coin; absent until it is known. */
  balance?: string;
  /** Pairs on which a tracking bot may have the larger investment. */
  supportBook?: readonly string[];
}

export interface SafetyOrderError {
  type: 'rangeError';
  min: number;
  max: number;
}

/** What follows from the fields of any martingale form. */
export interface RoundChecks {
  isPriceScaleError: boolean;
  isPriceScaleTrailingError: boolean;
  isTakeProfitError: boolean;
  isTakeProfitTrailingError: boolean;
  safetyOrderError?: SafetyOrderError;
  /** What is still missing, in the form's order. */
  emptyErrors: readonly MessageKey[];
  priceScalePercentageMinDisplay: string;
  priceScalePercentageMaxDisplay: string;
  priceScaleTrailingPercentageMinDisplay: string;
  takeProfitTrailingPercentageMinDisplay: string;
}

/** What a martingale form shows beside its fields, and what its request is made of. */
export interface MartingaleUserParams extends MartingaleSettings, RoundChecks {
  invest: string;
  /** Absent while the slider stays where the user has left it. */
  investPercent?: number;
  /** Empty until it is known. */
  availableBalance: string;
  precision: number;
  /** Empty while it can't be told. */
  minInvest: string;
  /** A tenth more, for a price that moves while the user thinks. */
  minInvestDisplay: string;
  investState: InvestState;
  /** The most that a tracking bot may have. */
  maxLimit?: string;
}

export const isTracking = ({ sub_order_type }: Pick<RoundSettings, 'sub_order_type'>): boolean =>
  sub_order_type === MartingaleSubType.smart_trade;

/** A typed percent as a fraction. */
export const fractionOf = (percent: DecimalInput): SafeDecimal => new SafeDecimal(percent).div(100);

/** The buys of a round that the form describes. */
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

/** Which fields are out of their ranges. Empty ones aren't. */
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

/** A scale laid out by hand has as many orders as rows. */
function safetyOrderErrorOf({ priceScaleType, safetyOrders, volume_scale }: RoundSettings) {
  if (priceScaleType === MartingalePriceScaleType.custom) return undefined;
  const { minSafetyOrder: min, maxSafeOrder: max } = getMaxSafetyOrdersByVolumeScale(
    volume_scale || MartingaleVolumeScaleDefault,
  );
  const count = new SafeDecimal(safetyOrders);
  return count.lt(min) || count.gt(max) ? ({ type: 'rangeError', min, max } as const) : undefined;
}

/** Deep ladders end in orders that cost far less than the first one: these must reach the market's least, too. */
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

/** The most that a tracking bot may have, in its quote coin. */
function trackingCap({ isLeverage, base, symbol }: SymbolRecord, supportBook: readonly string[]): number {
  if (isLeverage) return /^(BTC|ETH)/.test(base) ? 10_000 : 5000;
  return supportBook.includes(symbol) ? 10_000 : 2000;
}

/** What is still missing, in the form's order. */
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

/** A least investment as forms show it: a tenth more, for a price that moves while the user thinks. */
export const shownMinInvest = (minInvest: string): string => minInvest && SafeDecimal.mul(minInvest, '1.1').toString();

/** The same least amount wherever a form names it. */
export const leastText = (minInvestDisplay: string, quote: string): string =>
  amountText(minInvestDisplay, quote, { rounding: SafeDecimal.ROUND_CEIL });

/** All that a martingale form shows beside its fields. It remembers nothing: call it whenever the form is drawn. */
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
