import { plainKeys } from '@/lib/common/plainKeys';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { readGroupingSign } from '@/platform/groupingSign';

/**
 * Matches very small and very large numbers as spreadsheets and scripts write them, such as "1e-7". Nobody types them
 * into a field.
 */
const SCIENTIFIC = /^\s*[+-]?(\d+[.,]?\d*|[.,]\d+)e[+-]\d+\s*$/i;

const inFull = (text: string): string =>
  SCIENTIFIC.test(text) ? new SafeDecimal(text.trim().replace(',', '.')).toString() : text;

const ONE_COMMA_GROUPS = /^[1-9]\d{0,2},\d{3}$/;
/** Matches numbers whose commas may group thousands: three digits follow one of them, and no zero begins the number. */
const SOME_COMMAS_GROUP = /^[^0].*,\d{3}(?!\d)/;
/** Points group only in a whole number of this form: a second one typed by mistake must not make a larger number. */
const ALL_POINTS_GROUP = /^[1-9]\d{0,2}(\.\d{3})+$/;

/**
 * Position of the decimal point in a number; all other signs group its digits. Without a decimal point, the end of the
 * number.
 */
function placeOfPoint(number: string): number {
  const [first, last] = [number.search(/[.,]/), number.search(/[.,]\d*$/)];
  if (first < 0) return number.length;
  if (number.includes('.') && number.includes(',')) return last;
  const isGrouped =
    first === last
      ? ONE_COMMA_GROUPS.test(number) && plainKeys(readGroupingSign()) === ','
      : SOME_COMMAS_GROUP.test(number) || ALL_POINTS_GROUP.test(number);
  return isGrouped ? number.length : first;
}

/**
 * Reads the number in a typed or pasted text. Its form tells how: "1.234,50" and "1,234.50" are the same number in
 * every region. Only for "60,000" the user's region decides whether the comma groups thousands. A single point is
 * always a decimal point, as in the app's own numbers. Digits beyond `precision` are cut off; 0 or less allows whole
 * numbers only.
 */
export function NumberInputParseValue(text: string | undefined, supportNegative = false, precision?: number): string {
  const plain = plainKeys(inFull(text ?? '')).trim();
  // A sign that was pressed twice counts once, and a sign at the end doesn't count yet.
  const number = plain
    .replace(/[^\d.,]/g, '')
    .replace(/([.,])\1+/g, '$1')
    .replace(/[.,]+$/, '');
  if (!number) return '';
  const point = placeOfPoint(number);
  const digits = (part: string) => part.replace(/\D/g, '');
  const whole = digits(number.slice(0, point)).replace(/^0+(?=\d)/, '') || '0';
  const decimals = digits(number.slice(point)).slice(0, precision && Math.max(precision, 0));
  const sign = supportNegative && plain.startsWith('-') ? '-' : '';
  return sign + whole + (decimals && `.${decimals}`);
}

/**
 * The number in use, if the typed text could mean another one in the user's region: "10" for "10.000" in Germany.
 * Nothing for a clear text. `number` is how the app reads the text. A number with three decimals gets a fourth, since
 * "12.345" could again mean thousands.
 */
export function doubtfulNumber(typed: string, number: string, precision?: number): string | undefined {
  const sign = plainKeys(readGroupingSign());
  const text = plainKeys(typed)
    .trim()
    .replace(/[.,]+$/, '');
  if ((sign !== '.' && sign !== ',') || !text.includes(sign) || new SafeDecimal(number).abs().lt(1)) return undefined;
  const asThousands = NumberInputParseValue(text.replaceAll(sign, ''), true, precision);
  const inUse = new SafeDecimal(number).toString().replace(/\.\d{3}$/, '$&0');
  return isSameNumber(asThousands, number) || text === inUse ? undefined : inUse;
}

/**
 * Removes all characters from a typed text that numbers are never written with. A minus only stays where it is allowed.
 */
export function withoutLetters(text: string, supportNegative = false): string {
  const full = inFull(text);
  return full.replace(/[\s\S]/g, (sign, place: number) => {
    const key = plainKeys(sign);
    const counts = key === '-' ? supportNegative && !full.slice(0, place).trim() : /[\d.,'’\s]/.test(key);
    return counts ? sign : '';
  });
}

/** The number in a half-typed text: 12 for "12.", 7 for "007", and nothing yet for a sign alone. */
export const plainNumber = (text: string): string => text.replace(/^(-?)0+(?=\d)/, '$1').replace(/^-$|\.$/, '');

/** Whether two texts hold the same number, such as "12." and "12". */
export function isSameNumber(a: string, b: string): boolean {
  if (!a || !b) return a === b;
  return new SafeDecimal(a).eq(b);
}

/** The amount after a press on minus or plus, with exactly `precision` decimals. Minus stops at zero. */
export function stepNumber(text: string, direction: 1 | -1, precision: number): string {
  const step = new SafeDecimal(10).pow(-precision);
  const next = new SafeDecimal(text).add(step.mul(direction));
  return SafeDecimal.max(next, direction < 0 ? 0 : next).toFixed(Math.max(precision, 0), SafeDecimal.ROUND_DOWN);
}
