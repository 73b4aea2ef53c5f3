/*
 * Drives a `QuotationSocketMgr` through fake sockets, fake time and a storage that holds one text.
 * A typical test subscribes to a channel, calls `connect` to accept the newest socket, pushes wire
 * rows and compares what the subscribers saw. Subscriptions reach the server at the end of a turn,
 * so a test has to await `turn` or `connect` before it looks at what was sent. Pushed rows, in
 * contrast, arrive before the next line runs.
 */
import { installTestDependency, OneTextStorage } from '../common/testing';
import { TestSocket } from '../common/testSockets';
import { QuotationSocketMgr } from './QuotationSocketMgr';
import type { WireTicker } from './wire';

const SPOT = 'zorvik.v2';
const PRICES = 'tickers.price';
const log = jest.fn();
const storage = new OneTextStorage();
/**
 * Some tests replace it to play a restart of the app, and `afterEach` then puts away the newest
 * one.
 */
let manager: QuotationSocketMgr;

/**
 * One price fills the latest, fiat, high and low fields, so a test names just a coin and a price.
 * `rest` is spread last and can override every field, the exchange included.
 */
const ticker = (b: string, p: string, rest: Partial<WireTicker> = {}): WireTicker => ({
  e: SPOT,
  n: b,
  b,
  q: 'USDT',
  p,
  u: p,
  c: '0.05',
  tc: '0',
  h: p,
  l: p,
  v: '10',
  w: '20',
  ...rest,
});

/**
 * Waits for the end of the event loop's turn: only then does the server get the subscriptions of that turn, all
 * together.
 */
const turn = () => Promise.resolve();

/**
 * Waits a turn first, so that subscriptions made just before are settled when the socket opens. It
 * accepts the newest socket, so after a break the same call completes the new connection.
 */
async function connect(): Promise<TestSocket> {
  await turn();
  TestSocket.latest.accept();
  return TestSocket.latest;
}

// The fake clock, the sockets and the dependencies have to be in place before the manager is
// built, because it opens a socket without waiting for a subscriber. Emptying the storage keeps
// prices of one test out of the next.
beforeEach(() => {
  jest.useFakeTimers();
  storage.text = null;
  log.mockClear();
  TestSocket.install();
  installTestDependency({
    log,
    instanceLocalStorage: () => storage,
  });
  manager = new QuotationSocketMgr();
});

afterEach(() => {
  // Going to the background and letting a second pass makes the manager wind up while the clock is
  // still fake.
  manager.onAppStateChanged(true);
  jest.advanceTimersByTime(1000);
  jest.useRealTimers();
});

