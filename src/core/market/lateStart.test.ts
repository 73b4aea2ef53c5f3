/*
 * Plays the case in which the app goes to the background before market data has started. State
 * changes are passed by hand to the listener that `PageFocusManager` registers, and open test
 * sockets are counted after each step.
 */
import { AppState as RuntimeAppState } from 'react-native';
import { installTestDependency, TestServer } from '@/lib/common/testing';
import { TestSocket } from '@/lib/common/testSockets';
import { PageFocusManager } from '../PageFocusManager';
import { AppState, type AppStore } from '../store/AppState';
import { startMarketData } from './startMarketData';

/**
 * Sockets that are still connecting count too.
 */
const connected = () => TestSocket.all.filter(({ readyState }) => readyState !== TestSocket.CLOSED).length;

test('market data that comes when people have left waits for them, and then knows who is signed in', async () => {
  TestSocket.install();
  installTestDependency();
  new TestServer(() => ({ body: { code: 0, data: [] } }));
  AppState.store = { getState: () => ({ accountInfo: { userId: 'ann' } }) } as unknown as AppStore;
  // The spy must be there before `init`, whose first registration supplies the listener used
  // below.
  const listen = jest.spyOn(RuntimeAppState, 'addEventListener');
  PageFocusManager.instance.init();
  const passTo = listen.mock.calls[0]?.[1] as (state: string) => void;
  jest.useFakeTimers();
  passTo('background');
  await jest.advanceTimersByTimeAsync(600);
  startMarketData();
  await jest.advanceTimersByTimeAsync(600);
  expect(connected()).toBe(0);
  passTo('active');
  // No timer runs in between: both sockets must be created as soon as the app returns.
  expect(connected()).toBe(2);
  passTo('background');
  await jest.advanceTimersByTimeAsync(600);
  jest.useRealTimers();
});
