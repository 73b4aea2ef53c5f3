/*
 * Runs the real start code once, before the tests, against fake sockets, a test server and fake
 * time. The tests then pass app states to the captured listener, sign users in and out, and count
 * sockets and requests. They share this one running app, so what one test leaves behind carries
 * over to the next.
 */
import { AppState as RuntimeAppState } from 'react-native';
import { installTestDependency, TestServer } from '@/lib/common/testing';
import { TestSocket } from '@/lib/common/testSockets';
import { accountFollowers } from '../account/accountFollowers';
import type { AccountInfo } from '../account/accountInfo';
import { PageFocusManager } from '../PageFocusManager';
import { AppState, type AppStore } from '../store/AppState';
import { startMarketData } from './startMarketData';

let accountInfo: Partial<AccountInfo> = {};
let server: TestServer;
let passTo: (state: string) => void;

/**
 * An empty path matches every socket that isn't closed.
 */
const connected = (path: string) =>
  TestSocket.all.filter(({ url, readyState }) => url.includes(path) && readyState !== TestSocket.CLOSED).length;

const signIn = (userId?: string) => {
  const previous = accountInfo;
  // The account must be replaced before the followers are told, because the code under test reads
  // it from the store and not from the arguments.
  accountInfo = { isInitialized: true, userId };
  for (const follower of accountFollowers())
    follower.userChanged?.(accountInfo as AccountInfo, previous as AccountInfo);
};

beforeAll(() => {
  jest.useFakeTimers();
  TestSocket.install();
  installTestDependency();
  server = new TestServer(() => ({
    body: { code: 0, data: [{ symbol: 'BTC/USD', base: 'BTC', quote: 'USD', display_symbol: 'BTC_USD' }] },
  }));
  AppState.store = { getState: () => ({ accountInfo }) } as unknown as AppStore;
  // The spy must be in place before init, which registers the listener that is captured below.
  const listen = jest.spyOn(RuntimeAppState, 'addEventListener');
  PageFocusManager.instance.init();
  passTo = listen.mock.calls[0]?.[1] as typeof passTo;
  startMarketData();
});
afterAll(() => {
  passTo('background');
  jest.useRealTimers();
});

test("the user's events come while somebody is signed in", () => {
  expect([connected('webSocketHost/stream'), connected('/user')]).toEqual([1, 0]);
  signIn('ann');
  expect(connected('/user')).toBe(1);
  signIn();
  expect(connected('/user')).toBe(0);
});

test('all of it rests while the app is away, and a short visit does not ask for the markets', async () => {
  signIn('ann');
  passTo('inactive');
  passTo('active');
  await jest.advanceTimersByTimeAsync(1000);
  expect(connected('')).toBe(2);

  passTo('background');
  await jest.advanceTimersByTimeAsync(600);
  expect(connected('')).toBe(0);
  const asked = server.requests.length;
  passTo('active');
  expect(connected('')).toBe(2);
  // 2900 ms is 100 short of the 3000 ms wait before the markets are read, so this visit and the
  // ten minutes after it add no request. The later visit of 3001 ms does.
  await jest.advanceTimersByTimeAsync(2900);
  passTo('background');
  await jest.advanceTimersByTimeAsync(600_000);
  expect(server.requests).toHaveLength(asked);
  passTo('active');
  await jest.advanceTimersByTimeAsync(3001);
  expect(server.requests.length).toBeGreaterThan(asked);
});
