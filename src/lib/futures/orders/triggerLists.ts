import { TPSLUtils } from '../stops/stopRules';
import { TriggerModeUI, TriggerOrderState, TriggerType } from '../wireFutures';
import type { WireTrigger } from '../wireFuturesRecords';
import type { TriggerQuery } from '../wireFuturesRequests';

/** A trigger with the stops that its order will have. */
export interface TriggerRow extends WireTrigger {
  triggers: readonly WireTrigger[];
}

const { GREATER_EQUAL, LESS_EQUAL, TRAILING_DOWN_REV, TRAILING_UP_BACK } = TriggerType;
const { NORMAL, TP_SL, TRACK_BACK } = TriggerModeUI;
const { SUBMITTED } = TriggerOrderState;

const BELONGS: Record<TriggerModeUI, (trigger: WireTrigger) => boolean> = {
  [NORMAL]: (trigger) => !TPSLUtils.withPositionOrOrder(trigger) && !TPSLUtils.withTrigger(trigger),
  // Stops of an order that isn't filled yet are shown with that order.
  [TP_SL]: (trigger) => TPSLUtils.isTPSLOrder(trigger) && (trigger.origin_order_state ?? SUBMITTED) === SUBMITTED,
  [TRACK_BACK]: TPSLUtils.isTrackOrder,
};

/** One of the three lists of open triggers, for one contract or for all. */
export function triggersIn(
  mode: TriggerModeUI,
  triggers: readonly WireTrigger[],
  symbol?: string,
): readonly TriggerRow[] {
  const stopsOf = ({ trigger_id: id }: WireTrigger) => triggers.filter((stop) => stop.trigger_trigger_id === id);
  return triggers
    .filter((trigger) => BELONGS[mode](trigger) && (!symbol || trigger.symbol === symbol))
    .map((trigger) => ({ ...trigger, triggers: stopsOf(trigger) }));
}

/** Queries for triggers that have ended, by list. */
export const PAST_TRIGGERS: Record<TriggerModeUI, TriggerQuery> = {
  [NORMAL]: { trigger_function: 'NORMAL' },
  [TP_SL]: { trigger_function: 'POSITION,ORDER,TRIGGER', trigger_type: `${GREATER_EQUAL},${LESS_EQUAL}` },
  [TRACK_BACK]: { trigger_function: 'POSITION', trigger_type: `${TRAILING_DOWN_REV},${TRAILING_UP_BACK}` },
};
