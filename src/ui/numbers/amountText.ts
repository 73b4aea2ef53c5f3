import { shown } from '@/lib/common/NumberCommonUtils';
import { type DecimalInput, type RoundingMode, SafeDecimal } from '@/lib/common/SafeDecimal';
import { NumberUtils } from './NumberUtils';
import { placesFor } from './priceTexts';

/** An amount to read. Rounded down, nobody who goes by it has less than they think. */
export const amountText = (
  amount: DecimalInput,
  coin: string,
  rounding: RoundingMode = SafeDecimal.ROUND_DOWN,
): string =>
  shown(amount, (figure) => {
    const rounded = figure.gt(0) ? figure.toDecimalPlaces(placesFor(figure.toNumber()), rounding) : figure;
    return `${NumberUtils.numberWithCommas(rounded)} ${coin}`;
  });

/** To the last digit: what somebody has set, or what records add up to. */
export const exactAmountText = (amount: DecimalInput, coin: string): string =>
  shown(amount, (figure) => `${NumberUtils.numberWithCommas(figure)} ${coin}`);
