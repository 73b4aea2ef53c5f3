import { catchError, concatMap, defer, from, map, type Observable, of, reduce, throwError } from 'rxjs';
import { ErrorGenerate, type RequestFailure } from '@/lib/common/failure';
import { TransferToSymbol } from '@/lib/trade/symbolNames';
import { above0 } from '../above0';
import { getFuturesCoinPrecision } from '../account/demoCoin';
import { PositionSideChanged } from '../account/orderRules';
import { FuturesApi } from '../api/futuresApi';
import { CustomOrderSide, CustomOrderType, FuturePositionSide } from '../wireFutures';
import type { NewTrigger } from '../wireFuturesRequests';
import { EMPTY_STOP, type StopSubject, type StopValues, stopValues } from './stopDraft';
import { useFuturesTPSLConfig } from './stopLimits';
import { type StopMode, TPSLCloseMode, TPSLUtils } from './stopRules';
import { filterError, type TPSLError } from './triggerCheck';
import { useStopDraft } from './useStopDraft';

interface OrderStop {
  mode: StopMode;
  symbol: string;
  /** Type of the new order; a limit order also has a `price`. */
  scenes: 'TradeLimit' | 'TradeMarket';
  price?: string;
  latestPrice: string;
  markPrice: string;
  leverage: number;
  /** Ordered amount of the coin. */
  qty: string;
  precision: number;
  /** Prices between which the orders of a split lie. */
  range?: StopSubject['range'];
}

/** Data of an order that its stops depend on. */
export interface StoppedOrder {
  side: CustomOrderSide;
  /** Effect of the order on the position that is held, as the user has confirmed it. */
  sideChanged: PositionSideChanged | undefined;
  /** Price at which the exchange would close the new position. */
  estLiqPrice?: string;
}

/** The order that a stop belongs to, or the trigger that will place that order. */
type PlacedOrder = StoppedOrder & ({ orderId: string } | { triggerId: string });

const ONLY_CLOSES: readonly (PositionSideChanged | undefined)[] = [
  PositionSideChanged.PARTIAL_CLOSING,
  PositionSideChanged.FULL_CLOSING,
];

/** State of the input for a stop that comes with a new order. The same input serves buying and selling. */
export function useTradeTPSLParams(stop: OrderStop) {
  const { mode, symbol, scenes, price, latestPrice, markPrice, leverage, qty, precision, range } = stop;
  const offsets = useFuturesTPSLConfig(symbol);
  const { draft, ...changes } = useStopDraft({ start: EMPTY_STOP, tradeQty: qty });

  const valuesOf = (side: CustomOrderSide, estLiqPrice?: string): StopValues =>
    stopValues(draft, {
      mode,
      position: {
        position_side: openedBy(side),
        leverage,
        avgPrice: scenes === 'TradeLimit' ? price : latestPrice,
        positionQuantity: side === CustomOrderSide.BUY || !qty ? qty : `-${qty}`,
        currencyPrecision: getFuturesCoinPrecision(TransferToSymbol(symbol).quote),
      },
      scenes,
      latestPrice,
      markPrice,
      limitPrice: price,
      liqPrice: estLiqPrice,
      compareLiquidPrice: estLiqPrice !== undefined,
      precision,
      offsets,
      range,
    });
  /** Error that keeps an order from having this stop. Without input there is no stop, and no error. */
  const validate = ({ side, sideChanged, estLiqPrice }: StoppedOrder): TPSLError | undefined => {
    const { error, closeError } = valuesOf(side, estLiqPrice);
    const isWanted = error?.code !== 'INVALID_PRICE';
    if (isWanted && ONLY_CLOSES.includes(sideChanged)) return { code: 'ORDER_ONLY_CLOSES' };
    return error ? filterError(error) : closeError;
  };
  /**
   * Amount that the stop closes; none for everything that the order opens: the exchange knows that amount once the
   * order has filled, even if the order was changed before. The stop of a split also closes what the other orders open.
   */
  const closedAmount = (): string | undefined => {
    const part = draft.closeMode === TPSLCloseMode.CloseAmount ? above0(draft.closeQty) : undefined;
    if (part?.lt(qty)) return part.toString();
    return range && qty;
  };

  /** Creates the stop. Answers null where no stop is wanted, and fails where the wanted stop isn't possible. */
  const createTpSl = (order: PlacedOrder): Observable<unknown> =>
    defer(() => {
      const { side, estLiqPrice } = order;
      const { triggerPrice, error } = valuesOf(side, estLiqPrice);
      if (error?.code === 'INVALID_PRICE') return of(null);
      const wrong = validate(order);
      if (wrong) return throwError(() => wrong);
      const position_side = openedBy(side);
      const request: NewTrigger = {
        symbol,
        side: side === CustomOrderSide.BUY ? CustomOrderSide.SELL : CustomOrderSide.BUY,
        position_side,
        ...('triggerId' in order ? { trigger_trigger_id: order.triggerId } : { trigger_order_id: order.orderId }),
        trigger_price: triggerPrice,
        trigger_price_type: draft.priceType,
        trigger_type: TPSLUtils.getTriggerType(mode, position_side),
        ...(draft.checkLimit
          ? { type: CustomOrderType.LIMIT, price: draft.triggerLimitPrice }
          : { type: CustomOrderType.MARKET_QTY }),
        amount: closedAmount(),
      };
      return FuturesApi.createTriggerOrder(request);
    });

  return { ...draft, ...changes, mode, valuesOf, validate, createTpSl };
}

const openedBy = (side: CustomOrderSide) =>
  side === CustomOrderSide.BUY ? FuturePositionSide.LONG : FuturePositionSide.SHORT;

type OrderStops = Pick<ReturnType<typeof useTradeTPSLParams>, 'mode' | 'createTpSl'>;

export interface MissingStop {
  mode: StopMode;
  failure: RequestFailure | TPSLError;
}

/**
 * Creates the stops of an order that has been placed, and answers those that failed. The order stands in any case, so
 * the user must be told which stops are missing.
 */
export const createStops = (stops: readonly OrderStops[], order: PlacedOrder): Observable<MissingStop[]> =>
  from(stops).pipe(
    concatMap(({ mode, createTpSl }) =>
      createTpSl(order).pipe(
        map(() => []),
        catchError((failure) =>
          of([{ mode, failure: isStopError(failure) ? failure : ErrorGenerate.formatterError(failure) }]),
        ),
      ),
    ),
    reduce<MissingStop[], MissingStop[]>((all, missing) => [...all, ...missing], []),
  );

const isStopError = (failure: RequestFailure | TPSLError): failure is TPSLError => !('path' in failure);

/**
 * Id of the order that carries the stops for a whole split: the one that fills first. `orders` begins with the lowest
 * price.
 */
export const getGridTradeTPSLOrderId = (side: CustomOrderSide, orders: readonly { id: string }[]): string | undefined =>
  (side === CustomOrderSide.BUY ? orders.at(-1) : orders[0])?.id;
