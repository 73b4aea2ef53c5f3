/*
 * Drives one sandbox server as a client would, by HTTP calls and WebSocket streams, and compares
 * the answers with the frames that arrive. Commands hold a market at a chosen price or advance the
 * server's clock, so fills and delays happen when a test wants them. The tests share the server,
 * so a reset precedes each one and its sockets are dropped afterwards. Within a test the steps
 * build on one another, and their order matters.
 */
import { WebSocket } from 'ws';
import { type Sandbox, startSandbox } from '../server';
import { bearer, call, command, send, spotCaller } from '../testClient';

type Frame = { channel: string; data: never };

const SPOT = '/apis/sapi/v1';
const BOTS = '/strategy/v1.8/orders';
const ANN = { email: 'ann@zorvik.test', password: 'abcdefg1', balances: { USDT: '50000', BTC: '2' } };

let sandbox: Sandbox;
const sockets: WebSocket[] = [];
beforeAll(async () => {
  sandbox = await startSandbox({ quiet: true });
});
// The arrow returns the promise, so the runner waits for the reset. Two tests create the same user
// and count on a fresh start.
beforeEach(() => command(sandbox, 'reset'));
afterEach(() => {
  // `splice(0)` empties the list as it hands the sockets over, so none is terminated again after a
  // later test.
  for (const socket of sockets.splice(0)) socket.terminate();
});
afterAll(() => sandbox.close());

const totals = async () => JSON.parse(await send(sandbox, '/sandbox/totals', { method: 'GET' }));
const hold = (symbol: string, price: string) => command(sandbox, 'prices', { symbol, price });

/**
 * Opens a connection that keeps its frames. `next` returns the first one, old or new, that fits, and drops those
 * before.
 */
async function connect(path: string) {
  const socket = new WebSocket(sandbox.url.replace('http', 'ws') + path);
  sockets.push(socket);
  const frames: Frame[] = [];
  // Does nothing until `next` waits. It holds one waiter, so calls of `next` on a connection must
  // not overlap: the later would replace the earlier one's callback.
  let wake = () => {};
  socket.on('message', (text) => {
    frames.push(JSON.parse(String(text)));
    wake();
  });
  await new Promise((resolve) => socket.on('open', resolve));
  return {
    send: (frame: unknown) => socket.send(typeof frame === 'string' ? frame : JSON.stringify(frame)),
    subscribe: (channel: string, data: unknown[]) =>
      socket.send(JSON.stringify({ action: 'subscribe', channel, data })),
    // biome-ignore lint/suspicious/noExplicitAny: frames have many shapes
    async next(channel: string, fits: (data: any) => boolean = () => true): Promise<any> {
      for (;;) {
        // Frames that don't fit are used up, so tests must ask in the order of arrival. Once the
        // queue is empty, `wake` is set in the same turn, and no message can slip in between.
        for (let frame = frames.shift(); frame; frame = frames.shift()) {
          if (frame.channel === channel && fits(frame.data)) return frame.data;
        }
        await new Promise<void>((resolve) => {
          wake = resolve;
        });
      }
    },
  };
}

test('market data: a full first frame on each channel, then what changes; nonsense is skipped', async () => {
  await hold('BTC/USDT', '60000');
  const stream = await connect('/stream/v2');
  const pair = { market: 'zorvik.v2', base: 'BTC', quote: 'USDT' };
  stream.send('no frame');
  stream.subscribe('no channel', [pair]);
  stream.send({ action: 'heartbeat', channel: 'ping', data: { client_ts: 17 } });
  expect(await stream.next('pong')).toEqual({ client_ts: 17 });

  stream.subscribe('tickers.price', [{ market: 'zorvik.v2', base: '', quote: '' }]);
  const all = await stream.next('tickers.price');
  expect(all.length).toBeGreaterThan(60);
  // The unknown base gets no entry, hence one ticker for two pairs. The length test skips full
  // lists still queued from the subscription before.
  stream.subscribe('tickers.price', [pair, { ...pair, base: 'NO' }]);
  const own = await stream.next('tickers.price', ({ length }) => length === 1);
  expect(own).toMatchObject([{ e: 'zorvik.v2', b: 'BTC', q: 'USDT', p: '60000.00' }]);

  // Two views of one book: three levels ungrouped, and two levels in steps of 100. Around 60000
  // the latter has bids at 59900 and 59800 and asks at 60100 and 60200.
  const precisions = [{ limit: 3 }, { precision: '100', limit: 2 }];
  stream.subscribe('order.book.grouped', [{ ...pair, precisions }]);
  const [fine, rough] = await stream.next('order.book.grouped');
  expect(fine).toMatchObject({ e: 'zorvik.v2', b: 'BTC', q: 'USDT', l: 3 });
  expect(fine).not.toHaveProperty('p');
  expect([fine.d, fine.a].map((side) => side.length)).toEqual([3, 3]);
  expect(Number(fine.d[0][0])).toBeLessThan(Number(fine.a[0][0]));
  expect(rough).toMatchObject({ p: '100', l: 2 });
  const prices = [rough.d, rough.a].map((side) => side.map(([price]: [string]) => price));
  expect(prices).toEqual([
    ['59900.00', '59800.00'],
    ['60100.00', '60200.00'],
  ]);

  stream.subscribe('kline', [{ ...pair, interval: '1h' }]);
  expect(await stream.next('kline')).toMatchObject([{ b: 'BTC', i: '1h', c: '60000.00' }]);
  stream.subscribe('trades.history', [{ ...pair, base: 'ETH' }]);
  const trades = await stream.next('trades.history');
  expect(trades).toHaveLength(50);
  // `sort` works in place, so either side maps an array of its own; an array compared with itself
  // would pass in whatever order.
  expect(trades.map(({ t }: { t: number }) => t)).toEqual(trades.map(({ t }: { t: number }) => t).sort());

  await hold('BTC/USDT', '61000.5');
  expect(await stream.next('tickers.price', ([{ p }]) => p !== '60000.00')).toMatchObject([
    { b: 'BTC', p: '61000.50' },
  ]);
});

