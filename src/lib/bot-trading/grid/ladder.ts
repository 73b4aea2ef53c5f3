import { type DecimalInput, SafeDecimal } from '../../common/SafeDecimal';
import { GRID_TYPE } from '../../trade/wireBotSettings';

/** Highest number of prices that any grid has. */
export const GIRDV3SUPPORTMAXABILITY = 1000;

/**
 * Digits to keep of a quotient or power. The last of their 40 digits are inexact, and could make a whole price come out
 * a little too low.
 */
export const SURE_DIGITS = 30;

/** Price range of a grid, as its form has it. */
export interface GridShape {
  top: DecimalInput;
  bottom: DecimalInput;
  /** Number of prices, with both ends of the range: one more than there are grids. */
  count: DecimalInput;
  gridType: GRID_TYPE;
}

/**
 * Whether a grid has prices to work out. To be asked before any list is made: a typed count of a thousand million would
 * freeze the app.
 */
export function isRange({ top, bottom, count }: Omit<GridShape, 'gridType'>): boolean {
  const prices = new SafeDecimal(count).toNumber();
  const isCount = Number.isInteger(prices) && prices >= 2 && prices <= GIRDV3SUPPORTMAXABILITY;
  return isCount && new SafeDecimal(bottom).gt(0) && new SafeDecimal(top).isFinite() && new SafeDecimal(top).gt(bottom);
}

/** Prices of a grid from the lowest up, not rounded to price steps; undefined while there is no range. */
export function getPriceInterverArr(grid: GridShape): SafeDecimal[] | undefined {
  if (!isRange(grid)) return undefined;
  const top = new SafeDecimal(grid.top);
  const bottom = new SafeDecimal(grid.bottom);
  const gaps = new SafeDecimal(grid.count).toNumber() - 1;
  const below = grid.gridType === GRID_TYPE.arithmetic ? equalSteps(bottom, top, gaps) : equalRatios(bottom, top, gaps);
  return [...below, top];
}

function equalSteps(bottom: SafeDecimal, top: SafeDecimal, gaps: number): SafeDecimal[] {
  const step = top.sub(bottom).div(gaps);
  return Array.from({ length: gaps }, (_, index) => step.mul(index).add(bottom).toSD(SURE_DIGITS));
}

function equalRatios(bottom: SafeDecimal, top: SafeDecimal, gaps: number): SafeDecimal[] {
  const ratio = ratioOf(bottom, top, gaps);
  let price = bottom;
  return Array.from({ length: gaps }, () => {
    const level = price.toSD(SURE_DIGITS);
    price = price.mul(ratio).toSD(SURE_DIGITS + 10);
    return level;
  });
}

/** Factor between each price of a geometric grid and the one below it. */
export const ratioOf = (bottom: DecimalInput, top: DecimalInput, gaps: number): SafeDecimal =>
  SafeDecimal.pow(new SafeDecimal(top).div(bottom), new SafeDecimal(1).div(gaps));

/** Index of the level nearest to a price, which has no order; midway between two levels, that of the upper one. */
export function findPriceIndexInArr(ladder: readonly SafeDecimal[], price: DecimalInput): number {
  const above = ladder.findIndex((level) => level.gte(price));
  const upper = ladder[above];
  const lower = ladder[above - 1];
  if (!upper) return ladder.length - 1;
  if (!lower) return 0;
  return upper.sub(price).lte(new SafeDecimal(price).sub(lower)) ? above : above - 1;
}

/**
 * Number of prices that fit into a range when each gap must earn two fees and cover a price step; undefined without a
 * range.
 */
export function calculateGridsMax(
  { top, bottom, gridType }: Omit<GridShape, 'count'>,
  fee: DecimalInput,
  precision: number,
): number | undefined {
  if (!isRange({ top, bottom, count: 2 })) return undefined;
  const tick = new SafeDecimal(`1e-${precision}`);
  const fees = new SafeDecimal(fee).mul(2);
  const gaps =
    gridType === GRID_TYPE.geometric
      ? SafeDecimal.log(new SafeDecimal(top).div(bottom), SafeDecimal.max(fees, tick.div(bottom)).add(1))
      : new SafeDecimal(top).sub(bottom).div(SafeDecimal.max(fees.mul(top), tick));
  return gaps.toSD(SURE_DIGITS).floor().toNumber() + 1;
}

/** Highest number of prices that both the range and the form allow. */
export function realMaxGridCount(
  range: Omit<GridShape, 'count'>,
  fee: DecimalInput,
  precision: number,
  maxGrids: number,
): number {
  return Math.min(calculateGridsMax(range, fee, precision) ?? maxGrids, maxGrids);
}
