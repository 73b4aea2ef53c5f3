import { catchError, defer, lastValueFrom, map, mergeMap, type Observable, of, range, toArray } from 'rxjs';
import { checkRequiredParamsEmpty } from '@/lib/bot-trading/grid/createCheck';
import { isSet } from '@/lib/bot-trading/isSet';
import { ErrorGenerate, isOutcomeUnknown, type RequestFailure } from '@/lib/common/failure';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { FuturesApi } from '../api/futuresApi';
import { forOneUser } from '../FuturesUser';
import {
  cloneError,
  type FuturesError,
  TRADE_MULTI_BOTTOM_GT_HIGHT,
  TRADE_MULTI_GT_MAX_CAN_BUY,
  TRADE_MULTI_LT_MIN_INVEST,
  TRADE_MULTI_MISSING_PARAMS,
  TRADE_MULTI_ROW_ERROR,
  TRADE_QTY_HIGH_THAN_MAX,
} from '../futuresErrors';
import { CustomOrderType, FutureMarginType, InvestSymbolSide } from '../wireFutures';
import type { WireFuturesOrder } from '../wireFuturesRecords';
import type { NewFuturesOrder } from '../wireFuturesRequests';
import { SPLIT_TRADE_MAX_COUNT, type SplitParams } from './splitOrder';
import { type CheckedOrder, checkFuturesOrder, notionalError } from './verifyFuturesOrder';

const LEAST_ORDERS = 2;
/** Most calls that the service takes at once. */
const AT_ONCE = 10;

/** Error of a split order as a whole; its single orders are checked later. */
function splitError({ form, perAmount, orders, minInvest, canBuy, esNotional }: SplitParams): FuturesError | undefined {
  const { symbolInfo, top, bottom, count, investSide } = form;
  if (checkRequiredParamsEmpty(top, bottom, count).length > 0 || !isSet(perAmount)) return TRADE_MULTI_MISSING_PARAMS;
  if (new SafeDecimal(bottom).gte(top)) return TRADE_MULTI_BOTTOM_GT_HIGHT;
  const [one] = orders;
  if (!one || orders.length < LEAST_ORDERS || orders.length > SPLIT_TRADE_MAX_COUNT) {
    return cloneError(TRADE_MULTI_ROW_ERROR, { min: LEAST_ORDERS, max: SPLIT_TRADE_MAX_COUNT });
  }
  if (new SafeDecimal(perAmount).lt(minInvest)) {
    const coin = investSide === InvestSymbolSide.base ? symbolInfo.baseDisplay : symbolInfo.quoteDisplay;
    return cloneError(TRADE_MULTI_LT_MIN_INVEST, { amount: `${minInvest} ${coin}` });
  }
  if (canBuy && new SafeDecimal(perAmount).gt(canBuy)) return TRADE_MULTI_GT_MAX_CAN_BUY;
  return notionalError(esNotional, one);
}

/**
 * Checks a split order and answers its single orders, from the lowest price up. It fails with the first error; then
 * none of them is sent.
 */
export const verifyCanGridTrade = (params: SplitParams): Observable<CheckedOrder[]> =>
  defer(() => {
    const error = splitError(params);
    if (error) throw error;
    const checked = params.orders.map((order) => checkFuturesOrder(order));
    // No order of a split goes out in pieces.
    if (checked.some(({ isTwap }) => isTwap)) throw TRADE_QTY_HIGH_THAN_MAX;
    return of(checked);
  });

/** Outcome of a split order of which at least one single order was placed. */
export interface SplitOutcome {
  /** Placed orders, as far as the service has told them. */
  orders: WireFuturesOrder[];
  /** Number of orders that weren't placed, or may not have been: `isOutcomeUnknown` of the failure tells. */
  missing: number;
  failure?: RequestFailure;
}

const inOneCall = (requests: readonly NewFuturesOrder[]): Observable<SplitOutcome> => {
  const [{ symbol } = { symbol: '' }] = requests;
  const orders = requests.map(({ price = '', amount = '', side, position_side }) => ({
    price,
    amount,
    side,
    position_side,
  }));
  return FuturesApi.batchCreateOrder({ symbol, orders, confirmed_sensitive: true }).pipe(
    map(({ orders: placed }) => {
      // An accepted call without a list has placed all orders; only a list can tell of missing ones.
      if (!placed) return { orders: [], missing: 0 };
      if (placed.length === 0) throw ErrorGenerate.generateError(-1, 'none of the orders was placed');
      return { orders: placed, missing: requests.length - placed.length };
    }),
  );
};

/** Sends each order alone and waits for all answers: a user who heard only of a failure would send all orders again. */
const eachAlone = (requests: readonly NewFuturesOrder[]): Observable<SplitOutcome> =>
  range(0, requests.length).pipe(
    mergeMap((index) => {
      const request = requests[index] as NewFuturesOrder;
      return FuturesApi.postCustomOrder(request).pipe(
        map((order) => ({ index, order, failure: undefined })),
        catchError((reason) => of({ index, order: undefined, failure: ErrorGenerate.formatterError(reason) })),
      );
    }, AT_ONCE),
    toArray(),
    map((outcomes) => {
      const orders = [...outcomes]
        .sort((one, other) => one.index - other.index)
        .flatMap(({ order }) => (order ? [order] : []));
      const failures = outcomes.flatMap(({ failure }) => (failure ? [failure] : []));
      const failure = failures.find(isOutcomeUnknown) ?? failures[0];
      if (orders.length === 0) throw failure;
      return { orders, missing: failures.length, failure };
    }),
  );

/** Sends each order alone. Once begun, this goes on to its end, even without subscribers. */
const oneByOne = (requests: readonly NewFuturesOrder[]) => defer(() => lastValueFrom(forOneUser(eachAlone(requests))));

/**
 * Places the orders of a split. A single call takes only plain limit orders, and only for positions that share their
 * margin.
 */
export const batchCreateCustomOrders = (
  requests: readonly NewFuturesOrder[],
  marginType: FutureMarginType | undefined,
): Observable<SplitOutcome> => {
  const isPlain = requests.every(({ type }) => type === CustomOrderType.LIMIT);
  return isPlain && marginType === FutureMarginType.CROSS ? inOneCall(requests) : oneByOne(requests);
};
