import { catchError, EMPTY, filter, first, map, type Observable, switchMap, throwError } from 'rxjs';
import { ErrorGenerate } from '@/lib/common/failure';
import { NumberCommonUtils } from '@/lib/common/NumberCommonUtils';
import { poll } from '@/lib/common/polling';
import { type DecimalInput, SafeDecimal } from '@/lib/common/SafeDecimal';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import type { OrderCreateResult } from '../api/createOrder';
import type { TradeAPI } from '../api/TradeAPI';
import type { SpotOrder } from '../orderModel/spotOrders';
import { ExchangeOrderSide, ExchangeOrderType } from '../wireOrderTypes';

type Pair = Pick<SymbolRecord, 'base' | 'quote'> & { amount?: number };
type Api = Pick<TradeAPI, 'createOrderObservable' | 'getSpotOrder'>;

const DOLLARS = 'USDT';
/** Intermediate coins: a coin without a market against USDT is first sold for one of these. */
const BETWEEN = ['BUSD', 'BTC', 'ETH'];
const USUAL_PLACES = 8;
const ASK_EVERY = 1000;

const fail = (code: number, message: string) => throwError(() => ErrorGenerate.generateError(code, message));

const sell = (api: Api, { base, quote, amount: places = USUAL_PLACES }: Pair, amount: DecimalInput) =>
  api.createOrderObservable({
    marketParam: {
      base,
      quote,
      side: ExchangeOrderSide.sell,
      type: ExchangeOrderType.market,
      amount: NumberCommonUtils.formatterDecimalToStr(amount, places),
    },
  });

/** Waits until an order has ended, however long that takes: the user must not be left with the intermediate coin. */
const ended = (api: Api, { base, quote }: Pair, id: string): Observable<SpotOrder> =>
  poll(ASK_EVERY, () => api.getSpotOrder(`${base}/${quote}`, id).pipe(catchError(() => EMPTY))).pipe(
    filter((order) => order !== undefined),
    first(({ isRunning }) => !isRunning),
  );

/** Proceeds of a sale, less its fee. */
const proceeds = ({ quote, exchangeCustomOrder: { filled_value, fee, feeCoin } }: SpotOrder): SafeDecimal =>
  new SafeDecimal(filled_value).sub(feeCoin === quote ? fee : 0);

/**
 * Sells a coin for USDT at the market price, by way of another coin where it has no market against USDT. `symbols` are
 * the traded pairs, by "BASE/QUOTE".
 */
export function MoveUSSellCoin(
  api: Api,
  { base: coin }: { base: string },
  amount: DecimalInput,
  symbols: ReadonlyMap<string, Pair>,
): Observable<OrderCreateResult> {
  const direct = symbols.get(`${coin}/${DOLLARS}`);
  if (direct) return sell(api, direct, amount);
  const way = BETWEEN.map((quote) => symbols.get(`${coin}/${quote}`)).find((pair) => pair !== undefined);
  if (!way) return fail(-1, `${coin} not support trade`);
  // Checked before the first sale: without the second market the user would be left with the intermediate coin.
  const last = symbols.get(`${way.quote}/${DOLLARS}`);
  if (!last) return fail(-3, `not found changed symbol: ${way.quote}/${DOLLARS}`);
  return sell(api, way, amount).pipe(
    switchMap(({ orderId }) => ended(api, way, orderId)),
    map(proceeds),
    switchMap((brought) => (brought.gt(0) ? sell(api, last, brought) : fail(-4, 'The first sale has brought nothing'))),
  );
}
