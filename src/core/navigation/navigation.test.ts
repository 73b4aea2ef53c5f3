import { openURL } from '@/platform/openURL';
import { navigate, navigationRef } from './navigate';
import { RouterResolver } from './RouterResolver';

jest.mock('@/platform/openURL', () => ({ openURL: jest.fn() }));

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
    navigate('main.TRADE.bots', { id: 1 });
    const bots = { screen: 'TRADE', params: { screen: 'bots', params: { id: 1 } } };
    expect(go).toHaveBeenCalledWith('main', bots, { pop: true });
  });

  it('opens links outside the app', () => {
    navigate('link', { url: 'https://example.com' });
    navigate('link');
    expect(openURL).toHaveBeenCalledTimes(1);
    expect(go).not.toHaveBeenCalled();
  });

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

  it.each([
    ['b', 1],
    ['a', 0],
    ['history', 0],
    ['MARKET', 0],
  ])('counts the pages over %s: %i', (name, count) => {
    expect(RouterResolver.getPopPageCount(state(0), name)).toBe(count);
  });
});
