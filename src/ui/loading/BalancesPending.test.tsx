/*
 * Renders `BalancesPending` in a page and moves fake time to see when the offer to try again
 * appears, goes and returns. The second test also sends the app to the background and back.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { AppState } from 'react-native';
import { PageFocusManager } from '@/core/PageFocusManager';
import { BalanceProvider } from '@/lib/balances/BalanceProvider';
import { listIds } from '../lists/testIds';
import { openPage } from '../testing';
import { BalancesPending } from './BalancesPending';

test('balances that don’t come are told of after a while, and asked for again by a press', () => {
  jest.useFakeTimers();
  const ask = jest.spyOn(BalanceProvider.instance, 'refreshed');
  openPage(() => <BalancesPending height={90} />);
  expect(screen.queryByTestId(listIds.retry)).toBeNull();
  act(() => jest.advanceTimersByTime(5001));
  fireEvent.press(screen.getByTestId(listIds.retry));
  expect(ask).toHaveBeenCalledTimes(1);
  // The press starts a new wait: the notice goes now and is back once another 5001 ms have passed.
  expect(screen.queryByTestId(listIds.retry)).toBeNull();
  act(() => jest.advanceTimersByTime(5001));
  expect(screen.getByTestId(listIds.retry)).toBeTruthy();
});

test('nobody who comes back reads that they didn’t come: out of sight they weren’t asked for', () => {
  jest.useFakeTimers();
  // The spy must be in place before `init`, since the test takes the app-state listener from the
  // first recorded call.
  const listen = jest.spyOn(AppState, 'addEventListener');
  PageFocusManager.instance.init();
  const [, tell] = listen.mock.calls[0] ?? [];
  openPage(() => <BalancesPending height={90} />);
  act(() => tell?.('background'));
  act(() => jest.advanceTimersByTime(60_000));
  // The minute in the background doesn't count: the notice first needs its full wait in sight.
  act(() => tell?.('active'));
  expect(screen.queryByTestId(listIds.retry)).toBeNull();
  act(() => jest.advanceTimersByTime(5001));
  expect(screen.getByTestId(listIds.retry)).toBeTruthy();
});
