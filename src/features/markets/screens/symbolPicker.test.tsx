/*
 * Mounts the symbol picker and its search page in a navigation stack and checks which pair a
 * choice hands to the opener, how rows are ordered and which pairs are offered. Prices and the
 * function that changes the traded pair are mocked, so the tests can compare fixed figures and see
 * whether that function was called. Before each test the same five markets are published to the
 * spot cache, which the pages read. A test then opens the picker, taps by test id, and reads back
 * the route name or the order of the rows.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { useEffect, useState } from 'react';
import { Subject } from 'rxjs';
import { ExchangeSymbolCache } from '@/core/market/ExchangeSymbolCache';
import { changeExchangeSymbolInfo } from '@/core/market/selectedPairs';
import { testSymbol, testSymbolData, testTickers } from '@/core/market/testMarkets';
import { navigate, navigationRef } from '@/core/navigation/navigate';
import type { RouteParams } from '@/core/navigation/routes';
import { LocalStorageManager } from '@/core/storage/LocalStorageManager';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import type { TickerMap } from '@/lib/quotation/ticker';
import { headerIds } from '@/ui/headers/testIds';
import { openPage, openStack } from '@/ui/testing';
import { ItemList } from '../picker/ItemList';
import { pickerIds, searchIds } from '../testIds';
import SymbolPickerPage from './SymbolPickerPage';
import SymbolSearchPage from './SymbolSearchPage';

/**
 * The name has to begin with "mock", or Jest refuses its use inside a hoisted mock factory.
 * Volumes are text: ETH's '1000' beats BTC's '900' only when they are compared as numbers, so the
 * order by volume shows that they are.
 */
const mockPrices = testTickers({
  'BTC/USD': { latest: 64_000, changePercent: 0.012, quoteVol: '900' },
  'ETH/USD': { latest: 3200, changePercent: -0.02, quoteVol: '1000' },
  'SOL/USD': { latest: 140, changePercent: 0.3, quoteVol: '50' },
});
// Both hooks are arrows that run at render time, when mockPrices is already set. Each call returns
// the same map, so a render doesn't look like a change of prices.
jest.mock('@/core/market/tickerHooks', () => ({ useAllTicker: () => mockPrices, useTickerWithFocus: () => undefined }));
// One function is replaced and the rest of the module stays real.
jest.mock('@/core/market/selectedPairs', () => ({
  ...jest.requireActual('@/core/market/selectedPairs'),
  changeExchangeSymbolInfo: jest.fn(),
}));

/**
 * BTC/USDT is there to be left out when an opener takes USD alone.
 */
const favoriteSymbols = [
  { base: 'SOL', quote: 'USD' },
  { base: 'BTC', quote: 'USDT' },
];

/**
 * Opens the picker on top of the stack's first route, which the tests know as 'main'. Without
 * params there is no opener waiting for an answer.
 */
async function open(params?: RouteParams['symbolPicker']): Promise<void> {
  openStack(
    { symbolPicker: SymbolPickerPage, SymbolSearch: SymbolSearchPage },
    { accountInfo: { isInitialized: true, favoriteSymbols } },
  );
  await act(async () => navigate('symbolPicker', params));
}

const press = (id: string) => act(async () => fireEvent.press(screen.getByTestId(id)));
const page = () => navigationRef.getCurrentRoute()?.name;
/**
 * Reads the pairs of a list from top to bottom. The check for a string type keeps host elements
 * only, so a row isn't counted again for each component that passes its testID on. Cutting off the
 * prefix turns 'picker-row-ETH/USD' into 'ETH/USD'.
 */
const rowsOf = (list: string): string[] =>
  screen
    .getByTestId(pickerIds.list(list))
    .findAll(({ type, props }) => typeof type === 'string' && String(props.testID).startsWith(pickerIds.row('')))
    .map(({ props }) => props.testID.slice(pickerIds.row('').length));

beforeEach(() => {
  // The mock is shared by the tests, and calls left from an earlier one would spoil both the check
  // for no calls and the look at calls[0].
  jest.mocked(changeExchangeSymbolInfo).mockClear();
  const names = ['BTC/USDT', 'ETH/USD', 'BTC/USD', 'SOL/USD', 'ETH/BTC'];
  ExchangeSymbolCache.spot.data.next(testSymbolData(...names.map((name) => testSymbol(name))));
});

