/*
 * Exercises the account's socket and the live views built on it: open orders, bots, records of one
 * bot, and deposits. A view joins two sources, so a test scripts both: `TestServer` answers its
 * reads, and `TestSocket` pushes changes. Time is faked, which lets tests step through retries and
 * repeated reads. The usual order is to set up the answers, start a view through `watch`, wait
 * with `answered()`, and only then push. `account` is opened anew before each test, and the views
 * in `watched` are ended after it.
 */
import { type Observable, of, Subject, type Subscription } from 'rxjs';
import { DAY } from '@/lib/common/durations';
import type { Live } from '@/lib/common/follow';
import { changeMade, outcomeLost } from '@/lib/common/lostOutcome';
import { type TestAnswer, TestServer } from '@/lib/common/testing';
import { TestSocket } from '@/lib/common/testSockets';
import { serverBot } from '../fixtures';
import { DataType } from '../wireAccountChannels';
import { AccountWebSocket } from './AccountWebSocket';
import { liveBot, liveBots, liveDeposits, liveOfBot, liveOpenOrders, newsOfBot } from './liveOrders';
import { createTradeAPI } from './TradeAPI';
import { installTrader } from './testing';

/**
 * An order as the service sends it, by default open and unfilled. Its price of 1 and amount of 5
 * stay fixed, so tests can tell whether a partial change has kept them.
 */
const order = (id: string, filled = '0', status = 'open', symbol = 'BTC/USDT') => ({
  id,
  symbol,
  type: 'limit',
  side: 'buy',
  price: '1',
  amount: '5',
  filled,
  status,
});

let account: AccountWebSocket;
const states = jest.fn();

/** Each test has a day of its own, so that changes of the one before are over. */
let today = Date.now();

// The clock is faked before the socket opens, so that the timers of the connection run on test
// time too. Accepting the socket completes the connection; without it a test would start in the
// middle of connecting.
beforeEach(() => {
  today += DAY;
  jest.useFakeTimers({ now: today });
  installTrader();
  TestSocket.install();
  account = new AccountWebSocket({ stateCallback: states });
  account.open('zorvik.v2');
  TestSocket.latest.accept();
});
afterEach(() => {
  account.close();
  jest.useRealTimers();
});

describe('the connection', () => {
  it('is one at a time, names the user and the market, and stays closed once it is', () => {
    // Opens a second time while the connection from `beforeEach` still stands. One socket must be
    // left, and it must be the one with the new channel.
    account.open('zorvik.v2', 'balance');
    const open = () => TestSocket.all.filter(({ readyState }) => readyState !== TestSocket.CLOSED);
    expect(open().map(({ url }) => url)).toEqual([
      'https://api/accountWebSocketHost/user?tk=access&exchange=zorvik.v2&channel=balance',
    ]);
    TestSocket.latest.accept();
    // Code 1000 is the normal closure of a WebSocket. Even so the account connects again within a
    // second, with the same market and channel, because it wasn't the app that closed it.
    TestSocket.latest.end(1000);
    jest.advanceTimersByTime(1000);
    expect(open()).toHaveLength(1);
    expect(TestSocket.latest.url).toContain('exchange=zorvik.v2&channel=balance');
    // After the app's own `close()` a whole minute passes without a new connection.
    account.close();
    jest.advanceTimersByTime(60_000);
    expect(open()).toHaveLength(0);
    // The address holds the user's token, here `access`, so the messages handed to the state
    // callback must not repeat it.
    expect(states.mock.calls.every(([, message]) => !String(message).includes('access'))).toBe(true);
  });

  it('hands on what it understands, and skips what nobody does', () => {
    const heard: unknown[] = [];
    const listening = [
      account.getBotOrderObservable().subscribe(({ qv_order_id: id }) => heard.push(id)),
      account.getDWObservable().subscribe((record) => heard.push(record)),
      account.getLeverageChangeObservable().subscribe((change) => heard.push(change)),
    ];
    const push = (channel: string, data: unknown) => TestSocket.latest.push(channel, data);
    // A message without data must neither reach a listener nor end its stream: the first thing
    // heard below is `b9`.
    push(DataType.botOrder, null);
    push(DataType.zorvik_wallet, null);
    push(DataType.botOrder, { qv_order_id: 'b9' });
    // A wallet record reaches listeners in the app's terms: `tx_id` becomes `id`, `WITHDRAW`
    // becomes `withdraw`, and `APPLIED` becomes `reviewing`.
    push(DataType.zorvik_wallet, {
      tx_id: '1',
      tx_hash: 'zorvik-1',
      coin: 'BTC',
      tx_type: 'WITHDRAW',
      tx_status: 'APPLIED',
    });
    push(DataType.leverage, { symbol: 'BTC', leverage: '3' });
    expect(heard).toEqual([
      'b9',
      expect.objectContaining({ id: '1', type: 'withdraw', status: 'reviewing', internal: true, canCancel: true }),
      { symbol: 'BTC', leverage: '3' },
    ]);
    for (const each of listening) each.unsubscribe();
  });
});

