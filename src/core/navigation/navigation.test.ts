/*
 * Exercises how screens are opened by name and how a navigation state is read. The first group
 * replaces the container's `navigate` and `isReady`, so it sees the arguments meant for the
 * navigator and decides when that counts as ready. The second passes hand-made states to functions
 * that need no navigator.
 */
import { navigate, navigationRef } from './navigate';
import { RouterResolver } from './RouterResolver';
import { isRoute } from './routes';

describe('navigate', () => {
  const go = jest.spyOn(navigationRef, 'navigate').mockImplementation(() => {});
  const isReady = jest.spyOn(navigationRef, 'isReady');
  beforeEach(() => {
    jest.useFakeTimers();
    go.mockClear();
    isReady.mockReturnValue(true);
  });
  afterEach(() => jest.useRealTimers());

  it('leads into nested navigators, and back to the tabs where pages lie over them', () => {
    navigate('main.MARKET.rank', { pageKey: 1 });
    const rank = { screen: 'MARKET', params: { screen: 'rank', params: { pageKey: 1 } } };
    expect(go).toHaveBeenCalledWith('main', rank, { pop: true });
  });

  it('knows the names of its screens, also those that come from elsewhere', () => {
    // @ts-expect-error a misspelt screen
    navigate('CoinMarkt');
    // 'constructor' is a name that plain objects inherit, so a careless lookup in a table of
    // screens would accept it.
    expect(['CoinMarket', 'main.TRADE', 'main.MARKET.rank'].every(isRoute)).toBe(true);
    expect(['CoinMarkt', 'main.TRAED', 'SignIn.TRADE', '', 'constructor'].some(isRoute)).toBe(false);
  });

  // `navigate` looks again every 200 ms, for the last time at 1200 ms. Ready at 1199 ms, the page
  // still opens on that look; ready at 1399 ms, nothing looks any more.
  it.each([
    [1200, 1],
    [1400, 0],
  ])('waits for the navigator: ready after %i ms, opened %i times', (ms, times) => {
    isReady.mockReturnValue(false);
    navigate('SignIn');
    jest.advanceTimersByTime(ms - 1);
    isReady.mockReturnValue(true);
    jest.advanceTimersByTime(1000);
    expect(go).toHaveBeenCalledTimes(times);
  });
});

describe('RouterResolver', () => {
  const bots = { name: 'TRADE', state: { index: 1, routes: [{ name: 'list' }, { name: 'history' }] } };
  const state = (tab: number) => ({
    index: 2,
    routes: [{ name: 'a' }, { name: 'b' }, { name: 'main', state: { index: tab, routes: [bots, { name: 'MARKET' }] } }],
  });

  it('finds the deepest page, and the one inside a tab while that tab is open', () => {
    expect(RouterResolver.getTopRouteName(state(0))).toBe('history');
    expect(RouterResolver.getTopRouteName(undefined)).toBe('');
    expect(RouterResolver.getTopTradeRouteName(state(0))).toBe('history');
    expect(RouterResolver.getTopTradeRouteName(state(1))).toBeNull();
  });

  // 'b' is at position 1 of 3 routes, so 3 - 1 - 1 = 1 page lies over it. 'a' is first in its
  // stack, which counts as 0; 'history' and 'MARKET' are the last routes of their own levels.
  it.each([
    ['b', 1],
    ['a', 0],
    ['history', 0],
    ['MARKET', 0],
  ])('counts the pages over %s: %i', (name, count) => {
    expect(RouterResolver.getPopPageCount(state(0), name)).toBe(count);
  });
});
