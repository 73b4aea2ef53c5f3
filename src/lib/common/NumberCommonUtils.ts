import { cutNumber } from './cutNumber';
import { type DecimalInput, type RoundingMode, SafeDecimal } from './SafeDecimal';

const { ROUND_DOWN } = SafeDecimal;

/** Text of a figure that isn't known. */
export const UNKNOWN_FIGURE = '--';

/** Text of a figure for reading. An unknown figure is never shown as 0. */
export function shown(value: DecimalInput, toText: (figure: SafeDecimal) => string): string {
  const figure = SafeDecimal.known(value);
  return figure ? toText(figure) : UNKNOWN_FIGURE;
}

/** Number of decimals with which a price or amount of this size reads well. */
function placesFor(value: SafeDecimal): number {
  const size = value.abs();
  if (size.gte(100)) return 2;
  return size.gte(1) ? 4 : 8;
}

/**
 * Plain texts of figures, without grouping. Everything rounds towards zero unless a mode is given: no balance looks
 * larger than it is. Without a number of decimals the value keeps its own.
 *
 * The texts of `formatterDecimalToStr`, `toFix` and `effectiveDecimal` are for requests, fields and sums, where a
 * missing value is 0. The others are for reading.
 */
export const NumberCommonUtils = {
  formatterDecimal(value: DecimalInput, decimals?: number, rounding: RoundingMode = ROUND_DOWN): SafeDecimal {
    return new SafeDecimal(value).toDecimalPlaces(decimals, rounding);
  },

  formatterDecimalToStr(value: DecimalInput, decimals?: number, rounding: RoundingMode = ROUND_DOWN): string {
    return NumberCommonUtils.formatterDecimal(value, decimals, rounding).toString();
  },

  toDecimalPlaces(value: DecimalInput, decimals?: number, rounding: RoundingMode = ROUND_DOWN): SafeDecimal {
    return NumberCommonUtils.formatterDecimal(value, decimals, rounding);
  },

  toFix(value: DecimalInput, decimals?: number, rounding: RoundingMode = ROUND_DOWN): string {
    return new SafeDecimal(value).toFixed(decimals, rounding);
  },

  effectiveDecimal(value: DecimalInput, digits: number, rounding: RoundingMode = ROUND_DOWN): string {
    return NumberCommonUtils.formatterDecimalToStr(value, digits, rounding);
  },

  toNormalPrice(value: DecimalInput, mostPlaces = 8): string {
    return shown(value, (decimal) =>
      decimal.toDecimalPlaces(Math.min(placesFor(decimal), mostPlaces), ROUND_DOWN).toString(),
    );
  },

  getFormatValueString(value: DecimalInput, decimals: number): string {
    return shown(value, (decimal) => decimal.toDecimalPlaces(decimals, ROUND_DOWN).toString());
  },

  /** Text of a percentage. `value` is in percent already: 5 means 5%. */
  toPercent(value: DecimalInput, sign = true, percent = true, decimals = 2): string {
    if (typeof value === 'number' && Number.isFinite(value)) {
      return `${sign && value >= 0 ? '+' : ''}${cutNumber(value, decimals)}${percent ? '%' : ''}`;
    }
    return shown(value, (decimal) => {
      const plus = sign && decimal.gte(0) ? '+' : '';
      return `${plus}${decimal.toFixed(decimals, ROUND_DOWN)}${percent ? '%' : ''}`;
    });
  },

  complementDigit(value: number | string, width: number): string {
    return String(value).padStart(width, '0');
  },

  /** Number in a server's text; 0 when missing, which servers also write as "None". */
  str2number(text: string | number | null | undefined): number {
    const value = Number(text);
    return Number.isNaN(value) ? 0 : value;
  },

  toBalance(value: DecimalInput): string {
    return NumberCommonUtils.getFormatValueString(value, 8);
  },

  toFiatPrice(value: DecimalInput): string {
    return shown(value, (decimal) =>
      decimal.isZero() || decimal.abs().gte(1)
        ? decimal.toFixed(2, ROUND_DOWN)
        : decimal.toSignificantDigits(4, ROUND_DOWN).toString(),
    );
  },

  getPrecision(value: DecimalInput): number {
    return new SafeDecimal(value).decimalPlaces() || 0;
  },
};