/** A test exchange that answers each read with the next of these answers, and repeats the last one. */
const serve = (...answers: (TestAnswer | unknown[])[]) =>
  new TestServer((_, index) => {
    // With two answers, the first request gets index 0, the second index 1, and a third gets
    // min(2, 1) = 1, the second answer again. With no answers at all the request is lost.
    const answer = answers[Math.min(index, answers.length - 1)] ?? 'lost';
    // A bare list is short for a successful answer with that data. Anything else, such as `{
    // status: 404 }`, is passed on as it stands.
    return Array.isArray(answer) ? { body: { code: 0, data: answer } } : answer;
  });
/**
 * One millisecond lets pending answers and promises through, but is too short for retries that
 * wait a second or more.
 */
const answered = () => jest.advanceTimersByTimeAsync(1);

/** Records everything that a live view emits. */
function watch<T, S>(view: Observable<Live<T>>, summary: (data: T) => S) {
  const told: Live<T>[] = [];
  const watching = view.subscribe((now) => told.push(now));
  // Kept so that the view is ended after the test even if an expectation fails halfway.
  watched.push(watching);
  return {
    told,
    now: () => told.at(-1),
    // Leaves out states without data, such as loading or a first failure. An empty list therefore
    // means that nothing has been shown yet.
    seen: () => told.flatMap(({ data }) => (data === undefined ? [] : [summary(data)])),
    shown: () => {
      const data = told.at(-1)?.data;
      return data === undefined ? undefined : summary(data);
    },
  };
}
const watched: Subscription[] = [];
afterEach(() => {
  // `splice(0)` hands out the subscriptions and empties the list in one step, so the next test
  // starts with none.
  for (const each of watched.splice(0)) each.unsubscribe();
});

