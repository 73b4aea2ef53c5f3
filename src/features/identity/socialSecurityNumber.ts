import { digitsIn } from '@/lib/common/plainKeys';

const DIGITS = 9;

/** Writes a typed or pasted number as NNN-NN-NNNN. All other characters are dropped. */
export function writeNumber(typed: string): string {
  const digits = digitsIn(typed).slice(0, DIGITS);
  const groups = [digits.slice(0, 3), digits.slice(3, 5), digits.slice(5)].filter(Boolean).join('-');
  const isGroupEnd = digits.length === 3 || digits.length === 5;
  return isGroupEnd && typed.trimEnd().endsWith('-') ? `${groups}-` : groups;
}

export const isWholeNumber = (text: string): boolean => /^\d{3}-\d{2}-\d{4}$/.test(text);
