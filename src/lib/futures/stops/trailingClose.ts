import { defer, map, type Observable, of } from 'rxjs';
import { type DecimalInput, SafeDecimal } from '@/lib/common/SafeDecimal';
import { above0 } from '../above0';
import { FuturesApi } from '../api/futuresApi';
import {
  CustomOrderSide,
  CustomOrderType,
  FuturePositionSide,
  TriggerCallBackType,
  TriggerOrderState,
  TriggerPriceType,
  TriggerType,
} from '../wireFutures';
import type { WireFuturesPosition, WireTrigger } from '../wireFuturesRecords';
import { closedSide } from './stopRules';

/** Reason why a position can't get a trigger that closes it once the price has turned, as the key of its text. */
export type TrackErrorType =
  | 'no_market_price'
  | 'tp_sl_error_stops_unknown'
  | 'input_callback_range'
  | 'input_callback_rate'
  | 'input_callback_eq_0'
  | 'input_callback_gt_100'
  | 'input_callback_value_eq_0'
  | 'callback_price_gt_latest'
  | 'callback_price_gt_active_price'
  | 'active_price_lt_latest'
  | 'active_price_gt_latest'
  | 'callback_type_fixed';

/** Text key for what was done; empty where there was nothing to send. */
export const TrackSuccessMessage = {
  create_success: 'create_track_success',
  edit_success: 'edit_track_success',
  cancel_success: 'cancel_track_success',
  noop: '',
} as const;
export type TrackSuccessMessage = (typeof TrackSuccessMessage)[keyof typeof TrackSuccessMessage];

/**
 * Trigger that a position has; "unknown" until it is read. Before that, a second trigger could be set beside the first.
 */
export type KnownTrack = WireTrigger | 'unknown' | undefined;

/**
 * Input for closing a position once the price has turned by `callbackValue`, counted from its best since the activation
 * price was reached.
 */
export interface TrailingClose {
  callbackType: TriggerCallBackType;
  /** Distance by which the price must turn, in percent or as a difference of prices. */
  callbackValue: string;
  activationPrice?: string;
  /** Whether the activation price counts. */
  toggleActivation?: boolean;
  position: Pick<WireFuturesPosition, 'position_id' | 'symbol' | 'position_side'>;
  latestPrice: DecimalInput;
  /** Existing trigger that is to be changed, as `useTrackOrderWithPositionId` tells it. */
  order: KnownTrack;
}

const { CALLBACK_RATE, CALLBACK_RANGE } = TriggerCallBackType;

/** Distance as it is sent. The service takes a percentage as a fraction of 1 with three decimals. */
const sentValue = ({ callbackType, callbackValue }: TrailingClose): string =>
  callbackType === CALLBACK_RATE && callbackValue
    ? new SafeDecimal(callbackValue).div(100).toDecimalPlaces(3, SafeDecimal.ROUND_DOWN).toString()
    : callbackValue;

const orderOf = ({ order }: TrailingClose): WireTrigger | undefined => (order === 'unknown' ? undefined : order);

const isChanged = (close: TrailingClose): boolean => {
  const order = orderOf(close);
  return (
    close.callbackType !== order?.callback_type ||
    !close.callbackValue ||
    !new SafeDecimal(sentValue(close)).eq(order.callback_value)
  );
};

const isLong = ({ position }: TrailingClose): boolean => position.position_side === FuturePositionSide.LONG;

const activationOf = ({ toggleActivation, activationPrice }: TrailingClose): SafeDecimal | undefined =>
  toggleActivation ? above0(activationPrice) : undefined;

