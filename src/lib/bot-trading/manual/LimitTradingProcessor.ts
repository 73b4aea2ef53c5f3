import { NumberCommonUtils } from '../../common/NumberCommonUtils';
import { type DecimalInput, SafeDecimal } from '../../common/SafeDecimal';
import type { SymbolRecord } from '../../quotation/symbolRecord';
import type { CustomParam } from '../../trade/api/orderRequest';
import type { TextLookup } from '../../trade/serverErrors/serviceError';
import { ExchangeOrderSide, ExchangeOrderType } from '../../trade/wireOrderTypes';
import { isSet } from '../isSet';
import { SimpleTrading } from '../SimpleTrading';
import { type LeverageLimits, leverageQuotaError } from './leverageQuota';

const { formatterDecimalToStr } = NumberCommonUtils;

/** Input in the form of a limit order: plain decimal texts, as the request has them. */
export interface LimitFields {
  price: string;
  /** Amount of the base coin. */
  quantity: string;
  /** Value of the order, in the quote coin. */
  total: string;
}

export const EMPTY_LIMIT: LimitFields = { price: '', quantity: '', total: '' };

interface Funds {
  symbol: SymbolRecord;
  side: ExchangeOrderSide;
  /**
   * Balance in the base coin; `quoteAvailable` is that in the quote coin. Both are decimal texts, absent until they are
   * known.
   */
  baseAvailable?: string;
  quoteAvailable?: string;
  baseTotalBalance?: string;
  leverageCoinInfo?: LeverageLimits;
  /** Latest price; absent until it is known. */
  latest?: string;
}

const SOME_DECIMALS = 4;

/** Value of an order. It has decimals even where prices are whole numbers. */
const totalOf = (price: string, quantity: string, { precision }: SymbolRecord): string =>
  isSet(price) && isSet(quantity)
    ? formatterDecimalToStr(SafeDecimal.mul(price, quantity), precision || SOME_DECIMALS)
    : '';

const withPrice = ({ quantity }: LimitFields, price: string, symbol: SymbolRecord): LimitFields => ({
  price,
  quantity,
  total: totalOf(price, quantity, symbol),
});

const withQuantity = ({ price }: LimitFields, quantity: string, symbol: SymbolRecord): LimitFields => ({
  price,
  quantity,
  total: totalOf(price, quantity, symbol),
});

/**
 * Sets the total, and the amount that it pays for, never more. An emptied total empties the amount. Without a price the
 * amount stays.
 */
const withTotal = ({ price, quantity }: LimitFields, total: string, { amount }: SymbolRecord): LimitFields => ({
  price,
  quantity: isSet(price) ? total && formatterDecimalToStr(new SafeDecimal(total).div(price), amount) : quantity,
  total,
});

/**
 * Amount of an order that uses a part of the balance, rounded down: the whole balance never gives more than there is.
 * Undefined while the balance isn't known.
 */
function quantityOfShare(share: number, price: DecimalInput, funds: Funds): string | undefined {
  const isBuy = funds.side === ExchangeOrderSide.buy;
  const available = isBuy ? funds.quoteAvailable : funds.baseAvailable;
  if (available === undefined) return undefined;
  const part = SafeDecimal.mul(available, share);
  return formatterDecimalToStr(isBuy ? part.div(price) : part, funds.symbol.amount);
}

/** Checks the form and answers its order; throws the text of the first error. */
function parseLimitOrderRequest({ price, quantity }: LimitFields, funds: Funds, $st: TextLookup): CustomParam {
  const { symbol, side, baseAvailable, quoteAvailable } = funds;
  const orderPrice = SimpleTrading.parsePriceSupportTrading(price, symbol, $st);
  const amount = SimpleTrading.parseAmountSupportTrading(quantity, symbol, orderPrice, $st);
  if (!isSet(amount)) throw $st('trade_error_input_quantity');
  const isBuy = side === ExchangeOrderSide.buy;
  const available = isBuy ? quoteAvailable : baseAvailable;
  const needed = isBuy ? amount.mul(orderPrice) : amount;
  if (available !== undefined && needed.gt(available)) throw $st('trade_error_balance_not_enough');
  const overQuota =
    isBuy &&
    leverageQuotaError({ ...funds, price: funds.latest, cost: needed, quote: symbol.quote, isBelow: true }, $st);
  if (overQuota) throw overQuota;
  const { base, quote } = symbol;
  return { base, quote, side, type: ExchangeOrderType.limit, price: orderPrice.toString(), amount: amount.toString() };
}

/** Whether the order would buy at more than twice the market's price, or sell at less than half of it. */
function isPriceUnreasonable(price: DecimalInput, side: ExchangeOrderSide, latest: DecimalInput): boolean {
  if (!isSet(latest)) return false;
  const order = new SafeDecimal(price);
  return side === ExchangeOrderSide.buy ? order.gt(SafeDecimal.mul(latest, 2)) : order.mul(2).lt(latest);
}

/** Form of a limit order by hand. */
export const LimitTradingProcessor = {
  withPrice,
  withQuantity,
  withTotal,
  quantityOfShare,
  parseLimitOrderRequest,
  isPriceUnreasonable,
};
