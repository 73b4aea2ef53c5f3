/*
 * Checks the order of the quote tabs and which tab opens first. The hook itself is real, while the
 * account comes from a mocked selector and the markets from the shared spot cache, which is
 * emptied before each test of the group. A changed account shows only after a new render, since
 * the mocked selector notifies nobody.
 */
import { act, renderHook } from '@testing-library/react-native';
import type { AccountInfo } from '../account/accountInfo';
import { ExchangeSymbolCache } from './ExchangeSymbolCache';
import { decorateQuoteTabDataWithIndex, useCoinTabManager } from './quoteTabs';
import { testSymbol, testSymbolData } from './testMarkets';

jest.mock('../i18n/useTranslators', () => {
  // One function serves all renders, because the hook rebuilds its tabs whenever the translator is
  // another object.
  const translate = (key: string) => key;
  return { useStr: () => translate };
});
/**
 * Jest lifts mock factories above the imports and accepts an outer variable like this one in them
 * only if its name begins with "mock".
 */
let mockAccount: Partial<AccountInfo> = {};
jest.mock('../store/AppState', () => ({
  useAppSelector: (select: (state: object) => unknown) => select({ accountInfo: mockAccount }),
}));

test('the well-known quote coins stand first, and their source stays as it was', () => {
  // Sorting a frozen array in place would throw, so this passes only while a copy is sorted.
  const quotes = Object.freeze(['BTC', 'USDT', 'DAI', 'USD', 'ETH']);
  const picks = { index: 7, key: 'PICKS', title: 'Favorites' };
  const tabs = decorateQuoteTabDataWithIndex(quotes, { before: [picks] });
  expect(tabs.map(({ key, index }) => `${index} ${key}`)).toEqual([
    ...['0 PICKS', '1 USD', '2 USDT', '3 BTC', '4 ETH', '5 DAI'],
  ]);
});

describe('the tab that is open first', () => {
  const favoriteSymbols = [{ base: 'BTC', quote: 'USDT' }];
  const list = () => ExchangeSymbolCache.spot.data.next(testSymbolData(testSymbol('BTC/USDT'), testSymbol('BTC/USD')));

  beforeEach(() => {
    jest.useFakeTimers();
    ExchangeSymbolCache.spot.data.next(undefined);
  });
  afterEach(() => jest.useRealTimers());

  test.each<[string, Partial<AccountInfo>, string[] | undefined, string]>([
    ['nobody is signed in', { favoriteSymbols }, undefined, 'USD'],
    ['a user has no favourites', { userId: '1', favoriteSymbols: [] }, undefined, 'USD'],
    ['a user has some', { userId: '1', favoriteSymbols }, undefined, 'PICKS'],
    ['they are quoted in other coins', { userId: '1', favoriteSymbols }, ['USD'], 'USD'],
  ])('%s', (_, account, quotes, expected) => {
    mockAccount = account;
    const { result } = renderHook(() => useCoinTabManager(quotes));
    // Without markets the favourites are the only tab, so each case starts at 0.
    expect(result.current[0]).toBe(0);
    act(list);
    const [index, , tabs] = result.current;
    expect(tabs[index]?.key).toBe(expected);
  });

  test('favourites that come late still open theirs, but not a minute later', () => {
    mockAccount = { userId: '1' };
    list();
    const { result, rerender } = renderHook(() => useCoinTabManager());
    const indexWith = (favourites: typeof favoriteSymbols) => {
      mockAccount = { userId: '1', favoriteSymbols: favourites };
      rerender({});
      return result.current[0];
    };
    expect(result.current[0]).toBe(1);
    expect(indexWith(favoriteSymbols)).toBe(0);
    expect(indexWith([])).toBe(1);
    // The wait of 1000 ms ends while there are no favourites, so USD becomes the fixed choice, and
    // favourites that come later can't move it.
    act(() => jest.advanceTimersByTime(1000));
    expect(indexWith(favoriteSymbols)).toBe(1);
  });

  test('a tab that somebody has chosen stays, also when another quote coin is listed', () => {
    mockAccount = {};
    ExchangeSymbolCache.spot.data.next(testSymbolData(testSymbol('BTC/USDT'), testSymbol('ETH/BTC')));
    const { result } = renderHook(() => useCoinTabManager());
    // Index 2 of PICKS, USDT, BTC. The hook keeps the key BTC and not the index: the next list
    // lacks that tab and falls back to index 0, and the last list has it again at index 3.
    act(() => result.current[1](2));
    act(list);
    act(() => jest.advanceTimersByTime(1000));
    act(() =>
      ExchangeSymbolCache.spot.data.next(
        testSymbolData(testSymbol('BTC/USDT'), testSymbol('BTC/USD'), testSymbol('ETH/BTC')),
      ),
    );
    const [index, , tabs] = result.current;
    expect(tabs[index]?.key).toBe('BTC');
  });
});
