import { useMemo } from 'react';
import type { DecimalInput } from '@/lib/common/SafeDecimal';
import { useOfFuturesUser } from '../useOfFuturesUser';
import type { WireTrigger } from '../wireFuturesRecords';
import { batchCancelTriggerOrder } from './cancelTriggers';
import { openTriggersOf } from './openTriggers';
import { pairsOf, setTPSLOrdersInvalidState, stopsAmong } from './positionStops';
import type { KnownTrack } from './trailingClose';

/** Open triggers of a position or an order. While `loading`, the list is empty because there is no answer yet. */
function useTriggersOf(name: 'trigger_position_id' | 'trigger_order_id', id: string | undefined, isActive = true) {
  const live = useOfFuturesUser('triggers', (user) => user.part(openTriggersOf), isActive && !!id);
  const all = live?.data;
  const triggers = useMemo(() => all?.filter((trigger) => trigger[name] === id) ?? NONE, [all, name, id]);
  return { triggers, loading: all === undefined, failure: live?.failure };
}

const NONE: readonly WireTrigger[] = [];

/** Stops of a position. */
export function usePositionAssociateTPSLOrder(positionId: string | undefined, isActive?: boolean) {
  const { triggers, loading, failure } = useTriggersOf('trigger_position_id', positionId, isActive);
  return useMemo(() => ({ ...stopsAmong(triggers), loading, failure }), [triggers, loading, failure]);
}

/** Trigger that closes a position once the price has turned; "unknown" until the triggers are read. */
export function useTrackOrderWithPositionId(positionId: string | undefined, isActive = false): KnownTrack {
  const { trackOrder, loading } = usePositionAssociateTPSLOrder(positionId, isActive);
  return loading ? 'unknown' : trackOrder;
}

/** Stops of an open order. */
export function useTPSLByOrderId(orderId: string | undefined, isActive?: boolean) {
  const { triggers, loading } = useTriggersOf('trigger_order_id', orderId, isActive);
  return useMemo(() => {
    const { tpOrder, slOrder } = stopsAmong(triggers);
    return { tpOrder, slOrder, loading };
  }, [triggers, loading]);
}

interface StopsOfPosition {
  positionId: string;
  positionQty: DecimalInput;
}

/** Stops of a position in pairs of a take-profit and a stop-loss, each with the part of the position that it closes. */
export function usePositionTPSLPairs({ positionId, positionQty }: StopsOfPosition) {
  const stops = usePositionAssociateTPSLOrder(positionId);
  return useMemo(() => {
    const allTpOrders = setTPSLOrdersInvalidState(positionQty, stops.allTpOrders);
    const allSlOrders = setTPSLOrdersInvalidState(positionQty, stops.allSlOrders);
    const all = [...allTpOrders, ...allSlOrders];
    return {
      ...stops,
      allTpOrders,
      allSlOrders,
      pairOrders: pairsOf(allTpOrders, allSlOrders),
      showDeleteAll: all.length > 0,
      cancelAllOrders: () => batchCancelTriggerOrder(all),
    };
  }, [stops, positionQty]);
}
