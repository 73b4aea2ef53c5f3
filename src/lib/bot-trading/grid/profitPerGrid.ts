import { percentText } from '@/lib/common/figures';
import { type DecimalInput, SafeDecimal } from '../../common/SafeDecimal';
import { GRID_TYPE } from '../../trade/wireBotSettings';
import { type GridShape, getPriceInterverArr, isRange, ratioOf, SURE_DIGITS } from './ladder';

const { ROUND_FLOOR } = SafeDecimal;
const PLACES = 8;
/** Profit per grid below which two more decimals are shown. */
const TINY = '0.0001';

type Gap = readonly [lower: SafeDecimal, upper: SafeDecimal];

/** Gaps with the smallest and the largest relative distance between their two prices. */
function extremeGaps(ladder: readonly SafeDecimal[]): Gap[] {
  let least: Gap | undefined;
  let most: Gap | undefined;
  for (const [index, upper] of ladder.entries()) {
    const lower = ladder[index - 1];
    if (!lower) continue;
    // Ratios are compared by crosswise products, which are exact, and much quicker than a thousand quotients.
    if (!least || upper.mul(least[0]).lt(least[1].mul(lower))) least = [lower, upper];
    if (!most || upper.mul(most[0]).gt(most[1].mul(lower))) most = [lower, upper];
  }
  return [least, most].filter((gap) => gap !== undefined);
}

/**
 * Profit of one buy and the sale above it after both fees, as a part of the buy. With equal steps it is highest at the
 * lowest price, so there is a smallest and a largest profit. Undefined while there is no range.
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
  // Orders are only possible at whole price steps.
  const prices = getPriceInterverArr(grid)?.map((price) => price.toDP(precision, ROUND_FLOOR)) ?? [];
  if (prices[0]?.isZero()) return [new SafeDecimal(0), new SafeDecimal(0)];
  const left = new SafeDecimal(1).sub(rate);
  const spent = new SafeDecimal(1).add(rate);
  return extremeGaps(prices).map(([lower, upper]) =>
    upper.mul(left).sub(lower.mul(spent)).div(lower).toDP(PLACES, ROUND_FLOOR),
  );
}

/** Smallest and largest profit per grid for the first type of grid, whose prices aren't rounded. */
export const getProfitPerGrid = (
  top: DecimalInput,
  bottom: DecimalInput,
  count: DecimalInput,
  fee: DecimalInput,
): SafeDecimal[] | undefined =>
  GridTradingCalcProfitPerGrid({ top, bottom, count, gridType: GRID_TYPE.arithmetic }, fee, SURE_DIGITS);

/** Profit per grid, with the decimals that forms show. */
export const shownProfitPerGrid = (grid: GridShape, fee: DecimalInput, precision: number): SafeDecimal[] | undefined =>
  GridTradingCalcProfitPerGrid(grid, fee, precision)?.map((profit) => profit.toDP(profit.lt(TINY) ? 6 : 4));

/**
 * Text for the profit per grid: "0.12%-0.45%", or one figure where all grids earn alike; empty while it isn't known.
 */
export const profitPerGridDesc = (profits: readonly SafeDecimal[] = []): string =>
  profits.map((profit) => percentText(profit.mul(100), { places: profit.lt(TINY) ? 4 : 2 })).join('-');
