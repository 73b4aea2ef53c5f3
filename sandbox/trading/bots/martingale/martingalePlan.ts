import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { MartingalePriceScaleType, MartingaleSubType } from '@/lib/trade/wireBotSettings';
import { isRecord, UnfitField } from '../../../fields';
import { Refusal } from '../../../service';
import type { Market } from '../../markets';
import { MAKER_FEE } from '../../orders';
import { readCondition, refuseMaintenance, refuseTooLittle, type StartCondition } from '../newBot';
import { type Body, decimal, inSteps, oneOf, text } from '../request';

/** Buy below the price of the first one. */
export interface SafetyBuy {
  /** Distance from the price of the buy before: a fraction of it, or an amount in the quote coin. */
  readonly fall: SafeDecimal;
  /** Size as a multiple of the first buy: of its amount, or in a custom scale, of its cost. */
  readonly size: SafeDecimal;
  /** For a bot with trailing orders: rise of the price after which it buys, as a fraction. */
  readonly trailing: SafeDecimal;
}

export interface PriceRange {
  /** Price above which the bot doesn't buy, in price steps. */
  readonly top?: number;
  readonly bottom?: number;
}

/** Profit and losses at which the whole bot ends, as fractions of the investment. */
export interface Stops {
  readonly profit?: SafeDecimal;
  readonly loss?: SafeDecimal;
  readonly unrealizedLoss?: SafeDecimal;
}

export interface MartingalePlan {
  readonly subType: MartingaleSubType;
  readonly scaleType: MartingalePriceScaleType;
  readonly safetyBuys: readonly SafetyBuy[];
  readonly takeProfit: SafeDecimal;
  /** For a bot with trailing orders: fall of the price after which it sells, as a fraction. */
  readonly profitTrailing: SafeDecimal;
  readonly signal: { readonly type: string; readonly seconds: number };
  readonly condition?: StartCondition;
  /** Settings as the request had them, for the bot's record. */
  readonly words: Body;
}

export const IMMEDIATELY = 'immediately';
export const AFTER_A_WHILE = 'time_lapse';

const RANGE_UPSIDE_DOWN = -60_007;
const MOST_SAFETY_BUYS = 50;
/** Factor on the smallest investment, as the price can move before the first buy. */
const MARGIN = '1.02';
const ONE = new SafeDecimal(1);

/** Reads the settings of a new bot; refuses those that don't fit, and tells what is wrong. */
export function readMartingalePlan(market: Market, price: number, body: Body, coin: Body): MartingalePlan {
  const subType = oneOf(MartingaleSubType, body.sub_order_type, MartingaleSubType.normal);
  const scaleType = oneOf(MartingalePriceScaleType, coin.price_scale_type, MartingalePriceScaleType.percentage);
  if (subType === MartingaleSubType.smart_trade && scaleType === MartingalePriceScaleType.fixed_num) {
    throw new UnfitField('price_scale_type', 'percentage or custom for a bot that tracks the price');
  }
  for (const name of ['price_scale_trailing_percentage', 'take_profit_trailing_percentage']) {
    if (subType === MartingaleSubType.smart_trade && !text(coin, name)) throw new UnfitField(name, 'a fraction, or 0');
  }
  const plan: MartingalePlan = {
    subType,
    scaleType,
    safetyBuys: scaleType === MartingalePriceScaleType.custom ? readRows(coin) : readEvenSteps(coin, subType),
    takeProfit: decimal(coin, 'take_profit_ratio'),
    profitTrailing: decimal(coin, 'take_profit_trailing_percentage'),
    signal: readSignal(coin),
    condition: readCondition(market, price, coin),
    words: coin,
  };
  if (!plan.takeProfit.gt(0)) throw new UnfitField('take_profit_ratio', 'above 0');
  const start = plan.condition?.price ?? price;
  const least = leastInvestment(market, plan, start);
  if (decimal(body, 'quote_total_investment').lt(least)) refuseTooLittle(`${least} ${market.quote.code}`);
  refuseMaintenance(market, body);
  return plan;
}

/** Reads the price range. Prices that the request doesn't name stay as they are; "0" removes one. */
export function readPriceRange(market: Market, body: Body, earlier: PriceRange = {}): PriceRange {
  const read = (name: string, before?: number) => (body[name] === undefined ? before : inSteps(market, body, name));
  const top = read('stop_scaling_price', earlier.top);
  const bottom = read('stop_scaling_price_bottom', earlier.bottom);
  if (top && bottom && top <= bottom) throw new Refusal(RANGE_UPSIDE_DOWN, 'The upper price must be above the lower');
  return { top, bottom };
}

