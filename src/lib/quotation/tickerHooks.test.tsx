/*
 * Renders the ticker and market hooks against a test socket and checks what they return and how
 * often they draw. A test renders its hook first, then pushes wire messages through the latest
 * socket, and finally reads `result.current` and the draw count. The socket is installed once for
 * all tests and the hooks share one global manager, so a test shouldn't count on an empty price
 * store.
 */
import { act, renderHook } from '@testing-library/react-native';
import { getLocalStorage } from '../common/localStorage';
import { installTestDependency } from '../common/testing';
import { TestSocket } from '../common/testSockets';
import { useFiatPrice, useFuturesIndexes, useLatestPrice, useOrderBookData } from './marketHooks';
import { getGlobalQuotationSocketMgr } from './QuotationSocketMgr';
import type { SymbolRecord } from './symbolRecord';
import type { TickerMap } from './ticker';
import { useAllTicker, useTicker, useTickerBatch, useTickerOrder } from './tickerHooks';

const SPOT = 'zorvik.v2';

beforeAll(() => {
  installTestDependency();
  TestSocket.install();
});

/**
 * Sends one message of USDT pairs, keyed by base coin: `{ BTC: 100 }` becomes b "BTC" and p "100",
 * as text like on the wire. `act` lets React finish the resulting draws, so counts can be read
 * right after the await.
 */
async function push(prices: Record<string, number>, exchange = SPOT): Promise<void> {
  await act(async () => {
    // Only a new socket is still connecting; later pushes find the connection open.
    if (TestSocket.latest.readyState === TestSocket.CONNECTING) TestSocket.latest.accept();
    const list = Object.entries(prices).map(([b, price]) => ({
      e: exchange,
      n: b,
      b,
      q: 'USDT',
      p: String(price),
      w: String(price),
    }));
    TestSocket.latest.push('tickers.price', list);
  });
}

/** Counts how often a component with this hook draws. */
function draw<P, R>(hook: (props: P) => R, initialProps: NoInfer<P>) {
  // The count rises in the render itself, so mounting and `rerender` count too, and tests compare
  // with a count taken afterwards. `NoInfer` leaves the type of the props to the hook alone.
  const drawn = { count: 0 };
  const rendered = renderHook(
    (props: P) => {
      drawn.count += 1;
      return hook(props);
    },
    { initialProps },
  );
  return { ...rendered, drawn };
}

test('a row draws when its own price has changed, and never for the others', async () => {
  const { result, drawn, rerender } = draw((base: string) => useTicker({ base, quote: 'USDT' }), 'BTC');
  await push({ BTC: 100, ETH: 10 });
  expect(result.current?.latest).toBe(100);
  const before = drawn.count;
  // BTC comes with unchanged values, for which `readTicker` hands back the previous object. The
  // message after it has no BTC at all.
  await push({ BTC: 100, ETH: 11 });
  await push({ ETH: 12, SOL: 1 });
  expect(drawn.count).toBe(before);
  await push({ BTC: 101 });
  expect(drawn.count).toBe(before + 1);

  // The stored price of the new pair must show at once, without waiting for a message.
  rerender('ETH');
  expect(result.current?.latest).toBe(12);
  // A pair without a ticker must not keep showing the price of the pair before it.
  rerender('ADA');
  expect(result.current).toBeUndefined();
  await push({ ETH: 13 });
  expect(result.current).toBeUndefined();
});

test('perpetual swaps are followed on their own exchange', async () => {
  const { result } = draw(() => useTicker({ base: 'BTC.SWAP', quote: 'USDT' }), undefined);
  // The spot market sends the same pair name first. A hook that followed that market would end
  // with 1 instead of 2.
  await push({ 'BTC.SWAP': 1 });
  await push({ 'BTC.SWAP': 2 }, 'zorvik.rozarid.swap');
  expect(result.current?.latest).toBe(2);
});

