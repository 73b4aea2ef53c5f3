import { NumberCommonUtils } from '../common/NumberCommonUtils';
import { type DecimalInput, SafeDecimal } from '../common/SafeDecimal';
import { ExchangeOrderSide } from '../trade/wireOrderTypes';
import { isSet } from './isSet';

/** An amount field with a slider for its share of the balance. */
export interface AmountInput {
  /** What the user moved last; the other one follows it. */
  moved: 'text' | 'slider';
  text: string;
  /** 0 to 1. */
  slider: number;
  /** What an earlier bot had, until the user enters an amount: the text is as much of it as there is now. */
  earlier?: string;
}

export const NO_AMOUNT: AmountInput = { moved: 'text', text: '', slider: 0 };

/** The text to show, and where the slider stands now. It stays where the user has left it: then there is no share. */
export type SyncedAmount = [text: string, share: number | undefined];

/** Kept back when a share is taken of a sum that isn't the balance itself. */
const USABLE = '0.998';

const shareOf = (amount: SafeDecimal, whole: DecimalInput): number =>
  isSet(whole) ? SafeDecimal.min(amount.div(whole), 1).toNumber() : 0;

const amountText = (amount: SafeDecimal, decimals: number | undefined): string =>
  amount.isZero() || !amount.isFinite() ? '' : NumberCommonUtils.formatterDecimalToStr(amount, decimals);

interface Funds {
  side: ExchangeOrderSide;
  /** What can be spent: the quote coin for a buy, the base coin for a sale. */
  available: DecimalInput;
  /** Only a buy needs it. */
  price?: DecimalInput;
  decimals: number | undefined;
  /** The sum whose shares a sale is counted in, where it isn't the balance. */
  reference?: DecimalInput;
}

/** An amount of the base coin and its share of what is available. */
function investAndInvestPercent({ moved, text, slider }: AmountInput, funds: Funds): SyncedAmount {
  const { side, available, price, decimals, reference } = funds;
  const isBuy = side === ExchangeOrderSide.buy;
  const whole = !isBuy && isSet(reference) ? SafeDecimal.mul(reference, USABLE) : available;
  if (moved === 'text') {
    // Nobody types more decimals, but the amount of an earlier order can have them.
    const shown = text && NumberCommonUtils.formatterDecimalToStr(text, decimals);
    const cost = isBuy ? SafeDecimal.mul(shown, price) : new SafeDecimal(shown);
    return [shown, isSet(available) ? shareOf(cost, whole) : 0];
  }
  if (!isSet(available) || (isBuy && !isSet(price))) return ['', undefined];
  const sum = SafeDecimal.mul(slider, whole);
  return [amountText(isBuy ? sum.div(price) : sum, decimals), undefined];
}

/** An investment and its share of the whole, both in one coin. */
const gridInvestAndInvestPercent = (
  input: AmountInput,
  available: DecimalInput,
  decimals: number,
  reference?: DecimalInput,
): SyncedAmount => investAndInvestPercent(input, { side: ExchangeOrderSide.sell, available, decimals, reference });

interface Bounds {
  min: DecimalInput;
  max: DecimalInput;
  /** The text is in percent, the value a fraction. */
  percentInput?: boolean;
  decimals?: number;
}

/** A value between two bounds, like a percentage. What is typed stays; the value keeps to the bounds. */
function textAndSlider({ moved, text, slider }: AmountInput, bounds: Bounds): SyncedAmount {
  const { min, max, percentInput = false, decimals = 4 } = bounds;
  const scale = percentInput ? 100 : 1;
  const within = (value: SafeDecimal) => SafeDecimal.min(SafeDecimal.max(value, min), max);
  if (moved === 'text') return [text, within(new SafeDecimal(text).div(scale)).toNumber()];
  const shown = NumberCommonUtils.formatterDecimalToStr(within(new SafeDecimal(slider)).mul(scale), decimals);
  return [shown === '0' ? '' : shown, undefined];
}

/**
 * Keeps an amount and its slider in step. Nothing is remembered: all follows from what the user moved last, so a slider
 * doesn't creep when the balance or the price changes.
 */
export const TextAndSliderSyncTool = {
  investAndInvestPercent,
  gridInvestAndInvestPercent,
  textAndSlider,
};
