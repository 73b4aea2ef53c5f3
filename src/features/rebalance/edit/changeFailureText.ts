/*
 * Words a failure from the most particular text to the most general: one code of its own, then the
 * parser for cancelled orders, then plain formatting.
 */
import { ErrorGenerate } from '@/lib/common/failure';
import { formatterToString, type TextLookup } from '@/lib/trade/serverErrors/serviceError';
import { parseOrderCancelError } from '@/lib/trade/serverErrors/transferErrors';

const TOO_MUCH_OF_A_COIN = -60_006;

/** Text that says why a running portfolio couldn't be changed. */
export function changeFailureText(failure: unknown, $st: TextLookup): string {
  const { code } = ErrorGenerate.formatterError(failure);
  if (code === TOO_MUCH_OF_A_COIN) return $st('sr_order_change_coins_invest_exceed');
  // With || an empty text also falls through.
  return parseOrderCancelError(failure, $st) || formatterToString(failure);
}
