/*
 * Runs the trade API against a fake server and checks both directions: which request a call sends,
 * and what its answer or failure becomes. Most tests install a trader, put up a `TestServer` with
 * a fixed answer, subscribe to a call and compare the outcome with the recorded requests. Much of
 * it guards money: an order goes out once, an order below the market's limits doesn't go out, and
 * a lost answer is kept apart from a refusal. A server made later in a test answers the calls that
 * follow it.
 */
import { firstValueFrom, map, type Observable, of } from 'rxjs';
import { isOutcomeUnknown } from '@/lib/common/failure';
import { outcomeLost } from '@/lib/common/lostOutcome';
import { type TestAnswer, TestServer } from '@/lib/common/testing';
import { ManualOrderStatus } from '../vocabulary';
import type { OrderCheckFailure } from './orderChecks';
import type { CreateOrderRequest } from './orderRequest';
import { createTradeAPI } from './TradeAPI';
import { installTrader } from './testing';

/**
 * Made while the module loads and shared by the tests, whereas the trader is installed anew before
 * each of them.
 */
const api = createTradeAPI({ market: 'zorvik.v2', cloudKeyId: 'key-7' });
/**
 * Worth 0.1 × 100 = 10 in the quote coin, above the least cost of 5, so it passes the checks
 * unless a test lowers a figure.
 */
const ORDER = { base: 'BTC', quote: 'USDT', side: 'buy', type: 'limit', price: '100', amount: '0.1' } as const;
const placed: TestAnswer = { body: { code: 0, data: { id: '17', qv_order_id: 'b9' } } };

/**
 * Turns a failure into an ordinary value, so that one `expect` can look at either result. A stream
 * that ends without a value also comes back as a failure here.
 */
const outcomeOf = (stream: Observable<unknown>) => firstValueFrom(stream).catch((failure: unknown) => failure);
/**
 * Cuts off the start of the host and everything from `client_id` on. A parameter that came after
 * `client_id` would drop out of the comparison unnoticed.
 */
const pathOf = (server: TestServer) =>
  server
    .urlOf()
    .replace(/^https:\/\/api/, '')
    .replace(/[?&]client_id=.*/, '');

beforeEach(() => installTrader());

// Bodies are compared with `toMatchObject`, so fields that aren't listed may differ. The figures
// of the first case are numbers on purpose: 1e-8 has to go out as "0.00000001", without an
// exponent. The last two cases show both sources of a bot's path: the type in its record, and
// `orderType` where the record has none.
it.each<[string, CreateOrderRequest, string, object]>([
  [
    'limit order',
    { customParam: { ...ORDER, price: 1e-8, amount: 1_000_000_000 }, note: 'mine' },
    '/zorvikSpotApiHost/order/',
    { price: '0.00000001', amount: '1000000000', note: 'mine', symbol: 'BTC/USDT', exchange: 'zorvik.v2' },
  ],
  [
    'market buy',
    { marketParam: { base: 'BTC', quote: 'USDT', side: 'buy', type: 'market', spending: '150' } },
    '/zorvikSpotApiHost/order/',
    { spending: '150', amount: null, side: 'buy' },
  ],
  [
    'bot',
    { bot: { type: 'grid_v4', base: 'BTC', top: '2' }, copyType: 'ai', copyFrom: '3', ignore_state: true },
    '/TRADE_HOST/orders/grid_v4/',
    { top: '2', copy_type: 'ai', copy_from: '3', ignore_state: true, key_id: 'key-7' },
  ],
  [
    'bot whose record names no type',
    { orderType: 'twap', bot: { side: 'buy' } },
    '/TRADE_HOST/orders/twap/',
    { side: 'buy', exchange: 'zorvik.v2' },
  ],
])('sends a new %s as its service wants it', async (_, request, path, body) => {
  // The market's limits are unknown, so that no order is too small.
  installTrader({ getSymbolInfo: () => undefined });
  const server = new TestServer(() => placed);
  expect(await outcomeOf(api.createOrderObservable(request))).toMatchObject({ status: 0 });
  expect(pathOf(server)).toBe(path);
  expect(JSON.parse(server.requests[0]?.data)).toMatchObject(body);
});

