import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { BotOrderCloseModel, GRID_TYPE, GridFuturesTrend, GridStopType } from '@/lib/trade/wireBotSettings';
import { Refusal } from '../../../service';
import type { Market } from '../../markets';
import { type Body, decimal, inSteps, oneOf, text } from '../request';
import { type GridRange, isTooNarrow, ladder, leastInvestment } from './ladder';

export interface Stop {
  /** A price, or for the other types a profit in the quote coin or as a share of the investment. */
  readonly value: SafeDecimal;
  readonly type: GridStopType;
  /** Upper price of a stop-loss that works to both sides. */
  readonly high?: SafeDecimal;
  /** How long the price must stay beyond, in seconds. */
  readonly delay: number;
}

/** What becomes of the coins when the bot is closed by hand, by its profit stop or by its loss stop. */
export interface CloseModels {
  readonly close_sell_model: BotOrderCloseModel;
  readonly close_sell_model_profit_stop: BotOrderCloseModel;
  readonly close_sell_model_loss_stop: BotOrderCloseModel;
}

export interface GridPlan {
  range: GridRange;
  readonly trend: GridFuturesTrend;
  readonly earnCoin: string;
  readonly base: SafeDecimal;
  readonly quote: SafeDecimal;
  /** Base coin per order; worked out from the investment when the user left it open. */
  readonly volume?: number;
  /** The price at which the bot starts, in price steps. */
  condition?: { readonly price: number; readonly direction: 1 | -1 };
  profitStop?: Stop;
  lossStop?: Stop;
  /** The worst prices of the opening trade. */
  readonly buyLimit?: number;
  readonly sellLimit?: number;
  closeModels: CloseModels;
}

export const MOST_ROWS = 1000;
const SYMBOL_IN_MAINTENANCE = -49;
/** The app shows the text that comes with it. */
const TOO_LITTLE = -99_003;

const USUAL_MODELS: CloseModels = {
  close_sell_model: BotOrderCloseModel.NOT_SELL,
  close_sell_model_profit_stop: BotOrderCloseModel.TO_QUOTE,
  close_sell_model_loss_stop: BotOrderCloseModel.TO_QUOTE,
};

/** Reads a create request, or refuses it with what is wrong. */
export function readGridPlan(market: Market, price: number, body: Body): GridPlan {
  const range = readRange(market, body);
  const plan: GridPlan = {
    range,
    trend: oneOf(GridFuturesTrend, body.trend, GridFuturesTrend.long),
    earnCoin: text(body, 'earn_coin') || market.quote.code,
    base: decimal(body, 'base_total_investment'),
    quote: decimal(body, 'quote_total_investment'),
    volume: decimal(body, 'per_volume').divToInt(market.lot).toNumber() || undefined,
    condition: readCondition(market, price, body),
    profitStop: readStop(body, 'profit_stop'),
    lossStop: readStop(body, 'loss_stop'),
    buyLimit: inSteps(market, body, 'open_position_buy_limit'),
    sellLimit: inSteps(market, body, 'open_position_sell_limit'),
    closeModels: readCloseModels(body, USUAL_MODELS),
  };
  if (decimal(body, 'moving_trailing_up_param').gt(0)) throw new Refusal(-1, 'Grids that move up are not offered yet');
  const start = plan.condition?.price ?? price;
  checkInvestment(market, range, start, market.tick.mul(start).mul(plan.base).add(plan.quote));
  if (market.state !== 0 && body.ignore_state !== true) {
    const coins = { base: market.base.code, quote: market.quote.code };
    throw new Refusal(SYMBOL_IN_MAINTENANCE, `${market.symbol} is under maintenance`, coins);
  }
  return plan;
}

/** Refuses a grid whose coins are worth too little at the price at which it is laid. */
export function checkInvestment(market: Market, range: GridRange, price: number, worth: SafeDecimal): void {
  const least = leastInvestment(market, ladder(range), price);
  if (worth.gte(least)) return;
  const message = `The least investment is ${least.toFixed(market.priceDecimals, SafeDecimal.ROUND_UP)} ${market.quote.code}`;
  throw new Refusal(TOO_LITTLE, message, { qv_order_data: { investment: [message] } });
}

export function readRange(market: Market, body: Body): GridRange {
  const range = {
    top: inSteps(market, body, 'top') ?? 0,
    bottom: inSteps(market, body, 'bottom') ?? 0,
    row: Number(body.row),
    type: oneOf(GRID_TYPE, body.grid_type, GRID_TYPE.arithmetic),
  };
  const problem = rangeProblem(range);
  if (problem) throw new Refusal(-1, problem);
  return range;
}

export function readCloseModels(body: Body, usual: CloseModels): CloseModels {
  const read = (name: keyof CloseModels) => oneOf(BotOrderCloseModel, body[name], usual[name]);
  return {
    close_sell_model: read('close_sell_model'),
    close_sell_model_profit_stop: read('close_sell_model_profit_stop'),
    close_sell_model_loss_stop: read('close_sell_model_loss_stop'),
  };
}

/** Message keys of the app, or nothing. */
export function rangeProblem(range: GridRange): string | undefined {
  const { top, bottom, row } = range;
  if (!(bottom > 0 && top > bottom)) return 'gird_price_range_error';
  if (!Number.isInteger(row) || row < 2 || row > MOST_ROWS) return 'grid_row_wrong';
  return isTooNarrow(ladder(range)) ? 'grid_error_profit_per_grid_is_zero' : undefined;
}

function readCondition(market: Market, price: number, body: Body): GridPlan['condition'] {
  const condition = inSteps(market, body, 'condition');
  if (!condition) return undefined;
  const direction = text(body, 'condition_direction') || (condition >= price ? '1' : '-1');
  return { price: condition, direction: direction === '1' ? 1 : -1 };
}

/** `name` is what the stop's fields begin with. */
export function readStop(body: Body, name: string): Stop | undefined {
  const value = decimal(body, name);
  const high = decimal(body, `${name}_high`);
  if (value.isZero() && high.isZero()) return undefined;
  return {
    value,
    type: oneOf(GridStopType, body[`${name}_type`], GridStopType.price),
    high: high.isZero() ? undefined : high,
    delay: Number(body[`${name}_delay`] ?? 0) || 0,
  };
}
