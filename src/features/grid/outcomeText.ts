import type { StopOutcome } from '@/lib/bot-trading/grid/stopOutcome';
import { amountText, percentText } from '@/lib/common/figures';
import type { TextLookup } from '@/lib/trade/serverErrors/serviceError';

/**
 * Digits of a result that are shown. Prices don't move in a straight line: more digits would promise too much, and
 * change at every tick.
 */
const DIGITS = 3;

/** Tells in words with which result a grid ends at a stop price; nothing while that isn't known. */
export function outcomeText(outcome: StopOutcome | undefined, coin: string, $st: TextLookup): string | undefined {
  if (!outcome) return undefined;
  const { profit, percent } = outcome;
  return $st(profit.lt(0) ? 'grid_stop_ends_with_loss' : 'grid_stop_ends_with_gain', {
    sum: amountText(profit.abs().toSD(DIGITS), coin),
    percent: percentText(percent.abs(), { places: 1 }),
  });
}
