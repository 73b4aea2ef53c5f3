import { partOfLeader } from '@/lib/bot-trading/copyShare';
import { type DecimalInput, SafeDecimal } from '@/lib/common/SafeDecimal';
import type { BotOrder, ExchangeOrder } from '../orderModel/ExchangeOrder';
import { getInnerOrder } from '../orderModel/innerOrder';
import { endedForBalance } from '../serverErrors/closeReasons';
import { OrderInnerStatus } from '../wireOrderStates';
import { ExchangeOrderType } from '../wireOrderTypes';
import { type Addition, endPriceOf, worthOf } from './botWorth';
import { calcGridOrderProfit, copyForProfit } from './calcGridOrderProfit';
import { type LivePrices, pairsOfOrder, priceKey } from './livePrices';
import { guardedPercentOf, mostInvested } from './percent';

/**
 * A copy of the order with its profit at these prices, which `profitOf` reads. The given order stays as it is and can
 * be valued again at the next price.
 */
export function atPrices<O extends ExchangeOrder>(order: O, prices: LivePrices): O {
  const tickers = pairsOfOrder(order).map((pair) => prices.get(priceKey(pair)));
  const copy = copyForProfit(order);
  const now = tickers[0]?.latest;
  const price = order.isRunning ? now : endPriceOf(copy, now);
  const known = tickers.filter((ticker) => ticker !== undefined);
  return calcGridOrderProfit(copy, price, tickers[1]?.latest, known);
}

/** Profit of an order or bot. Percentages are in percent. An unknown figure is absent, and shows as "--". */
export interface ProfitFigures {
  /** Profit that the bot's trading has earned: completed pairs, funding fees, staking rewards. */
  profit?: number;
  profitPercent?: number;
  /** Gain or loss of the bot's coins since they were bought. */
  unRealizedProfit?: number;
  unRealizedProfitPercent?: number;
  /** `profit` and `unRealizedProfit` together. */
  totalProfit?: number;
  totalProfitPercent?: number;
  /** Total profit of a running bot with the profit that has already left it. */
  totalWithTaken?: number;
  totalWithTakenPercent?: number;
  /**
   * Total profit that a stopped bot still held at its end, in percent. Histories show this part; absent where
   * `totalProfit` counts nothing more.
   */
  heldTotalPercent?: number;
  /** Investment. */
  totalCost?: number;
}

/** Fields in which the different types of bots keep their profit figures. */
export type ProfitRecord = Partial<
  Record<
    | 'profit'
    | 'profitPercent'
    | 'gridProfit'
    | 'gridProfitPercent'
    | 'unRealizedProfit'
    | 'unrealizedProfit'
    | 'unrealizedProfitPercent'
    | 'totalProfit'
    | 'totalProfitPercent'
    | 'totalCost'
    | 'totalInvest'
    | 'investment'
    | 'highestInvestment'
    | 'gridProfitOriginal'
    | 'profitWithdrawn'
    | 'lockedMargin'
    | 'latestPrice',
    number
  >
> & {
  isConditionAndNotTriggered?: boolean;
  profit_reinvest?: string | number | null;
  /** Part of a copied bot's gains that goes to the leader who runs the original. */
  share_ratio?: string | number | null;
  /** Amount that the leader has received. Only grids have this field: other bots pay nothing before their end. */
  share_profit?: string | number | null;
};

const recordOf = (order: ExchangeOrder) => (getInnerOrder(order) ?? {}) as ProfitRecord;

const finite = (figure: number | undefined): number | undefined => (Number.isFinite(figure) ? figure : undefined);

/** Profit figures in the record of a bot, or of one half of a hedge grid. */
export function figuresOf(record: ProfitRecord): ProfitFigures {
  const totalCost = record.totalCost ?? record.totalInvest ?? record.investment;
  // An extra buy can bring a recurring buy its first coins before it starts. Its investment is then the money spent.
  if (record.isConditionAndNotTriggered && !record.investment) return { ...NOTHING_WON, totalCost: finite(totalCost) };
  const profit = record.profit ?? record.gridProfit;
  const percentOfCost = (figure = Number.NaN) => guardedPercentOf(figure, totalCost ?? Number.NaN);
  const profitPercent = record.gridProfitPercent ?? record.profitPercent ?? percentOfCost(profit);
  return {
    profit: finite(profit),
    profitPercent: finite(profitPercent),
    unRealizedProfit: finite(record.unRealizedProfit ?? record.unrealizedProfit),
    unRealizedProfitPercent: finite(record.unrealizedProfitPercent),
    // Plain orders and recurring buys have a single profit figure.
    totalProfit: finite(record.totalProfit ?? profit),
    totalProfitPercent: finite(record.totalProfitPercent ?? profitPercent),
    totalCost: finite(totalCost),
  };
}