test('a covered page draws nothing, and is up to date when it returns', async () => {
  const hook = (isActive: boolean) => useTicker({ base: 'DOT', quote: 'USDT', isActive });
  const { result, drawn, rerender } = draw(hook, true);
  await push({ DOT: 5 });
  rerender(false);
  // Counted after the rerender, which draws by itself. While inactive the hook has no stream, so 6
  // reaches only the store, where the next active render finds it.
  const before = drawn.count;
  await push({ DOT: 6 });
  expect(drawn.count).toBe(before);
  rerender(true);
  expect(result.current?.latest).toBe(6);
});

test('a single price is one that the exchange gives now, and stands', async () => {
  const { result } = draw(() => useTicker({ base: 'DOT', quote: 'USDT', onlyOnce: true }), undefined);
  // With `onlyOnce` the hook ignores the stored ticker and returns what `getFreshTicker` emits, so
  // nothing shows before the first push.
  expect(result.current).toBeUndefined();
  await push({ DOT: 7 });
  await push({ DOT: 8 });
  expect(result.current?.latest).toBe(7);
});

test('a sorted list draws only when its order has changed', async () => {
  const names = ['A', 'B', 'C'];
  const price = (tickers: TickerMap, name: string) => tickers.get(`${name}/USDT`)?.latest ?? 0;
  // Sorts a copy. If `names` were sorted in place, `useTickerOrder` would compare the array with
  // itself and find no change. The functions stand outside the hook because a new `arrange`
  // rebuilds the order.
  const dearestFirst = (tickers: TickerMap) => [...names].sort((a, b) => price(tickers, b) - price(tickers, a));
  const cheapestFirst = (tickers: TickerMap) => dearestFirst(tickers).reverse();
  const hook = (arrange: typeof dearestFirst) => useTickerOrder(arrange, { interval: 0 });
  const { result, drawn, rerender } = draw(hook, dearestFirst);
  await push({ A: 1, B: 2, C: 3 });
  expect(result.current).toEqual(['C', 'B', 'A']);
  const before = drawn.count;
  // All prices rise but C, B, A stays the order, so the hook drops the update.
  await push({ A: 1.5, B: 2.5, C: 3.5 });
  expect(drawn.count).toBe(before);
  await push({ A: 9 });
  expect(result.current).toEqual(['A', 'C', 'B']);
  // Another `arrange` is applied to the stored prices at once: B 2.5, C 3.5, A 9.
  rerender(cheapestFirst);
  expect(result.current).toEqual(['B', 'C', 'A']);
});

test('a batch follows its pairs when one is exchanged for another', async () => {
  // The array is new at each render; the hook compares its JSON text, so equal pairs keep their
  // stream.
  const hook = (bases: string[]) => useTickerBatch({ symbols: bases.map((base) => ({ base, quote: 'USDT' })) });
  const { result, rerender } = draw(hook, ['A', 'B']);
  await push({ A: 1, B: 2, C: 3 });
  expect([...(result.current?.keys() ?? [])]).toEqual(['A/USDT', 'B/USDT']);
  await act(async () => rerender(['A', 'C']));
  expect([...(result.current?.keys() ?? [])]).toEqual(['A/USDT', 'C/USDT']);
});

// Precision counts decimals, so 2 gives 0.01. The step for 8 must be written out, since JavaScript
// prints that number as 1e-8. A tick size wins over the precision.
test.each([
  [{ precision: 2 }, '0.01'],
  [{ precision: 8 }, '0.00000001'],
  [{ precision: 0 }, '1'],
  [{ precision: 2, tickSize: '0.5' }, '0.5'],
])('an order book with %j is asked for in steps of %s', async (options, precision) => {
  const { unmount } = renderHook(() => useOrderBookData({ base: 'BTC', quote: 'USDT', ...options }));
  await act(async () => {});
  expect(TestSocket.latest.subscribed('order.book.grouped')).toEqual([
    { market: SPOT, base: 'BTC', quote: 'USDT', precisions: [{ limit: 20, precision }] },
  ]);
  // The expected list has exactly one entry, so this subscription must end before the next row.
  unmount();
});

