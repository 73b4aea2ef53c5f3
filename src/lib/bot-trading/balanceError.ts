import { type DecimalInput, SafeDecimal } from '../common/SafeDecimal';
import type { TextLookup } from '../trade/serverErrors/serviceError';

/** Says that the balance doesn't pay an amount. It advises to use less only while there is enough for the least. */
export function balanceError(available: DecimalInput, least: DecimalInput, $st: TextLookup): string {
  const isBelow = SafeDecimal.known(least)?.gt(available) ?? false;
  return $st(isBelow ? 'trade_error_balance_below_least' : 'trade_error_balance_not_enough');
}
