/*
 * Checks when the sheet about the wallet's update writes to storage: not on closing, but at each
 * change of its checkbox.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { LocalStorageManager } from '@/core/storage/LocalStorageManager';
import { overlayIds } from '@/ui/overlays/testIds';
import { AppInTest } from '@/ui/overlays/testing';
import { WalletUpdateDialog } from './WalletUpdateDialog';

test('the news of the wallet comes again unless its reader says no, also when they only close it', () => {
  // The spy still calls the real `set`; it just records the calls.
  const store = jest.spyOn(LocalStorageManager, 'set');
  const onClose = jest.fn();
  render(<AppInTest page={<WalletUpdateDialog onClose={onClose} onLinkPress={() => {}} />} />);
  fireEvent.press(screen.getByTestId(overlayIds.action(0)));
  // One call of `onClose` and no write: closing alone must not silence the news.
  expect([onClose.mock.calls.length, store.mock.calls.length]).toEqual([1, 0]);
  fireEvent.press(screen.getByTestId(overlayIds.tick));
  fireEvent.press(screen.getByTestId(overlayIds.tick));
  // Skips the key and compares the values: the first tick stores "1", the second takes it back
  // with "0".
  expect(store.mock.calls.map(([, stored]) => stored)).toEqual(['1', '0']);
});
