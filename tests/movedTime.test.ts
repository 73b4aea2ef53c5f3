/*
 * Checks that live lists of orders and bots keep up when the sandbox clock leaps ahead while they
 * are being watched. Both streams hang on one account socket, opened before the leap and used on
 * after it. A new order must then show up in one list, and the other must come to match a fresh
 * query.
 */
import { filter, firstValueFrom, Subscription } from 'rxjs';
import { shareLatest } from '@/lib/common/polling';
import { AccountWebSocket } from '@/lib/trade/api/AccountWebSocket';
import { liveBots, liveOpenOrders } from '@/lib/trade/api/liveOrders';
import { createTradeAPI } from '@/lib/trade/api/TradeAPI';
import { ExchangeID } from '@/lib/trade/wireExchangeIds';
import { type Sandbox, startSandbox } from '../sandbox/server';
import { command } from '../sandbox/testClient';
import { useSandbox } from './sandboxApp';

const api = createTradeAPI({ market: ExchangeID.VURUDUZ2, cloudKeyId: 'key' });
const socket = new AccountWebSocket();
/**
 * Collects both live subscriptions, so that they end before the socket and the sandbox close.
 */
const watching = new Subscription();

let sandbox: Sandbox;
beforeAll(async () => {
  sandbox = await startSandbox({ quiet: true });
});
afterAll(() => {
  watching.unsubscribe();
  socket.close();
  return sandbox.close();
});

it('days pass at the exchange while the app is open: its orders and bots go on', async () => {
  const { email } = await useSandbox(sandbox, { USDT: '10000' });
  await command(sandbox, 'bots', { account: email, running: 1, days: 1 });
  socket.open(ExchangeID.VURUDUZ2);
  const orders = liveOpenOrders(socket).pipe(shareLatest());
  const bots = liveBots(socket, api).pipe(shareLatest());
  // Subscribed before the leap and kept until the end, so the streams live through it. The waits
  // further down join these streams instead of starting new ones.
  watching.add(orders.subscribe());
  watching.add(bots.subscribe());

  // Twenty days of 86,400,000 ms in one step.
  await command(sandbox, 'clock', { advanceMs: 20 * 86_400_000 });
  const limit = { base: 'BTC', quote: 'USDT', type: 'limit', side: 'buy', price: '5000', amount: '0.01' } as const;
  const { orderId } = await firstValueFrom(api.createOrderObservable({ customParam: limit }));
  // The order is made after the leap, so finding it proves that the stream still gets news. A list
  // that hasn't loaded counts as empty.
  await firstValueFrom(orders.pipe(filter(({ data = [] }) => data.some(({ id }) => id === orderId))));
  const [bot] = (await firstValueFrom(api.queryAllBotOrdersV4({ status: 'running' }))).orders;
  // Compares by content, since the live bot and the queried one are separate objects.
  const sameBot = ({ data = [] }: { data?: readonly { originOrderData?: unknown }[] }) =>
    JSON.stringify(data[0]?.originOrderData) === JSON.stringify(bot?.originOrderData);
  await firstValueFrom(bots.pipe(filter(sameBot)));
});
