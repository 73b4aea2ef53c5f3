import { type DecimalInput, SafeDecimal } from '../../common/SafeDecimal';
import { BotOrderCloseModel } from '../../trade/wireBotSettings';
import { isSet } from '../isSet';
import { startPrice } from './createRequest';
import type { GridUserParams } from './GridClassicProcessor';
import type { InfinityUserParams } from './GridInfinityProcessor';
import { GridSPSLHelper } from './GridSPSLHelper';
import { type GridShape, isRange } from './ladder';
import { getPerGridValume } from './position';

/** Total profit or loss of a grid when it stops, in the coin in which the grid counts. */
export interface StopOutcome {
  profit: SafeDecimal;
  /** Profit in percent of the money that the user has put in. */
  percent: SafeDecimal;
}

export interface GridBeforeStop {
  /**
   * Orders of the grid: between two prices, with the same amount at each; or without an upper price, with the same
   * profit at each step.
   */
  ladder: (GridShape & { perVolume: DecimalInput }) | { bottom: DecimalInput; rate: DecimalInput };
  /** Price from which the market goes to the stop. */
  price: DecimalInput;
  /** True for a grid that has yet to buy or sell the coins that it begins with. */
  opens: boolean;
  fee: DecimalInput;
  /** Amount of the base coin that the grid has; `quote` is that of the quote coin. */
  base: DecimalInput;
  quote: DecimalInput;
  /** Money that was put in, in the coin in which the grid counts. */
  cost: DecimalInput;
  countsInBase: boolean;
}

type Change = (grid: GridBeforeStop, stop: SafeDecimal, worth: SafeDecimal) => SafeDecimal | undefined;

const changeOfRange: Change = ({ ladder, price, opens, fee }, stop, worth) => {
  if (!('top' in ladder) || !isRange(ladder) || !isSet(ladder.perVolume)) return undefined;
  const grid = {
    ...ladder,
    fee: { makerFeeRate: fee, takerFeeRate: fee },
    editMode: false,
    curPrice: price,
    useAllCoins: !opens,
    closeMode: BotOrderCloseModel.TO_QUOTE,
    invest: worth,
  };
  const estimate = stop.gt(price)
    ? GridSPSLHelper.calcEstimatedSPInfo({ ...grid, stopProfitPrice: stop })
    : GridSPSLHelper.calcEstimatedSLInfo({ ...grid, stopLossPrice: stop });
  return estimate?.estimatedProfit;
};

/** Number of whole steps between two prices. */
const stepsTo = (price: DecimalInput, from: DecimalInput, step: SafeDecimal): number =>
  SafeDecimal.log(new SafeDecimal(price).div(from), step).toSD(10).floor().toNumber();

/**
 * Change in value of a grid without an upper price. Such a grid keeps its base coins worth the same, down to its lower
 * price: each step trades what their value has changed by.
 */
const changeOfEndless: Change = ({ ladder, price, opens, fee, base }, stop, worth) => {
  if (!('rate' in ladder) || !isSet(ladder.rate) || !isSet(ladder.bottom)) return undefined;
  const step = new SafeDecimal(ladder.rate).add(1);
  const start = new SafeDecimal(price);
  const lowest = SafeDecimal.min(ladder.bottom, price);
  const kept = opens
    ? worth.div(new SafeDecimal(ladder.rate).mul(stepsTo(price, lowest, step)).add(1))
    : start.mul(base);
  const isRise = stop.gt(price);
  const steps = isRise ? stepsTo(stop, price, step) : stepsTo(price, SafeDecimal.max(stop, lowest), step);
  const last = isRise ? start.mul(step.pow(steps)) : start.div(step.pow(steps));
  const onTheWay = kept
    .mul(ladder.rate)
    .mul(steps)
    .div(isRise ? 1 : step);
  const atTheEnd = kept.mul(stop).div(last);
  const fees = onTheWay
    .add(atTheEnd)
    .add(opens ? kept : 0)
    .mul(fee);
  const held = atTheEnd.sub(kept).sub(fees);
  return isRise ? held.add(onTheWay) : held.sub(onTheWay);
};

/**
 * Outcome of a grid when the price goes straight to the stop, and everything is turned into the coin in which the grid
 * counts.
 */
export function outcomeAt(stop: DecimalInput, grid: GridBeforeStop): StopOutcome | undefined {
  const { price, fee, base, quote, cost, countsInBase, ladder } = grid;
  if (![stop, price, cost].every(isSet) || !SafeDecimal.known(fee)) return undefined;
  const end = new SafeDecimal(stop);
  const worth = SafeDecimal.mul(base, price).add(quote);
  const change = ('top' in ladder ? changeOfRange : changeOfEndless)(grid, end, worth);
  if (!change) return undefined;
  const left = worth.add(change);
  const profit = (countsInBase ? left.div(end) : left).sub(cost);
  return { profit, percent: profit.mul(100).div(cost) };
}

/** Outcome of a new grid at a stop; undefined while something is missing. */
export function newGridAt(stop: DecimalInput, params: GridUserParams): StopOutcome | undefined {
  const { top, bottom, count, gridType, symbol, earnCoin, invest, useAllCoins, required, fee } = params;
  const price = startPrice(params);
  const countsInBase = earnCoin === symbol.base;
  const shape = { top, bottom, count, gridType };
  const alone = countsInBase ? { base: invest, quote: 0 } : { base: 0, quote: invest };
  const coins = useAllCoins ? required && { base: required.needBase, quote: required.needQuote } : alone;
  if (!coins || !isSet(price) || !isSet(stop)) return undefined;
  const worth = SafeDecimal.mul(coins.base, price).add(coins.quote);
  return outcomeAt(stop, {
    ladder: { ...shape, perVolume: useAllCoins ? invest : getPerGridValume(shape, coins, price) },
    price,
    opens: !useAllCoins,
    fee,
    ...coins,
    cost: countsInBase ? worth.div(price) : worth,
    countsInBase,
  });
}

export const newInfinityGridAt = (stop: DecimalInput, params: InfinityUserParams): StopOutcome | undefined =>
  outcomeAt(stop, {
    ladder: { bottom: params.low, rate: params.rate },
    price: params.currentPrice,
    opens: true,
    fee: params.fee,
    base: 0,
    quote: params.invest,
    cost: params.invest,
    countsInBase: false,
  });
