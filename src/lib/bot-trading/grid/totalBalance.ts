import { type DecimalInput, SafeDecimal } from '@/lib/common/SafeDecimal';
import { isSet } from '../isSet';

/** A pair of balances in the quote coin; empty while that can't be told. */
export const totalBalance = (base: DecimalInput, quote: DecimalInput, price: DecimalInput): string =>
  isSet(price) || !isSet(base) ? SafeDecimal.mul(base, price).add(quote).toString() : '';
