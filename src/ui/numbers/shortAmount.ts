import { amountText, withoutLastDecimals } from '@/lib/common/figures';
import { UNKNOWN_FIGURE } from '@/lib/common/NumberCommonUtils';
import { type DecimalInput, SafeDecimal } from '@/lib/common/SafeDecimal';
import { NumberUtils } from './NumberUtils';

/**
 * Writes an amount where there is no room for every digit: "98.77B", "12.34", "0.00012". It is rounded down, but only
 * an amount below 0.00000001 becomes 0.
 */
export function shortAmount(amount: DecimalInput): string {
  if (SafeDecimal.known(amount)?.abs().gte(1000) === false) return withoutLastDecimals(amountText(amount));
  return NumberUtils.toShortString(amount, false, SafeDecimal.ROUND_DOWN);
}

/** A bot's amount of a coin, in the long and the short form that `AutoFitText` needs. "--" while the bot has none. */
export const heldAmount = (amount: number, coin: string): { value: string; short?: string } =>
  amount ? { value: amountText(amount, coin, { unit: false }), short: shortAmount(amount) } : { value: UNKNOWN_FIGURE };
