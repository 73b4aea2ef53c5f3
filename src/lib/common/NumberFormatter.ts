import { getTradeDependencyInstance } from './dependency';
import { shown } from './NumberCommonUtils';
import { type DecimalInput, type RoundingMode, SafeDecimal } from './SafeDecimal';

export interface NumberFormatOptions {
  locale?: string;
  /** Display currency. Only style "currency" writes its sign. */
  currency?: string;
  style?: 'decimal' | 'percent' | 'currency';
  precision?: number;
  /** Whether zeros fill the decimals up to `precision`. */
  pad?: boolean;
  grouping?: boolean;
  /** Whether large figures are shortened: 1.5K, 2.3M. */
  short?: boolean;
  rounding?: 'ceil' | 'floor' | 'down' | 'round';
  sign?: 'auto' | 'always' | 'never';
  /** Coin of an amount, which sets the decimals: two for dollar coins, eight for others. */
  coin?: string;
}

const ROUNDING: Record<NonNullable<NumberFormatOptions['rounding']>, RoundingMode> = {
  ceil: SafeDecimal.ROUND_CEIL,
  floor: SafeDecimal.ROUND_FLOOR,
  down: SafeDecimal.ROUND_DOWN,
  round: SafeDecimal.ROUND_HALF_UP,
};

const UNITS = [
  [new SafeDecimal(1e12), 'T'],
  [new SafeDecimal(1e9), 'B'],
  [new SafeDecimal(1e6), 'M'],
  [new SafeDecimal(1e3), 'K'],
] as const;

interface Separators {
  /** Sign between thousands. */
  group: string;
  /** Sign before the decimals. */
  point: string;
}

const separatorsByLocale = new Map<string, Separators>();

/**
 * Separators of a language, kept after the first use: asking the platform costs far more than writing a figure, and
 * prices are written on every tick.
 */
function separatorsOf(locale: string): Separators {
  let found = separatorsByLocale.get(locale);
  if (!found) {
    // A sample number shows the separators: iPhones lack `formatToParts`, which names the parts of a number.
    const [, group = ',', point = '.'] =
      /^1(\D+).*7(\D+)8$/.exec(new Intl.NumberFormat(locale).format(1234567.8)) ?? [];
    found = { group, point };
    separatorsByLocale.set(locale, found);
  }
  return found;
}

/**
 * Writes a plain decimal text with the separators of the app's language. All digits are kept: the text never becomes a
 * floating-point number.
 */
export function groupDigits(plain: string, locale = getTradeDependencyInstance().getLocale(), grouping = true): string {
  const { group, point } = separatorsOf(locale);
  const [whole = '0', fraction] = plain.split('.');
  const grouped = grouping ? whole.replace(/\B(?=(\d{3})+$)/g, group) : whole;
  return fraction === undefined ? grouped : grouped + point + fraction;
}

function defaultPlaces(size: SafeDecimal, options: NumberFormatOptions): number {
  if (options.coin) return options.coin.toUpperCase().includes('USD') ? 2 : 8;
  if (options.short || options.style === 'currency' || options.style === 'percent') return 2;
  if (size.gte(100)) return 2;
  return size.gte(1) ? 4 : 8;
}

function write(decimal: SafeDecimal, options: NumberFormatOptions): string {
  let size = decimal.abs();
  let unit = '';
  if (options.short) {
    const found = UNITS.find(([from]) => size.gte(from));
    if (found) {
      size = size.div(found[0]);
      unit = found[1];
    }
  }
  const places = options.precision ?? defaultPlaces(size, options);
  const mode = ROUNDING[options.rounding ?? 'down'];
  const rounded = (decimal.lt(0) ? size.mul(-1) : size).toDecimalPlaces(places, mode);
  const plain = options.pad ? rounded.abs().toFixed(places) : rounded.abs().toString();

  const negative = rounded.lt(0);
  const always = options.sign === 'always' && !negative;
  const sign = options.sign === 'never' ? '' : negative ? '-' : always ? '+' : '';
  const currency = options.style === 'currency' ? (options.currency ?? 'USD') : '';
  const prefix = currency === 'USD' ? '$' : currency && `${currency} `;
  return sign + prefix + groupDigits(plain, options.locale, options.grouping ?? true) + unit;
}

export const NumberFormatter = {
  format: (value: DecimalInput, options: NumberFormatOptions = {}): string =>
    shown(value, (decimal) => write(decimal, options)),
};