describe('subscriptions', () => {
  const watch = (base: string) =>
    manager.getTickerWebSocket().getTickerObservableByPair(SPOT, base, 'USDT').subscribe();
  const bases = (socket: TestSocket) => (socket.subscribed(PRICES) as { base: string }[]).map(({ base }) => base);

  test('a pair is subscribed from its first watcher to its last, in one list for each turn', async () => {
    const socket = await connect();
    // The third watcher, for ETH, is not kept because it stays to the end.
    const [btc, again] = [watch('BTC'), watch('BTC'), watch('ETH')];
    await turn();
    expect(bases(socket)).toEqual(['BTC', 'ETH']);
    btc.unsubscribe();
    await turn();
    // The last BTC watcher leaves and a new one comes within one turn. The two cancel out, so no
    // second list is sent.
    again.unsubscribe();
    watch('BTC');
    await turn();
    expect(socket.sent.filter(({ channel }) => channel === PRICES)).toHaveLength(1);
    watch('SOL');
    await turn();
    // The order within the list is left open here; it matters just that all three coins are in it.
    expect(bases(socket)).toEqual(expect.arrayContaining(['BTC', 'ETH', 'SOL']));
  });

  test('rows that come and go over a whole exchange do not have it sent again, a single fresh price does', async () => {
    const socket = await connect();
    const sent = () => socket.sent.filter(({ channel }) => channel === PRICES).length;
    const whole = manager.getTickerWebSocket().getTickerObservable(SPOT).subscribe();
    await turn();
    // The exchange as a whole already covers this row, so neither BTC coming and going nor ETH
    // coming changes what the server has to send.
    const row = watch('BTC');
    await turn();
    row.unsubscribe();
    watch('ETH');
    await turn();
    expect([sent(), bases(socket)]).toEqual([1, ['']]);
    // Somebody who waits for a fresh price cannot rely on the standing subscription, since a quiet
    // pair might bring nothing for long. A new list makes the server send again.
    manager.getTickerWebSocket().getFreshTicker(SPOT, 'SOL', 'USDT').subscribe();
    await turn();
    expect(sent()).toBe(2);
    whole.unsubscribe();
    await turn();
    // Without the whole exchange the single pairs count again. SOL is among them because no price
    // has come for it yet.
    expect(bases(socket)).toEqual(['ETH', 'SOL']);
  });

  test('a new connection is asked for what screens watch then', async () => {
    const btc = watch('BTC');
    watch('ETH');
    const socket = await connect();
    expect(bases(socket)).toEqual(['BTC', 'ETH']);
    socket.push(PRICES, [ticker('BTC', '1')]);
    socket.end();
    // BTC is given up while there is no connection, so the next one must not ask for it.
    btc.unsubscribe();
    // Enough time for the manager to open its next socket after the break.
    jest.advanceTimersByTime(100);
    expect(bases(await connect())).toEqual(['ETH']);
  });

  test('an order book is subscribed once, with all groupings that somebody wants', async () => {
    const books = manager.getOrderBookV2WebSocket();
    const pair = { market: SPOT, base: 'BTC', quote: 'USDT' };
    const fine: unknown[] = [];
    const rough: unknown[] = [];
    books.getOrderBookObservable({ ...pair, limit: 20 }).subscribe((book) => fine.push(book.limit));
    books.getOrderBookObservable({ ...pair, limit: 1, precision: '0.01' }).subscribe((book) => rough.push(book.limit));
    const socket = await connect();
    const channel = 'order.book.grouped';
    // The two subscriptions differ in depth and price step but share the market, so they make one
    // entry with two groupings.
    expect(socket.subscribed(channel)).toEqual([
      { ...pair, precisions: [{ limit: 20 }, { limit: 1, precision: '0.01' }] },
    ]);
    const book = { e: SPOT, b: 'BTC', q: 'USDT', d: [], a: [] };
    // The first row goes to `fine`. The second goes to `rough`, its depth sent as text but read as
    // the number 1. The third has depth 1 without a price step, which nobody watches. The fourth
    // loses its unreadable level but still counts as a book, which makes the second 20. The last
    // two have no list of bids and are dropped.
    socket.push(channel, [
      { ...book, l: 20 },
      { ...book, l: '1', p: '0.01' },
      { ...book, l: 1 },
      { ...book, l: 20, d: [['one', '2']] },
      { ...book, l: 20, d: 'none' },
      { ...book, l: 20, d: null },
    ]);
    expect([fine, rough]).toEqual([[20, 20], [1]]);
  });
});

test('whoever takes over a quiet market from another screen sees its book at once', async () => {
  const books = manager.getOrderBookV2WebSocket();
  const pair = { market: SPOT, base: 'BTC', quote: 'USDT', limit: 20 };
  const leaving = books.getOrderBookObservable(pair).subscribe();
  const socket = await connect();
  socket.push('order.book.grouped', [{ e: SPOT, b: 'BTC', q: 'USDT', l: 20, d: [], a: [] }]);
  const seen: unknown[] = [];
  // The old watcher leaves before the new one comes, so for a moment nobody watches. The book has
  // to outlive that moment until the turn ends, or the new screen would stay blank on a quiet
  // market.
  leaving.unsubscribe();
  const staying = books.getOrderBookObservable(pair).subscribe((book) => seen.push(book.base));
  await turn();
  expect(seen).toEqual(['BTC']);
  staying.unsubscribe();
  // Once a turn has ended without a watcher, the book is forgotten. The next subscriber gets
  // nothing at first, so `seen` does not grow.
  await turn();
  books.getOrderBookObservable(pair).subscribe((book) => seen.push(book.base));
  expect(seen).toEqual(['BTC']);
});

