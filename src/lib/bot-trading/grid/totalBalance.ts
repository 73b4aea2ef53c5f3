import { type DecimalInput, SafeDecimal } from '@/lib/common/SafeDecimal';
import { isNumber } from '../isNumber';

/** A pair of balances in the quote coin; empty while that can't be told. */
export const totalBalance = (base: DecimalInput, quote: DecimalInput, price: DecimalInput): string =>
  isNumber(price) || !isNumber(base) ? SafeDecimal.mul(base, price).add(quote).toString() : '';
