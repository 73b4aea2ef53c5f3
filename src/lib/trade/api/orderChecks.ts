import { getTradeDependencyInstance } from '@/lib/common/dependency';
import { ErrorGenerate, type RequestFailure } from '@/lib/common/failure';
import { type DecimalInput, SafeDecimal } from '@/lib/common/SafeDecimal';
import type { PairName, SymbolRecord } from '@/lib/quotation/symbolRecord';
import { toSymbol } from '../symbolNames';
import { CreateOrderFailedReason } from '../vocabulary';
import { ExchangeOrderSide, ExchangeOrderType } from '../wireOrderTypes';
import {
  type CreateOrderRequest,
  type GridParam,
  orderTypeOf,
  type StopLimitParam,
  type TrailingStopLimitParam,
} from './orderRequest';

const REASONS = {
  [CreateOrderFailedReason.lowAmount]: 'create failed low amount',
  [CreateOrderFailedReason.lowPrice]: 'create failed low price',
  [CreateOrderFailedReason.lowQuoteAmount]: 'create failed low quote amount',
} as const;

type Reason = keyof typeof REASONS;

/** Failure of an order that the app doesn't send, because the market would refuse it. */
export interface OrderCheckFailure extends RequestFailure {
  response: { code: Reason; reason: string; msg: string };
}

interface Sums {
  pair: PairName;
  /** Amount of the base coin. */
  amount: DecimalInput;
  /** Lowest price at which the order can trade; absent for a market order, which trades at any price. */
  price?: DecimalInput;
}

/** Amount and price of a bot whose orders all have the same amount; nothing for other bots. */
function sumsOfBot(type: ExchangeOrderType | undefined, bot: object): Sums | undefined {
  if (type === ExchangeOrderType.stopLimit) {
    const { customParam: order, limit } = bot as StopLimitParam;
    return { pair: order, amount: order.amount, price: limit };
  }
  if (type === ExchangeOrderType.grid) {
    const grid = bot as GridParam;
    return { pair: grid, amount: grid.amount, price: grid.low };
  }
  if (type !== ExchangeOrderType.trailingStop) return undefined;
  const order = bot as TrailingStopLimitParam;
  const { buy, trigger, tickerPrice, trailing_percentage, amount } = order;
  const lowestSale = SafeDecimal.max(trigger, tickerPrice).mul(new SafeDecimal(1).sub(trailing_percentage));
  return { pair: order, amount, price: new SafeDecimal(buy).isZero() ? lowestSale : buy };
}

function sumsOf(request: CreateOrderRequest): Sums | undefined {
  const { customParam, marketParam, bot } = request;
  if (customParam) return { pair: customParam, amount: customParam.amount, price: customParam.price };
  if (marketParam?.side === ExchangeOrderSide.sell) return { pair: marketParam, amount: marketParam.amount };
  return bot && sumsOfBot(orderTypeOf(request), bot);
}

function tooLow(code: Reason, value: DecimalInput, least: number | null | undefined): OrderCheckFailure | undefined {
  if (typeof least !== 'number' || new SafeDecimal(value).gte(least)) return undefined;
  const response = { code, reason: REASONS[code], msg: new SafeDecimal(least).toString() };
  return { ...ErrorGenerate.envelopeError({ code, message: response.reason }, undefined), response };
}

/** Checks an order against the lower limits of its market. Unknown limits let the order pass. */
export function checkOrder(request: CreateOrderRequest): OrderCheckFailure | undefined {
  const sums = sumsOf(request);
  if (!sums) return undefined;
  const { pair, amount, price } = sums;
  const symbol = request.symbolInfo ?? getTradeDependencyInstance().getSymbolInfo(toSymbol(pair.base, pair.quote));
  const limit = symbol?.limit;
  const tooSmall = tooLow(CreateOrderFailedReason.lowAmount, amount, limit?.amount.min);
  if (tooSmall || price === undefined) return tooSmall;
  const tooCheap = tooLow(CreateOrderFailedReason.lowPrice, price, limit?.price.min);
  if (tooCheap || !new SafeDecimal(price).gt(0)) return tooCheap;
  return tooLow(CreateOrderFailedReason.lowQuoteAmount, SafeDecimal.mul(amount, price), limit?.cost.min);
}

/** A margin of 1%: the price moves while the user thinks. */
const MARGIN = '1.01';

/** The least amount per order that a grid can trade with at this price. */
export function getValidMinAmount(symbol: SymbolRecord | undefined, price: DecimalInput): string {
  if (!symbol) return '0';
  const least = new SafeDecimal(symbol.limit?.amount.min);
  const byCost = new SafeDecimal(symbol.limit?.cost.min).div(price);
  const amount = byCost.isFinite() && byCost.gt(least) ? byCost.mul(MARGIN) : least;
  return amount.toDecimalPlaces(symbol.amount, SafeDecimal.ROUND_CEIL).toString();
}