describe('a list of open orders', () => {
  // Sums up each order as its id and filled amount, so "2:3" is order 2 with 3 filled.
  const watchOrders = (reloads?: Subject<void>) =>
    watch(liveOpenOrders(account, { base: 'BTC', quote: 'USDT' }, reloads), (list) =>
      list.map(({ id, exchangeCustomOrder }) => `${id}:${exchangeCustomOrder.filled_amount}`),
    );
  const push = (change: object | null) => TestSocket.latest.push(DataType.exchangeOrder, change);

  it('takes each change into the order that it knows, whatever fields are told', async () => {
    const server = serve([order('3'), order('2'), order('1')]);
    const orders = watchOrders();
    await answered();
    push(order('1', '4'));
    // Names neither price nor amount. Order 2 must keep the 1 and 5 that it was read with, which
    // the check of the first order below confirms.
    push({ id: '2', filled: '3', status: 'partial_filled' });
    push({ id: '3', status: 'closed' });
    expect(orders.shown()).toEqual(['2:3', '1:4']);
    expect(orders.now()?.data?.[0]?.exchangeCustomOrder).toMatchObject({ price: 1, amount: 5, side: 'buy' });
    // Changes of known orders are merged in place and cost no further request.
    expect(server.requests).toHaveLength(1);
  });

  it('has the newest order first, in whatever order they come', async () => {
    // The answer has the older order first, with timestamps 1 and 2, so the expected order can
    // only come from sorting.
    serve([order('1'), order('2')].map((each) => ({ ...each, timestamp: Number(each.id) })));
    const orders = watchOrders();
    await answered();
    expect(orders.shown()).toEqual(['2:0', '1:0']);
  });

  it('reads again when an order is told that it lacks, unless that one has no place in it', async () => {
    const server = serve([order('1')], [order('2'), order('1')]);
    const orders = watchOrders();
    await answered();
    const first = orders.now()?.data?.[0];
    // Neither this order nor the next belongs in the list: one is already closed, the other is of
    // another market. Both are unknown, yet they cause no read.
    push(order('7', '5', 'closed'));
    push(order('8', '0', 'open', 'ETH/USDT'));
    push(null);
    await answered();
    expect(server.requests).toHaveLength(1);
    // Unknown, and told without status or market, so it may belong in the list. Only a new read
    // can settle that.
    push({ id: '2', filled: '0' });
    await answered();
    expect(orders.shown()).toEqual(['2:0', '1:0']);
    // An order that the new read leaves unchanged stays the very same object, so code that
    // compares by identity sees no change.
    expect(orders.now()?.data?.[1]).toBe(first);
    // Changes of an unknown order, which tell nothing but an amount, must not make the app read the list again and
    // again.
    for (let n = 0; n < 50; n += 1) push({ id: '9', filled: '1' });
    await jest.advanceTimersByTimeAsync(10_000);
    // Two requests were made before the fifty pushes, so at most two more are allowed in ten
    // seconds.
    expect(server.requests.length).toBeLessThan(5);
  });

  it('what is told while the list is read counts for more than the answer', async () => {
    serve([order('2'), order('1')], [order('3'), order('2'), order('1')]);
    const orders = watchOrders();
    // Both changes come before the first answer, which still has order 1 and an unfilled order 2.
    // They are held back and applied to it, so the first list shown is already "2:2" without order
    // 1.
    push({ id: '1', status: 'closed' });
    push({ id: '2', filled: '2' });
    expect(orders.seen()).toEqual([]);
    await answered();
    expect(orders.seen()).toEqual([['2:2']]);
  });

  it('is read again after a lost connection, a lost answer and a change of the user, and stands until then', async () => {
    const server = serve([order('1')], [order('2')], [order('3')], [order('4')]);
    const orders = watchOrders();
    await answered();
    TestSocket.latest.end();
    jest.advanceTimersByTime(1000);
    // While the connection is down the old list stays in view. Only the accepted new one leads to
    // a read, since changes may have been missed in between.
    expect(orders.shown()).toEqual(['1:0']);
    TestSocket.latest.accept();
    await answered();
    expect(orders.shown()).toEqual(['2:0']);
    // A request whose answer was lost may still have been carried out, so the list is read again
    // just as after a known change.
    outcomeLost.next();
    await answered();
    expect(orders.shown()).toEqual(['3:0']);
    changeMade.next();
    await answered();
    expect(orders.shown()).toEqual(['4:0']);
    expect(server.requests).toHaveLength(4);
  });

  it('loses a canceled order again that the first read after the change still had', async () => {
    serve([order('1')], [order('1')], []);
    const orders = watchOrders();
    await answered();
    push(order('1', '0', 'canceled'));
    changeMade.next();
    await jest.advanceTimersByTimeAsync(3001);
    // The four lists are the first read, the push that removes the order, the read after the
    // change that still has it, and a later read within three seconds that doesn't.
    expect(orders.seen()).toEqual([['1:0'], [], ['1:0'], []]);
  });

  it('tells a failure, tries again by itself or when asked, and keeps what was known', async () => {
    const reloads = new Subject<void>();
    serve({ status: 404 }, { status: 404 }, [order('1')], { status: 404 }, [order('2')]);
    const orders = watchOrders(reloads);
    await answered();
    expect(orders.now()).toMatchObject({ failure: { code: 404 }, isReloading: false });
    reloads.next();
    // Asking for a reload clears the failure at once, before any answer, so the user sees that
    // something is happening.
    expect(orders.now()).toEqual({ failure: undefined, isReloading: true });
    await answered();
    expect(orders.now()).toMatchObject({ failure: { code: 404 }, isReloading: false });
    await jest.advanceTimersByTimeAsync(1000);
    expect(orders.now()).toMatchObject({ data: [{ id: '1' }], failure: undefined });
    reloads.next();
    await answered();
    // Unlike the first failures, this one comes after a good read: the data stays next to the
    // failure, and the retry a second later replaces it.
    expect(orders.now()).toMatchObject({ data: [{ id: '1' }], failure: { code: 404 }, isReloading: false });
    await jest.advanceTimersByTimeAsync(1000);
    expect(orders.now()).toMatchObject({ data: [{ id: '2' }], failure: undefined });
  });
});