// After these answers the order may exist or not. A code 0 without data belongs here too: for an
// order of this kind it doesn't prove that anything was placed, unlike for the bots and purchases
// below.
it.each<TestAnswer>([
  'time out',
  'lost',
  { status: 500 },
  { body: { code: 50401800, message: 'request_time_out' } },
  { body: { code: 0, data: null } },
])('sends an order once, whoever asks again what became of it after %j', async (answer) => {
  const server = new TestServer(() => answer);
  const readAgain = jest.fn();
  const watching = outcomeLost.subscribe(readAgain);
  const order = api.createOrderObservable({ customParam: ORDER });
  // Both rounds subscribe to the same observable. The second must get the first outcome again,
  // since a second request could place a second order.
  for (const failure of [await outcomeOf(order), await outcomeOf(order)]) {
    expect(isOutcomeUnknown(failure)).toBe(true);
  }
  expect(server.requests).toHaveLength(1);
  expect(readAgain).toHaveBeenCalled();
  // `outcomeLost` is shared beyond this test, so the listener is taken off again.
  watching.unsubscribe();
});

// The two services name the id differently, but the same rule decides whether something was made.
describe.each<[string, string, () => Observable<unknown>]>([
  ['bot', 'qv_order_id', () => api.createOrderObservable({ bot: { type: 'grid_v4' } }).pipe(map((bot) => bot.orderId))],
  [
    'purchase',
    'order_id',
    () =>
      api.buyCrypto({
        buy_coin: 'BTC',
        buy_amount: '1',
        buy_price: 5,
        fiat_amount: '5',
        channel: 'BALANCE',
        channel_fee: '0',
      }),
  ],
])('a new %s', (_, id, create) => {
  // The second column is the id that the caller gets. Empty text means accepted without an id, and
  // `undefined` means that the outcome stays unknown. An id is proof even without a code, while an
  // answer with neither proves nothing.
  it.each<[object, string | undefined]>([
    [{ code: 0, data: { [id]: 'b9' } }, 'b9'],
    [{ code: 0, data: {} }, ''],
    [{ code: 0, data: null }, ''],
    [{ code: 0 }, ''],
    [{ data: { [id]: 'b9' } }, 'b9'],
    [{ data: {} }, undefined],
    [{}, undefined],
  ])('is proved by a code 0 or an id: %j', async (body, made) => {
    new TestServer(() => ({ body }));
    const outcome = await outcomeOf(create());
    expect(isOutcomeUnknown(outcome) ? undefined : outcome).toBe(made);
  });
});

const pair = { base: 'BTC', quote: 'USDT' };
/**
 * The trigger lies below the ticker price, so the lowest sale is reckoned from the ticker: 100 ×
 * (1 − 0.1) = 90.
 */
const trailing = { ...pair, type: 'trailing_stop', trigger: '50', tickerPrice: '100' } as const;

// A limit itself is allowed: 0.05 × 100 = 5 passes, 0.0499 × 100 = 4.99 doesn't. The stop-limit
// bot is judged by its limit of 40, not by the price in its order: 0.1 × 40 = 4. The trailing bot
// without a buy is worth 0.05 × 90 = 4.5 and is refused; with a buy at 100 it reaches 5. A market
// buy names no base amount and skips the checks, and so does a coin whose limits aren't known.
it.each<[CreateOrderRequest, string | undefined]>([
  [{ customParam: { ...ORDER, amount: '0.0009' } }, 'lowAmount 0.001'],
  [{ customParam: { ...ORDER, price: '0.009' } }, 'lowPrice 0.01'],
  [{ customParam: { ...ORDER, amount: '0.0499' } }, 'lowQuoteAmount 5'],
  [{ customParam: { ...ORDER, amount: '0.05' } }, undefined],
  [{ marketParam: { ...pair, side: 'sell', type: 'market', amount: '0.0009' } }, 'lowAmount 0.001'],
  [{ marketParam: { ...pair, side: 'buy', type: 'market', spending: '1' } }, undefined],
  [{ bot: { stop: '90', limit: '40', customParam: ORDER } }, 'lowQuoteAmount 5'],
  [
    { bot: { ...trailing, buy: '0', amount: '0.05', trailing_percentage: '0.1' }, orderType: trailing.type },
    'lowQuoteAmount 5',
  ],
  [
    { bot: { ...trailing, buy: '100', amount: '0.05', trailing_percentage: '0.1' }, orderType: trailing.type },
    undefined,
  ],
  [{ customParam: { ...ORDER, base: 'NEW', amount: '0.0001' } }, undefined],
])('checks %j against the limits of its market before it is sent', async (request, refusal) => {
  const server = new TestServer(() => placed);
  // The type is only a default for the stop-limit bot, whose record has none; the trailing cases
  // override it, and spot orders are checked before the type matters.
  const outcome = await outcomeOf(api.createOrderObservable({ orderType: 'stop_limit', ...request }));
  const { response } = outcome as Partial<OrderCheckFailure>;
  expect(response && `${response.code} ${response.msg}`).toBe(refusal);
  expect(server.requests).toHaveLength(refusal ? 0 : 1);
});