const NOTHING_WON: ProfitFigures = {
  profit: 0,
  profitPercent: 0,
  unRealizedProfit: 0,
  unRealizedProfitPercent: 0,
  totalProfit: 0,
  totalProfitPercent: 0,
};

/** Steps before the first trade, for bots that wait without a trigger price. */
const BEFORE_FIRST_TRADE: Partial<Record<ExchangeOrderType, readonly (OrderInnerStatus | undefined)[]>> = {
  [ExchangeOrderType.SC]: [
    OrderInnerStatus.initialize,
    OrderInnerStatus.createStrategy,
    OrderInnerStatus.allocateAssets,
    OrderInnerStatus.conditionLock,
    OrderInnerStatus.initPrice,
    OrderInnerStatus.initMainLoop,
    OrderInnerStatus.prepare,
  ],
};

/** Profit that has left a bot for good: taken out, and not invested again. */
export const takenProfit = ({ profitWithdrawn, profit_reinvest }: ProfitRecord): SafeDecimal =>
  new SafeDecimal(profitWithdrawn).sub(profit_reinvest);

/**
 * Profit of all pairs or rounds, with the part that was taken out. Nothing for records without that part: their
 * `profit` is the whole already.
 */
function wholeEarnings({ gridProfitOriginal, profit, profitWithdrawn }: ProfitRecord) {
  if (gridProfitOriginal !== undefined || profitWithdrawn === undefined) return gridProfitOriginal;
  return new SafeDecimal(profit).add(profitWithdrawn).toNumber();
}

const paidToLeader = (record: ProfitRecord, total: number | undefined, isRunning: boolean): SafeDecimal => {
  if (SafeDecimal.known(record.share_profit)) return new SafeDecimal(record.share_profit);
  return isRunning ? new SafeDecimal(0) : partOfLeader(total, record.share_ratio);
};

const additionTo = (order: ExchangeOrder): Addition => worthOf(order.orderType)?.adds ?? 'nothing';

/** Profit that is still in a bot, after `atPrices` has valued it. */
export function heldProfit(order: ExchangeOrder): number | undefined {
  const record = recordOf(order);
  const { profit } = figuresOf(record);
  if (profit === undefined || additionTo(order) !== 'takenToUnrealized') return profit;
  return new SafeDecimal(profit).sub(record.profitWithdrawn).toNumber();
}

/** Whether profit can leave a bot before its end, so that the bot has earned more than it holds. */
function givesProfit(order: ExchangeOrder): boolean {
  const adds = additionTo(order);
  return adds === 'takenToProfit' || adds === 'takenToUnrealized';
}

/**
 * Investment that the user sees for a bot. For a stopped bot that is its highest investment, by which its profit is
 * measured.
 */
export function investmentOf(bot: ExchangeOrder): number {
  const record = recordOf(bot);
  return bot.isRunning ? (record.totalInvest ?? record.investment ?? 0) : mostInvested(record);
}

/** The part of a copied bot's gains that the leader who runs the original has received, in the quote coin. */
export function sharedProfit(order: ExchangeOrder): SafeDecimal {
  const record = recordOf(order.isRunning ? order : atPrices(order, new Map()));
  return paidToLeader(record, figuresOf(record).totalProfit, order.isRunning);
}

/** Profit that has left a bot, converted into the coin of the bot's figures: short grids pay out the other coin. */
const takenAt = (price: DecimalInput, record: ProfitRecord, type: ExchangeOrderType): SafeDecimal =>
  type === ExchangeOrderType.gridShort ? takenProfit(record).div(price) : takenProfit(record);

/**
 * Adds profit that was taken out, less the leader's part of a copied bot's gains. A stopped grid counts both in its
 * result: otherwise, taking out gains would make the grid end with a loss. A running grid shows the profit that it
 * still holds, and the whole profit beside that.
 */