test('orders by hand: placed, told, listed in pages and canceled, with every balance accounted for', async () => {
  const { accessToken } = await command(sandbox, 'accounts', ANN);
  // Taken once Ann's balances exist. Fills and fees may move coins between owners, but the sums at
  // the end must equal these.
  const before = await totals();
  const spot = await spotCaller(sandbox, accessToken);
  const account = await connect(`/user?tk=${accessToken}&exchange=zorvik.v2`);
  expect((await account.next('balance')).balance).toContainEqual({ coin: 'USDT', free: 50000, frozen: 0 });

  await hold('BTC/USDT', '60000');
  const order = { exchange: 'zorvik.v2', base: 'BTC', quote: 'USDT', symbol: 'BTC/USDT', side: 'buy', type: 'limit' };
  const place = async (price: string) =>
    (await spot('POST', `${SPOT}/order/`, { ...order, price, amount: '0.1' })).data;
  const [low, high] = [await place('50000'), await place('59000')];
  expect(await account.next('zorvik_order', ({ id }) => id === high.id)).toMatchObject({ status: 'open', filled: '0' });
  // Both orders freeze their cost: 0.1 × 50000 + 0.1 × 59000 = 10900, which leaves 50000 − 10900 =
  // 39100 free.
  expect(await account.next('balance')).toEqual({ balance: [{ coin: 'USDT', free: 39100, frozen: 10900 }] });

  // 58000 lies between the two limits, so the order at 59000 fills and the one at 50000 stays
  // open. It fills at its own price, 0.1 × 59000 = 5900, and the fee is 0.1 × 0.0005 = 0.00005
  // BTC.
  await hold('BTC/USDT', '58000');
  // The frame has only what is new.
  expect(await account.next('zorvik_order')).toEqual({
    id: high.id,
    last_trade_timestamp: expect.any(Number),
    status: 'closed',
    filled: '0.1',
    remaining: '0',
    cost: '5900',
    average: '59000',
    fee: { cost: '0.00005' },
  });
  const ids = async (path: string) => (await spot('GET', SPOT + path)).data.map(({ id }: { id: string }) => id);
  expect(await ids('/open_orders/?symbol=BTC/USDT')).toEqual([low.id]);
  expect(await ids(`/closed_orders/?limit=1&from_id=${high.id}&direct=prev`)).toEqual([high.id]);
  expect(await ids('/all_orders/?state=FILLED%2CCANCELED')).toEqual([high.id]);
  expect(await ids('/all_orders/?limit=20')).toEqual([high.id, low.id]);

  expect(await spot('DELETE', `${SPOT}/order/${low.id}/?symbol=BTC/USDT`)).toMatchObject({ code: 0 });
  expect(await account.next('zorvik_order')).toMatchObject({ id: low.id, status: 'canceled' });
  const market = { ...order, type: 'market', amount: null };
  expect(await spot('POST', `${SPOT}/order/`, { ...market, spending: '90000' })).toMatchObject({ code: -20002 });
  // Both orders exceed Ann's balance too, yet the message expected is about the maximum, so the
  // size has to be checked before the funds.
  for (const large of [
    { ...market, spending: '1000001' },
    { ...order, price: '50000', amount: '156' },
  ]) {
    expect(await spot('POST', `${SPOT}/order/`, large)).toMatchObject({ message: expect.stringMatching('at most') });
  }
  expect(await spot('POST', `${SPOT}/order/`, { ...market, spending: '1000' })).toMatchObject({
    data: { status: 'closed', type: 'market', fee: { currency: 'BTC' } },
  });
  // The limit is above the held 58000, so the order fills at once and pays as taker: 0.01 × 0.001
  // = 0.00001 BTC.
  expect(await spot('POST', `${SPOT}/order/`, { ...order, price: '70000', amount: '0.01' })).toMatchObject({
    data: { status: 'closed', type: 'limit', fee: { type: 'taker', rate: '0.001', cost: '0.00001' } },
  });
  expect(await totals()).toEqual(before);
});