describe('foreground and background', () => {
  test('a short absence keeps the connection, a longer one ends it until the return', async () => {
    const socket = await connect();
    manager.onAppStateChanged(true);
    jest.advanceTimersByTime(400);
    manager.onAppStateChanged(false);
    // Waits well beyond the return to show that the ending planned in the background was called
    // off and does not strike later.
    jest.advanceTimersByTime(2000);
    expect(TestSocket.latest).toBe(socket);
    expect(socket.readyState).toBe(TestSocket.OPEN);

    manager.onAppStateChanged(true);
    jest.advanceTimersByTime(60_000);
    expect(socket.readyState).toBe(TestSocket.CLOSED);
    // No second socket has been opened in the background: the manager reconnects on the return,
    // and then without delay.
    expect(TestSocket.all).toHaveLength(1);
    manager.onAppStateChanged(false);
    expect(TestSocket.all).toHaveLength(2);
  });

  test('after a sleep in which no timer ran, the dead connection is replaced at once', async () => {
    await connect();
    manager.onAppStateChanged(true);
    // Moves the clock by an hour without running a single timer, as in a sleep of the device. The
    // ending that was planned has not run, so the manager can tell the length of the absence just
    // from the clock.
    jest.setSystemTime(Date.now() + 3_600_000);
    manager.onAppStateChanged(false);
    expect(TestSocket.all).toHaveLength(2);
  });

  test('prices of the last run fill in where none have come, and never replace newer ones', async () => {
    const socket = await connect();
    socket.push(PRICES, [ticker('BTC', '100'), ticker('ETH', '10')]);
    manager.onAppStateChanged(true);
    await turn();

    manager = new QuotationSocketMgr();
    const tickers = manager.getTickerWebSocket();
    const seen: number[] = [];
    tickers.getTickerObservableByPair(SPOT, 'ETH', 'USDT').subscribe(({ latest }) => seen.push(latest));
    TestSocket.latest.accept();
    // No turn is awaited between the new manager and this push, so the price 101 is there before
    // stored prices that arrive later. The turns that follow give those the time to come in.
    TestSocket.latest.push(PRICES, [ticker('BTC', '101')]);
    for (let step = 0; step < 10; step += 1) await turn();
    // The stored 100 must not overwrite the 101 of this run, while ETH, which has had no price
    // yet, gets its stored 10.
    expect(tickers.getTicker(SPOT, 'BTC', 'USDT')?.latest).toBe(101);
    expect(seen).toEqual([10]);
  });

  // The pause passes twice, so the price is 10 or 80 seconds old at the second start. The younger
  // one is still used for the first list. The older one is left out, which gives an empty list,
  // and the pushed 11 follows in both cases.
  test.each([
    [5000, [[10], [11]]],
    [40_000, [[], [11]]],
  ])(
    'two starts later, with %i ms between them, bots are valued only at a price that is moments old',
    async (pause, expected) => {
      (await connect()).push(PRICES, [ticker('ETH', '10')]);
      // The app starts twice, and in the first run no price arrives.
      for (const _start of [1, 2]) {
        // The background is where prices are saved. The run without prices has to pass on what it
        // was given, or the 10 would be lost before the second start.
        manager.onAppStateChanged(true);
        jest.setSystemTime(Date.now() + pause);
        manager = new QuotationSocketMgr();
        for (let step = 0; step < 10; step += 1) await turn();
      }
      const seen: number[][] = [];
      const tickers = manager.getTickerWebSocket();
      tickers
        .getCurrentTickerBatch([{ market: SPOT, base: 'ETH', quote: 'USDT' }])
        .subscribe((list) => seen.push(list.map(({ latest }) => latest)));
      (await connect()).push(PRICES, [ticker('ETH', '11')]);
      expect(seen).toEqual(expected);
    },
  );
});

