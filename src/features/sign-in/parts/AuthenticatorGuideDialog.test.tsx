/*
 * Checks that the tick box of the invitation stores the choice at once, and that the second button
 * closes the dialog and opens the authenticator page.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { navigate } from '@/core/navigation/navigate';
import { LocalStorageManager } from '@/core/storage/LocalStorageManager';
import { overlayIds } from '@/ui/overlays/testIds';
import { AppInTest } from '@/ui/overlays/testing';
import { AuthenticatorGuideDialog } from './AuthenticatorGuideDialog';

jest.mock('@/core/navigation/navigate', () => ({
  ...jest.requireActual('@/core/navigation/navigate'),
  navigate: jest.fn(),
}));

test('the invitation comes again unless its user says no, and leads to the authenticator', () => {
  const store = jest.spyOn(LocalStorageManager, 'setObject');
  const onClose = jest.fn();
  render(<AppInTest page={<AuthenticatorGuideDialog onClose={onClose} />} />);
  fireEvent.press(screen.getByTestId(overlayIds.tick));
  fireEvent.press(screen.getByTestId(overlayIds.tick));
  // The stored value is the opposite of the tick: ticking stores false, unticking stores true.
  expect(store.mock.calls.map(([, mayShow]) => mayShow)).toEqual([false, true]);
  // Actions count from 0, so this is the button that binds, not "not now".
  fireEvent.press(screen.getByTestId(overlayIds.action(1)));
  expect(onClose).toHaveBeenCalledTimes(1);
  expect(navigate).toHaveBeenCalledWith('GoogleAuth');
});
