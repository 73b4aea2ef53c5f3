/*
 * Checks how a market list gets from storage and a simulated exchange into the loader, and how
 * single markets become records. Before each test the storage holds a list with just OLD/USD, so
 * this name in a result means that the stored copy still stands. Tests script the exchange's
 * answers in order, then move a fake clock to trigger retries and the five-minute refresh. The
 * loader, server and storage are shared variables, so a helper must load before a test reads the
 * list.
 */
import { ObservableUtils } from '../common/ObservableUtils';
import { installTestDependency, OneTextStorage, type TestAnswer, TestServer } from '../common/testing';
import { readFuturesMarket, readSpotMarket, readSwapMarket } from './readMarkets';
import { SymbolLoader } from './SymbolLoader';
import { sortQuotes } from './symbolData';

const FIVE_MINUTES = 300_000;
const log = jest.fn();
const storage = new OneTextStorage();
let loader: SymbolLoader;
let server: TestServer;

/**
 * A name without a quote, such as "XRP/", gives an empty `quote`, which makes the entry
 * unreadable.
 */
const market = (symbol: string, rest: object = {}) => {
  const [base = '', quote = ''] = symbol.split('/');
  return { symbol, base, quote, display_name: symbol, ...rest };
};
const answer = (...data: unknown[]): TestAnswer => ({ body: { code: 0, data } });
const listed = () => loader.list.value.symbols.map(({ symbol }) => symbol);
const storedSymbols = () => JSON.parse(storage.text ?? '{}').symbols.map(({ symbol }: { symbol: string }) => symbol);

/** Loads from a test exchange that gives these answers, and repeats the last one. */
async function load(...answers: TestAnswer[]): Promise<void> {
  await loadWith({}, ...answers);
}

async function loadWith(options: { mayBeEmpty?: boolean }, ...answers: TestAnswer[]): Promise<void> {
  // The request's index picks the answer: with three answers, the fourth request gets the third
  // one again.
  server = new TestServer((_request, index) => answers[Math.min(index, answers.length - 1)] ?? 'lost');
  loader = new SymbolLoader({
    name: 'spot',
    storageKey: 'symbols',
    fetch: () => ObservableUtils.get('https://api/spot_markets_us/'),
    read: readSpotMarket,
    ...options,
  });
  loader.init();
  // One millisecond lets the storage read and the first request finish, but no retry that waits
  // longer.
  await jest.advanceTimersByTimeAsync(1);
}

beforeEach(() => {
  jest.useFakeTimers();
  log.mockClear();
  // The record goes through the same reader as the exchange's markets, so it has the form that the
  // loader itself stores.
  storage.text = JSON.stringify({ symbols: [readSpotMarket(market('OLD/USD'))] });
  installTestDependency({
    log,
    instanceLocalStorage: () => storage,
  });
});
afterEach(() => {
  loader.stop();
  jest.useRealTimers();
});

test('without a network the last list stays, and the exchange is asked until it answers', async () => {
  await load(...Array<TestAnswer>(8).fill('lost'), answer(market('BTC/USD')));
  // The eight lost requests and the waits between them take more than 20 seconds and less than 50
  // in all.
  await jest.advanceTimersByTimeAsync(20_000);
  expect(listed()).toEqual(['OLD/USD']);
  await jest.advanceTimersByTimeAsync(30_000);
  expect(listed()).toEqual(['BTC/USD']);
  expect(storedSymbols()).toEqual(['BTC/USD']);
});

test('an empty or wholly unreadable list is a failed load, a bad market costs only itself', async () => {
  const bad = [null, {}, market('XRP/')];
  // The first two answers fail for different reasons: one lists nothing, the other lists three
  // entries of which none can be read. The third has one good market, which is enough.
  await load(answer(), answer(...bad), answer(...bad, market('BTC/USD'), market('OFF/USD', { active: false })));
  expect(listed()).toEqual(['OLD/USD']);
  await jest.advanceTimersByTimeAsync(1000);
  expect(listed()).toEqual(['OLD/USD']);
  expect(storedSymbols()).toEqual(['OLD/USD']);
  await jest.advanceTimersByTimeAsync(2000);
  expect(listed()).toEqual(['BTC/USD']);
  // OFF/USD isn't counted: inactive markets are dropped before reading, which leaves three bad
  // entries and BTC/USD.
  expect(log).toHaveBeenCalledWith('error', 'quotation', expect.stringContaining('3 of 4 entries skipped'));
});

test('an exchange without such markets is asked again after five minutes, and the known ones stay', async () => {
  await loadWith({ mayBeEmpty: true }, { body: { code: 0, data: null } }, answer({}), answer(market('BTC/USD')));
  await jest.advanceTimersByTimeAsync(FIVE_MINUTES - 1000);
  // An empty list is a valid answer here, so no retry follows it. Without `mayBeEmpty` there would
  // be more requests by now.
  expect(server.requests).toHaveLength(1);
  expect([listed(), storedSymbols()]).toEqual([['OLD/USD'], ['OLD/USD']]);
  // A list without a single readable market is a failure here, too.
  await jest.advanceTimersByTimeAsync(5000);
  expect(listed()).toEqual(['BTC/USD']);
});

test('a stored list counts, also when it is read after the answer that there are no such markets', async () => {
  const slow = new Promise<string | null>((resolve) => setTimeout(() => resolve(storage.text), 1000));
  jest.spyOn(storage, 'getItem').mockReturnValueOnce(slow);
  // The empty answer arrives first but leaves the loader's `stored` text empty. A non-empty one
  // would fill it, and the late copy from storage would then be ignored.
  await loadWith({ mayBeEmpty: true }, answer());
  expect(listed()).toEqual([]);
  await jest.advanceTimersByTimeAsync(1000);
  expect(listed()).toEqual(['OLD/USD']);
});

