import type { MessageKey } from '@/locales/en';
import { SafeDecimal } from '../../common/SafeDecimal';
import type { TextLookup } from '../../trade/serverErrors/serviceError';
import type { WireAmount } from '../../trade/wireRecords';

/** One of the two grids in a hedge grid. */
export type HedgeSide = 'long' | 'short';
export const HEDGE_SIDES: readonly HedgeSide[] = ['long', 'short'];

export const SIDE_NAMES: Readonly<Record<HedgeSide, MessageKey>> = {
  long: 'hedge_grid_add_bot_long',
  short: 'hedge_grid_add_bot_short',
};

/** Liquidation prices: a rising market closes the short position at `up`, a falling one the long position at `down`. */
export interface HedgeLiquidation {
  up?: WireAmount;
  down?: WireAmount;
}

interface PriceRange {
  low: WireAmount;
  high: WireAmount;
}

/** Price range from the lowest to the highest price of the grids. */
export function unionOf(ranges: readonly PriceRange[]): PriceRange | undefined {
  if (ranges.length === 0) return undefined;
  return {
    low: SafeDecimal.min(...ranges.map(({ low }) => low)).toString(),
    high: SafeDecimal.max(...ranges.map(({ high }) => high)).toString(),
  };
}

/** Warning about a position that would be closed by force while the grids still trade. */
export function liquidationInRange(
  range: PriceRange | undefined,
  { up, down }: HedgeLiquidation,
  $st: TextLookup,
): string | undefined {
  if (!range) return undefined;
  const isInside = (price: WireAmount | undefined) =>
    new SafeDecimal(price).gt(range.low) && new SafeDecimal(price).lt(range.high);
  if (isInside(up)) return $st(isInside(down) ? 'hedge_grid_liquid_tips_in' : 'hedge_grid_liquid_tips_up');
  return isInside(down) ? $st('hedge_grid_liquid_tips_down') : undefined;
}
