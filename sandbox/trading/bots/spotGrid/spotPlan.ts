import type { SafeDecimal } from '@/lib/common/SafeDecimal';
import { BotOrderCloseModel, GridFuturesTrend, GridStopType } from '@/lib/trade/wireBotSettings';
import type { Market } from '../../markets';
import { readCondition, type StartCondition } from '../newBot';
import { type Body, decimal, inSteps, oneOf, text } from '../request';

export interface Stop {
  /** A price, or for other types of stops, a profit: in the quote coin, or as a fraction of the investment. */
  readonly value: SafeDecimal;
  readonly type: GridStopType;
  /** Upper price of a stop-loss with two prices. */
  readonly high?: SafeDecimal;
  /** Time in seconds that the price must stay beyond the stop. */
  readonly delay: number;
}

/** What becomes of the coins when the bot is closed by the user, by its profit stop or by its loss stop. */
export interface CloseModels {
  readonly close_sell_model: BotOrderCloseModel;
  readonly close_sell_model_profit_stop: BotOrderCloseModel;
  readonly close_sell_model_loss_stop: BotOrderCloseModel;
}

/** Settings that all grids on a spot market have. */
export interface SpotPlan {
  readonly trend: GridFuturesTrend;
  readonly earnCoin: string;
  readonly base: SafeDecimal;
  readonly quote: SafeDecimal;
  readonly condition?: StartCondition;
  profitStop?: Stop;
  lossStop?: Stop;
  /** Highest price at which the first order may buy. `sellLimit` is the lowest one at which it may sell. */
  readonly buyLimit?: number;
  readonly sellLimit?: number;
  closeModels: CloseModels;
}

const USUAL_MODELS: CloseModels = {
  close_sell_model: BotOrderCloseModel.NOT_SELL,
  close_sell_model_profit_stop: BotOrderCloseModel.TO_QUOTE,
  close_sell_model_loss_stop: BotOrderCloseModel.TO_QUOTE,
};

export function readSpotPlan(market: Market, price: number, body: Body): SpotPlan {
  return {
    trend: oneOf(GridFuturesTrend, body.trend, GridFuturesTrend.long),
    earnCoin: text(body, 'earn_coin') || market.quote.code,
    base: decimal(body, 'base_total_investment'),
    quote: decimal(body, 'quote_total_investment'),
    condition: readCondition(market, price, body),
    profitStop: readStop(body, 'profit_stop'),
    lossStop: readStop(body, 'loss_stop'),
    buyLimit: inSteps(market, body, 'open_position_buy_limit'),
    sellLimit: inSteps(market, body, 'open_position_sell_limit'),
    closeModels: readCloseModels(body, USUAL_MODELS),
  };
}

export function readCloseModels(body: Body, usual: CloseModels): CloseModels {
  const read = (name: keyof CloseModels) => oneOf(BotOrderCloseModel, body[name], usual[name]);
  return {
    close_sell_model: read('close_sell_model'),
    close_sell_model_profit_stop: read('close_sell_model_profit_stop'),
    close_sell_model_loss_stop: read('close_sell_model_loss_stop'),
  };
}

/** Reads a stop. `name` is the beginning of its field names. */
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
