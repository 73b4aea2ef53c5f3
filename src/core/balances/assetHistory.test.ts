/*
 * Checks the chart of a user's total and the history from the trade service, both through the
 * hooks and through the functions that build points and the change. Spies on BalanceProvider and
 * AssetAPILib let a test decide what arrives and when; the last test answers through a test server
 * instead. Tests that render useAssetHistory call signIn first, because without a key id no
 * history is requested.
 */
import { act, renderHook, waitFor } from '@testing-library/react-native';
import { createElement, type ReactNode } from 'react';
import { Provider } from 'react-redux';
import { legacy_createStore } from 'redux';
import { of, Subject, throwError } from 'rxjs';
import { AssetAPILib } from '@/lib/balances/AssetAPILib';
import { BalanceProvider } from '@/lib/balances/BalanceProvider';
import type { FullBalance } from '@/lib/balances/balanceRecords';
import { installTestDependency, TestServer } from '@/lib/common/testing';
import { useApiKey } from '../account/useAccount';
import { setToast } from '../notices';
import { assetChange, assetPoints, useAssetHistory, useAssetHistoryData } from './assetHistory';

jest.mock('../account/useAccount', () => ({ useApiKey: jest.fn() }));
jest.mock('../PageFocusManager', () => ({ usePageFocused: () => true }));
/** Differs from the phone's clock. */
const SERVER_TIME = 1_700_000_000_000;
// With a clock that stands still, the times of points can be compared exactly.
jest.mock('@/lib/common/serverTime', () => ({ now: () => SERVER_TIME }));

beforeEach(() => installTestDependency());

/**
 * The hooks read the key while they draw, so a change of user shows only after the next render.
 */
const signIn = (keyId: string) =>
  jest.mocked(useApiKey).mockReturnValue({ exchange: 'zorvik.v2', key_id: keyId, alias: '' });

test("a chart waits for the present total, runs in the order of time, and never shows the last user's money", async () => {
  const totals = new Subject<FullBalance>();
  const history = new Subject<{ items: never[] }>();
  jest.spyOn(BalanceProvider.instance, 'getAllBalanceObservable').mockReturnValue(totals);
  jest.spyOn(AssetAPILib, 'getBalancesHistory').mockReturnValue(history);
  signIn('ann');
  const { result, rerender } = renderHook(() => useAssetHistory(7, true));
  // The first request starts from a timer, after the render. A Subject doesn't repeat old values,
  // so an answer sent before anyone listens would be lost.
  await waitFor(() => expect(history.observed).toBe(true));
  const items = [
    { timestamp: 200, total_in_usd: '12' },
    { timestamp: 100, total_in_usd: '10' },
  ];
  act(() => history.next({ items: items as never[] }));
  expect(result.current).toBeUndefined();
  act(() => totals.next({ total: { totalInUSD: '15' } } as FullBalance));
  expect(result.current?.map(({ usd }) => usd)).toEqual(['10', '12', '15']);
  // The new key id changes the key of both streams, so the values of the first user no longer
  // count. Neither Subject sends anything again, which leaves the result undefined.
  signIn('ben');
  rerender({});
  expect(result.current).toBeUndefined();
});

test('a failure is told once, and the history is asked for again', () => {
  jest.useFakeTimers();
  const toast = jest.fn();
  setToast(toast);
  jest.spyOn(BalanceProvider.instance, 'getAllBalanceObservable').mockReturnValue(of({ total: {} } as FullBalance));
  const ask = jest.spyOn(AssetAPILib, 'getBalancesHistory').mockReturnValue(throwError(() => new Error('down')));
  // Spying again on a method that is already spied on gives the same mock, which may still hold
  // calls from an earlier test.
  ask.mockClear();
  signIn('ann');
  const { unmount } = renderHook(() => useAssetHistory(7, true));
  act(() => jest.advanceTimersByTime(6001));
  unmount();
  // The next regular reading is due only after 600000 ms, so the four calls are one request and
  // three retries within a single fetchHistory. Its isTold flag lasts for all of them, which keeps
  // the toast at one.
  expect([ask.mock.calls.length, toast.mock.calls.length]).toEqual([4, 1]);
  jest.useRealTimers();
});

// An empty list, an answer without a list and no answer at all lead to the same single starting
// point of 0.
test.each([[{ items: [] }], [{}], [undefined]])(
  'a new user starts from nothing at the beginning of the period, by the clock of the services: %j',
  async (answer) => {
    const total = { total: { totalInUSD: '100' } } as FullBalance;
    jest.spyOn(BalanceProvider.instance, 'getAllBalanceObservable').mockReturnValue(of(total));
    jest.spyOn(AssetAPILib, 'getBalancesHistory').mockReturnValue(of(answer as { items: [] }));
    signIn('ann');
    const { result } = renderHook(() => useAssetHistory(7, true));
    await waitFor(() => expect(result.current).toHaveLength(2));
    const points = result.current ?? [];
    expect(points.map(({ y }) => y)).toEqual([0, 100]);
    // The start is computed in whole seconds, 1700000000 - 604800 = 1699395200, and then
    // multiplied by 1000. SERVER_TIME has no fraction of a second, so rounding up changes nothing
    // here.
    expect(points.map(({ x }) => x)).toEqual([SERVER_TIME - 7 * 24 * 3_600_000, SERVER_TIME]);
    const { usd, percent } = assetChange(points);
    expect([usd.toString(), percent]).toEqual(['100', undefined]);
  },
);

// From 0.3 to 0.1 the change is -0.2, and -0.2 × 100 / 0.3 gives -66.67. Plain numbers would give
// -0.19999999999999998 for the difference.
test('the change is exact and in percent of the beginning', () => {
  const points = assetPoints([{ timestamp: 1, total_in_usd: '0.3' }], '0.1', 5000);
  const { usd, percent } = assetChange(points);
  expect([usd.toString(), percent?.toFixed(2)]).toEqual(['-0.2', '-66.67']);
});

// The first item has no trade total and is left out rather than drawn as 0. The second moves from
// 2 seconds to 2000 ms, and the current total of 5 closes the list.
test('what can be traded has a history of its own, without the points that don’t tell it', () => {
  const items = [
    { timestamp: 1, total_in_usd: '9' },
    { timestamp: 2, total_in_usd: '9', trade_total_in_usd: '4' },
  ];
  expect(assetPoints(items, '5', 3000, 'trade').map(({ x, usd }) => [x, usd])).toEqual([
    [2000, '4'],
    [3000, '5'],
  ]);
});

test('what the trade service has noted comes in the order of time', async () => {
  // The later record comes first in the answer, so the expected order can only come from the sort
  // in the hook.
  const server = new TestServer(() => ({ body: { code: 0, data: { histories: [{ datetime: 2 }, { datetime: 1 }] } } }));
  const store = legacy_createStore(() => ({ accountInfo: { userId: 'ann' } }));
  const wrapper = ({ children }: { children: ReactNode }) => createElement(Provider, { store, children });
  const { result } = renderHook(() => useAssetHistoryData('TRADE'), { wrapper });
  await waitFor(() => expect(result.current.data).toEqual([{ datetime: 1 }, { datetime: 2 }]));
  expect(server.urlOf()).toMatch(/TRADE_HOST\/assets\/history\?.*type=trade$/);
  expect(server.header('Authorization')).toBe('access');
});