describe('bots', () => {
  const api = createTradeAPI({ market: 'zorvik.v2', cloudKeyId: '' });
  // `data` fills the bot's inner data and `rest` its outer fields. The difference matters for
  // `status`: the inner one shows up as `innerStatus`, while an outer `canceled` ends the bot.
  const bot = (id: string, data: object = {}, rest: object = {}) =>
    serverBot('grid_v4', { top: '9', row: 12, ...data }, { qv_order_id: id, ...rest });
  const push = (change: object) => TestSocket.latest.push(DataType.botOrder, change);
  const page = (results: object[], next_page_token = '') => ({ body: { code: 0, data: { next_page_token, results } } });

  it('running ones are read page by page, each once, and outlive a push with only some fields', async () => {
    // Bot 2 stands on both pages, as happens when the list shifts between two reads. It must
    // appear once, and nothing is shown until both pages are in.
    const server = serve(page([bot('3'), bot('2')], '1'), page([bot('2'), bot('1')]));
    const bots = watch(liveBots(account, api), (list) => list.map(({ id }) => id));
    await answered();
    expect(bots.seen()).toEqual([['3', '2', '1']]);
    expect(server.urlOf()).toContain('page_token=1');
    // Tells only the profit. The bounds and the row count from the read must survive, so the bot
    // below still has `high` 9 and `number` 12 beside the new profit of 7.
    push({ qv_order_id: '2', qv_order_data: { grid_profit: '7' } });
    push({ qv_order_id: '3', status: 'canceled' });
    expect(bots.shown()).toEqual(['2', '1']);
    expect(bots.now()?.data?.[0]).toMatchObject({
      orderType: 'grid_v4',
      isRunning: true,
      exchangeGridV4Order: { high: 9, number: 12, gridProfitOriginal: 7 },
    });
  });

  it('their trades of the last 24 hours fall by the clock', async () => {
    const today = (trx_24h: number) => page([bot('1', { trx_24h })]);
    serve(today(5), today(3));
    const bots = watch(
      liveBots(account, api),
      ([first]) => first && 'exchangeGridV4Order' in first && first.exchangeGridV4Order.trx_24h,
    );
    await answered();
    expect(bots.shown()).toBe(5);
    // No message arrives in these ten minutes. The count falls from 5 to 3 only because the list
    // is read again by the clock.
    await jest.advanceTimersByTimeAsync(600_000);
    await answered();
    expect(bots.shown()).toBe(3);
  });

  it('are read until a change is carried out, also if the exchange sends no message about it', async () => {
    const at = (inner: string) => page([bot('1', { status: inner })]);
    // The second answer shows the change still under way, so the view must keep reading until the
    // third says `running`.
    serve(at('running'), at('open_position'), at('running'));
    const bots = watch(liveBots(account, api), ([first]) => first?.innerStatus);
    await answered();
    changeMade.next();
    await answered();
    expect(bots.shown()).toBe('open_position');
    await jest.advanceTimersByTimeAsync(3000);
    expect(bots.seen()).toEqual(['running', 'open_position', 'running']);
  });

  it('are read until a new one is at work, also in a list that is opened after its start', async () => {
    const at = (inner: string) => page([bot('1', { status: inner })]);
    serve(at('open_position'), at('open_position'), at('running'));
    // Comes before the list is opened. The view must still learn of it, and so keep reading until
    // the new bot is running.
    changeMade.next();
    const bots = watch(liveBots(account, api), ([first]) => first?.innerStatus);
    await answered();
    expect(bots.shown()).toBe('open_position');
    await jest.advanceTimersByTimeAsync(3000);
    expect(bots.shown()).toBe('running');
  });

  it('one is followed past its end, and read again for the counts of its orders', async () => {
    const counts = (open: number) => ({ exchange_open_orders_count: open, placed_exchange_order_count: 12 });
    const detail = (open: number, rest?: object) => ({
      body: { code: 0, data: bot('1', {}, { ...counts(open), ...rest }) },
    });
    const server = serve(detail(12), detail(11, { status: 'canceled' }));
    const view = watch(liveBot(account, api, { orderId: '1', orderType: 'grid_v4' }), (each) => [
      each.gridOrder.isRunning,
      each.openOrdersCount,
    ]);
    await answered();
    // A change of another bot must leave this view alone; it adds no entry to what was seen.
    push({ qv_order_id: '2', status: 'canceled' });
    push({ qv_order_id: '1', status: 'canceled' });
    // The push ends the bot at once but says nothing of its orders, so the count stays at 12 until
    // the next read brings 11.
    expect(view.seen()).toEqual([
      [true, 12],
      [false, 12],
    ]);
    await answered();
    expect(view.shown()).toEqual([false, 11]);
    expect(server.requests).toHaveLength(2);
  });

  it('records of one are read again when it changes, not when another does', async () => {
    let reads = 0;
    // Answers at once with the number of the read, so the numbers seen show how often the records
    // were read, with no waiting.
    const read = () => of(++reads);
    const records = watch(liveOfBot(account, '1', read), (data) => data);
    push({ qv_order_id: '2' });
    expect(records.seen()).toEqual([1]);
    push({ qv_order_id: '1' });
    expect(records.seen()).toEqual([1, 2]);
  });

  it('records of one are read until a change is carried out, also if the exchange sends no message about it', async () => {
    let reads = 0;
    const records = watch(
      liveOfBot(account, '1', () => of(++reads)),
      (data) => data,
    );
    const news = jest.fn();
    watched.push(newsOfBot(account, '1').subscribe(news));
    await jest.advanceTimersByTimeAsync(60_000);
    // A quiet minute brings no further read, and `newsOfBot` says nothing on subscribing: it tells
    // of changes, not of the present state.
    expect([records.seen(), news.mock.calls.length]).toEqual([[1], 0]);
    changeMade.next();
    await answered();
    // One change leads to a read and a piece of news at once, and to a second pair within three
    // seconds, in case the first came too early.
    expect([records.shown(), news.mock.calls.length]).toEqual([2, 1]);
    await jest.advanceTimersByTimeAsync(3000);
    expect([records.shown(), news.mock.calls.length]).toEqual([3, 2]);
  });
});