describe('tickers', () => {
  test('a follower hears of its own pair, and an unchanged ticker is the same record', async () => {
    const tickers = manager.getTickerWebSocket();
    const seen: unknown[] = [];
    tickers.getTickerObservableByPair(SPOT, 'BTC', 'USDT').subscribe((record) => seen.push(record));
    const socket = await connect();
    socket.push(PRICES, [ticker('BTC', '100'), ticker('ETH', '10')]);
    // BTC is unchanged here and its follower hears nothing. The change of ETH and the BTC of
    // another exchange do not concern it either, so one record is all it sees.
    socket.push(PRICES, [ticker('BTC', '100'), ticker('ETH', '11')]);
    socket.push(PRICES, [ticker('BTC', '100', { e: 'elsewhere' })]);
    expect(seen).toEqual([
      {
        exchange: SPOT,
        fullName: 'BTC',
        symbol: 'BTC/USDT',
        base: 'BTC',
        quote: 'USDT',
        latest: 100,
        fiat: 100,
        changePercent: 0.05,
        high: '100',
        low: '100',
        baseVol: '10',
        quoteVol: '20',
      },
    ]);
  });

  test('bad entries, unknown channels and unreadable frames cost only themselves and are logged', async () => {
    const socket = await connect();
    // Clears what connecting may have logged, so that the count below covers the bad input alone.
    log.mockClear();
    // In turn: no object, an empty one, no coin, a price that is no number and no price at all.
    const bad = [null, {}, ticker('', '5'), ticker('XRP', 'soon'), { ...ticker('ADA', ''), p: null }];
    socket.push(PRICES, [...bad, ticker('BTC', '100')]);
    socket.push('weather', []);
    socket.push('kline', 'none');
    socket.pushText('{');
    socket.push(PRICES, [ticker('ETH', '10')]);
    const tickers = manager.getTickerWebSocket();
    expect(['BTC', 'ETH', 'XRP', 'ADA'].map((base) => tickers.getTicker(SPOT, base, 'USDT')?.latest)).toEqual([
      ...[100, 10, undefined, undefined],
    ]);
    // The five bad entries share a frame and are logged together. The unknown channel, the candles
    // that are no list and the broken text add one each, which makes four.
    expect(log).toHaveBeenCalledTimes(4);
  });

  test('a fresh price is never a remembered one', async () => {
    const tickers = manager.getTickerWebSocket();
    const socket = await connect();
    socket.push(PRICES, [ticker('BTC', '100')]);
    const seen: number[] = [];
    tickers.getFreshTicker(SPOT, 'BTC', 'USDT').subscribe(({ latest }) => seen.push(latest));
    await turn();
    expect(seen).toEqual([]);
    // The same price as before still counts as fresh, because it has been sent anew. The 101 after
    // it is not seen, as one price is all that was asked for.
    socket.push(PRICES, [ticker('BTC', '100')]);
    socket.push(PRICES, [ticker('BTC', '101')]);
    expect(seen).toEqual([100]);
  });

  test('a whole exchange comes at once and then on its own clock, as maps that stand', async () => {
    const maps: (number | undefined)[] = [];
    const tickers = manager.getTickerWebSocket();
    tickers.getTickerObservable(SPOT, 3000).subscribe((map) => maps.push(map.get('BTC/USDT')?.latest));
    const socket = await connect();
    for (let price = 1; price <= 10; price += 1) {
      socket.push(PRICES, [ticker('BTC', String(price))]);
      jest.advanceTimersByTime(1000);
    }
    // The first price comes at once. After that the map comes every 3 seconds with the newest
    // price: 3 at second 3, 6 at second 6 and 9 at second 9. The 10 would have to wait for second
    // 12.
    expect(maps).toEqual([1, 3, 6, 9]);
  });
});

test('order book levels are summed from the best price on', async () => {
  const seen: unknown[] = [];
  const pair = { market: SPOT, base: 'BTC', quote: 'USDT', limit: 20 };
  manager
    .getOrderBookV2WebSocket()
    .getOrderBookObservable(pair)
    .subscribe((book) => seen.push(book));
  const socket = await connect();
  const bids = [
    ['100', '2'],
    ['99', '1'],
  ];
  socket.push('order.book.grouped', [{ e: SPOT, b: 'BTC', q: 'USDT', l: 20, d: bids, a: [] }]);
  // Amounts add up from the best bid: 2, then 2 + 1 = 3, and volumes 200, then 200 + 99 = 299. The
  // largest single amount is 2, and the largest sum is the 3 at the last level.
  expect(seen).toEqual([
    expect.objectContaining({
      maxQuantity: 2,
      maxAccQuantity: 3,
      asks: [],
      bids: [
        { index: 0, price: 100, quantity: 2, volume: 200, accQuantity: 2, accVolume: 200 },
        { index: 1, price: 99, quantity: 1, volume: 99, accQuantity: 3, accVolume: 299 },
      ],
    }),
  ]);
});

