import { type DecimalInput, SafeDecimal } from '../../common/SafeDecimal';
import type { OrderOf } from '../../trade/orderModel/ExchangeOrder';
import { BotOrderCloseModel, GridFuturesInvestmentFrom } from '../../trade/wireBotSettings';
import { OrderClosedReason } from '../../trade/wireOrderStates';
import { isSet } from '../isSet';

/*
 * This file works out the figures of a futures grid in USDT, where the grid counts in another coin. The order model has
 * all figures in that coin. Unknown figures aren't finite numbers, in the model and in this file, and show as "--".
 */

type FuturesGridOrder = OrderOf<'gridV4Futures'>;
type GridRecord = FuturesGridOrder['exchangeGridV4FuturesOrder'];

/**
 * Figures on the page of a grid. Percentages are in percent; `total_profit_percentage` and `grid_profit_percentage`
 * also count the profit that has left the grid.
 */
export interface GridFigures {
  totalCost: number;
  totalProfit: number;
  profit: number;
  unRealizedProfit: number;
  totalProfitPercent: number;
  profitPercent: number;
  unRealizedProfitPercent: number;
  total_profit_percentage: number;
  grid_profit_percentage: number;
  /** Reserve margin, as a decimal text. */
  extra_margin: string;
  profitWithdrawn: number;
}

const { NaN: UNKNOWN } = Number;

const figuresOfModel = (grid: GridRecord): GridFigures => ({
  totalCost: grid.totalCost,
  totalProfit: grid.totalProfit,
  profit: grid.gridProfit,
  unRealizedProfit: grid.unRealizedProfit,
  totalProfitPercent: grid.totalProfitPercent,
  profitPercent: grid.gridProfitPercent,
  unRealizedProfitPercent: grid.unrealizedProfitPercent,
  total_profit_percentage: grid.total_profit_percentage,
  grid_profit_percentage: grid.grid_profit_percentage,
  extra_margin: grid.extra_margin,
  profitWithdrawn: grid.profitWithdrawn,
});

const notKnown = (totalCost: number): GridFigures => ({
  totalCost,
  totalProfit: UNKNOWN,
  profit: UNKNOWN,
  unRealizedProfit: UNKNOWN,
  totalProfitPercent: UNKNOWN,
  profitPercent: UNKNOWN,
  unRealizedProfitPercent: UNKNOWN,
  total_profit_percentage: UNKNOWN,
  grid_profit_percentage: UNKNOWN,
  extra_margin: '',
  profitWithdrawn: UNKNOWN,
});

/** A grid with its profit at the latest price (`useOrderProfit`), and the price of its quote coin in USDT. */
export interface ValuedGrid {
  exchangeOrder: FuturesGridOrder;
  quoteCurPrice: DecimalInput;
}

interface Rule {
  cost: SafeDecimal;
  /** Extra margin that was paid in besides `cost`, and so isn't a profit. */
  margin: DecimalInput;
  /** Money in USDT that an ended grid gave back beside its quote coins. */
  back: SafeDecimal;
  /** Price of the quote coin in USDT. */
  price: SafeDecimal;
}

/** Value in the quote coin: what a running grid would give back now, or what an ended one gave back of that coin. */
function worthOf({ isRunning }: FuturesGridOrder, grid: GridRecord): SafeDecimal | undefined {
  if (!isRunning) return new SafeDecimal(grid.unlock_quote_amount);
  return SafeDecimal.known(grid.totalProfit)?.add(grid.quote_investment).add(grid.extra_margin);
}

function figuresInDollars(order: FuturesGridOrder, { cost, margin, back, price }: Rule): GridFigures {
  const grid = order.exchangeGridV4FuturesOrder;
  const worth = worthOf(order, grid);
  if (!worth || !price.gt(0) || !cost.gt(0)) return notKnown(cost.gt(0) ? cost.toNumber() : UNKNOWN);
  const hasBegun = order.isRunning || order.msg !== OrderClosedReason.notEnoughBalanceWhenLock;
  const total = hasBegun ? worth.sub(margin).mul(price).add(back).sub(cost) : new SafeDecimal(0);
  const profit = price.mul(grid.gridProfit);
  const withdrawn = price.mul(grid.profitWithdrawn);
  const percent = (figure: SafeDecimal) => figure.div(cost).mul(100).toNumber();
  return {
    totalCost: cost.toNumber(),
    totalProfit: total.toNumber(),
    profit: profit.toNumber(),
    unRealizedProfit: total.sub(profit).toNumber(),
    totalProfitPercent: percent(total),
    profitPercent: percent(profit),
    unRealizedProfitPercent: percent(total.sub(profit)),
    total_profit_percentage: percent(total.add(withdrawn)),
    grid_profit_percentage: percent(profit.add(withdrawn)),
    extra_margin: price.mul(grid.extra_margin).toString(),
    profitWithdrawn: withdrawn.toNumber(),
  };
}

/** Price at which the quote coin was sold; if it wasn't sold, its price when the grid ended. */
const soldAt = ({ close_sell_model, quote_sell_price, closedQuotePrice }: GridRecord): DecimalInput =>
  close_sell_model === BotOrderCloseModel.TO_USDT && isSet(quote_sell_price) ? quote_sell_price : closedQuotePrice;

/**
 * Figures in USDT of a grid whose quote coin isn't a dollar; those of the order model where nothing is to be converted.
 */
export function notStableQuoteFigures(
  { exchangeOrder, quoteCurPrice }: ValuedGrid,
  shouldPerformCalculation: boolean,
): GridFigures {
  const grid = exchangeOrder.exchangeGridV4FuturesOrder;
  if (!shouldPerformCalculation) return figuresOfModel(grid);
  const { isRunning } = exchangeOrder;
  const hasBonus = grid.investment_from === GridFuturesInvestmentFrom.FUTURE_GRID_BONUS;
  const returned = new SafeDecimal(hasBonus ? grid.bonus_back_usdt : 0);
  return figuresInDollars(exchangeOrder, {
    cost: hasBonus ? new SafeDecimal(grid.usdt_investment) : SafeDecimal.mul(grid.totalCost, grid.openQuotePrice),
    margin: grid.extra_margin,
    back: isRunning ? new SafeDecimal(0) : returned.add(grid.unlock_usdt_amount),
    price: new SafeDecimal(isRunning ? quoteCurPrice : soldAt(grid)),
  });
}

/** Figures in USDT of a locked grid, which was paid with USDT and counts its extra margin as a profit. */
export function lockedOrderFigures(
  { exchangeOrder, quoteCurPrice }: ValuedGrid,
  shouldPerformCalculation: boolean,
): GridFigures {
  const grid = exchangeOrder.exchangeGridV4FuturesOrder;
  if (!shouldPerformCalculation) return figuresOfModel(grid);
  const { isRunning } = exchangeOrder;
  return figuresInDollars(exchangeOrder, {
    cost: new SafeDecimal(grid.usdt_investment),
    margin: 0,
    back: new SafeDecimal(isRunning ? 0 : grid.unlock_usdt_amount),
    price: new SafeDecimal(isRunning ? quoteCurPrice : grid.closedQuotePrice),
  });
}
