import { type DecimalInput, SafeDecimal } from '../common/SafeDecimal';
import type { TextLookup } from '../trade/serverErrors/serviceError';

/**
 * Error text for a balance that doesn't pay an amount. It advises to use less, unless the balance is below the smallest
 * amount.
 */
export function balanceError(available: DecimalInput, least: DecimalInput, $st: TextLookup): string {
  const isBelow = SafeDecimal.known(least)?.gt(available) ?? false;
  return $st(isBelow ? 'trade_error_balance_below_least' : 'trade_error_balance_not_enough');
}