test('the latest price is that of the newest trade, and draws only when it has changed', async () => {
  const { result, drawn } = draw(() => useLatestPrice({ base: 'BTC', quote: 'USDT' }), undefined);
  const trade = (t: number, p: string) =>
    act(async () => TestSocket.latest.push('trades.history', [{ b: 'BTC', q: 'USDT', d: 'buy', t, p, a: '1' }]));
  await trade(1, '100');
  const before = drawn.count;
  // A newer trade at an equal price is no change for the component.
  await trade(2, '100');
  expect([result.current, drawn.count]).toEqual([100, before]);
  await trade(3, '101');
  expect(result.current).toBe(101);
});

test("a coin's dollar price comes from whichever market it has", async () => {
  const market = (base: string, quote: string) => [`${base}/${quote}`, { base, quote } as SymbolRecord] as const;
  // The records hold only a base and a quote. DOT has no USDT market here, so its dollar price has
  // to come from `u` of DOT/BTC, which is 6, and not from `p`, which is in BTC.
  const symbols = new Map([market('DOT', 'TRY'), market('DOT', 'BTC'), market('ETH', 'USDT')]);
  const { result, rerender } = draw((coin: string) => useFiatPrice(coin, symbols), 'DOT');
  expect(result.current).toBeUndefined();
  const ticker = { e: SPOT, n: 'Polkadot', b: 'DOT', q: 'BTC', p: '0.0001', u: '6', w: '1' };
  await act(async () => TestSocket.latest.push('tickers.price', [ticker]));
  expect(result.current).toBe(6);
  rerender('USDC');
  expect(result.current).toBe(1);
  // Null says that the coin has no market to take a price from; undefined, as above, that the
  // price hasn't come yet.
  rerender('ADA');
  expect(result.current).toBeNull();
});

test('the indexes of several contracts gather in one map', async () => {
  const pair = (base: string) => ({ market: SPOT, base, quote: 'USDT' });
  const hook = (bases: string[]) => useFuturesIndexes(bases.map(pair), true, 0);
  const { result, rerender } = draw(hook, ['BTC.PERP', 'ETH.PERP']);
  // Hides the outer `push`: this one sends a single contract per message, so the map has to be
  // gathered over several messages.
  const push = (b: string, mp: string) =>
    act(async () => TestSocket.latest.push('future.indexes', [{ b, q: 'USDT', mp }]));
  const marks = () => [...(result.current ?? [])].map(([symbol, { mark_price }]) => `${symbol} ${mark_price}`);
  await push('BTC.PERP', '1');
  await push('ETH.PERP', '2');
  await push('SOL.PERP', '3');
  await push('BTC.PERP', '4');
  expect(marks()).toEqual(['BTC.PERP/USDT 4', 'ETH.PERP/USDT 2']);
  // The contract that is no longer asked for leaves the map, while ETH keeps its value without a
  // new message.
  rerender(['ETH.PERP']);
  expect(marks()).toEqual(['ETH.PERP/USDT 2']);
});

test('a whole board comes once, without prices of an earlier run', async () => {
  const names = Array.from({ length: 25 }, (_, index) => `COIN${index}`);
  const exchange = 'another';
  // Entries have the field names of the stored record, not those of the wire. GONE gets no live
  // price later, so it must be missing from the result.
  const stored = [...names, 'GONE'].map((base) => ({ exchange, base, quote: 'USDT', latest: 1, time: 1 }));
  getLocalStorage().set('zorvik_cached_ticker_key', JSON.stringify(stored));
  getGlobalQuotationSocketMgr().getTickerWebSocket().initTickerCache();
  const { result } = draw(() => useAllTicker({ exchange, interval: 0, onlyOnce: true }), undefined);
  // One current ticker isn't a full board, even with 26 stored ones: more than 20 must be current.
  // The next push makes 25 current, and the hook takes that board.
  await push({ COIN0: 2 }, exchange);
  expect(result.current).toBeUndefined();
  await push(Object.fromEntries(names.map((name) => [name, 2])), exchange);
  expect([...(result.current?.values() ?? [])].map(({ latest }) => latest)).toEqual(names.map(() => 2));
});
