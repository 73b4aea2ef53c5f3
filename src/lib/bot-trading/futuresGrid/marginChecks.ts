import { type DecimalInput, SafeDecimal } from '../../common/SafeDecimal';
import type { TextLookup } from '../../trade/serverErrors/serviceError';

/** Whether a leverage is 1 or more. The highest one depends on the contract, and the exchange checks it. */
export const isLeverage = (leverage: DecimalInput): boolean => new SafeDecimal(leverage).gte(1);

// The checks below throw the text that the user reads.

export function checkLeverage(leverage: DecimalInput, $st: TextLookup): void {
  if (!isLeverage(leverage)) throw $st('grid_futures_leverage_least');
}

export function checkExtraMargin(amount: DecimalInput, $st: TextLookup): void {
  if (new SafeDecimal(amount).lt(0)) throw $st('gf_margin_below_0');
}
