/*
 * Checks how the root treats its layers: it removes one that fails to draw, a button that is
 * covered or sits in a closing layer ignores late presses, and the escape gesture of a screen
 * reader reaches the open sheet. The tests render the app, add layers with `showLayer` and count
 * calls of mocks, since an ignored press changes nothing on the screen.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { TouchableOpacity } from '../buttons/TouchableOpacity';
import { BottomSheet } from '../sheets/BottomSheet';
import { Text } from '../text/Text';
import { Level, type Sibling, showLayer } from './RootLayer';
import { AppInTest } from './testing';

const Broken = () => {
  throw new TypeError('a wrong record');
};

it('a sheet that cannot be drawn goes, and the page below can be used', () => {
  jest.spyOn(console, 'error').mockImplementation(() => {});
  const onGone = jest.fn();
  render(<AppInTest page={<Text>Page</Text>} />);
  act(() => void showLayer(<Broken />, { level: Level.sheet, onGone }));
  // The query finds only what isn't hidden from the user.
  expect(screen.getByText('Page')).toBeTruthy();
  // The error boundary draws `Gone` in place of the element, and its effect removes the layer,
  // which calls `onGone`.
  expect(onGone).toHaveBeenCalledTimes(1);
});

it('a press that waited until a layer came over its button does nothing', () => {
  const onSend = jest.fn(() => showLayer(<Text>Busy</Text>, { level: Level.busy }));
  const button = (
    <TouchableOpacity testID="send" onPress={onSend}>
      <Text>Send</Text>
    </TouchableOpacity>
  );
  const pressTwice = () =>
    // Both presses are handled before anything is drawn again.
    act(() => {
      const { onClick } = screen.getByTestId('send').props;
      onClick({ nativeEvent: {} });
      onClick({ nativeEvent: {} });
    });
  const { rerender } = render(<AppInTest page={button} />);
  pressTwice();
  expect(onSend).toHaveBeenCalledTimes(1);
  act(() => onSend.mock.results[0]?.value.destroy());

  // In a sheet, too, the second press must do nothing, also while the sheet closes.
  rerender(<AppInTest page={<Text>Page</Text>} />);
  const sheets: Sibling[] = [];
  // The leave time keeps the sheet among the layers after `destroy`, so that a press can still
  // come while it closes.
  act(() => void sheets.push(showLayer(button, { level: Level.sheet, leaveTime: 300 })));
  pressTwice();
  expect(onSend).toHaveBeenCalledTimes(2);
  act(() => onSend.mock.results[1]?.value.destroy());
  // The handler is fetched while the sheet is open and called once it is leaving. Then
  // `isLayerInReach` finds no index, and -1 is below 0, so the button is out of reach.
  const { onClick } = screen.getByTestId('send').props;
  act(() => {
    sheets[0]?.destroy();
    onClick({ nativeEvent: {} });
  });
  expect(onSend).toHaveBeenCalledTimes(2);
});

it('the way out of a screen reader closes what lies over the page', () => {
  render(<AppInTest page={<Text>Page</Text>} />);
  const onClose = jest.fn();
  act(
    () => void showLayer(<BottomSheet onClose={onClose}>{<Text>Settings</Text>}</BottomSheet>, { level: Level.sheet }),
  );
  fireEvent(screen.getByText('Settings'), 'accessibilityEscape');
  expect(onClose).toHaveBeenCalledTimes(1);
});
