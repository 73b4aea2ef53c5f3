import { filter, map, type Observable, switchMap } from 'rxjs';
import { getTradeDependencyInstance } from '@/lib/common/dependency';
import type { AccountFrame } from '@/lib/trade/api/AccountWebSocket';
import { TransferToSymbol } from '@/lib/trade/symbolNames';
import { DataType } from '@/lib/trade/wireAccountChannels';
import type { FutureMarginType, OrderPositionMode } from '../wireFutures';
import type { WireFuturesOrder, WireTrigger } from '../wireFuturesRecords';

/** Messages of the exchange to the signed-in user, from the subscription on. */
export const getAccountWebSocket = (): Observable<AccountFrame> =>
  getTradeDependencyInstance()
    .getAccountWebSocket()
    .pipe(switchMap((socket) => socket.getAllDataObservable()));

/** Emits at each new connection of the account websocket: changes from before it were missed. */
export const getAccountOpens = (): Observable<void> =>
  getTradeDependencyInstance()
    .getAccountWebSocket()
    .pipe(switchMap((socket) => socket.getOpenObservable()));

const ofChannel = <T>(wanted: DataType): Observable<T> =>
  getAccountWebSocket().pipe(
    filter(({ channel }) => channel === wanted),
    map(({ data }) => data as T),
  );

export const getLeverageChangeWsObservable = (): Observable<{ symbol: string; leverage: number }> =>
  ofChannel<{ symbol: string; leverage: string }>(DataType.leverage).pipe(
    map(({ symbol, leverage }) => ({ symbol, leverage: Number(leverage) })),
  );

export const getIsolatedModeChangeWsObservable = () =>
  ofChannel<{ symbol: string; isolated_mode: FutureMarginType }>(DataType.isolated_mode);

export const getPositionModeChangeWsObservable = () =>
  ofChannel<{ position_mode: OrderPositionMode }>(DataType.position_mode).pipe(map((data) => data.position_mode));

export const getTriggerOrderChangeWsObservable = () => ofChannel<Partial<WireTrigger>>(DataType.zorvik_trigger);

/** Changes of orders for contracts. Orders for coins come on the same channel, and a change may leave out its pair. */
export const getFuturesOrderChanges = () =>
  ofChannel<Partial<WireFuturesOrder>>(DataType.exchangeOrder).pipe(
    filter(({ symbol }) => !symbol || TransferToSymbol(symbol).base.endsWith('.PERP')),
  );

/** Changes of orders that a line on the chart sets off. They come on the channel of the bots. */
export const getTrendOrderChanges = () =>
  ofChannel<{ qv_order_type?: string; qv_order_id: string; status: string; qv_order_data?: object }>(
    DataType.botOrder,
  ).pipe(filter(({ qv_order_type }) => qv_order_type === 'draw_line_order'));
