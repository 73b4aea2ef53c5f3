/*
 * Checks the app's market data against a sandbox that makes the prices: the lists of markets, the
 * live streams, the charts, and the streams for a key. One server and one set-up serve all tests,
 * so price changes carry over from one to the next. The harder cases cut the sockets and then move
 * the price, and expect the streams to catch up without being subscribed to again.
 */
import { combineLatest, filter, firstValueFrom, map, type Observable } from 'rxjs';
import { CandleSeries } from '@/lib/quotation/CandleSeries';
import type { KlineRecord } from '@/lib/quotation/candles';
import { getGlobalQuotationSocketMgr, QuotationSocketMgr } from '@/lib/quotation/QuotationSocketMgr';
import { SymbolDataProvider } from '@/lib/quotation/SymbolDataProvider';
import { marketStreams } from '@/lib/trade/api/marketStreams';
import { otherExchanges } from '@/lib/trade/api/otherExchanges';
import { ExchangeID } from '@/lib/trade/wireExchangeIds';
import { type Sandbox, startSandbox } from '../sandbox/server';
import { command } from '../sandbox/testClient';
import { useSandbox } from './sandboxApp';

const SPOT = ExchangeID.VURUDUZ2;
const PAIR = { market: SPOT, base: 'BTC', quote: 'USDT' };

let sandbox: Sandbox;
beforeAll(async () => {
  sandbox = await startSandbox({ port: 0, quiet: true });
  await useSandbox(sandbox);
});
afterAll(() => sandbox.close());

it('loads the markets of all kinds', async () => {
  SymbolDataProvider.init();
  // Skips empty lists, so each kind is waited for until it has at least one market.
  const isComplete = filter(({ length }: readonly unknown[]) => length > 0);
  const { spot, swap, future, data } = SymbolDataProvider;
  await Promise.all(
    [spot, swap, future].map(({ list }) =>
      firstValueFrom(
        list.pipe(
          map(({ symbols }) => symbols),
          isComplete,
        ),
      ),
    ),
  );
  SymbolDataProvider.stop();
  expect(data.value.spotSymbolData.symbols.length).toBeGreaterThanOrEqual(40);
  const names = ['BTC/USDT', 'BTC.PERP/USDT', 'BTC.SWAP/USDT', 'BTC.CMSWAP/USD'];
  // A market is found by its full name, contract suffix included, while its display name is plain
  // BTC for all four.
  for (const name of names) expect(data.value.symbolMap.get(name)).toMatchObject({ baseDisplay: 'BTC', precision: 2 });
});

/** Views of the market data: prices of all markets, an order book, the latest trades, and the candle of this minute. */
const views: ((manager: QuotationSocketMgr) => Observable<unknown>)[] = [
  (manager) =>
    manager
      .getTickerWebSocket()
      .getTickerObservable(SPOT)
      .pipe(map((tickers) => [...tickers.values()].map(({ symbol, latest }) => `${symbol} ${latest}`).sort())),
  (manager) => manager.getOrderBookV2WebSocket().getOrderBookObservable({ ...PAIR, limit: 20 }),
  (manager) => manager.getTradesWebSocket().getTradesObservable(SPOT, PAIR.base, PAIR.quote),
  (manager) => manager.getKlineWebSocket().getKlineObservable(PAIR.base, PAIR.quote, '1m'),
];

it('sees after any number of broken connections what a newcomer sees', async () => {
  const tried = new QuotationSocketMgr();
  // These subscriptions stay open through all the cuts. With firstValueFrom alone, a view would be
  // dropped after its first value and wouldn't have to recover from anything.
  const watching = views.map((view) => view(tried).subscribe());
  await Promise.all(views.map((view) => firstValueFrom(view(tried))));
  for (const price of ['61234.5', '60000', '62345.6']) {
    // The cut comes before the new price, so the price has to reach the old manager over a
    // connection made after the cut.
    await command(sandbox, 'sockets', { kind: 'cut' });
    await command(sandbox, 'prices', { symbol: 'BTC/USDT', price });
    // Real time, not the sandbox clock: the sockets get 150 ms before the next cut.
    await new Promise((resolve) => setTimeout(resolve, 150));
  }
  const fresh = new QuotationSocketMgr();
  const isSame = filter(([one, other]: unknown[]) => JSON.stringify(one) === JSON.stringify(other));
  // The two managers needn't agree at once, since updates reach them at different moments. Each
  // pair is compared again on every new value until its JSON is equal; if that never happens, the
  // test runs into its time limit.
  await Promise.all(views.map((view) => firstValueFrom(combineLatest([view(tried), view(fresh)]).pipe(isSame))));
  // Two managers could also agree on an old price, so the last of the three is checked by itself.
  expect(tried.getTickerWebSocket().getTicker(SPOT, 'BTC', 'USDT')?.latest).toBe(62345.6);
  for (const subscription of watching) subscription.unsubscribe();
  for (const manager of [tried, fresh]) manager.onAppStateChanged(true);
});