test("recent trades are the pair's own, newest first, each once although every subscription repeats them", async () => {
  const trades = manager.getTradesWebSocket();
  const seen: number[][] = [];
  trades
    .getTradesObservable(SPOT, 'BTC', 'USDT', 3)
    .subscribe((list) => seen.push(list.map((trade) => trade.timestamp)));
  // A second pair on the same channel, whose trades must not show up in the BTC list.
  trades.getTradesObservable(SPOT, 'ETH', 'USDT').subscribe();
  const socket = await connect();
  const trade = (b: string, t: number) => ({ b, q: 'USDT', d: 'buy', t, p: '1', a: '1' });
  socket.push('trades.history', [trade('BTC', 1), trade('BTC', 2), trade('ETH', 9)]);
  socket.push('trades.history', [trade('BTC', 1), trade('BTC', 2), trade('BTC', 3)]);
  socket.push('trades.history', [trade('ETH', 10), trade('BTC', 4)]);
  socket.end();
  jest.advanceTimersByTime(100);
  (await connect()).push('trades.history', [trade('BTC', 50)]);
  // The repeated 1 and 2 are not added again. With a limit of 3, trade 4 pushes out trade 1. After
  // the break the list starts over with 50, since trades may have been missed in between.
  expect(seen).toEqual([[2, 1], [3, 2, 1], [4, 3, 2], [50]]);
});

test('trades of one millisecond all stay, and a late one joins the others in its place', async () => {
  const seen: string[] = [];
  manager
    .getTradesWebSocket()
    .getTradesObservable(SPOT, 'BTC', 'USDT')
    .subscribe((list) => seen.push(list.map(({ timestamp, price }) => `${timestamp}:${price}`).join(' ')));
  const socket = await connect();
  const push = (...trades: [time: number, price: string][]) =>
    socket.push(
      'trades.history',
      trades.map(([t, p]) => ({ b: 'BTC', q: 'USDT', d: 'sell', t, p, a: '1' })),
    );
  // Two equal trades in one frame are two trades and both stay.
  push([5, '10'], [5, '10'], [5, '11']);
  push([5, '12']);
  push([9, '13']);
  push([7, '14']);
  // Repeats all six trades. Each is matched with one already held, the two equal ones with two, so
  // the list is sent again unchanged.
  push([5, '10'], [5, '10'], [5, '11'], [5, '12'], [7, '14'], [9, '13']);
  // Newest first; within one millisecond, the one that came later stands in front. The late trade
  // of 7 goes between 9 and 5.
  const last = '9:13 7:14 5:12 5:11 5:10 5:10';
  expect(seen).toEqual(['5:11 5:10 5:10', '5:12 5:11 5:10 5:10', '9:13 5:12 5:11 5:10 5:10', last, last]);
});