export function readStops(body: Body, earlier: Stops = {}): Stops {
  const read = (name: string, before?: SafeDecimal) => {
    if (body[name] === undefined) return before;
    return text(body, name) ? decimal(body, name).abs() : undefined;
  };
  return {
    profit: read('stop_profit_percentage', earlier.profit),
    loss: read('stop_loss_percentage', earlier.loss),
    unrealizedLoss: read('unrealized_stop_loss_percentage', earlier.unrealizedLoss),
  };
}

/** Price of the safety buy that follows a buy at this price. */
export const priceAfter = ({ scaleType }: MartingalePlan, price: SafeDecimal, { fall }: SafetyBuy): SafeDecimal =>
  scaleType === MartingalePriceScaleType.fixed_num ? price.sub(fall) : price.mul(ONE.sub(fall));

/** Highest cost of each safety buy, as a multiple of the first buy's cost. */
function costs(plan: MartingalePlan, first: SafeDecimal): SafeDecimal[] {
  let price = first;
  return plan.safetyBuys.map((buy) => {
    price = priceAfter(plan, price, buy).mul(ONE.add(buy.trailing));
    return plan.scaleType === MartingalePriceScaleType.custom ? buy.size : buy.size.mul(price).div(first);
  });
}

/** Money for the first buy, with its fee, so that the whole round stays within the budget. */
export function firstSpending(plan: MartingalePlan, price: SafeDecimal, budget: SafeDecimal): SafeDecimal {
  return budget.div(costs(plan, price).reduce((sum, cost) => sum.add(cost), ONE));
}

/** Smallest investment with which the market accepts every buy of a round. */
export function leastInvestment(market: Market, plan: MartingalePlan, price: number): SafeDecimal {
  const all = costs(plan, market.tick.mul(price));
  const smallest = SafeDecimal.min(ONE, ...all);
  if (smallest.lte(0)) throw new UnfitField('price_scale_param', 'small enough for a last price above 0');
  const smallestOrder = SafeDecimal.max(market.minCost, market.tick.mul(price).mul(market.lot));
  return all
    .reduce((sum, cost) => sum.add(cost), ONE)
    .mul(smallestOrder)
    .div(smallest)
    .mul(MARGIN)
    .mul(ONE.add(MAKER_FEE))
    .toDP(market.priceDecimals, SafeDecimal.ROUND_UP);
}

function readEvenSteps(coin: Body, subType: MartingaleSubType): SafetyBuy[] {
  const count = decimal(coin, 'safety_orders').toNumber();
  if (!Number.isInteger(count) || count < 1 || count > MOST_SAFETY_BUYS) {
    throw new UnfitField('safety_orders', `1 to ${MOST_SAFETY_BUYS}`);
  }
  const fall = decimal(coin, 'price_scale_param');
  if (!fall.gt(0)) throw new UnfitField('price_scale_param', 'above 0');
  const growth = text(coin, 'volume_scale') ? decimal(coin, 'volume_scale') : new SafeDecimal(2);
  const tracks = subType === MartingaleSubType.smart_trade;
  const trailing = decimal(tracks ? coin : {}, 'price_scale_trailing_percentage');
  return Array.from({ length: count }, (_, index) => ({ fall, size: growth.pow(index), trailing }));
}

function readRows(coin: Body): SafetyBuy[] {
  const { data } = jsonIn(coin, 'price_scale_param');
  const rows = Array.isArray(data) ? data.filter(isRecord) : [];
  const [first, ...others] = rows;
  if (!first || rows.some((row) => !decimal(row, 'shares').gt(0))) {
    throw new UnfitField('price_scale_param', 'rows with shares');
  }
  return others.map((row) => {
    const fall = decimal(row, 'price_scale');
    if (!fall.gt(0) || fall.gte(1)) throw new UnfitField('price_scale', 'between 0 and 1');
    return { fall, size: decimal(row, 'shares').div(decimal(first, 'shares')), trailing: decimal(row, 'tp') };
  });
}

/** Reads a field that holds an object as JSON text; empty where it can't be read. */
function jsonIn(coin: Body, name: string): Body {
  try {
    const value: unknown = JSON.parse(text(coin, name));
    return isRecord(value) ? value : {};
  } catch {
    return {};
  }
}

function readSignal(coin: Body): MartingalePlan['signal'] {
  const type = text(coin, 'signal_type') || IMMEDIATELY;
  if (type !== AFTER_A_WHILE) return { type, seconds: 0 };
  const seconds = decimal(jsonIn(coin, 'signal_param'), 'time').toNumber();
  if (seconds < 1) throw new UnfitField('signal_param', 'a time of at least 1 second');
  return { type, seconds };
}