// An id goes into the path as one encoded segment: the slashes in "5/../6" must not lead to
// another address.
it.each<[string, () => Observable<unknown>]>([
  [
    'GET /zorvikSpotApiHost/open_orders/?symbol=BTC%2FUSDT&limit=20&from_id=9&direct=prev',
    () => api.queryCustomOrderPage({ ...pair, orderId: '9', limit: 20 }, true),
  ],
  [
    'GET /zorvikSpotApiHost/closed_orders/?include_strategy=false',
    () => api.queryCustomOrderPage({ includeStrategy: false }, false),
  ],
  [
    'GET /zorvikSpotApiHost/all_orders/?state=FILLED%2CCANCELED',
    () => api.queryManualOrders({ state: ManualOrderStatus.finished }),
  ],
  [
    'GET /zorvikSpotApiHost/all_orders/?limit=20&from_id=9&direct=prev',
    () => api.queryManualOrders({ limit: 20, fromId: '9' }),
  ],
  [
    'DELETE /zorvikSpotApiHost/order/5%2F..%2F6/?symbol=BTC%2FUSDT',
    () => api.cancelCustomOrder({ id: '5/../6', symbol: 'BTC/USDT' }),
  ],
])('asks %s', async (request, call) => {
  const server = new TestServer(() => ({ body: { code: 0, data: [] } }));
  await firstValueFrom(call());
  expect(`${server.requests[0]?.method?.toUpperCase()} ${pathOf(server)}`).toBe(request);
});

// The token is the id of the last record received, before other types are left out, and it is
// given only when as many records came as were asked for. So 8 is the first token although it
// isn't shown. The record named by `fromId` isn't removed from the next page: 7 turns up twice.
it('goes on with the order history after a full page, also where orders of other types are left out', async () => {
  const record = (id: string, type = 'limit') => ({ id, type, symbol: 'BTC/USDT' });
  const pageOf = async (records: object[], fromId?: string) => {
    new TestServer(() => ({ body: { code: 0, data: records } }));
    const { items, nextPageToken } = await firstValueFrom(api.queryManualOrders({ limit: 2, fromId }));
    return [items.map(({ id }) => id).join(), nextPageToken];
  };
  expect(await pageOf([record('9'), record('8', 'stop_limit')])).toEqual(['9', '8']);
  expect(await pageOf([record('8', 'stop_limit'), record('7')], '8')).toEqual(['7', '7']);
  expect(await pageOf([record('7')], '7')).toEqual(['7', undefined]);
});

it('sends nothing for a request without a bot', async () => {
  const server = new TestServer(() => placed);
  expect(await outcomeOf(api.createOrderObservable({ orderType: 'grid_v4' }))).toMatchObject({ code: -1 });
  expect(server.requests).toHaveLength(0);
});

it('tells a list that could not be read from an empty one', async () => {
  new TestServer(() => ({ body: { code: 0, data: null } }));
  expect(await outcomeOf(api.queryCustomOrderPage({}, true))).toEqual([]);
  // The data is null as before; the code alone turns the empty list into a failure.
  new TestServer(() => ({ body: { code: -7, message: 'busy', data: null } }));
  expect(await outcomeOf(api.queryCustomOrderPage({}, true))).toMatchObject({ code: -7 });
  expect(await outcomeOf(api.getMarketBotOrdersCountByStatus({ status: 'running' }))).toMatchObject({ code: -7 });
  expect(await outcomeOf(api.getBotTypeBalance())).toMatchObject({ code: -7 });
});

it('does nothing for somebody who is not signed in, and says so', async () => {
  installTrader({ getAccessToken: () => of('') });
  const server = new TestServer(() => placed);
  for (const call of [api.cancelAllOrder({}), api.copyTradingBot('1'), api.cancelStrategyOrder('1', 'grid_v4')]) {
    expect(await outcomeOf(call)).toMatchObject({ code: -401, message: 'UnAuthorized' });
  }
  // Recovering a grid answers false here instead of failing like the calls above.
  expect(await outcomeOf(api.recoverGridOrder('1'))).toBe(false);
  expect(server.requests).toHaveLength(0);
});

// A refusal that can be read is a definite false. A 502 leaves open whether the grid was
// recovered, so it has to stay a failure.
it('says neither yes nor no when the answer was lost', async () => {
  new TestServer(() => ({ status: 502, body: 'bad gateway' }));
  expect(await outcomeOf(api.recoverGridOrder('1'))).toMatchObject({ code: 502 });
  new TestServer(() => ({ body: { code: -7, message: 'no', data: null } }));
  expect(await outcomeOf(api.recoverGridOrder('1'))).toBe(false);
});
