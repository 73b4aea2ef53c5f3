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
  /** With a limit order, its price. */
  scenes: 'TradeLimit' | 'TradeMarket';
  price?: string;
  latestPrice: string;
  markPrice: string;
  leverage: number;
  /** How much of the coin is ordered. */
  qty: string;
  precision: number;
  /** The prices between which the orders of a split stand. */
  range?: StopSubject['range'];
}

/** An order, as far as its stops hang on it. */
export interface StoppedOrder {
  side: CustomOrderSide;
  /** What it does to the position that is held, as people have agreed to it. */
  sideChanged: PositionSideChanged | undefined;
  /** At which the exchange would close the new position. */
  estLiqPrice?: string;
}

/** The order, or the trigger that will place it. */
type PlacedOrder = StoppedOrder & ({ orderId: string } | { triggerId: string });

const ONLY_CLOSES: readonly (PositionSideChanged | undefined)[] = [
  PositionSideChanged.PARTIAL_CLOSING,
  PositionSideChanged.FULL_CLOSING,
];

/** The stop that comes with a new order: one input for both sides that the order can have. */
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
  /** Why an order can't have this stop. Nothing typed means no stop. */
  const validate = ({ side, sideChanged, estLiqPrice }: StoppedOrder): TPSLError | undefined => {
    const { error, closeError } = valuesOf(side, estLiqPrice);
    const isWanted = error?.code !== 'INVALID_PRICE';
    if (isWanted && ONLY_CLOSES.includes(sideChanged)) return { code: 'ORDER_ONLY_CLOSES' };
    return error ? filterError(error) : closeError;
  };
  /**
   * Nothing for all that the order opens: the exchange knows how much that is once it has filled, however it was changed
   * until then. The stop of a split closes what other orders open, too.
   */
  const closedAmount = (): string | undefined => {
    const part = draft.closeMode === TPSLCloseMode.CloseAmount ? above0(draft.closeQty) : undefined;
    if (part?.lt(qty)) return part.toString();
    return range && qty;
  };

  /** Answers null where no stop is wanted, and fails where one is wanted that can't be. */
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

/** Sets the stops of an order that has been placed. The order stands whatever becomes of them: people must hear which are missing. */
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

/** Of the orders of a split, from the lowest price up, the one that fills first carries the stops for all of them. */
export const getGridTradeTPSLOrderId = (side: CustomOrderSide, orders: readonly { id: string }[]): string | undefined =>
  (side === CustomOrderSide.BUY ? orders.at(-1) : orders[0])?.id;