test('a wrong field costs a trade, a candle or a level of the book, and nothing else', async () => {
  const seen: Record<string, unknown> = {};
  const pair = { market: SPOT, base: 'BTC', quote: 'USDT' };
  manager
    .getTradesWebSocket()
    .getTradesObservable(SPOT, 'BTC', 'USDT')
    .subscribe((list) => {
      seen.trades = list.map(({ price }) => price);
    });
  manager
    .getKlineWebSocket()
    .getKlineObservable('BTC', 'USDT', '1m')
    .subscribe((list) => {
      seen.candles = list.map(({ open }) => open);
    });
  manager
    .getOrderBookV2WebSocket()
    .getOrderBookObservable({ ...pair, limit: 20 })
    .subscribe(({ bids, maxAccQuantity }) => {
      seen.book = [bids.map(({ price }) => price), maxAccQuantity];
    });
  const socket = await connect();
  const trade = { b: 'BTC', q: 'USDT', d: 'buy', t: 1, p: '1', a: '1' };
  // Four entries fail: no object, a time, a side and a price of the wrong kind. The last is whole
  // and remains.
  socket.push('trades.history', [null, { ...trade, t: {} }, { ...trade, d: 7 }, { ...trade, p: 'x' }, trade]);
  const candle = { e: SPOT, b: 'BTC', q: 'USDT', i: '1m', t: 60, o: '1', h: '2', l: '1', c: '2', v: '3' };
  // The missing open, the 5 and the date 0 each cost a candle. The two good ones come in the wrong
  // order and are sorted by date, so the opens read 1, 7.
  socket.push('kline', [{ ...candle, o: null }, 5, { ...candle, t: 0 }, { ...candle, t: 120, o: '7' }, candle]);
  // Two levels are unreadable and drop out. The sums run over the rest: 2 + 1 = 3.
  const bids = [['100', '2'], null, ['99', {}], ['98', '1']];
  socket.push('order.book.grouped', [{ e: SPOT, b: 'BTC', q: 'USDT', l: '20', d: bids, a: [] }]);
  expect(seen).toEqual({ trades: [1], candles: [1, 7], book: [[100, 98], 3] });
});

test('a contract that a frame of mark prices misses has none, an index stays until its next', async () => {
  const marks: unknown[] = [];
  const indexes: unknown[] = [];
  manager
    .getMarkPriceWebSocket()
    .getMarkPriceObservable(SPOT, 'BTC.PERP', 'USDT')
    .subscribe((mark) => marks.push(mark?.price));
  manager
    .getFIndexWebSocket()
    .getFIndexObservableByPair(SPOT, 'BTC.PERP', 'USDT')
    .subscribe((index) => indexes.push(index.mark_price));
  const boards: number[] = [];
  manager
    .getFIndexWebSocket()
    .getFIndexObservableByEx(SPOT)
    .subscribe(({ size }) => boards.push(size));
  const socket = await connect();
  // The second round names ETH.PERP alone, and this is where the two channels differ for whoever
  // follows BTC.PERP.
  for (const base of ['BTC.PERP', 'ETH.PERP']) {
    socket.push('future.markprice', [{ e: SPOT, b: base, q: 'USDT', p: '7', i: '7', r: '0' }]);
    socket.push('future.indexes', [{ b: base, q: 'USDT', mp: '8' }]);
  }
  // Nothing is known on subscribing, 7 comes with the first frame, and the second frame lacks the
  // contract, which takes its mark price away.
  expect(marks).toEqual([undefined, '7', undefined]);
  expect(indexes).toEqual(['8']);
  // Indexes add up across frames: the second frame puts ETH.PERP beside BTC.PERP.
  expect(boards).toEqual([1, 2]);
});

test('every channel tells when its connection has broken, and the connection when prices come again', async () => {
  const socket = await connect();
  const channels = {
    tickers: manager.getTickerWebSocket(),
    books: manager.getOrderBookV2WebSocket(),
    trades: manager.getTradesWebSocket(),
    candles: manager.getKlineWebSocket(),
    markPrices: manager.getMarkPriceWebSocket(),
    indexes: manager.getFIndexWebSocket(),
  };
  const broken: string[] = [];
  for (const [name, { breaks }] of Object.entries(channels)) breaks.subscribe(() => broken.push(name));
  const heard: boolean[] = [];
  manager.isHeard.subscribe((isHeard) => heard.push(isHeard));
  socket.push(PRICES, [ticker('BTC', '1')]);
  socket.end();
  // The comparison includes the order, so `channels` has to list them as the manager tells them. A
  // channel that told twice would fail as well.
  expect(broken).toEqual(Object.keys(channels));
  jest.advanceTimersByTime(100);
  (await connect()).push(PRICES, [ticker('BTC', '2')]);
  // A subscriber gets the present state at once, which is false although the socket is open: it
  // takes a price to make it true. The same holds after the break, where the new connection alone
  // changes nothing.
  expect(heard).toEqual([false, true, false, true]);
});
