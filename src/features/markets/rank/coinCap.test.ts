/*
 * Drives the coin ranking hook through a first page, a failed second page, its retry and the last
 * page. A test server and fake timers stand in for the service and the clock.
 */
import { act, renderHook } from '@testing-library/react-native';
import { installTestDependency, queryOf, TestServer } from '@/lib/common/testing';
import { useCoinCapListData } from './coinCap';

jest.mock('@/core/host/HostConfig', () => ({ getHostConfig: () => ({ coinCapHost: 'https://api/cap' }) }));

/**
 * Moves the fake clock inside `act`, so that state set by timers and promises is rendered before
 * the next check.
 */
const wait = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms));

test('the ranking goes on after a failed page, and a wrong entry neither breaks nor ends it', async () => {
  jest.useFakeTimers();
  installTestDependency();
  let isDown = false;
  const server = new TestServer((request) => {
    if (isDown) return { status: 502 };
    // The price of `C3` is an object, not a number: the coin must stay and lose only that field.
    const coins = Array.from({ length: 120 }, (_, n) => ({ rank: n + 1, symbol: `C${n}`, price: n === 3 ? {} : n }));
    // The `null` takes one of the places asked for. A limit of 50 therefore gives 49 coins, yet 50
    // entries were sent, so `hasMore` stays true.
    const sent = [...coins.slice(0, 9), null, ...coins.slice(9)];
    return { body: { code: 0, data: sent.slice(0, Number(queryOf(request).limit)) } };
  });
  const { result, unmount } = renderHook(() => useCoinCapListData(true));
  await wait(10);
  expect([result.current.coins?.length, result.current.hasMore]).toEqual([49, true]);
  expect(result.current.coins?.[3]).toEqual({ rank: 4, symbol: 'C3' });

  isDown = true;
  act(() => result.current.loadMore());
  await wait(100);
  expect(result.current).toMatchObject({ hasFailed: true, hasMore: true });
  expect(result.current.coins).toHaveLength(49);
  isDown = false;
  await wait(5000);
  expect([result.current.coins?.length, result.current.hasFailed]).toEqual([99, false]);
  // The first call raises the limit from 100 to 150. The second finds an answer for 100 and does
  // nothing, so one request is added. It brings 121 entries, fewer than 150, which ends the
  // ranking.
  const asked = server.requests.length;
  act(() => result.current.loadMore());
  act(() => result.current.loadMore());
  await wait(10);
  expect([result.current.coins?.length, result.current.hasMore, server.requests.length]).toEqual([
    120,
    false,
    asked + 1,
  ]);
  unmount();
  jest.useRealTimers();
});