test('the first choice answers the opener, and a second tap nobody', async () => {
  const picked: SymbolRecord[] = [];
  await open({ onSymbolPickResult: (symbol) => picked.push(symbol) });
  // Both rows are looked up before the first tap, as the picker may be gone after it.
  const rows = ['ETH/USD', 'BTC/USD'].map((name) => screen.getByTestId(pickerIds.row(name)));
  // One act around both taps lets the second arrive before React has rendered the result of the
  // first.
  await act(async () => {
    for (const row of rows) fireEvent.press(row);
  });
  expect(picked.map(({ symbol }) => symbol)).toEqual(['ETH/USD']);
  expect(page()).toBe('main');
  expect(changeExchangeSymbolInfo).not.toHaveBeenCalled();
});

test('rows stay where they are when their prices come late', async () => {
  const symbols = ['SOL/USD', 'BTC/USD', 'ETH/USD'].map((name) => testSymbol(name));
  // A Subject holds nothing back for later, so the list is first drawn with an empty map and gets
  // prices only at next().
  const late = new Subject<TickerMap>();
  openPage(() => {
    const [tickers, setTickers] = useState<TickerMap>(new Map());
    useEffect(() => {
      const coming = late.subscribe(setTickers);
      return () => coming.unsubscribe();
    }, []);
    return <ItemList pageKey="USD" symbols={symbols} tickers={tickers} onItemClick={() => {}} />;
  });
  const before = rowsOf('USD');
  // By volume these prices would give ETH, BTC, SOL, which differs from the order passed in, so a
  // new sorting would show.
  act(() => late.next(mockPrices));
  // Proves that the prices did arrive; without it an unchanged order would mean nothing.
  expect(screen.getByText(/64,000/)).toBeTruthy();
  expect(rowsOf('USD')).toEqual(before);
});

test('a choice that nobody waits for is what the app trades from now on', async () => {
  await open();
  await press(pickerIds.row('ETH/USD'));
  expect(jest.mocked(changeExchangeSymbolInfo).mock.calls[0]?.[0]).toMatchObject({ base: 'ETH', quote: 'USD' });
});

test('what the search finds is the choice: both pages leave, and the coin is remembered', async () => {
  const picked: string[] = [];
  await open({ requiredQuotes: ['USD', 'BTC'], onSymbolPickResult: ({ symbol }) => picked.push(symbol) });
  await press(headerIds.search);
  fireEvent.changeText(screen.getByTestId(headerIds.searchField), 'eth');
  // BTC/USDT fails twice: its base doesn't contain "eth", and USDT isn't among the required
  // quotes.
  expect(screen.queryByTestId(searchIds.found('BTC/USDT'))).toBeNull();
  await press(searchIds.found('ETH/BTC'));
  expect(picked).toEqual(['ETH/BTC']);
  expect(page()).toBe('main');
  // The base coin is stored, not the pair, as a JSON list.
  expect(await LocalStorageManager.readItem('KEY_SPOT_SEARCH_HISTORY')).toBe('["ETH"]');
});

test('lists begin with what is traded most, and their columns turn round together', async () => {
  await open({ tab: 'USD' });
  // The first entry is the order before any tap, by volume: 1000, 900, 50.
  const orders = [rowsOf('USD')];
  // The first tap on price sorts upwards (140, 3200, 64000), the second downwards. The tap on pair
  // then sorts by name, which happens to give the same order as falling prices.
  for (const column of ['price', 'price', 'pair']) {
    await press(pickerIds.sort(column));
    orders.push(rowsOf('USD'));
  }
  expect(orders.map((order) => order.map((name) => name.slice(0, 3)).join(' '))).toEqual([
    'ETH BTC SOL',
    'SOL ETH BTC',
    'BTC ETH SOL',
    'BTC ETH SOL',
  ]);
});

test('only pairs of the quotes that the opener takes are offered, also among favourites', async () => {
  await open({ requiredQuotes: ['USD'], tab: 'PICKS' });
  expect(screen.queryByText('USDT')).toBeNull();
  expect(rowsOf('PICKS')).toEqual(['SOL/USD']);
});
