/** Of the keypad, row by row. */
export const AMOUNT_KEYS = ['1', '2', '3', '4', '5', '6', '7', '8', '9', 'del', '0', '.'] as const;
export type AmountKey = (typeof AMOUNT_KEYS)[number];

/** Up to 99,999 dollars, and cents. */
const FITS = /^\d{0,5}(\.\d{0,2})?$/;

/** The amount after a key. It reads "0" when nothing is typed; a point at its end is still being typed. */
export function pressAmountKey(amount: string, key: AmountKey): string {
  if (key === 'del') return amount.slice(0, -1) || '0';
  const next = amount === '0' && key !== '.' ? key : amount + key;
  return FITS.test(next) ? next : amount;
}
