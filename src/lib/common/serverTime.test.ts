/*
 * Runs the clock measurement on fake timers against a scripted server, and compares `now` with the
 * device's clock. The `answer` variable is swapped between the phases: no time, then a time 5
 * seconds ahead, then no connection.
 */
import { AppState, getTradeDependencyInstance } from './dependency';
import { now, startServerTime } from './serverTime';
import { installTestDependency, type TestAnswer, TestServer } from './testing';

const ahead = (ms: number): TestAnswer => ({ body: { code: 0, data: { timestamp: Date.now() + ms } } });

test('follows the clock of the services: one measurement at a time, none with an answer that holds no time', async () => {
  jest.useFakeTimers();
  installTestDependency();
  const { appState } = getTradeDependencyInstance();
  let answer: () => TestAnswer = () => ({ body: { code: 0, data: null } });
  const server = new TestServer(() => answer());

  appState.next(AppState.enterToForeground);
  startServerTime();
  await jest.advanceTimersByTimeAsync(500);
  expect(now()).toBe(Date.now());
  answer = () => ahead(5000);
  await jest.advanceTimersByTimeAsync(1000);
  expect(now()).toBe(Date.now() + 5000);
  // The answer without a time left the offset at 0 and led to a second request, which set it.
  expect(server.requests).toHaveLength(2);

  answer = () => 'lost';
  for (let returns = 0; returns < 5; returns += 1) appState.next(AppState.enterToForeground);
  await jest.advanceTimersByTimeAsync(500);
  server.requests.length = 0;
  await jest.advanceTimersByTimeAsync(1000);
  // Each return to the foreground replaces the measurement before it, so five returns leave one
  // series of attempts, not five.
  expect(server.requests).toHaveLength(1);
  // A failed measurement keeps the last known offset.
  expect(now()).toBe(Date.now() + 5000);
  jest.useRealTimers();
});
