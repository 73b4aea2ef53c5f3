import { filter, map, type Observable } from 'rxjs';
import { isRecord } from '@/lib/common/isRecord';
import type { DataType } from '../wireAccountChannels';
import type { AccountWebSocket } from './AccountWebSocket';

/**
 * What the exchange tells of the user's orders or bots: records with all fields or some, even without their type. Only
 * together with the known record do they say how an order stands.
 */
export const accountChanges = <R extends object>(
  socket: AccountWebSocket,
  channel: typeof DataType.exchangeOrder | typeof DataType.botOrder,
): Observable<Partial<R>> =>
  socket.getAllDataObservable().pipe(
    filter((frame) => frame.channel === channel && isRecord(frame.data)),
    map(({ data }) => data as Partial<R>),
  );
