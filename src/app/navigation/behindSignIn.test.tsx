import { act, render, screen } from '@testing-library/react-native';
import { type ComponentType, useState } from 'react';
import { Text } from 'react-native';
import { Provider } from 'react-redux';
import { legacy_createStore } from 'redux';
import { behindItsOpener, behindSignIn } from './behindSignIn';

jest.mock('@/features/sign-in/lazyScreens', () => ({ SignInFirst: () => null }));

let opened = 0;
/** A page that shows how many pages were opened before it. */
function Page() {
  const [before] = useState(() => opened++);
  return <Text>{`page ${before}`}</Text>;
}

/** Texts that a page shows while one user after the other is signed in; a missing name is a signed-out user. */
function seenBy(Guarded: ComponentType, users: readonly (string | undefined)[]) {
  opened = 0;
  const store = legacy_createStore((_: unknown, { userId }: { type: string; userId?: string }) => ({
    accountInfo: { isInitialized: true, userId },
  }));
  const signIn = (userId?: string) => store.dispatch({ type: 'user', userId });
  signIn(users[0]);
  render(
    <Provider store={store}>
      <Guarded />
    </Provider>,
  );
  return users.map((userId) => {
    act(() => void signIn(userId));
    return screen.queryByText(/page/)?.props.children;
  });
}

test.each([
  ['of its user', behindSignIn(Page), ['ann', undefined, 'ann', 'ben'], ['page 0', undefined, 'page 0', 'page 1']],
  [
    'that a user opened',
    behindItsOpener(Page),
    ['ann', undefined, 'ann', 'ben'],
    ['page 0', undefined, 'page 0', 'page 1'],
  ],
  ['that a visitor opened', behindItsOpener(Page), [undefined, 'ann', undefined], ['page 0', 'page 0', 'page 0']],
])('a page %s is seen by nobody else', (_, Guarded, users, seen) => {
  expect(seenBy(Guarded, users)).toEqual(seen);
});
