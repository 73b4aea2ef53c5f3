import { type DecimalInput, SafeDecimal } from '@/lib/common/SafeDecimal';
import { CustomOrderType } from '../wireFutures';
import type { WireTrigger } from '../wireFuturesRecords';
import { closedSide, type StopMode, TPSLUtils } from './stopRules';

/** A stop of a position, with the part that it closes, and whether earlier stops leave anything to close. */
export interface MarkedTrigger extends WireTrigger {
  /** Whether the stops that fire earlier close the whole position. */
  invalid: boolean;
  /** Part of the position that the stop closes, in percent. */
  qtyPercent?: string;
}

export interface StopPair {
  id: string;
  tpOrder?: MarkedTrigger;
  slOrder?: MarkedTrigger;
}

/** Sorts stops in the order in which they fire. */
export function sortTPSLOrders(mode: StopMode, triggers: readonly WireTrigger[]): WireTrigger[] {
  const [first] = triggers;
  const isUpwards = first && (closedSide(first) === 'long') === (mode === 'tp');
  const byPrice = [...triggers].sort((one, other) =>
    new SafeDecimal(one.trigger_price).comparedTo(other.trigger_price),
  );
  return isUpwards ? byPrice : byPrice.reverse();
}

/** Picks the stops among triggers: take-profits, stop-losses, and the one that follows the price. */
export function stopsAmong(triggers: readonly WireTrigger[]) {
  const stops = triggers.filter(TPSLUtils.isTPSLOrder);
  const of = (mode: StopMode) =>
    sortTPSLOrders(
      mode,
      stops.filter((trigger) => TPSLUtils.getOrderTPSLMode(trigger) === mode),
    );
  const [allTpOrders, allSlOrders] = [of('tp'), of('sl')];
  return {
    allTpOrders,
    allSlOrders,
    tpOrder: allTpOrders[0],
    slOrder: allSlOrders[0],
    trackOrder: triggers.find(TPSLUtils.isTrackOrder),
  };
}

/**
 * Marks the stops that come too late to close anything. `triggers` are all take-profits or all stop-losses, in the
 * order in which they fire.
 */
export function setTPSLOrdersInvalidState(
  positionQuantity: DecimalInput,
  triggers: readonly WireTrigger[],
): MarkedTrigger[] {
  const total = new SafeDecimal(positionQuantity).abs();
  let left = total;
  return triggers.map((trigger) => {
    if (left.lte(0)) return { ...trigger, invalid: true };
    const closed = trigger.type === CustomOrderType.CLOSE ? left : new SafeDecimal(trigger.amount);
    left = left.sub(closed);
    return { ...trigger, invalid: false, qtyPercent: closed.div(total).mul(100).toFixed(2) };
  });
}

export const pairsOf = (takeProfits: readonly MarkedTrigger[], stopLosses: readonly MarkedTrigger[]): StopPair[] =>
  Array.from({ length: Math.max(takeProfits.length, stopLosses.length) }, (_, index) => ({
    id: `tp-sl-pair-${index}`,
    tpOrder: takeProfits[index],
    slOrder: stopLosses[index],
  }));

/** Stops of many positions, by the position's id. */
export const getPositionsTPSLPairMap = (triggers: readonly WireTrigger[]) => {
  const ids = new Set(triggers.map(({ trigger_position_id: id = '' }) => id));
  const own = (id: string) => triggers.filter(({ trigger_position_id = '' }) => trigger_position_id === id);
  return new Map([...ids].map((id) => [id, stopsAmong(own(id))]));
};
