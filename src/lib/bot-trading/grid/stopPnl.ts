import { type DecimalInput, SafeDecimal } from '../../common/SafeDecimal';
import type { ExchangeOrder } from '../../trade/orderModel/ExchangeOrder';
import { isSet } from '../isSet';
import { getPriceInterverArr } from './ladder';
import { type RunningGrid, runningGrid } from './runningGrid';

interface StopPrices {
  /** Price at which the bot will stop. */
  stop: DecimalInput;
  currentPrice: DecimalInput;
}

type Ladder = SafeDecimal[];

/** Applies `rule` to the grid's prices from the lowest up; undefined while a figure that the rule needs is missing. */
function reckon(
  order: ExchangeOrder,
  { stop, currentPrice }: StopPrices,
  rule: (grid: RunningGrid, ladder: Ladder) => SafeDecimal,
): SafeDecimal | undefined {
  const grid = runningGrid(order);
  const ladder = grid && getPriceInterverArr(grid);
  return ladder && grid.costPrice && isSet(stop) && isSet(currentPrice) ? rule(grid, ladder) : undefined;
}

/** Profit of a running grid against the cost of its coins, when the price rises straight to the take-profit. */
export const calcGridProfitStopPNL = (order: ExchangeOrder, prices: StopPrices): SafeDecimal | undefined =>
  reckon(order, prices, ({ base, perVolume, costPrice }, ladder) => {
    const { stop, currentPrice } = prices;
    const held = new SafeDecimal(base);
    const onTheWay = ladder.filter((level) => level.gte(currentPrice) && level.lte(stop));
    // One level has no order. It counts as one of those below the price, where there are any.
    const sales = ladder[0]?.gte(currentPrice) ? onTheWay.slice(1) : onTheWay;
    const most = held.div(perVolume).floor().toNumber();
    const covered = sales.length > most ? sales.slice(sales.length - most) : sales;
    const rest = held.sub(SafeDecimal.mul(covered.length, perVolume));
    return SafeDecimal.sum(covered).mul(perVolume).add(rest.mul(stop)).sub(held.mul(costPrice));
  });

/**
 * Result of a running grid against the cost of its coins, when the price falls straight to the stop-loss. The grid buys
 * more on the way. Usually a loss.
 */
export const calcGridLossStopPNL = (order: ExchangeOrder, prices: StopPrices): SafeDecimal | undefined =>
  reckon(order, prices, ({ base, perVolume, costPrice }, ladder) => {
    const { stop, currentPrice } = prices;
    const onTheWay = ladder.filter((level) => level.gte(stop) && level.lte(currentPrice));
    const buys = onTheWay.slice(0, -1);
    const bought = SafeDecimal.mul(buys.length, perVolume);
    const spent = SafeDecimal.sum(buys).mul(perVolume).add(SafeDecimal.mul(base, costPrice));
    return bought.add(base).mul(stop).sub(spent);
  });