describe('all deposits of dollars', () => {
  // Gives the ids as one joined text, followed by the names of services that couldn't answer.
  const deposits = () =>
    watch(liveDeposits(account), ({ moves, missing }) => [moves.map(({ orderId }) => orderId).join(), ...missing]);
  const record = (id: string, create_time: number) => ({ order_id: id, id, amount: '5', create_time });
  // Plays several services at once and tells them apart by address. `down` is asked at each
  // request, so a test can bring a service back midway.
  const answers = (down: (url: string) => boolean) =>
    new TestServer(({ url = '' }) => {
      if (down(url)) return { status: 503, body: {} };
      if (url.includes('/fbo/')) return { body: { code: 0, data: { records: [record('w', 2)] } } };
      if (url.includes('get_order_list')) return { body: { code: 0, data: { total: 1, records: [record('p', 3)] } } };
      return { body: { code: 0, data: {} } };
    });

  it('are one list, newest first; what one service can’t tell is named, and comes once it can', async () => {
    let isDown = true;
    answers((url) => isDown && url.includes('get_order_list'));
    const all = deposits();
    await jest.advanceTimersByTimeAsync(100);
    // One failing service doesn't hide the others: its name stands in `missing` beside the deposit
    // `w` that was read.
    expect(all.shown()).toEqual(['w', 'stripe_deposit']);
    isDown = false;
    await jest.advanceTimersByTimeAsync(60_000);
    // Once the service answers, its name is gone and `p` comes before `w`, because its time of 3
    // is later than 2.
    expect(all.shown()).toEqual(['p,w']);
  });

  it('fail only together', async () => {
    answers(() => true);
    const all = deposits();
    await jest.advanceTimersByTimeAsync(5000);
    // With every service down there is no partial list to show, so the view reports a failure
    // instead of an empty list.
    expect([all.seen(), Boolean(all.now()?.failure)]).toEqual([[], true]);
  });
});