test('a grid bot over its services: created, told at each step, asked about, and closed', async () => {
  const { accessToken, userId } = await command(sandbox, 'accounts', ANN);
  const headers = bearer(accessToken);
  const get = async (path: string) => (await call(sandbox, path, { method: 'GET', headers })).data;
  const post = (path: string, body: unknown) => call(sandbox, path, { body, headers });
  const account = await connect(`/user?tk=${accessToken}`);
  await hold('BTC/USDT', '60000');
  // Thirteen rows from 54000 to 66000 lie 12000 / 12 = 1000 apart. The counts and prices expected
  // below follow from this and from the opening price of 60000.
  const request = {
    base: 'BTC',
    quote: 'USDT',
    type: 'grid_v4',
    top: '66000',
    bottom: '54000',
    row: 13,
    grid_type: 'arithmetic',
    earn_coin: 'USDT',
    trend: 'long',
    base_total_investment: '0',
    quote_total_investment: '5000',
    loss_stop: '',
    profit_stop: '',
    condition: '',
    open_price: '60000',
    leverage: '1',
    extra_margin: '',
  };
  expect(await post(`${BOTS}/unheard_of/`, request)).toMatchObject({ code: -99004 });
  expect(await post(`${BOTS}/grid_v4/`, { ...request, quote_total_investment: '20' })).toMatchObject({ code: -99003 });
  const { data: bot } = await post(`${BOTS}/grid_v4/`, request);
  expect(bot).toMatchObject({ user_id: userId, status: 'open', qv_order_data: { status: 'prepare', top: '66000' } });
  await command(sandbox, 'clock', { advanceMs: 3000 });
  await account.next('qv_order', ({ qv_order_data }) => qv_order_data?.status === 'running');

  const path = `${BOTS}/grid_v4/${bot.qv_order_id}`;
  // The fall fills the buys at 59000 and 58000, which are followed by sells at 60000 and 59000;
  // the rise fills those two and the sell at 61000. Five fills bring five new orders, so 12 + 5 =
  // 17 were placed and 12 are open.
  for (const price of ['57900', '61100']) await hold('BTC/USDT', price);
  expect(await get(`${path}/`)).toMatchObject({ exchange_open_orders_count: 12, placed_exchange_order_count: 17 });
  expect(await get(`${path}/open_exchange_orders/`)).toHaveLength(12);
  // With two to a page, the three pairs need a second page, whose empty token marks the end.
  const pairs = `/trading_bot_api/v1/grid_v4/${bot.qv_order_id}/paired_exchange_orders/?only_paired=true&limit=2`;
  const first = await get(pairs);
  const rest = await get(`${pairs}&page_token=${first.next_page_token}`);
  const sold = [...first.results, ...rest.results].map(({ sell }) => sell.price);
  expect({ sold, next: rest.next_page_token }).toEqual({ sold: ['61000', '60000', '59000'], next: '' });
  expect((await get(`${path}/history_chart/`)).results.at(-1)).toMatchObject({ investment: '5000' });
  expect((await get(`${BOTS}/v2/?status=running&qv_order_types=grid_v4,ig`)).results).toHaveLength(1);

  const [{ max_amount: amount }] = await get(`${BOTS}/statistical/extractable_profit/`);
  const earned = async () => (await get('/strategy/v1.8/assets/today')).bot_assets[0].profit_today;
  // Read before the transfer, because taking profit out of the bot must not lower what it earned
  // today.
  const before = await earned();
  expect(await post(`${path}/transfer/`, { type: 'profit', direction: 'out', amount, coin: 'USDT' })).toMatchObject({
    data: { status: 'pending' },
  });
  expect(await earned()).toBe(before);
  await command(sandbox, 'clock', { advanceMs: 5000 });
  expect((await get(`${path}/transfer/`)).results).toMatchObject([{ status: 'success', amount }]);

  expect(await post(`${path}/cancel/`, { qv_order_id: bot.qv_order_id, convert_into_earn_coin: true })).toMatchObject({
    code: 0,
  });
  expect(await post(`${path}/cancel/`, {})).toMatchObject({ code: -8 });
  await command(sandbox, 'clock', { advanceMs: 3000 });
  await account.next('qv_order', ({ status }) => status === 'canceled');
  const { trade } = await get('/apis/wapi/v1/full_balance/');
  // The bot's BTC was converted, so Ann has her own 2 BTC again, no USDT is tied up, and the gain
  // of the grid shows in USDT.
  expect(trade.currencies).toMatchObject({ BTC: { total: '2' }, USDT: { used: '0' } });
  expect(Number(trade.currencies.USDT.free)).toBeGreaterThan(50_000);
});
