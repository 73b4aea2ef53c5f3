import { isBotRunning } from '../orderStates';
import type { WireAmount, WireTime } from '../wireRecords';
import { numberOf } from './readWire';

interface TriggerData {
  condition?: WireAmount;
  condition_direction?: WireAmount;
  trigger_time?: WireTime;
}

/** Whether a grid waits for its trigger price, and whether that price has started it. */
export function gridTrigger(data: TriggerData, outerStatus: string | null | undefined) {
  const hasTrigger = numberOf(data.condition) !== 0 && (data.condition_direction ?? null) !== null;
  const triggered = (data.trigger_time ?? null) !== null;
  return {
    isConditionAndNotTriggered: hasTrigger && !triggered && isBotRunning(outerStatus),
    conditionTriggered: hasTrigger && triggered,
  };
}
