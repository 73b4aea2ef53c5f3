/*
 * Opens the account page on a stack and checks two things: the answer to a press, and which
 * account is marked.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { navigate, navigationRef } from '@/core/navigation/navigate';
import { openStack } from '@/ui/testing';
import { settingsIds } from '../testIds';
import AccountSelectPage from './AccountSelectPage';

const supportAccountItems = [
  { key: 'spot', title: 'Spot' },
  { key: 'futures', title: 'Futures' },
];
/**
 * The queryAll form returns an empty array when nothing matches, where getAll would throw, so the
 * count can be 0.
 */
const checked = () => screen.queryAllByRole('radio', { checked: true }).length;

it('answers with the account that is pressed, and leaves', () => {
  const onResult = jest.fn();
  openStack({ AccountSelectPage });
  // Navigation changes state outside an event of the test library, so act makes sure that the page
  // is rendered before the queries.
  act(() => navigate('AccountSelectPage', { supportAccountItems, currentAccount: 'spot', onResult }));
  expect(screen.getByTestId(settingsIds.choice('spot'))).toBeChecked();
  fireEvent.press(screen.getByTestId(settingsIds.choice('futures')));
  // Comparing the whole list of calls also proves that there was exactly one.
  expect(onResult.mock.calls).toEqual([[supportAccountItems[1]]]);
  expect(navigationRef.getCurrentRoute()?.name).toBe('main');
});

// The empty params cover the default for the list of accounts as well.
it.each([{ supportAccountItems, currentAccount: 'other' }, {}])('marks none that isn’t there', (params) => {
  openStack({ AccountSelectPage });
  act(() => navigate('AccountSelectPage', params));
  expect(checked()).toBe(0);
});
