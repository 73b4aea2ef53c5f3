import { defer, map, type Observable, of, switchMap } from 'rxjs';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import { getPositionSide, isFuturesLimit, isOpenCloseMode } from '../account/orderRules';
import { isLiquidatingMode } from '../account/toAccount';
import { FuturesApi } from '../api/futuresApi';
import type { FuturesFeeRate } from '../contract/feeRate';
import {
  CLOSE_POSITION_MORE_THAN_CAN_BUY,
  cloneError,
  type FuturesError,
  TRADE_DISABLE_OF_LIQUIDATION,
  TRADE_INVEST_MORE_THAN_CAN_BUY,
  TRADE_LIMIT_POST_PRICE_HIGH,
  TRADE_LIMIT_POST_PRICE_LOW,
  TRADE_LIMIT_PRICE_HIGH,
  TRADE_LIMIT_PRICE_LOW,
  TRADE_NO_AVAILABLE,
  TRADE_NO_CURRENT_PRICE,
  TRADE_NO_FEE_RATE,
  TRADE_NO_INVEST,
  TRADE_NO_LEVERAGE_ROW,
  TRADE_NO_LIMIT_PRICE,
  TRADE_NO_VALUE,
  TRADE_NOTIONAL_EXCEED,
  TRADE_QUOTE_HIGH_THAN_MAX,
} from '../futuresErrors';
import {
  CustomOrderSide,
  CustomOrderType,
  FuturesRequestStatus,
  InvestSymbolSide,
  type OrderPositionMode,
  type TraderAccountRiskState,
} from '../wireFutures';
import type { WireFuturesOrder, WireRiskRow } from '../wireFuturesRecords';
import type { NewFuturesOrder } from '../wireFuturesRequests';
import { TradeValidator, termsOf } from './TradeValidator';

/** An order as a form makes it. Data that isn't known yet is absent or empty; then no check passes. */
export interface FuturesTradeParams {
  symbol: SymbolRecord;
  orderType: CustomOrderType;
  side: CustomOrderSide;
  /** Unit of `amount`: the coin or its value. Typed margin is first turned into the value that it buys. */
  investSide: Exclude<InvestSymbolSide, 'cost'>;
  amount: string;
  /** Amount in the base coin. */
  baseInvest: string;
  price: string;
  /** Latest price; for a market order the average price that it is assumed to fill at. */
  curPrice: string;
  markPrice?: string;
  /** Available margin in the quote coin. */
  available: string;
  /** Largest `amount` that the form allows; empty where there is no limit. */
  canBuy: string;
  reduceOnly: boolean;
  /** Value of the position after the order. */
  esNotional?: string;
  leverage?: number;
  /** Leverage tier that `leverage` falls into. */
  leverageConfigRow?: WireRiskRow;
  positionMode?: OrderPositionMode;
  riskState?: TraderAccountRiskState;
  feeRate?: FuturesFeeRate;
}

export interface CheckedOrder {
  request: NewFuturesOrder;
  /** Tells whether the limit is far from the price: then the user is asked before the order goes out. */
  status: FuturesRequestStatus;
  /** Whether the order is larger than one order may be: the service then works it off in pieces. */
  isTwap: boolean;
}

/** Distance from the price, as a fraction, beyond which a limit counts as far. */
const FAR = '0.01';

const isAbove0 = (text: string | undefined): boolean => new SafeDecimal(text).gt(0);
const isBuy = ({ side }: Pick<FuturesTradeParams, 'side'>): boolean => side === CustomOrderSide.BUY;
const isBase = ({ investSide }: Pick<FuturesTradeParams, 'investSide'>): boolean =>
  investSide === InvestSymbolSide.base;

type Tiered = Pick<FuturesTradeParams, 'symbol' | 'leverage' | 'leverageConfigRow'>;

