/*
 * Cancels triggers by giving `batch` a delete request to make from a trigger's id and symbol.
 */
import type { Observable } from 'rxjs';
import { FuturesApi } from '../api/futuresApi';
import { type BatchOutcome, batch } from '../batch';
import type { WireTrigger } from '../wireFuturesRecords';

/**
 * Only what the request needs, so fuller records such as `WireTrigger` fit too.
 */
type Cancelled = Pick<WireTrigger, 'trigger_id' | 'symbol'>;

/** Cancels triggers, ten at most. */
export const batchCancelTriggerOrder = <T extends Cancelled>(triggers: readonly T[]): Observable<BatchOutcome<T>> =>
  batch(triggers, ({ trigger_id: triggerId, symbol }) => FuturesApi.deleteTriggerOrder({ triggerId, symbol }));
