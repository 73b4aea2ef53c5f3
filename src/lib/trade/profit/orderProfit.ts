import { partOfLeader } from '@/lib/bot-trading/copyShare';
import { type DecimalInput, SafeDecimal } from '@/lib/common/SafeDecimal';
import type { BotOrder, ExchangeOrder } from '../orderModel/ExchangeOrder';
import { getInnerOrder } from '../orderModel/innerOrder';
import { OrderInnerStatus } from '../wireOrderStates';
import { ExchangeOrderType } from '../wireOrderTypes';
import { type Addition, endPriceOf, worthOf } from './botWorth';
import { calcGridOrderProfit, copyForProfit } from './calcGridOrderProfit';
import { type LivePrices, pairsOfOrder, priceKey } from './livePrices';
import { guardedPercentOf, mostInvested } from './percent';

/**
 * The order with its profit figures at these prices; `profitOf` reads them. The given order stays as it is and can be
 * valued again at the next price.
 */
export function atPrices<O extends ExchangeOrder>(order: O, prices: LivePrices): O {
  const tickers = pairsOfOrder(order).map((pair) => prices.get(priceKey(pair)));
  const copy = copyForProfit(order);
  const now = tickers[0]?.latest;
  const price = order.isRunning ? now : endPriceOf(copy, now);
  const known = tickers.filter((ticker) => ticker !== undefined);
  return calcGridOrderProfit(copy, price, tickers[1]?.latest, known);
}

/** Percentages are in percent. What isn't known is absent, and shows as "--". */
export interface ProfitFigures {
  /** What the bot has earned by its work: completed pairs, funding fees, interest. */
  profit?: number;
  profitPercent?: number;
  /** What its coins have won or lost since they were bought. */
  unRealizedProfit?: number;
  unRealizedProfitPercent?: number;
  /** Both together. */
  totalProfit?: number;
  totalProfitPercent?: number;
  /** The total with the profit that has left the bot, where a running bot has given some out. */
  totalWithTaken?: number;
  totalWithTakenPercent?: number;
  /** What lay in a closed bot at its end, in percent, where its total counts more: histories tell what a bot has. */
  heldTotalPercent?: number;
  /** What was invested. */
  totalCost?: number;
}

/** The fields in which the kinds of bots keep their figures. */
type ProfitRecord = Partial<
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
    | 'gridProfitOriginal'
    | 'lockedMargin',
    number
  > & { isConditionAndNotTriggered: boolean }
>;

const recordOf = (order: ExchangeOrder) => (getInnerOrder(order) ?? {}) as ProfitRecord;

const finite = (figure: number | undefined): number | undefined => (Number.isFinite(figure) ? figure : undefined);

