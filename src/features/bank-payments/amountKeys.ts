/** Keys of the keypad, row by row. */
export const AMOUNT_KEYS = ['1', '2', '3', '4', '5', '6', '7', '8', '9', 'del', '0', '.'] as const;
export type AmountKey = (typeof AMOUNT_KEYS)[number];

/** Amounts that can be typed: up to 99,999 dollars, and cents. */
const FITS = /^\d{0,5}(\.\d{0,2})?$/;

/** Amount after a press of a key: "0" when nothing is typed. A point at its end means that cents are still to come. */
export function pressAmountKey(amount: string, key: AmountKey): string {
  if (key === 'del') return amount.slice(0, -1) || '0';
  const next = amount === '0' && key !== '.' ? key : amount + key;
  return FITS.test(next) ? next : amount;
}
