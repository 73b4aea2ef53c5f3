import { map, type Observable, throwError } from 'rxjs';
import { hosts } from '@/lib/common/dependency';
import { ErrorGenerate, UNREADABLE_ANSWER } from '@/lib/common/failure';
import { changeMade, outcomeLost } from '@/lib/common/lostOutcome';
import { type DecimalInput, SafeDecimal } from '@/lib/common/SafeDecimal';
import { toSymbol } from '../symbolNames';
import type { ExchangeOrderType } from '../wireOrderTypes';
import type { WireBotRecord, WireSpotOrder } from '../wireRecords';
import { authorized, signed } from './calls';
import type { ExchangeApiKey } from './ExchangeApiKey';
import { checkOrder } from './orderChecks';
import { type CreateOrderRequest, type CustomParam, type MarketParam, orderTypeOf } from './orderRequest';
import { countUnderWay } from './ordersUnderWay';

export interface OrderCreateResult {
  /** Always 0: an order that wasn't placed is a failure. */
  status: 0;
  orderType: ExchangeOrderType;
  /** Empty for a bot that the exchange has accepted without naming it. */
  orderId: string;
  orderData: WireSpotOrder | WireBotRecord;
}

function created(
  orderType: ExchangeOrderType,
  orderData: OrderCreateResult['orderData'],
  orderId: string,
): OrderCreateResult {
  changeMade.next();
  return { status: 0, orderType, orderId, orderData };
}

/** Amount in plain digits, or null for an amount that the order doesn't have. */
const sumText = (value: DecimalInput): string | null => (value ? new SafeDecimal(value).toString() : null);

function sendSpotOrder(market: string, order: CustomParam | MarketParam, sums: object): Observable<OrderCreateResult> {
  const { base, quote, type, side } = order;
  const body = { exchange: market, base, quote, type, side, ...sums, symbol: toSymbol(base, quote) };
  return signed<WireSpotOrder>('POST', `${hosts().zorvikSpotApiHost}/order/`, { body }).pipe(
    map((placed) => {
      // The order is followed by its id. Without one its outcome is unknown: the order may exist.
      if (!placed?.id) {
        outcomeLost.next();
        throw ErrorGenerate.generateError(UNREADABLE_ANSWER, 'The answer names no order');
      }
      return created(type, placed, placed.id);
    }),
  );
}

/** Starts a bot. Its record is sent as the form has made it. */
function sendBot({ market, cloudKeyId }: ExchangeApiKey, request: CreateOrderRequest): Observable<OrderCreateResult> {
  const { bot: record, note, copyType, copyFrom, ignore_state } = request;
  const type = orderTypeOf(request);
  if (!record || !type) return throwError(() => ErrorGenerate.generateError(-1, 'The request names no bot'));
  const origin = { copy_type: copyType, copy_from: copyFrom };
  const body = { note, ...origin, ignore_state, ...record, exchange: market, key_id: cloudKeyId };
  return authorized
    .create<WireBotRecord>(`${hosts().TRADE_HOST}/orders/${type}/`, body, 'qv_order_id')
    .pipe(map((bot) => created(type, bot as WireBotRecord, bot.qv_order_id ?? '')));
}

function send(key: ExchangeApiKey, request: CreateOrderRequest): Observable<OrderCreateResult> {
  const { marketParam, customParam, note } = request;
  if (marketParam) {
    const { amount, spending } = marketParam;
    return sendSpotOrder(key.market, marketParam, { amount: sumText(amount), spending: sumText(spending) });
  }
  if (!customParam) return sendBot(key, request);
  const { price, amount } = customParam;
  return sendSpotOrder(key.market, customParam, { price: sumText(price), amount: sumText(amount), note: note || null });
}

/**
 * Places an order or starts a bot. The request is sent once, however often the stream is subscribed; after a failure
 * with an unknown outcome (`isOutcomeUnknown`) the order or bot may exist all the same.
 */
export function createOrder(key: ExchangeApiKey, request: CreateOrderRequest): Observable<OrderCreateResult> {
  const refusal = checkOrder(request);
  return refusal ? throwError(() => refusal) : countUnderWay(send(key, request));
}
