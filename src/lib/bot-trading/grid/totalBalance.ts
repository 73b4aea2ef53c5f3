import { type DecimalInput, SafeDecimal } from '@/lib/common/SafeDecimal';
import { isSet } from '../isSet';

/** Value of a pair of balances in the quote coin; empty while it isn't known. */
export const totalBalance = (base: DecimalInput, quote: DecimalInput, price: DecimalInput): string =>
  isSet(price) || !isSet(base) ? SafeDecimal.mul(base, price).add(quote).toString() : '';
