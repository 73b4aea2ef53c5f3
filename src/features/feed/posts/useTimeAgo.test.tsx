/*
 * Checks that the text for an age renews itself as time passes. Fake timers come first, so that
 * both the clock and the interval follow the hour that is skipped.
 */
import { act, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { openPage } from '@/ui/testing';
import { useTimeAgo } from './useTimeAgo';

test('an hour later nothing was written "just now"', () => {
  jest.useFakeTimers();
  const writtenAt = Date.now();
  openPage(() => <Text testID="ago">{useTimeAgo(writtenAt)}</Text>);
  const before = screen.getByTestId('ago').props.children;
  act(() => jest.advanceTimersByTime(3_600_000));
  expect(screen.getByTestId('ago').props.children).not.toBe(before);
});
