import { plainKeys } from '@/lib/common/plainKeys';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { readGroupingSign } from '@/platform/groupingSign';

/** How spreadsheets and scripts write very small and very large numbers; nobody types it into a number field. */
const SCIENTIFIC = /^\s*[+-]?(\d+[.,]?\d*|[.,]\d+)e[+-]\d+\s*$/i;

const inFull = (text: string): string =>
  SCIENTIFIC.test(text) ? new SafeDecimal(text.trim().replace(',', '.')).toString() : text;

const ONE_COMMA_GROUPS = /^[1-9]\d{0,2},\d{3}$/;
/**
 * Whether points or commas may group thousands: three digits stand behind one of them, and the number begins with no
 * zero.
 */
const SOME_SIGNS_GROUP = /^[^0].*[.,]\d{3}(?!\d)/;

/** Where the point of a number stands, whose other signs group its digits; at its end if it has none. */
function placeOfPoint(number: string): number {
  const [first, last] = [number.search(/[.,]/), number.search(/[.,]\d*$/)];
  if (first < 0) return number.length;
  if (number.includes('.') && number.includes(',')) return last;
  const isGrouped =
    first === last
      ? ONE_COMMA_GROUPS.test(number) && plainKeys(readGroupingSign()) === ','
      : SOME_SIGNS_GROUP.test(number);
  return isGrouped ? number.length : first;
}

/**
 * The number in a typed or pasted text, known by its shape: "1.234,50" and "1,234.50" are the same everywhere. Only of
 * "60,000" the region tells whether it is sixty thousand; a point alone always is one, as the app writes it. Digits beyond
 * `precision` are cut; 0 or less allows whole numbers only.
 */
export function NumberInputParseValue(text: string | undefined, supportNegative = false, precision?: number): string {
  const plain = plainKeys(inFull(text ?? '')).trim();
  // A sign that was pressed twice counts once, and one at the end counts nothing yet.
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
 * The number in use, where a typed text could mean another one in the user's region: "10" for a German's "10.000".
 * `number` is how the text is read. Three decimals get a fourth: "12.345" could itself be thousands.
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

/** What a field keeps of a typed text: all that numbers are written with, and a minus only where it counts. */
export function withoutLetters(text: string, supportNegative = false): string {
  const full = inFull(text);
  return full.replace(/[\s\S]/g, (sign, place: number) => {
    const key = plainKeys(sign);
    const counts = key === '-' ? supportNegative && !full.slice(0, place).trim() : /[\d.,'’\s]/.test(key);
    return counts ? sign : '';
  });
}

/** What a half-typed text is worth: "12." is 12, "007" is 7, and a sign alone is nothing yet. */
export const plainNumber = (text: string): string => text.replace(/^(-?)0+(?=\d)/, '$1').replace(/^-$|\.$/, '');

/** Whether two texts hold the same number, such as "12." and "12". */
export function isSameNumber(a: string, b: string): boolean {
  if (!a || !b) return a === b;
  return new SafeDecimal(a).eq(b);
}

/** The amount after a press on minus or plus, written with exactly `precision` decimals; minus stops at zero. */
export function stepNumber(text: string, direction: 1 | -1, precision: number): string {
  const step = new SafeDecimal(10).pow(-precision);
  const next = new SafeDecimal(text).add(step.mul(direction));
  return SafeDecimal.max(next, direction < 0 ? 0 : next).toFixed(Math.max(precision, 0), SafeDecimal.ROUND_DOWN);
}
