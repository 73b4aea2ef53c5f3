/*
 * Drives the move from the web page's messages to the new sign-in, with polling, sign-in and
 * toasts mocked but real navigation. A test opens the page through `startMove`, then plays the
 * service's answer by calling the callback that the polling mock received. Fake timers step
 * through the ten seconds between success and sign-in. The move's state lives in module variables,
 * so each test has to end its move before the next one starts.
 */
import { act } from '@testing-library/react-native';
import { EMPTY } from 'rxjs';
import { endUserRequests } from '@/core/account/signedInUser';
import { updateSuccessCallback } from '@/core/account/signInByToken';
import { navigate, navigationRef } from '@/core/navigation/navigate';
import type { WebPageParams } from '@/features/web-page/routes';
import { toast } from '@/ui/overlays/toast';
import { openStack } from '@/ui/testing';
import { openAccountUpdate, resumeMove } from './moveAccount';
import { migrateStartApply, resumeMigratePolling, startMigratePolling } from './startMigratePolling';

jest.mock('./startMigratePolling', () => ({
  startMigratePolling: jest.fn(() => () => {}),
  resumeMigratePolling: jest.fn(() => () => {}),
  migrateStartApply: jest.fn(),
}));
jest.mock('./addresses', () => ({ gerAccountUpdateUrl: () => 'https://own.test/account_update' }));
// Has to return a promise, since `signInAgain` attaches a `catch` to the result.
jest.mock('@/core/account/signInByToken', () => ({ updateSuccessCallback: jest.fn(() => Promise.resolve()) }));
jest.mock('@/ui/overlays/toast', () => ({ toast: jest.fn() }));

const Empty = () => null;
const top = () => navigationRef.getCurrentRoute();
/**
 * Hands the result to the latest watch: a token for a completed move, an empty string for a failed
 * one.
 */
const end = (token: string) => act(() => jest.mocked(startMigratePolling).mock.lastCall?.[0](token));
const pass = (seconds: number) => act(() => jest.advanceTimersByTime(seconds * 1000));

/** Opens the web page of the move, which asks for the move twice. */
function startMove() {
  act(() => openAccountUpdate({ remembers: true }));
  const { onMessageCallback } = (top()?.params ?? {}) as Partial<WebPageParams>;
  // The first request starts the watch and the 'other' event is ignored. The second request comes
  // from the same page, so it neither starts another watch nor sends the request again.
  for (const eventName of ['wvMigrateApply', 'other', 'wvMigrateApply']) {
    onMessageCallback?.({ eventName, data: {}, postMessage: () => {} });
  }
}

beforeEach(() => {
  jest.useFakeTimers();
  jest.clearAllMocks();
  // `moveAccount` subscribes to this result at once, so the mock needs an observable even where
  // nothing comes of it.
  jest.mocked(migrateStartApply).mockReturnValue(EMPTY);
  openStack({ webview: Empty, Security: Empty });
});
afterEach(() => {
  // Ends a move that a test left running. Otherwise `isAccountMoving` would stay true and the next
  // test's `startMove` would start no watch.
  endUserRequests();
  jest.useRealTimers();
});

it('signs the user in again once the page has said goodbye', () => {
  startMove();
  expect(startMigratePolling).toHaveBeenCalledTimes(1);
  expect(migrateStartApply).not.toHaveBeenCalled();
  end('token');
  // Nine of the ten seconds: the page is still open and nobody is signed in yet. The tenth closes
  // the page and then signs the user in.
  pass(9);
  expect(top()?.name).toBe('webview');
  expect(updateSuccessCallback).not.toHaveBeenCalled();
  pass(1);
  expect(top()?.name).toBe('main');
  expect(jest.mocked(updateSuccessCallback).mock.calls).toEqual([['token', true]]);
  expect(toast).not.toHaveBeenCalled();
});

// Both rows expect one toast, for different reasons: a failure is told after a delay of 0, while a
// success is announced as soon as the token arrives, because the user has left the move's page.
it.each([
  ['', 0],
  ['token', 10],
])('closes no other page than its own (%s)', (token, seconds) => {
  startMove();
  act(() => navigate('Security'));
  end(token);
  pass(seconds);
  expect(top()?.name).toBe('Security');
  expect(toast).toHaveBeenCalledTimes(1);
});

it('signs nobody in for whom the move wasn’t', () => {
  startMove();
  end('token');
  // Falls within the ten seconds after the token, which shows that signing out also cancels a
  // sign-in that is already waiting.
  endUserRequests();
  pass(20);
  expect(updateSuccessCallback).not.toHaveBeenCalled();
  // A second watch can start only because the sign-out has reset the state of the first.
  startMove();
  expect(startMigratePolling).toHaveBeenCalledTimes(2);
});

it('applies again when people open the page anew, and closes that page', () => {
  startMove();
  // The reopened page is a new one on the stack, so its first request counts as asked anew and is
  // sent again, while the running watch stays the only one. The later failure then closes this
  // page, the last that asked.
  act(() => navigationRef.goBack());
  startMove();
  expect(startMigratePolling).toHaveBeenCalledTimes(1);
  expect(migrateStartApply).toHaveBeenCalledTimes(1);
  end('');
  pass(0);
  expect(top()?.name).toBe('main');
});

it('goes on with a move after the app was closed, and leaves all pages alone', () => {
  resumeMove({ userId: 'ann' }, { remembers: false });
  resumeMove({ userId: 'ann' }, { remembers: false });
  expect(resumeMigratePolling).toHaveBeenCalledTimes(1);
  act(() => navigate('Security'));
  // A resumed move has no page of its own, so its success is announced by a toast, and after the
  // wait nothing is closed.
  act(() => jest.mocked(resumeMigratePolling).mock.lastCall?.[1]('token'));
  expect(toast).toHaveBeenCalledTimes(1);
  pass(10);
  expect(top()?.name).toBe('Security');
  expect(jest.mocked(updateSuccessCallback).mock.calls).toEqual([['token', false]]);
});
