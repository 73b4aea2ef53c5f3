import { percentText } from '@/lib/common/figures';
import { type DecimalInput, SafeDecimal } from '../../common/SafeDecimal';
import { GRID_TYPE } from '../../trade/wireBotSettings';
import { isSet } from '../isSet';
import { findPriceIndexInArr, type GridShape, getPriceInterverArr } from './ladder';

/** Usable part of the investment of a grid that trades in both directions; the rest is kept back. */
const USABLE = '0.95';

interface NoTrendGrid extends GridShape {
  invest: DecimalInput;
  leverage: DecimalInput;
  price: DecimalInput;
  fee: DecimalInput;
}

/** Base amount of each order of a grid that begins without a position on either side. */
export function getNoTrendPerGridVolume({ invest, leverage, price, fee, ...grid }: NoTrendGrid): string {
  const ladder = getPriceInterverArr(grid);
  if (!ladder) return '0';
  const nearest = findPriceIndexInArr(ladder, price);
  const orders = ladder.filter((_, index) => index !== nearest);
  const spendable = new SafeDecimal(invest).mul(leverage).mul(USABLE).mul(new SafeDecimal(1).sub(fee));
  return spendable.div(SafeDecimal.sum(orders)).toString();
}

/** Levels of a grid on both sides of a price. Below and above the grid there is no limit. */
export function getNoTrendTPPriceRange({
  price,
  ...grid
}: GridShape & { price: DecimalInput }): { min: string; max: string } | null {
  const ladder = isSet(price) ? getPriceInterverArr(grid) : undefined;
  if (!ladder) return null;
  const nearest = findPriceIndexInArr(ladder, price);
  const isBelow = new SafeDecimal(price).lt(grid.bottom);
  const max = ladder[nearest + 1] ?? Number.POSITIVE_INFINITY;
  return {
    min: isBelow ? '0' : String(ladder[Math.max(nearest - 1, 0)]),
    max: String(max),
  };
}

interface RoundTrips {
  /** Profit so far. */
  profit: DecimalInput;
  /** Distance between two prices of an arithmetic grid. */
  ariPrice: DecimalInput;
  /** Profit per grid of a geometric grid, as a fraction. */
  geoProfit: DecimalInput;
  gridType: GRID_TYPE;
  currentPrice: DecimalInput;
  perGridVol: DecimalInput;
  invest: DecimalInput;
  fee: DecimalInput;
  /** Number of buys with their sales so far; `trxInput` is the wanted number. */
  trx: DecimalInput;
  trxInput: DecimalInput;
}

/** Profit that a grid will have made after a number of sales. */
export function getNoTrendTPProfit(grid: RoundTrips) {
  const { currentPrice, perGridVol, invest, fee } = grid;
  const toCome = new SafeDecimal(grid.trxInput).sub(grid.trx);
  if (![currentPrice, perGridVol, invest].every(isSet) || toCome.lte(0)) return null;
  const worth = SafeDecimal.mul(currentPrice, perGridVol);
  const each =
    grid.gridType === GRID_TYPE.arithmetic
      ? SafeDecimal.mul(grid.ariPrice, perGridVol).sub(worth.mul(fee).mul(2))
      : worth.mul(grid.geoProfit);
  const profit = each.mul(toCome).add(grid.profit);
  return {
    profit: profit.toString(),
    profitPercent: profit.div(invest).toString(),
    profitPercentDisplay: percentText(profit.mul(100).div(invest)),
  };
}
