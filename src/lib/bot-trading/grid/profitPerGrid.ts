import { percentText } from '@/lib/common/figures';
import { type DecimalInput, SafeDecimal } from '../../common/SafeDecimal';
import { GRID_TYPE } from '../../trade/wireBotSettings';
import { type GridShape, getPriceInterverArr, isRange, ratioOf, SURE_DIGITS } from './ladder';

const { ROUND_FLOOR } = SafeDecimal;
const PLACES = 8;
/** Below this a profit is shown with two more decimals. */
const TINY = '0.0001';

type Gap = readonly [lower: SafeDecimal, upper: SafeDecimal];

/** The gaps of a ladder whose upper price exceeds the lower one by the smallest and by the largest share. */
function extremeGaps(ladder: readonly SafeDecimal[]): Gap[] {
  let least: Gap | undefined;
  let most: Gap | undefined;
  for (const [index, upper] of ladder.entries()) {
    const lower = ladder[index - 1];
    if (!lower) continue;
    // Crosswise products are exact, and much quicker than a thousand quotients.
    if (!least || upper.mul(least[0]).lt(least[1].mul(lower))) least = [lower, upper];
    if (!most || upper.mul(most[0]).gt(most[1].mul(lower))) most = [lower, upper];
  }
  return [least, most].filter((gap) => gap !== undefined);
}

/**
 * What one buy and the sale above it earn after both fees, as a share of the buy. Equal steps earn the most at the
 * bottom: they have a least and a highest profit. Nothing while there is no range.
 */
export function GridTradingCalcProfitPerGrid(
  grid: GridShape,
  fee: DecimalInput,
  precision: number,
): SafeDecimal[] | undefined {
  if (!isRange(grid)) return undefined;
  const rate = new SafeDecimal(fee);
  if (grid.gridType !== GRID_TYPE.arithmetic) {
    const ratio = ratioOf(grid.bottom, grid.top, new SafeDecimal(grid.count).toNumber() - 1);
    return [ratio.sub(1).sub(rate.mul(2)).toDP(PLACES, ROUND_FLOOR)];
  }
  // Orders can only stand at whole price steps.
  const prices = getPriceInterverArr(grid)?.map((price) => price.toDP(precision, ROUND_FLOOR)) ?? [];
  if (prices[0]?.isZero()) return [new SafeDecimal(0), new SafeDecimal(0)];
  const left = new SafeDecimal(1).sub(rate);
  const spent = new SafeDecimal(1).add(rate);
  return extremeGaps(prices).map(([lower, upper]) =>
    upper.mul(left).sub(lower.mul(spent)).div(lower).toDP(PLACES, ROUND_FLOOR),
  );
}

/** The least and the highest profit of a grid of the first kind, whose prices aren't rounded. */
export const getProfitPerGrid = (
  top: DecimalInput,
  bottom: DecimalInput,
  count: DecimalInput,
  fee: DecimalInput,
): SafeDecimal[] | undefined =>
  GridTradingCalcProfitPerGrid({ top, bottom, count, gridType: GRID_TYPE.arithmetic }, fee, SURE_DIGITS);

/** The profit per grid with the decimals that forms show. */
export const shownProfitPerGrid = (grid: GridShape, fee: DecimalInput, precision: number): SafeDecimal[] | undefined =>
  GridTradingCalcProfitPerGrid(grid, fee, precision)?.map((profit) => profit.toDP(profit.lt(TINY) ? 6 : 4));

/** "0.12%-0.45%", or one figure where all grids earn alike; empty while it isn't known. */
export const profitPerGridDesc = (profits: readonly SafeDecimal[] = []): string =>
  profits.map((profit) => percentText(profit.mul(100), { places: profit.lt(TINY) ? 4 : 2 })).join('-');
