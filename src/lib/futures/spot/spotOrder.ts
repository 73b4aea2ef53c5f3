import { defer, type Observable, of, switchMap } from 'rxjs';
import type { AccountTradeType } from '@/lib/common/dependency';
import { NumberCommonUtils } from '@/lib/common/NumberCommonUtils';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { ExchangeSymbolType, type SymbolRecord } from '@/lib/quotation/symbolRecord';
import { above0 } from '../above0';
import { FuturesApi } from '../api/futuresApi';
import { TradeValidator } from '../entry/TradeValidator';
import {
  cloneError,
  type FuturesError,
  TRADE_AVAILABLE_NOT_ENOUGH,
  TRADE_LEVERAGED_ACCOUNT_LIMIT,
  TRADE_LEVERAGED_TOTAL_QUOTA,
  TRADE_LIMIT_PRICE_HIGH,
  TRADE_LIMIT_PRICE_LOW,
  TRADE_NO_AVAILABLE,
  TRADE_NO_CURRENT_PRICE,
  TRADE_NO_INVEST,
  TRADE_NO_LIMIT_PRICE,
  TRADE_NO_VALUE,
  TRADE_QTY_HIGH_THAN_MAX,
  TRADE_QTY_LOW_THAN_MIN,
  TRADE_QUOTE_HIGH_THAN_MAX,
  TRADE_QUOTE_LOW_THAN_MIN,
} from '../futuresErrors';
import { CustomOrderSide, type CustomOrderType, InvestSymbolSide } from '../wireFutures';
import type { NewCoinOrder } from '../wireFuturesRequests';
import { maxBase, maxDumping, maxSpending, minBase, minDumping, minSpending } from './spotBounds';

const { formatterDecimalToStr } = NumberCommonUtils;
const { ROUND_CEIL } = SafeDecimal;

/** An order for coins, by an account of the futures service. Data that isn't known yet is absent or empty. */
export interface SpotOrderInput {
  accountType: AccountTradeType;
  symbol: SymbolRecord;
  orderType: 'limit' | 'market';
  side: CustomOrderSide;
  investSide: Exclude<InvestSymbolSide, 'cost'>;
  price: string;
  curPrice?: string;
  /** Size of the order as it was typed. */
  invest: string;
  /** Balance in the coin that is spent. */
  available: string;
  /** Largest order, in the unit of `invest`; empty where there is no limit. */
  canBuy?: string;
  /** Value of the order. */
  volume?: string;
  /** Everything that the account has of the base coin, also what is in use. */
  baseTotal?: string;
  /**
   * For leveraged tokens: value that may still be bought; `leveragedCoinAccountQuota` is the most that one account may
   * hold.
   */
  leveragedCoinQuota?: string;
  leveragedCoinAccountQuota?: string;
  /** Order type of the request where it differs from `orderType`: "post". */
  requestOrderType?: CustomOrderType;
}

const isBuy = ({ side }: SpotOrderInput): boolean => side === CustomOrderSide.BUY;
const isSpending = (input: SpotOrderInput): boolean => input.orderType === 'market' && isBuy(input);

/** Size of the order as it is sent: its amount, or for a purchase at the market price the value to spend. */
function sizeOf(input: SpotOrderInput): string {
  const { symbol, orderType, investSide, invest, price, curPrice } = input;
  const isByValue = investSide === InvestSymbolSide.quote;
  const at = orderType === 'limit' ? price : curPrice;
  if (isSpending(input)) {
    return formatterDecimalToStr(isByValue ? invest : SafeDecimal.mul(invest, at), symbol.precisionCost);
  }
  return formatterDecimalToStr(isByValue ? new SafeDecimal(invest).div(at) : invest, symbol.amount);
}

function missingError(input: SpotOrderInput): FuturesError | undefined {
  const { curPrice, orderType, price, invest, available } = input;
  if (!above0(curPrice)) return TRADE_NO_CURRENT_PRICE;
  if (orderType === 'limit' && !above0(price)) return TRADE_NO_LIMIT_PRICE;
  if (!above0(invest)) return isSpending(input) ? TRADE_NO_VALUE : TRADE_NO_INVEST;
  return available ? undefined : TRADE_NO_AVAILABLE;
}

