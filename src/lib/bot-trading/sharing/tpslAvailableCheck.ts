/*
 * Works out for each of the two stops whether the current price has already passed it, and offers
 * only those it hasn't. Stops by price are compared here according to the trend; other kinds are
 * left to `reachedByNewBot`, which gets no price.
 */
import { type DecimalInput, SafeDecimal } from '../../common/SafeDecimal';
import { GridFuturesTrend, GridStopType } from '../../trade/wireBotSettings';
import { reachedByNewBot } from '../grid/stopChecks';

interface Stops {
  profit_stop_type?: GridStopType | null;
  loss_stop_type?: GridStopType | null;
  /** Take-profit. */
  trailing?: DecimalInput;
  stop?: DecimalInput;
  /** Upper stop-loss of a grid without a direction. */
  stopHigh?: DecimalInput;
}

interface Check {
  currentPrice: DecimalInput;
  order: Stops;
  trend: GridFuturesTrend;
}

const { long, short, no_trend } = GridFuturesTrend;

const isByPrice = (type: GridStopType | null | undefined): boolean =>
  type === GridStopType.price || type === GridStopType.price_limit;

/** Whether a copy can have the stops of a grid: a stop that is reached already would end the copy at once. */
export function tpslAvailableCheck({ currentPrice, order, trend }: Check) {
  const price = new SafeDecimal(currentPrice);
  // A price of 0 means not known yet and a stop of 0 means none, so neither ever counts as
  // reached.
  const isSet = (stop: DecimalInput) => !price.isZero() && !new SafeDecimal(stop).isZero();
  const isAbove = (stop: DecimalInput) => isSet(stop) && price.gt(stop);
  const isBelow = (stop: DecimalInput) => isSet(stop) && price.lt(stop);

  const hasProfit = trend === long ? isAbove(order.trailing) : trend === short && isBelow(order.trailing);
  // Without a trend either side can be hit: at 121 with stops at 90 and 120, the upper one is.
  const hasLoss =
    (trend === short ? isAbove(order.stop) : isBelow(order.stop)) || (trend === no_trend && isAbove(order.stopHigh));
  const isReached = reachedByNewBot({
    takeProfit: order.trailing,
    tpStopType: order.profit_stop_type ?? undefined,
    stopLoss: order.stop,
    slStopType: order.loss_stop_type ?? undefined,
  });
  // The type of each stop picks its result separately, so one may go by price and the other by
  // amount.
  return {
    tpAvailable: !(isByPrice(order.profit_stop_type) ? hasProfit : isReached.takeProfit),
    slAvailable: !(isByPrice(order.loss_stop_type) ? hasLoss : isReached.stopLoss),
  };
}
