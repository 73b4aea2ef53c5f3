import { fireEvent, render, screen } from '@testing-library/react-native';
import { useState } from 'react';
import { Text } from '../text/Text';
import { TouchableOpacity } from './TouchableOpacity';

const tap = (name: string, pageX = 100, pageY = 400) =>
  fireEvent.press(screen.getByText(name), { nativeEvent: { pageX, pageY } });

/** The market stands where the button was. */
function Favourites({ onOpen }: { onOpen: () => void }) {
  const [added, setAdded] = useState(false);
  return added ? (
    <TouchableOpacity key="market" onPress={onOpen}>
      <Text>BTC/USDT</Text>
    </TouchableOpacity>
  ) : (
    <TouchableOpacity key="add" onPress={() => setAdded(true)}>
      <Text>Add to favourites</Text>
    </TouchableOpacity>
  );
}

beforeEach(() => jest.useFakeTimers({ now: 1_000_000 }));

test('the second tap of a double tap leaves alone what came after the first', () => {
  const onOpen = jest.fn();
  render(<Favourites onOpen={onOpen} />);
  tap('Add to favourites');
  jest.advanceTimersByTime(180);
  tap('BTC/USDT', 104, 398);
  expect(onOpen).not.toHaveBeenCalled();
  // A tap of its own.
  jest.advanceTimersByTime(400);
  tap('BTC/USDT');
  expect(onOpen).toHaveBeenCalledTimes(1);
});

test('quick taps on one button all count, and so do those on two', () => {
  jest.advanceTimersByTime(1000);
  const [onPlus, onMinus] = [jest.fn(), jest.fn()];
  render(
    <>
      <TouchableOpacity onPress={onPlus}>
        <Text>+</Text>
      </TouchableOpacity>
      <TouchableOpacity onPress={onMinus}>
        <Text>-</Text>
      </TouchableOpacity>
    </>,
  );
  for (let count = 0; count < 4; count += 1) tap('+');
  tap('-', 140);
  expect(onPlus).toHaveBeenCalledTimes(4);
  expect(onMinus).toHaveBeenCalledTimes(1);
});
