import { percentText } from '@/lib/common/figures';
import { type DecimalInput, SafeDecimal } from '../../common/SafeDecimal';
import { isSet } from '../isSet';
import { getSpreadPercent, type MartingaleCoin, type RoundFigures } from './round';

const UNKNOWN_PERCENT = '--%';

/** Profit of the waiting sale, in percent of the investment. */
export function saleProfitPercent({ openSells, averageBuyPrice }: RoundFigures, totalInvest: DecimalInput): string {
  const [sale] = openSells;
  if (!sale || averageBuyPrice === undefined || !isSet(totalInvest)) return UNKNOWN_PERCENT;
  const profit = new SafeDecimal(sale.price).sub(averageBuyPrice).mul(sale.amount);
  return percentText(profit.div(totalInvest).mul(100));
}

/** Distance between the price and the round's take-profit, in percent. */
export const takeProfitDistance = (
  averageBuyPrice: number | undefined,
  coin: Pick<MartingaleCoin, 'takeProfitRatio'> | undefined,
  currentPrice: DecimalInput,
): string =>
  averageBuyPrice === undefined || !coin
    ? UNKNOWN_PERCENT
    : getSpreadPercent(SafeDecimal.mul(averageBuyPrice, new SafeDecimal(coin.takeProfitRatio).add(1)), currentPrice);

/** Open profit of the round, in the quote coin; undefined while it isn't known. */
export const roundProfit = (
  averageBuyPrice: number | undefined,
  { currentBaseAmount }: Pick<MartingaleCoin, 'currentBaseAmount'>,
  currentPrice: DecimalInput,
): number | undefined =>
  averageBuyPrice === undefined || !isSet(currentPrice)
    ? undefined
    : new SafeDecimal(currentPrice).sub(averageBuyPrice).mul(currentBaseAmount).toNumber();

/**
 * An order that was still open in the last answer although the price has gone beyond it: the round must be read again.
 */
export function crossedOrder({ openSells, openBuys }: RoundFigures, currentPrice: DecimalInput) {
  if (!isSet(currentPrice)) return undefined;
  const price = new SafeDecimal(currentPrice);
  return [openSells[0], openBuys[0]].find(
    (order) =>
      order &&
      price
        .sub(order.price)
        .mul(order.side === 'sell' ? 1 : -1)
        .gt(0),
  );
}
