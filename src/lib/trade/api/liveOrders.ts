import { combineLatest, filter, interval, map, merge, type Observable, startWith, switchMap, timer } from 'rxjs';
import { ErrorGenerate, UNREADABLE_ANSWER } from '@/lib/common/failure';
import { follow, followByReading, type Live } from '@/lib/common/follow';
import { changeMade, outcomeLost } from '@/lib/common/lostOutcome';
import { withChange } from '@/lib/common/merge';
import type { USDHistoryRecord } from '../dollarMoves';
import { convertToExchangeOrder } from '../orderModel/convertToExchangeOrder';
import type { ExchangeOrder } from '../orderModel/ExchangeOrder';
import type { SpotOrder, SpotOrderSource } from '../orderModel/spotOrders';
import { isOrderOpen } from '../orderStates';
import { TransferToSymbol, toSymbol } from '../symbolNames';
import type { DWRecord } from '../walletRecords';
import type { WireBotDetail } from '../wireBotAnswers';
import type { ExchangeOrderType } from '../wireOrderTypes';
import type { WireBotRecord } from '../wireRecords';
import type { AccountWebSocket } from './AccountWebSocket';
import type { BotName } from './botCalls';
import type { BotListQuery } from './botLists';
import { type DollarList, dollarHistory } from './dollarHistory';
import { type GridDetail, toGridDetail } from './gridOperations';
import { type SpotOrderQuery, spotOrders } from './spotOrders';
import type { TradeAPI } from './TradeAPI';

type Reloads = Observable<unknown>;

const gapsOf = (socket: AccountWebSocket) => merge(socket.getOpenObservable(), outcomeLost);

/** After a lost answer, lists count as out of date at once: users look there before they order again. */
const losses = outcomeLost;

const TEN_MINUTES = 600_000;

/**
 * Times after a change at which orders and bots are read (ms): the exchange may still be at work on it when they are
 * read first.
 */
const READS_AFTER_CHANGE = [0, 3000, 10_000, 30_000, 60_000];

const changesAtWork = () => changeMade.pipe(switchMap(() => merge(...READS_AFTER_CHANGE.map((time) => timer(time)))));

/**
 * Emits when bots may have changed without a message from the exchange: figures of the last 24 hours change with the
 * clock alone.
 */
const clockOfBots = () => merge(interval(TEN_MINUTES), changesAtWork());

interface Listed {
  id: string;
  originOrderData?: unknown;
}

interface ListRules<R> {
  idOf: (change: Partial<R>) => string | undefined;
  /** Whether a record belongs to the list, judged by the fields that the record has. */
  fits: (record: Partial<R>) => boolean;
}

function changeList<T extends Listed, R extends object>(
  list: readonly T[],
  change: Partial<R>,
  { idOf, fits }: ListRules<R>,
): [list: readonly T[], isEnough: boolean] {
  const id = idOf(change);
  const known = list.find((each) => each.id === id);
  if (!known) return [list, !fits(change)];
  const record = withChange(known.originOrderData as R, change);
  if (!fits(record)) return [list.filter((each) => each !== known), true];
  const changed = convertToExchangeOrder(record) as T | undefined;
  return changed ? [list.map((each) => (each === known ? changed : each)), true] : [list, false];
}

const saysTheSame = (one: Listed | undefined, other: Listed): one is Listed =>
  one !== undefined && JSON.stringify(one.originOrderData) === JSON.stringify(other.originOrderData);

/**
 * Lists each order once, though pages can shift while they are read. An unchanged order stays the same object, so that
 * its row needn't be drawn again.
 */
function keepKnown<T extends Listed>(orders: readonly T[], known: readonly T[] = []): readonly T[] {
  const before = new Map(known.map((order) => [order.id, order]));
  const fresh = new Map(orders.map((order) => [order.id, order]));
  return [...fresh.values()].map((order) => {
    const same = before.get(order.id);
    return saysTheSame(same, order) ? same : order;
  });
}

/** Whether a record belongs to the wanted pair. A coin name that the record lacks counts as the right one. */
const isPair = (wanted: { base?: string; quote?: string } = {}, base?: string | null, quote?: string | null): boolean =>
  (!wanted.base || !base || base === wanted.base) && (!wanted.quote || !quote || quote === wanted.quote);

