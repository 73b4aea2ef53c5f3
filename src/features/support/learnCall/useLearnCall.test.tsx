/*
 * Checks when the invitation to a learning call appears, first through a real stack of pages with
 * storage, then through `isDue` alone with fixed times. The first test depends on its order,
 * because the module remembers across arrivals that it has shown the invitation.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { navigate, navigationRef } from '@/core/navigation/navigate';
import { LocalStorageKey } from '@/core/storage/LocalStorageKey';
import { LocalStorageManager } from '@/core/storage/LocalStorageManager';
import { HOUR } from '@/lib/common/durations';
import { settled } from '@/lib/common/testing';
import { openStack } from '@/ui/testing';
import { isDue, useLearnCall } from './useLearnCall';

const entryModal = { title: 'Learn with us', content: 'A call', route: 'FAQPage', openOnce: true, suffix: 'may' };
/**
 * The suffix of the invitation is part of the key, so this must match `entryModal`.
 */
const KEY = `${LocalStorageKey.SCHEDULE_LEARN_CALL_SHEET}_may`;

function Page() {
  useLearnCall();
  return null;
}

const Nothing = () => null;

/**
 * Opens the app with the given invitation and goes to the page that uses the hook. The last step
 * lets the reading of the storage finish.
 */
async function arrive(told: object): Promise<void> {
  openStack({ SupportPage: Page, FAQPage: Nothing }, { appConfig: { appGuide: { entryModal: told } } });
  await act(async () => navigate('SupportPage'));
  await act(settled);
}

// The disabled invitation comes first, since it leaves the module's memory unset.
it('invites once in a run, and never again once people have accepted', async () => {
  await arrive({ ...entryModal, enabled: false });
  expect(screen.queryByText('Learn with us')).toBeNull();
  screen.unmount();

  await arrive(entryModal);
  await act(async () => fireEvent.press(screen.getByText('Confirm')));
  expect(navigationRef.getCurrentRoute()?.name).toBe('FAQPage');
  expect(await LocalStorageManager.readItem(KEY)).toBe('{"submitted":true}');
  screen.unmount();

  // With the stored record gone, only that memory can hold back the third invitation.
  await LocalStorageManager.removeItem(KEY);
  await arrive(entryModal);
  expect(screen.queryByText('Learn with us')).toBeNull();
});

const invitation = { title: 'Learn', content: 'A call', route: { name: 'FAQPage' }, openOnce: true, frequency: HOUR };

// The time is 10 hours and the frequency one. A stamp of 9 hours is exactly old enough, and one
// millisecond later is too recent.
test.each([
  ['never seen', null, true],
  ['seen with an older version', '1', false],
  ['accepted', '{"submitted":true}', false],
  ['seen a moment ago', `{"lastOpenStamp":${9 * HOUR + 1}}`, false],
  ['seen long enough ago', `{"lastOpenStamp":${9 * HOUR}}`, true],
  ['damaged', '{"lastOpen', true],
])('%s', (_name, stored, expected) => {
  expect(isDue(invitation, stored, 10 * HOUR)).toBe(expected);
  // Without `openOnce`, the stored value doesn't matter.
  expect(isDue({ ...invitation, openOnce: false }, stored, 10 * HOUR)).toBe(true);
});
