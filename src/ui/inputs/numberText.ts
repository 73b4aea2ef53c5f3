import type { Separators } from '@/lib/common/NumberFormatter';
import { plainKeys } from '@/lib/common/plainKeys';
import { SafeDecimal } from '@/lib/common/SafeDecimal';

/** How spreadsheets and scripts write very small and very large numbers; nobody types it into a number field. */
const SCIENTIFIC = /^\s*[+-]?(\d+\.?\d*|\.\d+)e[+-]\d+\s*$/i;

const isDigit = (character: string): boolean => character >= '0' && character <= '9';

/** Phones with a comma on their number keys mean the point; beside a point, or more than once, a comma only groups. */
function withPointOnly(text: string): string {
  const isGrouping = text.includes('.') || text.indexOf(',') !== text.lastIndexOf(',');
  return text.replace(/,/g, isGrouping ? '' : '.');
}

/** Up to three digits, a sign, and three more. */
const THOUSANDS = /^[1-9]\d{0,2}[.,]\d{3}$/;

/**
 * A pasted number with a point as its only sign, read as the app's language writes it: "1,234" are thousands in English, a
 * fraction in German. What can't be thousands always is a fraction. With both signs in it, the last is the point; more than
 * one of the same kind only group.
 */
export function pastedNumber(text: string, { group }: Separators): string {
  if (SCIENTIFIC.test(text)) return text;
  const plain = plainKeys(text);
  const number = plain.replace(/[^\d.,]/g, '');
  const signs = number.replace(/\d/g, '');
  const isGrouped = signs.length === 1 ? THOUSANDS.test(number) && signs === group : new Set(signs).size < 2;
  const last = isGrouped ? -1 : Math.max(plain.lastIndexOf('.'), plain.lastIndexOf(','));
  return [...plain].map((sign, place) => (place === last ? '.' : sign.replace(/[.,]/, ''))).join('');
}

/** A plain number as a field shows it: who reads "1.234" as thousands everywhere else must not find it there as a fraction. */
export const withPoint = (plain: string, { point }: Separators): string => plain.replace('.', point);

interface Selection {
  start: number;
  end: number;
}

export interface Writing extends Separators {
  /** The user's keys have the point, so that the sign that groups isn't meant as one. */
  hasPointKey: boolean;
}

/** Nothing is grouped behind a zero: that sign can only be a point. */
const NO_GROUP = /^-?0*$/;

/** Where a single key has come into a text, when the field has told another place or none. */
function placeOfKey(shown: string, typed: string): number | undefined {
  const place = guessCursor(shown, typed) - 1;
  return typed.slice(0, place) + typed.slice(place + 1) === shown ? place : undefined;
}

/**
 * An edited text as a plain number, its pasted part read as a pasted number. Either sign writes the point, for number keys
 * that have no other. Where the point has a key, "60,000" is typed as it is read: the sign that groups is ignored.
 */
export function readEdit(shown: string, typed: string, selection: Selection, writing: Writing): string {
  const plain = (text: string) => text.replaceAll(writing.point, '.');
  // The owner may have shortened the text since the field told where its cursor is.
  let start = Math.min(selection.start, shown.length);
  let end = Math.min(selection.end, shown.length);
  if (!typed.startsWith(shown.slice(0, start)) || !typed.endsWith(shown.slice(end))) {
    const place = placeOfKey(shown, typed);
    // Where the selection isn't known, all that isn't the work of one key is taken as new.
    if (place === undefined) {
      return shown.startsWith(typed.slice(0, guessCursor(shown, typed) - 1))
        ? plain(typed)
        : pastedNumber(typed, writing);
    }
    start = place;
    end = place;
  }
  const [before, after] = [plain(shown.slice(0, start)), plain(shown.slice(end))];
  const length = typed.length - shown.length + end - start;
  if (length < 1) return plain(typed);
  const added = typed.slice(start, start + length);
  if (length > 1) return before + pastedNumber(added, writing) + after;
  const key = plainKeys(added);
  if (key !== '.' && key !== ',') return before + added + after;
  return before + (key === writing.group && writing.hasPointKey && !NO_GROUP.test(before) ? '' : '.') + after;
}

/**
 * The number in a typed or pasted text, as typed: leading zeros and a point at the end stay, digits beyond `precision`
 * are cut. Without a precision there is no limit; 0 or less allows whole numbers only.
 */
export function NumberInputParseValue(text: string | undefined, supportNegative = false, precision?: number): string {
  if (!text) return '';
  const plain = plainKeys(SCIENTIFIC.test(text) ? new SafeDecimal(text.trim()).toString() : text).trim();
  const sign = supportNegative && plain.startsWith('-') ? '-' : '';
  const number = [...withPointOnly(plain)].filter((character) => isDigit(character) || character === '.').join('');
  const point = number.indexOf('.');
  if (point < 0) return sign + number;
  const whole = number.slice(0, point);
  const decimals = number.slice(point).replace(/\./g, '');
  if (precision !== undefined && precision <= 0) return sign + (whole || (decimals && '0'));
  return `${sign}${whole || '0'}.${decimals.slice(0, precision)}`;
}

/** What a half-typed text is worth: "12." is 12, "007" is 7, and a sign alone is nothing yet. */
export const plainNumber = (text: string): string => text.replace(/^(-?)0+(?=\d)/, '$1').replace(/^-$|\.$/, '');

/**
 * What a field shows after an edit. Digits deleted before the point leave it at the front until the next key: a zero put
 * there would end up in the number that the user goes on to type.
 */
export const shownAfterEdit = (shown: string, typed: string, clean: string): string =>
  shown.endsWith(typed) && clean === `0${typed}` ? typed : clean;

/** Where the cursor belongs in the clean text: after the same digits as in the typed one. */
export function cursorAfterEdit(typed: string, cursor: number, clean: string): number {
  let position = 0;
  for (const character of plainKeys(typed.slice(0, cursor))) {
    const sign = character === ',' ? '.' : character;
    const isLeadingPoint =
      sign === '.' && /^-?0\.$/.test(clean.slice(0, position + 2)) && !/\d/.test(clean.slice(0, position));
    if (isLeadingPoint) position += 2;
    else if (clean[position] === sign) position += 1;
  }
  return position;
}

/** Where the cursor must stand after an edit, when the field can't tell: what was behind it stayed the same. */
export function guessCursor(before: string, typed: string): number {
  let same = 0;
  const most = Math.min(before.length, typed.length);
  while (same < most && before[before.length - 1 - same] === typed[typed.length - 1 - same]) same += 1;
  return typed.length - same;
}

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