it.each([
  ['BTC', SPOT],
  ['BTC.PERP', ExchangeID.ZORVIK_SWAP],
])('gives a chart of %s its history, what happens now, and what was before', async (base, market) => {
  // This manager is shared by the whole app, so its state is set to false for the test and back to
  // true at the end.
  const socket = getGlobalQuotationSocketMgr();
  socket.onAppStateChanged(false);
  const series = new CandleSeries({ market, base, quote: 'USDT', interval: '15m' });
  // Candles that are still undefined count as not reached, so the condition only gets a real list.
  const until = (isReached: (candles: readonly KlineRecord[]) => boolean) =>
    firstValueFrom(series.state.pipe(filter(({ candles }) => candles !== undefined && isReached(candles))));
  const following = series.follow();
  const trades = socket.getTradesWebSocket().getTradesObservable(market, base, 'USDT', 10);
  const book = socket.getOrderBookV2WebSocket().getOrderBookObservable({ market, base, quote: 'USDT', limit: 10 });
  expect(await firstValueFrom(trades)).toHaveLength(10);
  expect((await firstValueFrom(book)).bids).toHaveLength(10);

  // The first load brings 500 candles or more. Only then is earlier history asked for, which has
  // to raise the count to 1000.
  await until(({ length }) => length >= 500);
  series.loadEarlier();
  await until(({ length }) => length >= 1000);
  await command(sandbox, 'sockets', { kind: 'cut' });
  await command(sandbox, 'prices', { symbol: 'BTC/USDT', price: '54321' });
  const { candles = [] } = await until((list) => list.at(-1)?.close === 54321);
  const starts = candles.map(({ date }) => date);
  // Dates are in seconds, and 15 minutes are 900 of them: after a start s come s + 900, s + 1800
  // and so on. A gap, a duplicate or a wrong order where earlier history or the new connection
  // joins the list would show here.
  expect(starts).toEqual(starts.map((_, index) => (starts[0] ?? 0) + index * 900));
  following.unsubscribe();
  socket.onAppStateChanged(true);
});

it('tells prices and trades of a key’s market', async () => {
  const socket = getGlobalQuotationSocketMgr();
  socket.onAppStateChanged(false);
  const key = { market: SPOT, cloudKeyId: '' };
  const { getMarketWSTickerObservable, getTicker, getTradesWebSocketObservable } = marketStreams(key);
  const of = { base: 'BTC', quote: 'USDT' };
  expect((await firstValueFrom(getMarketWSTickerObservable(SPOT))).length).toBeGreaterThan(20);
  const pairs = getMarketWSTickerObservable(undefined, [of, { base: 'ETH', quote: 'USDT' }]);
  // The list can be shorter until both pairs have a price, so it waits for two entries, which come
  // in the order asked for.
  const [btc, eth] = await firstValueFrom(pairs.pipe(filter(({ length }) => length === 2)));
  expect([btc?.symbol, eth?.symbol]).toEqual(['BTC/USDT', 'ETH/USDT']);
  expect((await firstValueFrom(getTicker('BTC', 'USDT'))).latest).toBeGreaterThan(0);
  expect((await firstValueFrom(getTradesWebSocketObservable('BTC', 'USDT')))[0]).toMatchObject(of);
  expect(await firstValueFrom(otherExchanges(key).queryExchangeFeeRate(SPOT, 'BTC/USDT'))).toBe('0.0005');
  socket.onAppStateChanged(true);
});