test('a market with wrong fields stays, without them, also when it comes from storage', async () => {
  const broken = {
    tags: 5,
    precision: { price: 'two', amount: 1e9 },
    limits: { amount: 7, price: { min: {}, max: 3 } },
  };
  // Unusable decimals fall back to 8, and each unreadable bound becomes null by itself, so the
  // price maximum of 3 survives.
  const expected = expect.objectContaining({ symbol: 'BTC/USD', precision: 8, amount: 8 });
  await load(answer(market('BTC/USD', broken)));
  expect(loader.list.value.symbols).toEqual([expected]);
  expect(loader.list.value.symbols[0]?.tags).toBeUndefined();
  expect(loader.list.value.symbols[0]?.limit).toMatchObject({ amount: { min: null }, price: { min: null, max: 3 } });

  const stored = { ...readSpotMarket(market('OLD/USD')), tags: 5 };
  storage.text = JSON.stringify({ symbols: [stored, { ...stored, base: null }, 7] });
  // With the network lost, the list can only come from storage: the first entry loses its tags,
  // the other two are dropped.
  await load('lost');
  expect(loader.list.value.symbols.map(({ symbol, tags }) => [symbol, tags])).toEqual([['OLD/USD', undefined]]);
});

test('is loaded anew every five minutes, and an unchanged list disturbs nobody', async () => {
  await load(answer(market('BTC/USD')));
  const list = loader.list.value;
  await jest.advanceTimersByTimeAsync(2 * FIVE_MINUTES);
  // Requests start at 0, 5 and 10 minutes.
  expect(server.requests).toHaveLength(3);
  // The same object shows that the list wasn't emitted again: the loader compares the JSON text of
  // the new markets with the stored one.
  expect(loader.list.value).toBe(list);
  loader.stop();
  await jest.advanceTimersByTimeAsync(FIVE_MINUTES);
  expect(server.requests).toHaveLength(3);
});

test('a stored list answers for the pairs that it knows, "no such pair" only the exchange can say', async () => {
  const found: Record<string, unknown> = {};
  await load('lost', answer(market('BTC/USD')));
  for (const name of ['OLD/USD', 'BTC/USD', 'XYZ/USD']) {
    loader.find(name).subscribe((record) => {
      // `toEqual` treats an undefined property like a missing one, so "none" is needed to tell an
      // answer without a record from no answer yet.
      found[name] = record?.symbol ?? 'none';
    });
  }
  expect(found).toEqual({ 'OLD/USD': 'OLD/USD' });
  await jest.advanceTimersByTimeAsync(1000);
  // BTC/USD is found because the loader publishes the new list before it marks itself fresh. In
  // the opposite order, the old list would count as the exchange's and give "none".
  expect(found).toEqual({ 'OLD/USD': 'OLD/USD', 'BTC/USD': 'BTC/USD', 'XYZ/USD': 'none' });
});

describe('markets as records', () => {
  test('spot: decimals and limits fall back, leveraged tokens are known by name', () => {
    expect(readSpotMarket(market('BTC/USD'))).toMatchObject({ precision: 8, amount: 8, isLeverage: false });
    // Without any limits the property is absent; with some, as below, the missing `cost` gets null
    // bounds.
    expect(readSpotMarket(market('BTC/USD'))).not.toHaveProperty('limit');
    const limits = { amount: { min: 1, max: 2 }, price: { min: null, max: 3 } };
    expect(readSpotMarket(market('ETH3M/USD', { precision: { price: -2 }, limits }))).toMatchObject({
      baseDisplay: 'ETH3S',
      isLeverage: true,
      symbolType: 'leveraged_coin',
      precision: 2,
      limit: { ...limits, cost: { min: null, max: null } },
    });
  });

  test('futures and swaps: no bound is not a bound of 0', () => {
    const names = { symbol: 'BTC.PERP/USDT', base: 'BTC.PERP', quote: 'USDT' };
    const decimals = { quote_precision: 1, base_precision: 3, spending_precision: 4 };
    const future = { ...names, ...decimals, display_symbol: 'BTC_USDT', min_qty_limit: '0.001', min_notional: 0 };
    expect(readFuturesMarket(future)).toMatchObject({
      baseDisplay: 'BTC',
      quoteDisplay: 'USDT',
      precision: 1,
      amount: 3,
      precisionCost: 4,
      limit: { amount: { min: 0.001, max: null }, cost: { min: null, max: null } },
    });
    // Zero counts differently at each end: a minimum of "0" stays 0, while a maximum of 0, which
    // would forbid every order, means no maximum.
    const limits = { amount: { min: '0', max: 0 } };
    expect(readSwapMarket({ symbol: 'BTC.CMSWAP/USD', base: 'BTC.CMSWAP', quote: 'USD', limits })).toMatchObject({
      baseDisplay: 'BTC',
      symbolType: 'cm_swap_rozarid',
      precision: 8,
      limit: { amount: { min: 0, max: null } },
    });
  });

  // The expected order is neither the given nor the alphabetical one: USDT stands before EUR, and
  // VUJZYX after XRP.
  test.each([
    ['USDT XRP BTC EUR', 'BTC USDT EUR XRP'],
    ['USDT VUJZYX XRP', 'USDT XRP VUJZYX'],
    ['ETH BTC', 'BTC ETH'],
  ])('quotes %s stand as %s', (given, sorted) => {
    expect(sortQuotes(given.split(' '))).toEqual(sorted.split(' '));
  });
});
