import { amountText, withoutLastDecimals } from '@/lib/common/figures';
import { UNKNOWN_FIGURE } from '@/lib/common/NumberCommonUtils';
import { type DecimalInput, SafeDecimal } from '@/lib/common/SafeDecimal';
import { NumberUtils } from './NumberUtils';

/** "98.77B", "12.34", "0.00012": where there is no room for every digit. Rounded down, and a little is never nothing. */
export function shortAmount(amount: DecimalInput): string {
  if (SafeDecimal.known(amount)?.abs().gte(1000) === false) return withoutLastDecimals(amountText(amount));
  return NumberUtils.toShortString(amount, false, SafeDecimal.ROUND_DOWN);
}

/** What a bot has of a coin, for `AutoFitText`; nothing is told while it has none. */
export const heldAmount = (amount: number, coin: string): { value: string; short?: string } =>
  amount ? { value: amountText(amount, coin, { unit: false }), short: shortAmount(amount) } : { value: UNKNOWN_FIGURE };
