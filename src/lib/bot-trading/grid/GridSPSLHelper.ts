import { type DecimalInput, SafeDecimal } from '../../common/SafeDecimal';
import { BotOrderCloseModel } from '../../trade/wireBotSettings';
import { isSet } from '../isSet';
import { findPriceIndexInArr, type GridShape, getPriceInterverArr } from './ladder';

/** A new grid, or a running one whose take-profit and stop-loss the user changes. */
export interface StoppedGrid extends GridShape {
  fee: { takerFeeRate: DecimalInput; makerFeeRate: DecimalInput };
  /** True for a grid that runs already. */
  editMode: boolean;
  curPrice: DecimalInput;
  /** Price at which the grid starts, if not at once. */
  conditional?: DecimalInput;
  /** True for a grid that takes the coins as they are, so that it buys none at the start. */
  useAllCoins: boolean;
  /** Base amount of one order. */
  perVolume: DecimalInput;
  closeMode: BotOrderCloseModel;
  /** Profit of a running grid so far. */
  totalProfit?: DecimalInput;
  invest: DecimalInput;
}

export interface StopEstimate {
  estimatedProfit: SafeDecimal;
  /** Profit as a fraction of the investment. */
  estimatedProfitPercent: SafeDecimal;
}

type Direction = 'rise' | 'fall';

/** Profit or loss of a grid when the price goes straight to a stop; undefined while a figure is missing. */
function estimate(grid: StoppedGrid, stop: DecimalInput, direction: Direction): StopEstimate | undefined {
  const { fee, curPrice, conditional, editMode, perVolume, invest } = grid;
  if (![stop, curPrice, invest].every(isSet)) return undefined;
  const start = new SafeDecimal(!editMode && isSet(conditional) ? conditional : curPrice);
  const startFee = grid.useAllCoins ? new SafeDecimal(0) : start.mul(fee.takerFeeRate);
  const ladder = getPriceInterverArr(grid) ?? [];
  const idle = findPriceIndexInArr(ladder, curPrice);
  const orders = ladder.filter((_, index) => index !== idle);
  const isRise = direction === 'rise';

  const traded = isRise
    ? orders.filter((level) => level.gt(start) && level.lte(stop))
    : orders.filter((level) => level.gt(stop) && level.lte(start));
  const prices = SafeDecimal.sum(traded);
  const others = new SafeDecimal(isRise ? start : stop).mul(traded.length);
  const difference = isRise ? prices.sub(others) : others.sub(prices);
  const byOrders = difference.sub(prices.mul(fee.makerFeeRate)).sub(startFee.mul(traded.length));

  const unsold = isRise
    ? orders.filter((level) => level.gt(stop) && new SafeDecimal(stop).gt(curPrice))
    : orders.filter((level) => level.gt(start));
  const each = new SafeDecimal(stop).sub(start);
  const tradeFees = start.add(stop).mul(fee.takerFeeRate);
  const perCoin: Partial<Record<BotOrderCloseModel, SafeDecimal>> = {
    [BotOrderCloseModel.NOT_SELL]: each.sub(startFee),
    [BotOrderCloseModel.TO_QUOTE]: each.sub(tradeFees),
  };
  const atTheEnd = (perCoin[grid.closeMode] ?? new SafeDecimal(0)).mul(unsold.length);

  const profit = byOrders
    .add(atTheEnd)
    .mul(perVolume)
    .add(editMode ? grid.totalProfit : 0);
  return { estimatedProfit: profit, estimatedProfitPercent: profit.div(invest) };
}

/** Estimates a grid's profit at its take-profit price, and its loss at its stop-loss price. */
export const GridSPSLHelper = {
  calcEstimatedSPInfo: ({ stopProfitPrice, ...grid }: StoppedGrid & { stopProfitPrice: DecimalInput }) =>
    estimate(grid, stopProfitPrice, 'rise'),
  calcEstimatedSLInfo: ({ stopLossPrice, ...grid }: StoppedGrid & { stopLossPrice: DecimalInput }) =>
    estimate(grid, stopLossPrice, 'fall'),
};
