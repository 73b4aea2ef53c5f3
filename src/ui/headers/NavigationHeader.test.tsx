/*
 * Checks when a new page moves the screen reader's focus to its title. Fake timers let each test
 * run through the wait before the focus event, which a spy records.
 */
import { act, screen } from '@testing-library/react-native';
import { AccessibilityInfo, TextInput } from 'react-native';
import { openPage } from '../testing';
import { NavigationHeader } from './NavigationHeader';

const told = jest.spyOn(AccessibilityInfo, 'sendAccessibilityEvent');
const open = (title?: string) => openPage(() => <NavigationHeader title={title} />);

beforeEach(() => {
  jest.useFakeTimers();
  // The spy is shared by the tests, so calls from an earlier one would otherwise be counted in the
  // next.
  told.mockClear();
});

test('the screen readers of phones begin a new page with its title, once that is known', () => {
  open();
  act(() => jest.advanceTimersByTime(1000));
  expect(told).not.toHaveBeenCalled();
  open('Withdraw crypto');
  act(() => jest.advanceTimersByTime(1000));
  // One inner array means exactly one event, sent to the heading.
  expect(told.mock.calls).toEqual([[expect.objectContaining({ props: screen.getByRole('heading').props }), 'focus']]);
});

test('whoever writes already stays in the field', () => {
  jest.spyOn(TextInput.State, 'currentlyFocusedInput').mockReturnValueOnce({} as never);
  open('New note');
  act(() => jest.advanceTimersByTime(1000));
  expect(told).not.toHaveBeenCalled();
});
