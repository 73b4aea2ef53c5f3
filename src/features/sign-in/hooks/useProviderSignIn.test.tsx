import { act, renderHook, screen } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { signInWithApple } from '@/platform/appleSignIn';
import { overlayIds } from '@/ui/overlays/testIds';
import { AppInTest, isShown, settle } from '@/ui/overlays/testing';
import { useProviderSignIn } from './useProviderSignIn';

jest.mock('@/platform/appleSignIn', () => ({ signInWithApple: jest.fn() }));
jest.mock('@/platform/googleSignIn', () => ({ signInWithGoogle: jest.fn() }));
jest.mock('@/core/navigation/hooks', () => ({
  ...jest.requireActual('@/core/navigation/hooks'),
  useRouteParams: () => ({}),
}));
const apple = jest.mocked(signInWithApple);

const wrapper = ({ children }: { children: ReactNode }) => <AppInTest page={children} />;

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test.each<[string, () => void, RegExp | undefined]>([
  ['is closed', () => apple.mockResolvedValue({ kind: 'cancelled' }), undefined],
  ['vouches for nobody', () => apple.mockResolvedValue({ kind: 'refused' }), /apple auth fail/],
  ['fails', () => apple.mockRejectedValue(new Error('no')), /didn't work/],
])('the page can be used again when the window of Apple %s', async (_, answer, notice) => {
  answer();
  const signIn = jest.fn();
  const { result } = renderHook(() => useProviderSignIn({ from: 'signIn', signIn, onAccountExists: signIn }), {
    wrapper,
  });
  await act(() => result.current('apple'));
  expect(isShown(overlayIds.toast)).toBe(notice !== undefined);
  if (notice) expect(screen.getByText(notice)).toBeTruthy();
  settle();
  expect(isShown(overlayIds.busy)).toBe(false);
  expect(signIn).not.toHaveBeenCalled();
});
