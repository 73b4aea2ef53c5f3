/*
 * Checks which taps count when two follow each other quickly. Each test draws its page inside a
 * root view that carries `watchDeeds`, as the app would, and fires touches and presses by hand.
 * Time is faked and moves only when a test advances it, so taps without such a step happen at the
 * same moment.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { type ReactNode, useState } from 'react';
import { Animated, View } from 'react-native';
import { TextInput } from '../inputs/TextInput';
import { Backdrop } from '../overlays/Backdrop';
import { overlayIds } from '../overlays/testIds';
import { Text } from '../text/Text';
import { TouchableOpacity } from './TouchableOpacity';
import { useDeafToSecondTap, watchDeeds } from './useSingleTap';

const APP = 'app';
/**
 * Only the start of a touch, as the root view hears it, without a press on anything.
 */
const touch = () => fireEvent(screen.getByTestId(APP), 'startShouldSetResponderCapture');
/**
 * The root view must hear the touch before the button gets its press. Taps without a position all
 * land on the same point.
 */
function tap(name: string, pageX = 100, pageY = 400): void {
  touch();
  fireEvent.press(screen.getByText(name), { nativeEvent: { pageX, pageY } });
}
const renderApp = (page: ReactNode) =>
  render(
    <View testID={APP} {...watchDeeds}>
      {page}
    </View>,
  );

/** Draws a market in place of the button, once the button was pressed. */
function Favourites({ onOpen }: { onOpen: () => void }) {
  const [added, setAdded] = useState(false);
  // The two keys differ, so React mounts a new button instead of giving the pressed one another
  // handler.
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

/** Ignores touches at first, when it is drawn in the place of a row that was tapped. */
function Chart({ onTouch }: { onTouch: () => void }) {
  return (
    <View pointerEvents={useDeafToSecondTap()}>
      <Text onPress={onTouch}>Chart</Text>
    </View>
  );
}

/** A row that opens its chart. */
function Market({ onTouch }: { onTouch: () => void }) {
  const [isOpen, setOpen] = useState(false);
  // The chart is mounted by the tap itself, so it takes the row's place at once.
  if (isOpen) return <Chart onTouch={onTouch} />;
  return (
    <TouchableOpacity onPress={() => setOpen(true)}>
      <Text>BTC/USDT</Text>
    </TouchableOpacity>
  );
}

/**
 * Grows by ten seconds before each test and is never set back, so a tap from one test can't pair
 * with a tap in the next.
 */
let now = 1_000_000;
beforeEach(() => {
  now += 10_000;
  jest.useFakeTimers({ now });
});

test('the second tap of a double tap leaves alone what came after the first', () => {
  const onOpen = jest.fn();
  renderApp(<Favourites onOpen={onOpen} />);
  tap('Add to favourites');
  jest.advanceTimersByTime(180);
  // Comes 180 ms after the first tap and a few points beside it, as a finger would.
  tap('BTC/USDT', 104, 398);
  expect(onOpen).not.toHaveBeenCalled();
  // This tap comes too late to be the second of a double tap.
  jest.advanceTimersByTime(400);
  tap('BTC/USDT');
  expect(onOpen).toHaveBeenCalledTimes(1);
});

test('quick taps on one button all count, and so do those on two', () => {
  const [onPlus, onMinus] = [jest.fn(), jest.fn()];
  renderApp(
    <>
      <TouchableOpacity onPress={onPlus}>
        <Text>+</Text>
      </TouchableOpacity>
      <TouchableOpacity onPress={onMinus}>
        <Text>-</Text>
      </TouchableOpacity>
    </>,
  );
  // The clock stands still here, and both buttons were on the page before the first tap.
  for (let count = 0; count < 4; count += 1) tap('+');
  tap('-', 140);
  expect(onPlus).toHaveBeenCalledTimes(4);
  expect(onMinus).toHaveBeenCalledTimes(1);
});

test.each([
  ['a key', () => fireEvent.changeText(screen.getByPlaceholderText('Search'), 'btc')],
  ['a touch elsewhere', touch],
])('%s between two taps makes each a tap of its own', (_name, doBetween) => {
  const onOpen = jest.fn();
  renderApp(
    <>
      <TextInput placeholder="Search" />
      <Favourites onOpen={onOpen} />
    </>,
  );
  // Both taps share one moment and one point, so only the step between them can set them apart.
  tap('Add to favourites');
  doBetween();
  tap('BTC/USDT');
  expect(onOpen).toHaveBeenCalledTimes(1);
});

test('a chart that came with the first tap leaves the second alone, and hears all later ones', () => {
  const onTouch = jest.fn();
  renderApp(<Market onTouch={onTouch} />);
  tap('BTC/USDT');
  tap('Chart');
  expect(onTouch).not.toHaveBeenCalled();
  // `act` applies the changes of React state that timers make, before the next tap is fired.
  act(() => jest.advanceTimersByTime(300));
  tap('Chart');
  expect(onTouch).toHaveBeenCalledTimes(1);
});

test('a double tap on what opens a dialog leaves it open', () => {
  const onClose = jest.fn();
  renderApp(
    <>
      <TouchableOpacity onPress={() => {}}>
        <Text>Open</Text>
      </TouchableOpacity>
      <Backdrop opacity={new Animated.Value(1)} onPress={onClose} />
    </>,
  );
  // The backdrop is found by its id, and pressed at the same point where `tap` presses by default.
  const tapBeside = () => {
    touch();
    fireEvent.press(screen.getByTestId(overlayIds.backdrop), { nativeEvent: { pageX: 100, pageY: 400 } });
  };
  tap('Open');
  tapBeside();
  expect(onClose).not.toHaveBeenCalled();
  jest.advanceTimersByTime(400);
  tapBeside();
  expect(onClose).toHaveBeenCalledTimes(1);
});