/** The figures of a bot's own record, or of one half of a hedge grid. */
export function figuresOf(record: ProfitRecord): ProfitFigures {
  const totalCost = record.totalCost ?? record.totalInvest ?? record.investment;
  // Whoever buys once more brings a recurring buy its first coins before that begins: its investment is what it has spent.
  if (record.isConditionAndNotTriggered && !record.investment) return { ...NOTHING_WON, totalCost: finite(totalCost) };
  const profit = record.profit ?? record.gridProfit;
  const percentOfCost = (figure = Number.NaN) => guardedPercentOf(figure, totalCost ?? Number.NaN);
  const profitPercent = record.gridProfitPercent ?? record.profitPercent ?? percentOfCost(profit);
  return {
    profit: finite(profit),
    profitPercent: finite(profitPercent),
    unRealizedProfit: finite(record.unRealizedProfit ?? record.unrealizedProfit),
    unRealizedProfitPercent: finite(record.unrealizedProfitPercent),
    // Plain orders and recurring buys know one profit only.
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

/** Steps before the first trade of bots that don't tell by a trigger price that they wait. */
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

/** The profit that lies in a bot that `atPrices` has valued. */
export const heldProfit = (order: ExchangeOrder): number | undefined => figuresOf(recordOf(order)).profit;

/** What bots say of the profit that they gave out. */
export interface TakenProfit {
  profitWithdrawn?: number;
  profit_reinvest?: string | number | null;
}

/** The profit that has left a bot for good. */
export const takenProfit = ({ profitWithdrawn, profit_reinvest }: TakenProfit): SafeDecimal =>
  new SafeDecimal(profitWithdrawn).sub(profit_reinvest);

/** What all pairs or rounds have earned. Nothing where a bot's profit is that anyway. */
function wholeEarnings({ gridProfitOriginal, profit, profitWithdrawn }: ProfitRecord & TakenProfit) {
  if (gridProfitOriginal !== undefined || profitWithdrawn === undefined) return gridProfitOriginal;
  return new SafeDecimal(profit).add(profitWithdrawn).toNumber();
}

/** What copies say of the part of their gains that goes to whoever runs the original. */
interface SharedProfit {
  share_ratio?: string | number | null;
  /** What has gone there. Only grids tell it: others give nothing before their end. */
  share_profit?: string | number | null;
}

const paidToLeader = (record: SharedProfit, total: number | undefined, isRunning: boolean): SafeDecimal => {
  if (SafeDecimal.known(record.share_profit)) return new SafeDecimal(record.share_profit);
  return isRunning ? new SafeDecimal(0) : partOfLeader(total, record.share_ratio);
};

const additionTo = (order: ExchangeOrder): Addition => worthOf(order.orderType)?.adds ?? 'nothing';

/** Profit can leave it before its end: what it has earned isn't only what lies in it. */
function givesProfit(order: ExchangeOrder): boolean {
  const adds = additionTo(order);
  return adds === 'takenToProfit' || adds === 'takenToUnrealized';
}

type GivingRecord = ProfitRecord & TakenProfit & SharedProfit & { latestPrice?: number; highestInvestment?: number };

/** What people read as a bot's investment. The profit of one that has ended counts by the most that it ever had. */
export function investmentOf(bot: ExchangeOrder): number {
  const record: GivingRecord = recordOf(bot);
  return bot.isRunning ? (record.totalInvest ?? record.investment ?? 0) : mostInvested(record);
}

/** What of a copy's gains has gone to whoever runs the original, in its quote coin. */
export function sharedProfit(order: ExchangeOrder): SafeDecimal {
  const record: GivingRecord = recordOf(order.isRunning ? order : atPrices(order, new Map()));
  return paidToLeader(record, figuresOf(record).totalProfit, order.isRunning);
}

/** The profit that has left a bot, in the coin that it counts in: reverse grids give out the other one. */
const takenAt = (price: DecimalInput, record: TakenProfit, type: ExchangeOrderType): SafeDecimal =>
  type === ExchangeOrderType.gridShort ? takenProfit(record).div(price) : takenProfit(record);

/**
 * Profit that was taken out has been earned all the same, less what of it went to whoever runs a copy's original. A closed
 * grid counts it in its result, else it would end with a loss for whoever took the gains out; that of a running one tells
 * what the bot still has, and the whole beside it.
 */
function withTaken(figures: ProfitFigures, order: ExchangeOrder): ProfitFigures {
  const { orderType, isRunning } = order;
  const record: GivingRecord = recordOf(order);
  const { totalProfit, totalCost = 0 } = figures;
  const most = mostInvested({ ...record, totalInvest: totalCost });
  const shared = paidToLeader(record, totalProfit, isRunning);
  const isWhole = !record.profitWithdrawn && most === totalCost && shared.isZero();
  if (isWhole || record.isConditionAndNotTriggered) return figures;
  const percent = (figure: number | undefined) => figure && finite(guardedPercentOf(figure, most));
  const taken = takenAt(record.latestPrice, record, orderType);
  const withIt = (figure: number | undefined) =>
    figure === undefined ? undefined : finite(taken.add(figure).toNumber());
  const whole = totalProfit === undefined ? undefined : withIt(new SafeDecimal(totalProfit).sub(shared).toNumber());
  const toUnrealized = additionTo(order) === 'takenToUnrealized';
  const profit = toUnrealized ? undefined : wholeEarnings(record);
  const unRealizedProfit = toUnrealized ? withIt(figures.unRealizedProfit) : figures.unRealizedProfit;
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

/** What a running bot will tell as its result when it ends at a price with so much more, in all, than was put in. */
export function resultWith(bot: BotOrder, gain: SafeDecimal, price: DecimalInput): SafeDecimal {
  if (!givesProfit(bot)) return gain;
  const record: GivingRecord = recordOf(bot);
  const part = partOfLeader(gain, record.share_ratio);
  return takenAt(price, record, bot.orderType).add(gain).sub(record.share_profit).sub(part);
}

/** What a bot couldn't pay back at its end is lost to the exchange: its owner loses what they had put in. */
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
  // The record of a rebalance bot has the value of the coins in that place.
  const { totalProfit = Number.NaN, profit, totalCost = 0 } = figures;
  const unRealizedProfit = new SafeDecimal(totalProfit).sub(profit).toNumber();
  return {
    ...figures,
    unRealizedProfit: finite(unRealizedProfit),
    unRealizedProfitPercent: finite(guardedPercentOf(unRealizedProfit, totalCost)),
  };
}

/** The profit of any order that `atPrices` has valued: 0 while it waits for its trigger price. */
export function profitOf(order: ExchangeOrder): ProfitFigures {
  const figures = ownFigures(order);
  if (givesProfit(order)) return withTaken(figures, order);
  if (order.isRunning && BEFORE_FIRST_TRADE[order.orderType]?.includes(order.innerStatus)) {
    return { ...figures, ...NOTHING_WON };
  }
  return figures;
}
