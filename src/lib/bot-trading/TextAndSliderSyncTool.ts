import { NumberCommonUtils } from '../common/NumberCommonUtils';
import { type DecimalInput, SafeDecimal } from '../common/SafeDecimal';
import { ExchangeOrderSide } from '../trade/wireOrderTypes';
import { isSet } from './isSet';

/** State of an amount field with a slider for its part of the balance. */
export interface AmountInput {
  /** Control that the user moved last; the other one follows it. */
  moved: 'text' | 'slider';
  text: string;
  /** Position of the slider, from 0 to 1. */
  slider: number;
  /**
   * Investment of an earlier bot that the new bot takes over, until the user enters an amount. The field shows as much
   * of that investment as the balance pays.
   */
  earlier?: string;
}

export const NO_AMOUNT: AmountInput = { moved: 'text', text: '', slider: 0 };

/**
 * Text of an amount field, and the position of its slider. The position is undefined while the slider stays where the
 * user has left it.
 */
export type SyncedAmount = [text: string, share: number | undefined];

/** Usable part of a sum that isn't the balance itself; the rest is kept back. */
const USABLE = '0.998';

const shareOf = (amount: SafeDecimal, whole: DecimalInput): number =>
  isSet(whole) ? SafeDecimal.min(amount.div(whole), 1).toNumber() : 0;

const amountText = (amount: SafeDecimal, decimals: number | undefined): string =>
  amount.isZero() || !amount.isFinite() ? '' : NumberCommonUtils.formatterDecimalToStr(amount, decimals);

interface Funds {
  side: ExchangeOrderSide;
  /** Balance that can be spent: the quote coin for a buy, the base coin for a sale. */
  available: DecimalInput;
  /** Price of the base coin; only a buy needs it. */
  price?: DecimalInput;
  decimals: number | undefined;
  /** Sum that the slider of a sale takes its part from, where that isn't the balance. */
  reference?: DecimalInput;
}

/** Text and slider position for an amount of the base coin. */
function investAndInvestPercent({ moved, text, slider }: AmountInput, funds: Funds): SyncedAmount {
  const { side, available, price, decimals, reference } = funds;
  const isBuy = side === ExchangeOrderSide.buy;
  const whole = !isBuy && isSet(reference) ? SafeDecimal.mul(reference, USABLE) : available;
  if (moved === 'text') {
    // Users can't type more decimals, but the amount of an earlier order can have them.
    const shown = text && NumberCommonUtils.formatterDecimalToStr(text, decimals);
    const cost = isBuy ? SafeDecimal.mul(shown, price) : new SafeDecimal(shown);
    return [shown, isSet(available) ? shareOf(cost, whole) : 0];
  }
  if (!isSet(available) || (isBuy && !isSet(price))) return ['', undefined];
  const sum = SafeDecimal.mul(slider, whole);
  return [amountText(isBuy ? sum.div(price) : sum, decimals), undefined];
}

/** Text and slider position for an investment in the coin of the balance. */
const gridInvestAndInvestPercent = (
  input: AmountInput,
  available: DecimalInput,
  decimals: number,
  reference?: DecimalInput,
): SyncedAmount => investAndInvestPercent(input, { side: ExchangeOrderSide.sell, available, decimals, reference });

interface Bounds {
  min: DecimalInput;
  max: DecimalInput;
  /** True when the text is in percent and the value a fraction. */
  percentInput?: boolean;
  decimals?: number;
}

/**
 * Text and slider position for a value between two limits, such as a percentage. Typed text stays as it is; the value
 * keeps to the limits.
 */
function textAndSlider({ moved, text, slider }: AmountInput, bounds: Bounds): SyncedAmount {
  const { min, max, percentInput = false, decimals = 4 } = bounds;
  const scale = percentInput ? 100 : 1;
  const within = (value: SafeDecimal) => SafeDecimal.min(SafeDecimal.max(value, min), max);
  if (moved === 'text') return [text, within(new SafeDecimal(text).div(scale)).toNumber()];
  const shown = NumberCommonUtils.formatterDecimalToStr(within(new SafeDecimal(slider)).mul(scale), decimals);
  return [shown === '0' ? '' : shown, undefined];
}

/**
 * Keeps an amount and its slider in step. Nothing is remembered: everything follows from the control that the user
 * moved last, so a slider doesn't creep when the balance or the price changes.
 */
export const TextAndSliderSyncTool = {
  investAndInvestPercent,
  gridInvestAndInvestPercent,
  textAndSlider,
};