/** Error that tells how much a position can be worth at the current leverage. */
export function notionalExceeded({ symbol, leverage, leverageConfigRow }: Tiered): FuturesError {
  const { baseDisplay: base, quoteDisplay: quote } = symbol;
  const limit = leverageConfigRow?.notional_limit ?? '--';
  return cloneError(TRADE_NOTIONAL_EXCEED, { base, quote, leverage: leverage ?? '--', limit });
}

/** Checks whether a position would be worth more than its leverage allows. */
export const notionalError = (esNotional: string | undefined, tiered: Tiered): FuturesError | undefined => {
  const limit = tiered.leverageConfigRow?.notional_limit;
  return limit && new SafeDecimal(esNotional).gt(limit) ? notionalExceeded(tiered) : undefined;
};

/** Whether the order is larger than the contract allows for one order. */
export function validateGtMaxQty(params: FuturesTradeParams): boolean {
  const { symbol, orderType, amount, baseInvest, curPrice } = params;
  const quantity = new SafeDecimal(baseInvest);
  if (isFuturesLimit(orderType)) return quantity.gt(TradeValidator.getMaxLimitQty(symbol));
  const value = isBase(params) ? quantity.mul(curPrice) : new SafeDecimal(amount);
  return quantity.gt(TradeValidator.getMaxMarketQty(symbol)) || value.gt(TradeValidator.getMaxMarketSpending(symbol));
}

function missingError(params: FuturesTradeParams): FuturesError | undefined {
  const { orderType, price, amount, curPrice, reduceOnly } = params;
  if (!isAbove0(curPrice)) return TRADE_NO_CURRENT_PRICE;
  if (isFuturesLimit(orderType) && !isAbove0(price)) return TRADE_NO_LIMIT_PRICE;
  if (!isAbove0(amount)) return isBase(params) ? TRADE_NO_INVEST : TRADE_NO_VALUE;
  if (!params.positionMode) return TRADE_NO_AVAILABLE;
  if (reduceOnly) return undefined;
  if (!params.available) return TRADE_NO_AVAILABLE;
  if (!params.leverageConfigRow) return TRADE_NO_LEVERAGE_ROW;
  return params.feeRate ? notionalError(params.esNotional, params) : TRADE_NO_FEE_RATE;
}

function mostError(params: FuturesTradeParams): FuturesError | undefined {
  const { amount, canBuy, positionMode, reduceOnly } = params;
  if (!canBuy || !new SafeDecimal(amount).gt(canBuy)) return undefined;
  if (reduceOnly && isOpenCloseMode(positionMode)) return CLOSE_POSITION_MORE_THAN_CAN_BUY;
  return isBase(params) ? TRADE_INVEST_MORE_THAN_CAN_BUY : TRADE_QUOTE_HIGH_THAN_MAX;
}

/** Checks the size as it is sent: for a typed value, that is the rounded amount that it buys. */
function sizeError(params: FuturesTradeParams, checksMax: boolean): FuturesError | undefined {
  const { symbol, orderType, amount, baseInvest, price, curPrice, reduceOnly } = params;
  const options = { reduceOnly, checksMax };
  const quantity = new SafeDecimal(baseInvest);
  if (isFuturesLimit(orderType)) {
    return isBase(params)
      ? TradeValidator.validateLimitQty(quantity, symbol, price, options)
      : TradeValidator.validateLimitSpending(quantity.mul(price), symbol, price, options);
  }
  const value = isBase(params) ? quantity.mul(curPrice) : new SafeDecimal(amount);
  const ofQuantity = () => TradeValidator.validateMarketQty(quantity, symbol, curPrice, options);
  const ofValue = () => TradeValidator.validateMarketSpending(value, symbol, options);
  return isBase(params) ? (ofQuantity() ?? ofValue()) : (ofValue() ?? ofQuantity());
}

/**
 * Refuses a limit that is far from the mark price on the side that costs, and a post-only order that would fill at
 * once.
 */