const MOST_OPEN_ORDERS = 1000;

/** The user's open limit and market orders, of one pair or all, newest first. */
export function liveOpenOrders(
  socket: AccountWebSocket,
  { includeStrategy = false, ...pair }: Pick<SpotOrderQuery, 'base' | 'quote' | 'includeStrategy'> = {},
  reloads?: Reloads,
): Observable<Live<readonly SpotOrder[]>> {
  const query = { ...pair, limit: MOST_OPEN_ORDERS, includeStrategy };
  const rules: ListRules<SpotOrderSource> = {
    idOf: ({ id }) => id,
    fits({ status, symbol, base: ownBase, quote: ownQuote }) {
      const { base, quote } = TransferToSymbol(symbol ?? toSymbol(ownBase, ownQuote));
      return isOrderOpen(status) && isPair(pair, base, quote);
    },
  };
  return follow({
    name: 'open orders',
    read: (known) =>
      spotOrders.queryCustomOrderPage(query, true).pipe(map((orders) => keepKnown(orders.sort(newestFirst), known))),
    changes: socket.getExchangeOrderObservable(),
    apply: (list, change) => changeList(list, change, rules),
    gaps: merge(socket.getOpenObservable(), changesAtWork()),
    losses,
    reloads,
  });
}

/** The user's running bots, of some types or all, of one pair or all. */
export function liveBots(
  socket: AccountWebSocket,
  api: TradeAPI,
  { orderTypes, pair }: Pick<BotListQuery, 'orderTypes' | 'pair'> = {},
  reloads?: Reloads,
): Observable<Live<readonly ExchangeOrder[]>> {
  const rules: ListRules<WireBotRecord> = {
    idOf: ({ qv_order_id }) => qv_order_id,
    fits: ({ status, qv_order_type: type, base, quote }) =>
      isOrderOpen(status) && (!orderTypes || !type || orderTypes.includes(type)) && isPair(pair, base, quote),
  };
  return follow({
    name: 'running bots',
    read: (known) => api.queryRunningBots({ orderTypes, pair }).pipe(map((orders) => keepKnown(orders, known))),
    changes: socket.getBotOrderObservable(),
    apply: (list, change) => changeList(list, change, rules),
    gaps: merge(socket.getOpenObservable(), clockOfBots()),
    losses,
    reloads,
  });
}

const changesOf = (socket: AccountWebSocket, orderId: string) =>
  socket.getBotOrderObservable().pipe(filter(({ qv_order_id }) => qv_order_id === orderId));

/** Emits when there may be news of a bot: for lists that are read in pages. */
export const newsOfBot = (socket: AccountWebSocket, orderId: string): Observable<unknown> =>
  merge(changesOf(socket, orderId), gapsOf(socket), changesAtWork());

export type BotDetail = GridDetail & { gridOrder: ExchangeOrder };

function readable(detail: GridDetail): BotDetail {
  const { gridOrder } = detail;
  if (!gridOrder) throw ErrorGenerate.generateError(UNREADABLE_ANSWER, 'The bot has no order model');
  return { ...detail, gridOrder };
}

/** One bot, running or stopped. Changes show at once; the counts of its orders follow with the next read. */
export function liveBot(
  socket: AccountWebSocket,
  api: TradeAPI,
  { orderId, orderType }: BotName,
  reloads?: Reloads,
): Observable<Live<BotDetail>> {
  return follow({
    name: 'bot',
    read: (known) =>
      api.getQueryGridBasicInfoObservable(orderId, orderType).pipe(
        map(readable),
        map((detail) => (known && saysTheSame(known.gridOrder, detail.gridOrder) ? known : detail)),
      ),
    changes: changesOf(socket, orderId),
    apply(detail, change) {
      const record = withChange(detail.gridOrder.originOrderData as WireBotDetail, change);
      const { gridOrder, ...counts } = toGridDetail(record);
      return [gridOrder ? { ...counts, gridOrder } : detail, false];
    },
    gaps: merge(gapsOf(socket), clockOfBots()),
    reloads,
  });
}

