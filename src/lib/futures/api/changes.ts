import { filter, map, type Observable, switchMap } from 'rxjs';
import { getTradeDependencyInstance } from '@/lib/common/dependency';
import type { AccountFrame } from '@/lib/trade/api/AccountWebSocket';
import { TransferToSymbol } from '@/lib/trade/symbolNames';
import { DataType } from '@/lib/trade/wireAccountChannels';
import type { FutureMarginType, OrderPositionMode } from '../wireFutures';
import type { WireFuturesOrder, WireTrigger } from '../wireFuturesRecords';

/** What the exchange tells the signed-in user, from the subscription on. */
export const getAccountWebSocket = (): Observable<AccountFrame> =>
  getTradeDependencyInstance()
    .getAccountWebSocket()
    .pipe(switchMap((socket) => socket.getAllDataObservable()));

/** Speaks at each new connection: what happened before it was told to nobody. */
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

/** Coins and contracts are told on one channel, and a change may leave out what it is about. */
export const getFuturesOrderChanges = () =>
  ofChannel<Partial<WireFuturesOrder>>(DataType.exchangeOrder).pipe(
    filter(({ symbol }) => !symbol || TransferToSymbol(symbol).base.endsWith('.PERP')),
  );

/** Orders that a line on the chart sets off are told among the bots. */
export const getTrendOrderChanges = () =>
  ofChannel<{ qv_order_type?: string; qv_order_id: string; status: string; qv_order_data?: object }>(
    DataType.botOrder,
  ).pipe(filter(({ qv_order_type }) => qv_order_type === 'draw_line_order'));
