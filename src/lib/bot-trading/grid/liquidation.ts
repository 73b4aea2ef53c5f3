import { NumberCommonUtils } from '../../common/NumberCommonUtils';
import { type DecimalInput, SafeDecimal } from '../../common/SafeDecimal';
import type { SymbolRecord } from '../../quotation/symbolRecord';
import { GRID_TREND } from '../../trade/wireBotSettings';
import { isSet } from '../isSet';
import { type GridShape, getPriceInterverArr } from './ladder';

export interface LeveragedGrid extends GridShape {
  trend: GRID_TREND;
  perVolume: DecimalInput;
  loanValue: DecimalInput;
  /** Value that the grid's coins must keep, as a multiple of the loan. */
  liquidationBar: DecimalInput;
  baseAmount: DecimalInput;
  quoteAmount: DecimalInput;
  symbol: SymbolRecord;
}

/**
 * Price at which a grid with borrowed coins no longer covers its loan. On the way there its orders fill, so each level
 * is tried with the coins that the grid then has. Empty when there is no such price.
 */
export function calculateLiquidationPrice(grid: LeveragedGrid): string {
  const ladder = isSet(grid.loanValue) ? getPriceInterverArr(grid) : undefined;
  if (!ladder) return '';
  const line = new SafeDecimal(grid.loanValue).mul(grid.liquidationBar);
  const isShort = grid.trend === GRID_TREND.short;
  let quote = new SafeDecimal(grid.quoteAmount);
  const prices = ladder.map((level, index) => {
    const base = new SafeDecimal(grid.perVolume).mul(ladder.length - 1 - index).add(grid.baseAmount);
    const price = isShort ? quote.div(line.sub(base)) : line.sub(quote).div(base);
    quote = quote.add(level.mul(grid.perVolume));
    return price;
  });
  const price = isShort
    ? (prices.findLast((each, index) => each.isFinite() && each.gte(ladder[index])) ?? prices[0])
    : prices.find((each, index) => each.lte(ladder[index]));
  return price?.isFinite() && price.gt(0) ? NumberCommonUtils.formatterDecimalToStr(price, grid.symbol.precision) : '';
}
