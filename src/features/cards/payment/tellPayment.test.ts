/*
 * Drives tellPayment through a queue of notices with fake timers, while the app goes to the
 * background and the sign-in changes.
 */
import { AppState } from 'react-native';
import { PageFocusManager } from '@/core/PageFocusManager';
import { signInChanged } from '@/lib/common/signIn';
import { toast } from '@/ui/overlays/toast';
import { tellPayment } from './tellPayment';

jest.mock('@/ui/overlays/toast', () => ({ toast: jest.fn() }));

const told = () => (toast as jest.Mock).mock.calls.map(([text]) => text);
const pass = (ms: number) => jest.advanceTimersByTimeAsync(ms);

it('what becomes of payments is told one after another, to whoever is there to read it', async () => {
  jest.useFakeTimers();
  // The spy has to be there before init, since the test takes the app's state listener from its
  // first call.
  const listen = jest.spyOn(AppState, 'addEventListener');
  PageFocusManager.instance.init();
  const turn = listen.mock.calls[0]?.[1] as (state: string) => void;
  void tellPayment('bought');
  void tellPayment('not bought');
  // Less than the reading time of 5000 ms, so the second notice still waits.
  await pass(4000);
  expect(told()).toEqual(['bought']);
  // The user goes to their bank's page.
  turn('background');
  await pass(60_000);
  expect(told()).toEqual(['bought']);
  turn('active');
  await pass(0);
  expect(told()).toEqual(['bought', 'not bought']);
  // The sign-in is noted at the call, so the change below silences this notice when its turn
  // comes.
  const late = tellPayment('of somebody who has left');
  signInChanged();
  await pass(10_000);
  expect(await late).toBe(false);
  expect(told()).toHaveLength(2);
  jest.useRealTimers();
});
