import { useState } from 'react';
import { defer, type Observable, of } from 'rxjs';
import { FuturesApi } from '../api/futuresApi';
import { CustomOrderSide, FutureOrderMarginType, TriggerPriceType } from '../wireFutures';
import type { WireFuturesPosition, WireTrigger } from '../wireFuturesRecords';
import type { ChangedTrigger, NewTrigger } from '../wireFuturesRequests';
import { draftOf, EMPTY_STOP, isSameStop, type StopDraft, type StopValues, stopValues } from './stopDraft';
import { usePositionAssociateTPSLOrder } from './stopHooks';
import { useFuturesTPSLConfig } from './stopLimits';
import { type StopMode, type StopPosition, TPSLCloseMode, TPSLUtils } from './stopRules';
import type { TPSLError } from './triggerCheck';
import { useStopDraft } from './useStopDraft';

type StoppedPosition = StopPosition &
  Pick<WireFuturesPosition, 'position_id' | 'symbol' | 'isolated_mode' | 'maint_price'>;

interface PositionStop {
  mode: StopMode;
  position: StoppedPosition;
  latestPrice: string;
  markPrice: string;
  /** Decimals of a price. */
  precision: number;
  /**
   * Whether the account has one position for each contract: then the liquidation price is that of this position alone.
   */
  isOneWay: boolean;
  /**
   * Id that ties a take-profit and a stop-loss which are created together. Each time they are set up needs a new id.
   */
  clientPairId: string;
  /** Price that a new stop watches: the latest or the mark price. */
  triggerPriceType?: TriggerPriceType;
}

/** Request that makes the stop as it was typed. */
export interface StopAction {
  type: 'IDLE' | 'CANCEL_ORDER' | 'UPDATE_ORDER' | 'CREATE_ORDER';
  /** Sends the request, once for each subscription. */
  executor: () => Observable<unknown>;
}

const STOPS_UNKNOWN: TPSLError = { code: 'STOPS_UNKNOWN' };

const IDLE: StopAction = { type: 'IDLE', executor: () => of(null) };

type PlacedOrder = Pick<NewTrigger, 'type' | 'amount' | 'price'>;

/** Order that a stop places. */
const closingOrder = ({ closeMode, closeQty, checkLimit, triggerLimitPrice }: StopDraft): PlacedOrder => ({
  type: TPSLUtils.getCreateTriggerOrderType(closeMode, checkLimit),
  ...(closeMode === TPSLCloseMode.CloseAmount && { amount: closeQty }),
  ...(checkLimit && { price: triggerLimitPrice }),
});

interface Checked extends Pick<PositionStop, 'mode' | 'position' | 'clientPairId'> {
  /** Existing stop of the position. */
  associateOrder?: WireTrigger;
}

/**
 * Works out the request that makes the stop as it was typed. Fails with the error of the stop. Sends nothing by itself.
 */
function stopAction(
  { mode, position, associateOrder, clientPairId }: Checked,
  draft: StopDraft,
  { triggerPrice, error = undefined, closeError }: Pick<StopValues, 'triggerPrice' | 'error' | 'closeError'>,
): StopAction {
  const { symbol, position_side } = position;
  if (error?.code === 'INVALID_PRICE') {
    if (!associateOrder) return IDLE;
    const name = { symbol, triggerId: associateOrder.trigger_id };
    return { type: 'CANCEL_ORDER', executor: () => FuturesApi.deleteTriggerOrder(name) };
  }
  const wrong = error ?? closeError;
  if (wrong) throw wrong;
  const order = closingOrder(draft);
  const trigger = { trigger_price: triggerPrice, trigger_price_type: draft.priceType };
  if (associateOrder) {
    if (isSameStop(draft, draftOf(associateOrder))) return IDLE;
    const change: ChangedTrigger = {
      symbol,
      trigger_id: associateOrder.trigger_id,
      ...trigger,
      order_type: order.type.toUpperCase(),
      qty: order.amount,
      price: order.price,
    };
    return { type: 'UPDATE_ORDER', executor: () => FuturesApi.modifyTriggerOrder(change) };
  }
  const created: NewTrigger = {
    symbol,
    side: position_side === 'long' ? CustomOrderSide.SELL : CustomOrderSide.BUY,
    position_side,
    trigger_position_id: position.position_id,
    ...trigger,
    trigger_type: TPSLUtils.getTriggerType(mode, position_side),
    // Stops of one pair end together. A stop that closes only a part gets an id of its own, so that the rest of the
    // position keeps its stops.
    client_position_pair_id: order.amount ? `${clientPairId}_${order.amount}` : clientPairId,
    ...order,
  };
  return { type: 'CREATE_ORDER', executor: () => FuturesApi.createTriggerOrder(created) };
}

/**
 * The stop that a sheet is about, as it stands now; none once it has ended. A change can put another stop of the
 * position first in the list: the sheet doesn't switch to that one.
 */
function useStopOf({ position, mode }: Pick<PositionStop, 'position' | 'mode'>) {
  const { allTpOrders, allSlOrders, loading } = usePositionAssociateTPSLOrder(position.position_id);
  const all = mode === 'tp' ? allTpOrders : allSlOrders;
  const [held, hold] = useState<WireTrigger>();
  const told = all.find(({ trigger_id }) => trigger_id === held?.trigger_id) ?? all[0];
  const isMeant = !told || !held || told.trigger_id === held.trigger_id;
  if (isMeant && JSON.stringify(told) !== JSON.stringify(held)) hold(told);
  return { associateOrder: held, loading };
}

/**
 * State of the form that sets, changes or cancels one stop of a position. The user's input stays when the position
 * changes.
 */
export function usePositionTPSLParams(stop: PositionStop) {
  const { mode, position, latestPrice, markPrice, precision, isOneWay, triggerPriceType } = stop;
  const { associateOrder, loading } = useStopOf(stop);
  const offsets = useFuturesTPSLConfig(position.symbol);
  const tradeQty = TPSLUtils.absolute(position.positionQuantity);
  const { draft, ...changes } = useStopDraft({
    start: associateOrder
      ? draftOf(associateOrder)
      : { ...EMPTY_STOP, priceType: triggerPriceType ?? TriggerPriceType.LAST_PRICE },
    tradeQty,
  });
  const values = stopValues(draft, {
    mode,
    position,
    scenes: 'Position',
    latestPrice,
    markPrice,
    liqPrice: position.maint_price,
    compareLiquidPrice: isOneWay || position.isolated_mode !== FutureOrderMarginType.CROSS,
    precision,
    offsets,
  });
  return {
    ...draft,
    ...changes,
    ...values,
    tradeQty,
    estLiqPrice: position.maint_price,
    /** True until it is known whether the position has a stop already. */
    loading,
    /** Answers the request that has to be sent, or fails with the error of the stop. */
    validate: (): Observable<StopAction> =>
      defer(() => {
        // A press before the stops are known could set a second stop beside the first.
        if (loading) throw STOPS_UNKNOWN;
        return of(stopAction({ mode, position, associateOrder, clientPairId: stop.clientPairId }, draft, values));
      }),
  };
}
