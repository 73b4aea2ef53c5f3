import type { WebSocket } from 'ws';
import { servicePath } from '@/lib/common/wireHosts';
import { DataType } from '@/lib/trade/wireAccountChannels';
import { attempt } from '../attempt';
import type { Exchange } from '../exchange';
import { isRecord } from '../fields';
import { readJson } from '../receive';
import type { Service } from '../service';
import type { Bot } from '../trading/bots/Bot';
import { tradingOf } from '../trading/current';
import type { Order } from '../trading/orders';
import { spotOrderRecord } from '../trading/records';
import { type BalanceRow, pocketOf, type Trading } from '../trading/trading';
import { spotRecord } from './futuresSpot';

const NOT_SIGNED_IN = 4001;

const connections = new WeakMap<Exchange, Map<string, Set<WebSocket>>>();

type Fields = Readonly<Record<string, unknown>>;

/** Sends a frame to all connections of a user. */
export function tellUser(exchange: Exchange, userId: string, channel: DataType, data: unknown): void {
  const frame = JSON.stringify({ channel, data });
  for (const socket of connections.get(exchange)?.get(userId) ?? []) socket.send(frame);
}

/** Websocket with a user's own events: every change of an order, a bot or a balance. All balances come first. */
export const accountSocket: Service = (_routes, exchange) => {
  const sockets = new Map<string, Set<WebSocket>>();
  connections.set(exchange, sockets);
  /** Number of times that each user has connected. */
  const openings = new Map<string, number>();
  const watch = () => watchTrading(exchange, tradingOf(exchange), openings);
  watch();
  exchange.onReset(watch);

  exchange.sockets.serve(`${servicePath('accountWebSocketHost')}/user`, (socket, { tk = '' }) => {
    const account = exchange.signIns.accountOf(tk);
    if (!account) {
      socket.close(NOT_SIGNED_IN, 'The access token is missing or no longer valid');
      return;
    }
    const { userId } = account;
    const own = sockets.get(userId) ?? new Set();
    sockets.set(userId, own.add(socket));
    openings.set(userId, (openings.get(userId) ?? 0) + 1);
    socket.on('close', () => own.delete(socket));
    socket.on('message', (message) => {
      const frame = readJson(String(message));
      if (!isRecord(frame) || frame.action !== 'heartbeat') return;
      socket.send(JSON.stringify({ channel: DataType.pong, data: frame.data }));
    });
    const balance = tradingOf(exchange).balances(userId).map(balanceRecord);
    socket.send(JSON.stringify({ channel: DataType.balance, data: { balance } }));
  });
};

/**
 * Tells users of changes in their account. Changes that happen at the same time are sent together, with each order and
 * bot in its latest state: first the whole record, later only its id and the fields that have changed. After a new
 * connection the whole record is sent again.
 */
function watchTrading(exchange: Exchange, trading: Trading, openings: ReadonlyMap<string, number>): void {
  const orders = new Set<Order>();
  const bots = new Set<Bot>();
  const coins = new Map<string, Set<string>>();
  const told = new WeakMap<Order | Bot, { to: number; record: Fields }>();
  let waiting = false;
  const tell = (thing: Order | Bot, userId: string, channel: DataType, id: string, record: Fields) => {
    const to = openings.get(userId) ?? 0;
    const known = told.get(thing);
    told.set(thing, { to, record });
    const news = known?.to === to ? newsOf(known.record, record) : record;
    tellUser(exchange, userId, channel, { [id]: record[id], ...news });
  };
  const isConnected = (userId: string) => (connections.get(exchange)?.get(userId)?.size ?? 0) > 0;
  const flush = () => {
    waiting = false;
    for (const order of orders) tell(order, order.userId, DataType.exchangeOrder, 'id', { ...recordOf(order) });
    for (const bot of bots) tell(bot, bot.origin.userId, DataType.botOrder, 'qv_order_id', { ...bot.record() });
    for (const [userId, changed] of coins) {
      const balance = [...changed].map((coin) => balanceRecord(trading.balance(userId, coin)));
      tellUser(exchange, userId, DataType.balance, { balance });
    }
    for (const changes of [orders, bots, coins]) changes.clear();
  };
  const tellLater = () => {
    if (waiting) return;
    waiting = true;
    queueMicrotask(() => attempt('Telling users of changes', flush));
  };
  trading.listeners.add({
    order(order) {
      // A bot's record tells what its orders do.
      if (order.bot || !isConnected(order.userId)) return;
      orders.add(order);
      tellLater();
    },
    bot(bot) {
      if (!isConnected(bot.origin.userId)) return;
      bots.add(bot);
      tellLater();
    },
    balance(userId, coin) {
      if (!isConnected(userId)) return;
      const changed = coins.get(userId) ?? new Set();
      coins.set(userId, changed.add(coin));
      tellLater();
    },
  });
}

const recordOf = (order: Order) =>
  order.account === pocketOf(order.userId, 'futures') ? spotRecord(order) : spotOrderRecord(order);

/** A balance whose amounts travel as numbers. */
function balanceRecord({ coin, free, frozen }: BalanceRow) {
  return { coin, free: free.toNumber(), frozen: frozen.toNumber() };
}

/** Fields that have changed, also within nested records. A field that is gone is null. */
function newsOf(before: Fields, now: Fields): Fields {
  const names = new Set([...Object.keys(before), ...Object.keys(now)]);
  return Object.fromEntries(
    [...names].flatMap((name) => {
      const [old, value = null] = [before[name], now[name]];
      if (JSON.stringify(old ?? null) === JSON.stringify(value)) return [];
      return [[name, isRecord(old) && isRecord(value) ? newsOf(old, value) : value]];
    }),
  );
}
