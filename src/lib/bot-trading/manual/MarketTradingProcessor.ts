import { map, type Observable, take, timeout } from 'rxjs';
import { NumberCommonUtils } from '../../common/NumberCommonUtils';
import { SafeDecimal } from '../../common/SafeDecimal';
import type { OrderBookLevel } from '../../quotation/orderBook';
import { getGlobalQuotationSocketMgr } from '../../quotation/QuotationSocketMgr';
import type { PairName, SymbolRecord } from '../../quotation/symbolRecord';
import type { MarketParam } from '../../trade/api/orderRequest';
import type { TextLookup } from '../../trade/serverErrors/serviceError';
import { ExchangeID } from '../../trade/wireExchangeIds';
import { ExchangeOrderSide, ExchangeOrderType } from '../../trade/wireOrderTypes';
import { isSet } from '../isSet';

interface MarketForm {
  symbol: SymbolRecord;
  side: ExchangeOrderSide;
  /**
   * Balance in the base coin; `quoteAvailable` is that in the quote coin. Both are decimal texts, absent until they are
   * known.
   */
  baseAvailable?: string;
  quoteAvailable?: string;
}

/** Coin in which the amount of a market order is counted: a buy names what it spends, a sale what it sells. */
function tradedCoin({ symbol, side, baseAvailable, quoteAvailable }: MarketForm) {
  const isBuy = side === ExchangeOrderSide.buy;
  const decimals = isBuy ? (symbol.precisionCost ?? symbol.precision) : symbol.amount;
  const available = isBuy ? quoteAvailable : baseAvailable;
  return {
    coin: isBuy ? symbol.quoteDisplay : symbol.baseDisplay,
    decimals,
    /** Balance in the coin that the order's amount is counted in; empty until it is known. */
    available: available ? NumberCommonUtils.formatterDecimalToStr(available, decimals) : '',
  };
}

/** Checks a market order and answers its request; throws the text of the first error. */
function getCreateOrderRequest(form: MarketForm & { quantity: string }, $st: TextLookup): { marketParam: MarketParam } {
  const { symbol, side, quantity } = form;
  const isBuy = side === ExchangeOrderSide.buy;
  const { coin, decimals, available } = tradedCoin(form);
  const amount = NumberCommonUtils.formatterDecimal(quantity, decimals);
  if (!isSet(amount)) throw $st(isBuy ? 'trade_error_input_invest' : 'trade_error_input_quantity');
  if (available !== '' && amount.gt(available)) throw $st('trade_error_balance_not_enough');
  const { min, max } = (isBuy ? symbol.limit?.spending : symbol.limit?.dumping) ?? {};
  if (isSet(max) && amount.gt(max)) {
    const most = `${new SafeDecimal(max)} ${coin}`;
    throw isBuy ? $st('trade_error_high_cost', { cost: most }) : $st('trade_error_high_amount', { amount: most });
  }
  if (isSet(min) && amount.lt(min)) {
    const least = `${new SafeDecimal(min)} ${coin}`;
    throw isBuy ? $st('trade_error_low_cost', { cost: least }) : $st('trade_error_low_amount', { amount: least });
  }
  const sum = isBuy ? { spending: amount.toString() } : { amount: amount.toString() };
  return { marketParam: { base: symbol.base, quote: symbol.quote, side, type: ExchangeOrderType.market, ...sum } };
}

/**
 * Largest amount that can be traded before the price moves too far. Only an estimate, since order books are
 * floating-point numbers.
 */
export interface DepthAdvice {
  maxAmount: number;
  /**
   * Distance by which `maxAmount` moves the price, as a fraction: less than allowed when the order book ends before.
   */
  offsetRate: number;
}

/** Estimates the largest amount from one side of an order book, which begins with the best price. */
function queryMaxAmountToAdvice(
  levels: readonly OrderBookLevel[],
  side: ExchangeOrderSide,
  price: number,
  offsetRate: number,
): DepthAdvice {
  const distance = (level: OrderBookLevel) =>
    (side === ExchangeOrderSide.buy ? level.price - price : price - level.price) / price;
  const beyond = levels.findIndex((level) => distance(level) > offsetRate);
  const reached = levels[(beyond < 0 ? levels.length : beyond) - 1];
  const isShort = beyond < 0 && reached !== undefined;
  return {
    maxAmount: reached?.accQuantity ?? 0,
    offsetRate: isShort ? NumberCommonUtils.formatterDecimal(distance(reached), 4).toNumber() : offsetRate,
  };
}

const BOOK_LEVELS = 100;
const LONGEST_WAIT = 1500;

/**
 * Estimates the largest amount from the current order book of a pair. Fails when no book comes soon: the order needn't
 * wait for an estimate.
 */
const queryWarningMaxAmount = (
  { base, quote }: PairName,
  side: ExchangeOrderSide,
  price: number,
  offsetRate: number,
): Observable<DepthAdvice> =>
  getGlobalQuotationSocketMgr()
    .getOrderBookV2WebSocket()
    .getOrderBookObservable({ market: ExchangeID.VURUDUZ2, base, quote, limit: BOOK_LEVELS })
    .pipe(
      take(1),
      timeout(LONGEST_WAIT),
      map(({ asks, bids }) =>
        queryMaxAmountToAdvice(side === ExchangeOrderSide.buy ? asks : bids, side, price, offsetRate),
      ),
    );

/** Form of a market order by hand. */
export const MarketTradingProcessor = { tradedCoin, getCreateOrderRequest, queryWarningMaxAmount };
