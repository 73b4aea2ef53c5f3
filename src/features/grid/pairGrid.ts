import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { BotOrder, ExchangeOrder, OrderOf } from '@/lib/trade/orderModel/ExchangeOrder';
import type { FirstGridRecord, InfinityGridRecord } from '@/lib/trade/orderModel/firstGrids';
import { earnsBase, type GridRecord } from '@/lib/trade/orderModel/gridRecord';
import { getInnerOrder } from '@/lib/trade/orderModel/innerOrder';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';

const { grid, ig, gridV3, gridV4, gridLoan, gridLeverage, gridLeverageShort, gridFuture } = ExchangeOrderType;

/** Grids of all generations that trade one pair. Most of them can't be started any more. */
export type PairGridType = (typeof ExchangeOrderType)[
  | 'gridV4'
  | 'gridV3'
  | 'gridPro'
  | 'gridClassic'
  | 'gridShort'
  | 'grid'
  | 'ig'
  | 'gridLoan'
  | 'gridLeverage'
  | 'gridLeverageShort'
  | 'gridFuture'];
export type PairGrid = BotOrder<PairGridType>;

type Common =
  | 'low'
  | 'condition'
  | 'conditionDirection'
  | 'stop'
  | 'trailing'
  | 'latestPrice'
  | 'closedPrice'
  | 'trx_history'
  | 'transactionAmount'
  | 'baseAmount'
  | 'quoteAmount'
  | 'totalInvest'
  | 'averageCost'
  | 'profitWithdrawn'
  | 'initBaseAmount'
  | 'initQuoteAmount'
  | 'openBaseAmount';

/** Figures of a grid, whatever its generation. Each generation leaves out some. */
export type GridFacts = Pick<GridRecord, Common> &
  Partial<Omit<GridRecord, Common>> & {
    /** Profit of each step, as a fraction. Only grids without an upper price have it. */
    rate?: number;
  };

/** Figures that the first grids don't tell. Those that are 0 are shown nowhere. */
const NOT_TOLD = { averageCost: 0, profitWithdrawn: 0, initBaseAmount: 0, initQuoteAmount: 0, openBaseAmount: 0 };

/** Figures of the first two generations, which write some under other names, or not at all. */
function firstFacts(record: FirstGridRecord | InfinityGridRecord): GridFacts {
  const { low, stop, initPrice, latestPrice, closedPrice, trx_history, transactionAmount, totalInvest } = record;
  const shared = {
    low,
    stop,
    latestPrice,
    closedPrice,
    trx_history,
    transactionAmount,
    totalInvest,
    openInitPrice: initPrice,
    baseAmount: record.latestBaseAmount,
    quoteAmount: record.latestQuoteAmount,
    userDefineFeeRate: record.userDefineFeeRate,
    ...NOT_TOLD,
  };
  if ('rate' in record) {
    const { rate, trailing, condition, conditionDirection } = record;
    return { ...shared, rate, trailing, condition, conditionDirection };
  }
  const { high, number, amount } = record;
  return { ...shared, high, number, amount, trailing: undefined, condition: undefined, conditionDirection: undefined };
}

export function gridFacts(bot: PairGrid): GridFacts {
  if (bot.orderType === ExchangeOrderType.grid) return firstFacts(bot.exchangeGridOrder);
  if (bot.orderType === ExchangeOrderType.ig) return firstFacts(bot.exchangeIGOrder);
  return getInnerOrder(bot);
}

/** Whether a grid is one of the first. These show what each of their orders trades, and know no fees per pair. */
export const isFirstGrid = ({ orderType }: ExchangeOrder): boolean => orderType === grid || orderType === ig;

/** Whether a grid sells first and buys back for less. */
export const isReverse = (bot: PairGrid): boolean => earnsBase(bot.orderType, bot.base, gridFacts(bot));

/** The coin in which a grid counts its investment and its profit, by the name that users know. */
export function profitCoinOf(bot: PairGrid): string {
  const { earnCoin = bot.quote } = gridFacts(bot);
  return isReverse(bot) || earnCoin === bot.base ? bot.baseDisplay : earnCoin;
}

/** Whether the range and the investment of a grid can be changed while it runs. */
export const canChange = ({ orderType }: ExchangeOrder): boolean => orderType === gridV4 || orderType === gridV3;

/** Whether a grid works with money of the exchange. Such a grid stays as it is, and keeps its profit until it ends. */
export const isFromTrialFund = (bot: ExchangeOrder): bot is OrderOf<'gridV3'> =>
  bot.orderType === gridV3 && bot.exchangeGridV3Order.isTrialFund;

/** Grids that trade with more than their owner gave them. */
export type MarginGrid = OrderOf<'gridLoan' | 'gridLeverage' | 'gridLeverageShort' | 'gridFuture'>;

const LEVERAGED: readonly ExchangeOrderType[] = [gridLoan, gridLeverage, gridLeverageShort];

/** Whether a grid works with borrowed coins, which cost interest. */
export const hasLoan = ({ orderType }: ExchangeOrder): boolean => LEVERAGED.includes(orderType);

/**
 * All coins that a grid has. The margin behind a loan lies beside the coins that the grid trades with, in the coin that
 * it earns.
 */
export function coinsOf(bot: PairGrid): Record<'baseAmount' | 'quoteAmount', number> & { earnCoin: string } {
  const { baseAmount, quoteAmount, earnCoin: told, lockedMargin } = gridFacts(bot);
  const earnCoin = told || bot.quote;
  const marginIn = (coin: string) => (hasLoan(bot) && coin === earnCoin ? lockedMargin : 0);
  return {
    baseAmount: new SafeDecimal(baseAmount).add(marginIn(bot.base)).toNumber(),
    quoteAmount: new SafeDecimal(quoteAmount).add(marginIn(bot.quote)).toNumber(),
    earnCoin,
  };
}

/** Whether a grid can be liquidated. */
export const borrows = (bot: ExchangeOrder): bot is MarginGrid => hasLoan(bot) || bot.orderType === gridFuture;
