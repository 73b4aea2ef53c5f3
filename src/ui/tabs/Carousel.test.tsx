/*
 * Checks that a carousel stands still while a screen reader is on and turns again once it is off.
 * The test plays the reader by calling the registered listeners itself, and moves time with fake
 * timers.
 */
import { act, render, screen } from '@testing-library/react-native';
import { AccessibilityInfo, View } from 'react-native';
import { AppInTest } from '../overlays/testing';
import { Text } from '../text/Text';
import { Carousel } from './Carousel';

jest.useFakeTimers();

it('banners wait as long as a screen reader is on: it would lose its place', () => {
  // This is the mock's own list of calls, so listeners that are added later, while rendering, are
  // reached too.
  const listeners: [string, (isOn: boolean) => void][] = (AccessibilityInfo.addEventListener as jest.Mock).mock.calls;
  const turnReader = (isOn: boolean) =>
    act(() => {
      for (const [event, listener] of listeners) if (event === 'screenReaderChanged') listener(isOn);
    });
  const pages = ['Invite', 'Deposit'].map((title) => (
    <View key={title}>
      <Text>{title}</Text>
    </View>
  ));
  turnReader(true);
  render(
    <AppInTest
      page={
        <Carousel turns style={{ height: 100 }}>
          {pages}
        </Carousel>
      }
    />,
  );
  act(() => jest.advanceTimersByTime(20_000));
  expect(screen.getByText('Invite')).toBeOnTheScreen();
  expect(screen.queryByText('Deposit')).toBeNull();
  turnReader(false);
  // The timer kept ticking every 5000 ms while the reader was on, so 6000 ms hold one more tick
  // and thus a single turn.
  act(() => jest.advanceTimersByTime(6000));
  expect(screen.getByText('Deposit')).toBeOnTheScreen();
});
