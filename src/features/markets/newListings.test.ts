/*
 * Runs the new listing hooks against the storage mock and the shared spot market cache. Each test
 * first stores what was seen, then mounts the hooks, then pushes market lists and compares the
 * dots and the stored text. The dots and the cache live outside the components, so state carries
 * over from one test to the next.
 */
import AsyncStorage from '@react-native-async-storage/async-storage';
import { act, renderHook } from '@testing-library/react-native';
import { ExchangeSymbolCache } from '@/core/market/ExchangeSymbolCache';
import { testSymbol, testSymbolData } from '@/core/market/testMarkets';
import { useMarketsNewListing, useMarketsNewListingInitial, useReadOnFocus } from './newListings';

const KEY = 'KEY_HOME_TAB_READ_NEW_LISTING_SYMBOLS';
/**
 * Publishes a whole new market list in which BTC/USDT has no tag, so it must never count as a new
 * listing.
 */
const list = (...names: string[]) =>
  act(async () =>
    ExchangeSymbolCache.spot.data.next(
      testSymbolData(testSymbol('BTC/USDT'), ...names.map((name) => testSymbol(name, { tags: ['new_listing'] }))),
    ),
  );

async function open() {
  const { result } = renderHook(() => {
    useMarketsNewListingInitial();
    return useMarketsNewListing();
  });
  // Lets the stored list arrive; until then the seen list is undefined and setRead would return
  // early for that reason alone.
  await act(async () => {});
  return result;
}

test('new listings have a mark until they were seen, on the tab and on their page', async () => {
  await AsyncStorage.setItem(KEY, '["TIA/USDT"]');
  const news = await open();
  // The tab can be open before the markets are known. Nothing counts as seen then.
  act(() => news.current.setMarketNewDotRead());
  expect(await AsyncStorage.getItem(KEY)).toBe('["TIA/USDT"]');

  await list('TIA/USDT');
  // Only the bottom tab has a stored list. The top tab starts with an empty one, so TIA/USDT is
  // still unseen there.
  expect(news.current).toMatchObject({ marketNewDot: false, marketNewListingTopTabNewDot: true });
  await list('TIA/USDT', 'JUP/USDT');
  expect(news.current.marketNewDot).toBe(true);
  act(() => news.current.setMarketNewDotRead());
  expect(news.current).toMatchObject({ marketNewDot: false, marketNewListingTopTabNewDot: true });
  expect(await AsyncStorage.getItem(KEY)).toBe('["TIA/USDT","JUP/USDT"]');

  // A market that stops being marked as new, and is marked again, counts as new again.
  await list('JUP/USDT');
  // Stores JUP/USDT alone, which drops TIA/USDT from the seen list.
  act(() => news.current.setMarketNewDotRead());
  await list('JUP/USDT', 'TIA/USDT');
  expect(news.current.marketNewDot).toBe(true);
});

test('new listings that arrive while their page is open are read at once', async () => {
  // The cache still holds the first test's markets. Clearing it makes the hooks mount before the
  // markets are known.
  ExchangeSymbolCache.spot.data.next(undefined);
  await AsyncStorage.setItem(KEY, '["TIA/USDT"]');
  const { result } = renderHook(() => {
    useMarketsNewListingInitial();
    const news = useMarketsNewListing();
    useReadOnFocus(true, news.marketNewDot, news.setMarketNewDotRead);
    return news;
  });
  await act(async () => {});
  expect(await AsyncStorage.getItem(KEY)).toBe('["TIA/USDT"]');
  await list('TIA/USDT', 'JUP/USDT');
  expect(result.current.marketNewDot).toBe(false);
  // JUP/USDT turned the dot on, and that change ran the reading effect again although the focus
  // stayed the same.
  expect(await AsyncStorage.getItem(KEY)).toBe('["TIA/USDT","JUP/USDT"]');
});