/** Checks the size as it is sent. Where the user typed a value, the error names the limit as a value. */
function sizeError(input: SpotOrderInput, size: string): FuturesError | undefined {
  const { symbol, orderType, investSide, price } = input;
  const isLimit = orderType === 'limit';
  const spends = isSpending(input);
  const least = isLimit ? minBase(symbol, price) : spends ? minSpending(symbol) : minDumping(symbol);
  const most = isLimit ? maxBase(symbol, price) : spends ? maxSpending(symbol) : maxDumping(symbol);
  const isValue = isLimit ? investSide === InvestSymbolSide.quote : spends;
  if (least.gt(size)) {
    const min = isLimit && isValue ? least.mul(price).toDecimalPlaces(symbol.precision, ROUND_CEIL) : least;
    return cloneError(isValue ? TRADE_QUOTE_LOW_THAN_MIN : TRADE_QTY_LOW_THAN_MIN, { min: min.toString() });
  }
  if (most.lt(size)) return isValue ? TRADE_QUOTE_HIGH_THAN_MAX : TRADE_QTY_HIGH_THAN_MAX;
  return undefined;
}

function limitError(input: SpotOrderInput): FuturesError | undefined {
  const { symbol, orderType, price } = input;
  if (orderType !== 'limit') return undefined;
  const offStep = TradeValidator.validatePriceStep(price, symbol);
  const bounds = symbol.limit?.price;
  if (offStep || !bounds) return offStep;
  const highest = above0(bounds.max);
  if (isBuy(input)) return highest?.lt(price) ? TRADE_LIMIT_PRICE_HIGH : undefined;
  return new SafeDecimal(price).lt(bounds.min) ? TRADE_LIMIT_PRICE_LOW : undefined;
}

function quotaError(input: SpotOrderInput): FuturesError | undefined {
  const { symbol, orderType, price, curPrice, volume, baseTotal } = input;
  const { leveragedCoinQuota: left, leveragedCoinAccountQuota: ofAccount } = input;
  if (symbol.symbolType !== ExchangeSymbolType.leveraged_coin || !isBuy(input)) return undefined;
  if (!volume || !baseTotal || !left || !ofAccount) return undefined;
  if (new SafeDecimal(volume).gte(left)) return cloneError(TRADE_LEVERAGED_TOTAL_QUOTA, { quota: left });
  const held = SafeDecimal.mul(baseTotal, orderType === 'limit' ? price : curPrice);
  return held.add(volume).gte(ofAccount) ? cloneError(TRADE_LEVERAGED_ACCOUNT_LIMIT, { quota: ofAccount }) : undefined;
}

/** Checks an order and answers it as it is sent; throws the first error. */
export function checkSpotOrder(input: SpotOrderInput): NewCoinOrder {
  const { accountType, symbol, side, price, invest, canBuy, orderType, requestOrderType } = input;
  const missing = missingError(input);
  if (missing) throw missing;
  const size = sizeOf(input);
  const isTooMuch = !!canBuy && new SafeDecimal(invest).gt(canBuy);
  const error =
    sizeError(input, size) ??
    limitError(input) ??
    (isTooMuch ? TRADE_AVAILABLE_NOT_ENOUGH : undefined) ??
    quotaError(input);
  if (error) throw error;
  return {
    accountType,
    symbol: symbol.symbol,
    type: requestOrderType ?? orderType,
    side,
    ...(price && { price }),
    ...(isSpending(input) ? { spending: size } : { amount: size }),
    confirmed_sensitive: true,
  };
}

export const processSpotUIOrderRequest = (input: SpotOrderInput): Observable<NewCoinOrder> =>
  defer(() => of(checkSpotOrder(input)));

/** Checks an order and sends it, once. */
export const createSpotOrder = (input: SpotOrderInput): Observable<unknown> =>
  processSpotUIOrderRequest(input).pipe(switchMap((order) => FuturesApi.postCustomOrder(order)));