function callbackError(close: TrailingClose, latest: SafeDecimal): TrackErrorType | undefined {
  const { callbackType, callbackValue } = close;
  const order = orderOf(close);
  const isRate = callbackType === CALLBACK_RATE;
  // An empty field cancels the trigger that is there.
  if (!callbackValue) {
    if (order) return undefined;
    return isRate ? 'input_callback_rate' : 'input_callback_range';
  }
  if (order && order.callback_type !== callbackType) return 'callback_type_fixed';
  const value = above0(sentValue(close));
  if (!value) return isRate ? 'input_callback_eq_0' : 'input_callback_value_eq_0';
  if (isRate) return value.gte(1) ? 'input_callback_gt_100' : undefined;
  const activation = activationOf(close);
  if (!isLong(close) || (activation ?? latest).gt(value)) return undefined;
  return activation ? 'callback_price_gt_active_price' : 'callback_price_gt_latest';
}

function activationError(close: TrailingClose, latest: SafeDecimal): TrackErrorType | undefined {
  const { toggleActivation, activationPrice } = close;
  if (!toggleActivation || !activationPrice) return undefined;
  const activation = new SafeDecimal(activationPrice);
  if (isLong(close)) return activation.lte(latest) ? 'active_price_lt_latest' : undefined;
  return activation.gte(latest) || activation.lte(0) ? 'active_price_gt_latest' : undefined;
}

/** Errors of the two inputs. */
export function trailingErrors(
  close: TrailingClose,
): Partial<Record<'callbackValue' | 'activationPrice', TrackErrorType>> {
  if (close.order === 'unknown') return { callbackValue: 'tp_sl_error_stops_unknown' };
  const latest = above0(close.latestPrice);
  if (!latest) return { callbackValue: 'no_market_price' };
  return { callbackValue: callbackError(close, latest), activationPrice: activationError(close, latest) };
}

/** Creates, changes or cancels the trigger as typed. Fails with a `TrackErrorType`, or as the service does. */
export const submitTrailingClose = (close: TrailingClose): Observable<TrackSuccessMessage> =>
  defer(() => {
    const { position, callbackType, activationPrice } = close;
    const order = orderOf(close);
    if (order && !isChanged(close)) return of(TrackSuccessMessage.noop);
    const { callbackValue, activationPrice: wrongActivation } = trailingErrors(close);
    const wrong = callbackValue ?? wrongActivation;
    if (wrong) throw wrong;
    if (order) {
      const { symbol, trigger_id } = order;
      return close.callbackValue
        ? FuturesApi.modifyTriggerOrder({ symbol, trigger_id, callback_value: sentValue(close) }).pipe(
            map(() => TrackSuccessMessage.edit_success),
          )
        : FuturesApi.deleteTriggerOrder({ symbol, triggerId: trigger_id }).pipe(
            map(() => TrackSuccessMessage.cancel_success),
          );
    }
    const { symbol, position_side, position_id } = position;
    return FuturesApi.createTriggerOrder({
      symbol,
      type: CustomOrderType.CLOSE,
      side: isLong(close) ? CustomOrderSide.SELL : CustomOrderSide.BUY,
      position_side,
      trigger_position_id: position_id,
      trigger_price_type: TriggerPriceType.LAST_PRICE,
      trigger_type: isLong(close) ? TriggerType.TRAILING_UP_BACK : TriggerType.TRAILING_DOWN_REV,
      callback_type: callbackType,
      callback_value: sentValue(close),
      ...(activationOf(close) && { activation_price: activationPrice }),
    }).pipe(map(() => TrackSuccessMessage.create_success));
  });

/** Whether the change would close the position at once, since the price has turned that far already. */
export function willFilledImmediately(close: TrailingClose): boolean {
  const { callbackValue, latestPrice } = close;
  const order = orderOf(close);
  const [peak, latest] = [above0(order?.trailing_peak), above0(latestPrice)];
  if (!order || order.origin_order_state !== TriggerOrderState.SUBMITTED || !callbackValue || !isChanged(close))
    return false;
  if (!peak || !latest) return false;
  const value = new SafeDecimal(sentValue(close));
  const distance = order.callback_type === CALLBACK_RANGE ? value : peak.mul(value);
  return closedSide(order) === 'long' ? peak.sub(distance).gte(latest) : peak.add(distance).lte(latest);
}
