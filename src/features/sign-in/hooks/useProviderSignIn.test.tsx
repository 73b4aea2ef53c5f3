/*
 * Checks that an Apple sign-in without an identity leaves the page usable: the busy overlay is
 * gone, the fitting notice appears, and the sign-in goes no further. Each row sets the answer of
 * the mocked Apple window, and the hook runs inside `AppInTest`.
 */
import { act, renderHook } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { signInWithApple } from '@/platform/appleSignIn';
import { overlayIds } from '@/ui/overlays/testIds';
import { AppInTest, isShown, settle } from '@/ui/overlays/testing';
import { toast } from '@/ui/overlays/toast';
import { useProviderSignIn } from './useProviderSignIn';

jest.mock('@/platform/appleSignIn', () => ({ signInWithApple: jest.fn() }));
jest.mock('@/platform/googleSignIn', () => ({}));
jest.mock('@/ui/overlays/toast', () => ({ toast: jest.fn() }));
jest.mock('@/core/navigation/hooks', () => ({
  ...jest.requireActual('@/core/navigation/hooks'),
  // The hook is rendered without a route of its own, so it gets empty parameters here.
  useRouteParams: () => ({}),
}));
const apple = jest.mocked(signInWithApple);

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test.each<[string, () => void, string[]]>([
  ['is closed', () => apple.mockResolvedValue({ kind: 'cancelled' }), []],
  ['vouches for nobody', () => apple.mockResolvedValue({ kind: 'refused' }), ['apple auth fail']],
  ['fails', () => apple.mockRejectedValue(new Error('no')), [expect.stringContaining("didn't work")]],
])('the page can be used again when the window of Apple %s', async (_, answer, notices) => {
  answer();
  // Drops earlier calls, so that the notices compared below are those of this row alone.
  jest.mocked(toast).mockClear();
  const signIn = jest.fn();
  const wrapper = ({ children }: { children: ReactNode }) => <AppInTest page={children} />;
  const page = renderHook(() => useProviderSignIn({ from: 'signIn', signIn, onAccountExists: signIn }), { wrapper });
  await act(() => page.result.current('apple'));
  settle();
  expect(isShown(overlayIds.busy)).toBe(false);
  expect(jest.mocked(toast).mock.calls.flat()).toEqual(notices);
  // The same mock serves as `onAccountExists`, so this rules out both ways on.
  expect(signIn).not.toHaveBeenCalled();
});