/** Data of one bot that only a request brings, such as its orders or its history. Read again when the bot changes. */
export const liveOfBot = <T>(
  socket: AccountWebSocket,
  orderId: string,
  read: () => Observable<T>,
  reloads?: Reloads,
): Observable<Live<T>> =>
  followByReading({
    name: 'records of a bot',
    read,
    news: changesOf(socket, orderId),
    gaps: merge(gapsOf(socket), changesAtWork()),
    reloads,
  });

/** Figures that a service has worked out for all the user's bots of one type. Read again when one of them changes. */
export const liveOfBots = <T>(
  socket: AccountWebSocket,
  orderType: ExchangeOrderType,
  read: () => Observable<T>,
  reloads?: Reloads,
): Observable<Live<T>> => {
  // A change that names no type of bot may be about a bot of this `orderType`.
  const news = socket.getBotOrderObservable().pipe(filter(({ qv_order_type: type }) => !type || type === orderType));
  return followByReading({ name: 'figures of bots', read, news, gaps: gapsOf(socket), reloads });
};

/** The user's deposits or withdrawals of coins, newest first. */
export const liveCoinMoves = (
  socket: AccountWebSocket,
  api: TradeAPI,
  type: DWRecord['type'],
  reloads?: Reloads,
): Observable<Live<readonly DWRecord[]>> =>
  follow<readonly DWRecord[], DWRecord>({
    name: `${type} records`,
    read: () => api.fetchDepositWithdrawHistoryV2('', type),
    // Dollars have lists of their own.
    changes: socket.getDWObservable().pipe(filter((record) => record.type === type && record.currency !== 'USD')),
    apply: (list, change) => [[change, ...list.filter(({ id }) => id !== change.id)].sort(newestFirst), true],
    gaps: gapsOf(socket),
    reloads,
  });

/** One list of the user's deposits or withdrawals of US dollars, newest first. */
export const liveDollars = (
  socket: AccountWebSocket,
  channel: DollarList,
  reloads?: Reloads,
): Observable<Live<readonly USDHistoryRecord[]>> =>
  followByReading({
    name: `dollars ${channel}`,
    read: dollarHistory[channel],
    news: socket.getDWObservable().pipe(filter(({ currency }) => currency === 'USD')),
    gaps: gapsOf(socket),
    reloads,
  });

const DEPOSITS = ['card_deposit', 'wire_deposit', 'stripe_deposit', 'ach_deposit', 'apple_pay'] as const;
/**
 * Longest wait for all lists, in milliseconds: lists that appear one after the other would move under the user's
 * finger.
 */
const MOST_PATIENCE = 2000;

export interface AllDeposits {
  /** Deposits, newest first. */
  moves: readonly USDHistoryRecord[];
  /** Lists whose service can't answer right now. */
  missing: readonly DollarList[];
}

function allDeposits(lists: readonly Live<readonly USDHistoryRecord[]>[]): Live<AllDeposits> {
  const isReloading = lists.some((list) => list.isReloading);
  if (!lists.some(({ data }) => data)) return { failure: lists.find(({ failure }) => failure)?.failure, isReloading };
  const moves = lists.flatMap(({ data = [] }) => data).sort((a, b) => (b.time ?? 0) - (a.time ?? 0));
  return { data: { moves, missing: DEPOSITS.filter((_, place) => !lists[place]?.data) }, isReloading };
}

/** The user's deposits of US dollars from all services. A service that is down hides only its own deposits. */
export function liveDeposits(socket: AccountWebSocket, reloads?: Reloads): Observable<Live<AllDeposits>> {
  const unknown: Live<readonly USDHistoryRecord[]> = { isReloading: false };
  const lists = DEPOSITS.map((channel) => liveDollars(socket, channel, reloads).pipe(startWith(unknown)));
  const isLate = timer(MOST_PATIENCE).pipe(
    map(() => true),
    startWith(false),
  );
  return combineLatest([combineLatest(lists), isLate]).pipe(
    filter(([all, hasWaited]) => hasWaited || all.every(({ data, failure }) => data ?? failure)),
    map(([all]) => allDeposits(all)),
  );
}

const newestFirst = (a: { timestamp: number }, b: { timestamp: number }): number => b.timestamp - a.timestamp;