function withTaken(figures: ProfitFigures, order: ExchangeOrder): ProfitFigures {
  const { orderType, isRunning } = order;
  const record = recordOf(order);
  const { totalProfit, totalCost = 0 } = figures;
  const most = mostInvested({ ...record, totalInvest: totalCost });
  const shared = paidToLeader(record, totalProfit, isRunning);
  const isWhole = !record.profitWithdrawn && most === totalCost && shared.isZero();
  if (isWhole || record.isConditionAndNotTriggered) return figures;
  const percent = (figure: number | undefined) => figure && finite(guardedPercentOf(figure, most));
  const taken = takenAt(record.latestPrice, record, orderType);
  const wholeWithout = (part: DecimalInput) =>
    totalProfit === undefined ? undefined : finite(taken.add(totalProfit).sub(part).toNumber());
  const whole = wholeWithout(shared);
  const toUnrealized = additionTo(order) === 'takenToUnrealized';
  const profit = toUnrealized ? undefined : wholeEarnings(record);
  const unRealizedProfit = toUnrealized ? wholeWithout(figures.profit) : figures.unRealizedProfit;
  const earned = {
    ...figures,
    ...(profit !== undefined && { profit, profitPercent: percent(profit) }),
    ...(unRealizedProfit !== undefined && { unRealizedProfit, unRealizedProfitPercent: percent(unRealizedProfit) }),
  };
  return isRunning
    ? { ...earned, totalWithTaken: whole, totalWithTakenPercent: percent(whole) }
    : {
        ...earned,
        totalProfit: whole,
        totalProfitPercent: percent(whole),
        heldTotalPercent: figures.totalProfitPercent,
      };
}

/**
 * The result that a running bot will show if it ends at `price`. `gain` is the bot's worth at that price, less the
 * investment.
 */
export function resultWith(bot: BotOrder, gain: SafeDecimal, price: DecimalInput): SafeDecimal {
  if (!givesProfit(bot)) return gain;
  const record = recordOf(bot);
  const part = partOfLeader(gain, record.share_ratio);
  return takenAt(price, record, bot.orderType).add(gain).sub(record.share_profit).sub(part);
}

/** Limits a bot's loss to its owner's investment: a debt that the bot couldn't pay back is the exchange's loss. */
function withoutDebt(figures: ProfitFigures, { lockedMargin }: ProfitRecord): ProfitFigures {
  const { totalProfit, totalCost = 0, unRealizedProfit = 0 } = figures;
  const most = new SafeDecimal(totalCost).add(lockedMargin);
  const unpaid = most.add(totalProfit);
  if (totalProfit === undefined || unpaid.gte(0)) return figures;
  const total = most.mul(-1).toNumber();
  const unrealized = new SafeDecimal(unRealizedProfit).sub(unpaid).toNumber();
  return {
    ...figures,
    totalProfit: total,
    totalProfitPercent: guardedPercentOf(total, totalCost),
    unRealizedProfit: unrealized,
    unRealizedProfitPercent: guardedPercentOf(unrealized, totalCost),
  };
}

function ownFigures(order: ExchangeOrder): ProfitFigures {
  const figures = figuresOf(recordOf(order));
  if (!order.isRunning && additionTo(order) === 'unpaidDebt') return withoutDebt(figures, recordOf(order));
  if (order.orderType !== ExchangeOrderType.SR || !order.isRunning) return figures;
  // The record of a rebalance bot has the worth of its coins in `unRealizedProfit`, not their gain.
  const { totalProfit = Number.NaN, profit, totalCost = 0 } = figures;
  const unRealizedProfit = new SafeDecimal(totalProfit).sub(profit).toNumber();
  return {
    ...figures,
    unRealizedProfit: finite(unRealizedProfit),
    unRealizedProfitPercent: finite(guardedPercentOf(unRealizedProfit, totalCost)),
  };
}

/** Profit of an order that `atPrices` has valued: 0 while the order waits for its trigger price. */
export function profitOf(order: ExchangeOrder): ProfitFigures {
  const figures = ownFigures(order);
  // A bot that never got its money has a record without coins, which looks like a loss of everything.
  if (!order.isRunning && figures.totalProfitPercent === -100 && endedForBalance(order.msg)) {
    return { totalCost: figures.totalCost };
  }
  if (givesProfit(order)) return withTaken(figures, order);
  if (order.isRunning && BEFORE_FIRST_TRADE[order.orderType]?.includes(order.innerStatus)) {
    return { ...figures, ...NOTHING_WON };
  }
  return figures;
}