function limitError(params: FuturesTradeParams): FuturesError | undefined {
  const { symbol, orderType, price, markPrice, curPrice } = params;
  if (!isFuturesLimit(orderType)) return undefined;
  const offStep = TradeValidator.validatePriceStep(price, symbol);
  if (offStep) return offStep;
  const limit = new SafeDecimal(price);
  const distance = termsOf(symbol).max_impact_limit;
  const reference = new SafeDecimal(markPrice || curPrice);
  if (distance && reference.gt(0)) {
    const left = new SafeDecimal(1).sub(distance);
    if (isBuy(params) && limit.gt(reference.div(left))) return TRADE_LIMIT_PRICE_HIGH;
    if (!isBuy(params) && limit.lt(reference.mul(left))) return TRADE_LIMIT_PRICE_LOW;
  }
  if (orderType !== CustomOrderType.POST) return undefined;
  if (isBuy(params)) return limit.gt(curPrice) ? TRADE_LIMIT_POST_PRICE_HIGH : undefined;
  return limit.lt(curPrice) ? TRADE_LIMIT_POST_PRICE_LOW : undefined;
}

function statusOf(params: FuturesTradeParams): FuturesRequestStatus {
  const { orderType, price, curPrice } = params;
  const away = new SafeDecimal(price).div(curPrice).sub(1);
  const isFar = isBuy(params) ? away.gt(FAR) : away.lt(`-${FAR}`);
  return orderType === CustomOrderType.LIMIT && isFar
    ? FuturesRequestStatus.LimitPriceExceed
    : FuturesRequestStatus.Normal;
}

function requestOf(params: FuturesTradeParams, positionMode: OrderPositionMode): NewFuturesOrder {
  const { symbol, orderType, side, amount, baseInvest, price, reduceOnly } = params;
  const order = {
    type: orderType,
    symbol: symbol.symbol,
    side,
    position_side: getPositionSide(positionMode, reduceOnly, side),
    confirmed_sensitive: true,
  } as const;
  if (isFuturesLimit(orderType)) return { ...order, amount: baseInvest, price: new SafeDecimal(price).toString() };
  if (reduceOnly) return { ...order, type: CustomOrderType.MARKET_QTY, amount: baseInvest };
  return isBase(params) ? { ...order, amount } : { ...order, spending: amount };
}

/** Checks an order and answers it as it is sent; throws the first error. */
export function checkFuturesOrder(params: FuturesTradeParams, errorInfo?: FuturesError): CheckedOrder {
  const isTwap = params.reduceOnly && validateGtMaxQty(params);
  const error =
    errorInfo ??
    missingError(params) ??
    (isLiquidatingMode(params.riskState) ? TRADE_DISABLE_OF_LIQUIDATION : undefined) ??
    mostError(params) ??
    sizeError(params, !isTwap) ??
    limitError(params);
  if (error || !params.positionMode) throw error ?? TRADE_NO_AVAILABLE;
  return { request: requestOf(params, params.positionMode), status: statusOf(params), isTwap };
}

/** `checkFuturesOrder` as a stream. */
export const verifyFuturesOrder = (params: FuturesTradeParams, errorInfo?: FuturesError): Observable<CheckedOrder> =>
  defer(() => of(checkFuturesOrder(params, errorInfo)));

/**
 * Checks an order and sends it, once. Answers the order; undefined for one that is worked off in pieces, which only
 * closes and has no record.
 */
export const createFutureOrder = (
  params: FuturesTradeParams,
  errorInfo?: FuturesError,
): Observable<WireFuturesOrder | undefined> =>
  verifyFuturesOrder(params, errorInfo).pipe(
    switchMap(({ request, isTwap }) => {
      if (!isTwap) return FuturesApi.postCustomOrder(request);
      return FuturesApi.postTwapOrderApi({ ...request, qty: request.amount ?? '' }).pipe(map(() => undefined));
    }),
  );
