import { type DecimalInput, SafeDecimal } from '@/lib/common/SafeDecimal';

/**
 * A figure in percent of a whole. All profit rules compute in decimals: a screen cuts figures down to the places that
 * it shows, and would cut a double's 0.3 - 0.1 to 0.19.
 */
export const percentOf = (figure: DecimalInput, whole: DecimalInput): number =>
  new SafeDecimal(figure).mul(100).div(whole).toNumber();

/** The same, but 0 of nothing. Elsewhere the result isn't finite then, and shows as unknown. */
export const guardedPercentOf = (figure: DecimalInput, whole: number): number =>
  whole === 0 ? 0 : percentOf(figure, whole);
