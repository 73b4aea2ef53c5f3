/*
 * Shows toasts inside the whole app frame and checks their text, how long they stay and what
 * iPhones say aloud. A test calls the toast functions directly, as they need no component, and
 * moves fake timers on to let a toast close. The toast module remembers its last toast between
 * tests, so the first toast of a test also calls `destroy` on that one.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { AccessibilityInfo } from 'react-native';
import { FormField } from '../inputs/FormField';
import { SelectorField } from '../selectors/Selector';
import { Text } from '../text/Text';
import { overlayIds } from './testIds';
import { AppInTest, settle } from './testing';
import { toast, toastBottom, toastError } from './toast';

/**
 * Reads the text from the props of the toast's first child. A closing toast has given up its test
 * id, so the result is `undefined` from the start of its fade.
 */
const text = () => {
  const found = screen.queryAllByTestId(overlayIds.toast).at(-1);
  return found && [found.children[0]].map((child) => typeof child === 'object' && child.props.children)[0];
};

beforeEach(() => {
  jest.useFakeTimers();
  render(<AppInTest />);
});

// Two seconds cover the default time of a text of up to 16 letters; a longer one may still be open
// afterwards.
afterEach(settle);

const loop: { self?: object } = {};
// JSON.stringify throws on a circle, so the toast falls back to `String(value)`.
loop.self = loop;

// Only a missing argument takes the default '...'; other falsy messages read 'null value'. An
// expected `undefined` means that no toast appears.
test.each([
  ['no message', () => toast(), '...'],
  ['an empty text', () => toast(''), 'null value'],
  ['zero', () => toast(0), 'null value'],
  ['a number', () => toast(12.5), '12.5'],
  ['an object', () => toastBottom({ a: [1] }), '{"a":[1]}'],
  ['an object that holds itself', () => toast(loop), '[object Object]'],
  ['an error text', () => toastError('Lost'), 'Lost'],
  ['a coded error', () => toastError({ code: -4, message: 'Too soon' }), 'Too soon\nCode: -4'],
  ['a reason before a code', () => toastError({ reason: 'R', code: 1, message: 'No' }), 'No\nCode: R'],
  ['code 0', () => toastError({ code: 0, message: 'No' }), '{"code":0,"message":"No"}'],
  ['a script error', () => toastError(new Error('Broken')), 'Broken'],
  ['no error', () => toastError(undefined), undefined],
  ['a number as error', () => toastError(5), undefined],
])('%s', (_, show, expected) => {
  act(show);
  expect(text()).toBe(expected);
});

test('a toast goes after its time or at a tap, and the next takes its place', () => {
  act(() => toast('first', 200));
  act(() => jest.advanceTimersByTime(199));
  expect(text()).toBe('first');
  act(() => jest.advanceTimersByTime(400));
  expect(text()).toBeUndefined();

  act(() => toast('second'));
  act(() => toast('third'));
  // 'second' may still be fading here, but without its test id, so only 'third' is counted.
  expect(screen.getAllByTestId(overlayIds.toast)).toHaveLength(1);
  fireEvent.press(screen.getByTestId(overlayIds.toast));
  act(() => jest.advanceTimersByTime(300));
  expect(text()).toBeUndefined();
});

test.each([
  ['a short message stays for two seconds', 'Copied', 2000],
  ['a long one as long as it takes to read', 'w'.repeat(90), 6400],
])('%s', (_, message, time) => {
  // 'Copied' would get 1000 + 6 * 60 = 1360 ms, so the minimum of 2000 applies. Ninety letters get
  // 1000 + 90 * 60 = 6400.
  act(() => toast(message));
  act(() => jest.advanceTimersByTime(time - 1));
  expect(text()).toBe(message);
  act(() => jest.advanceTimersByTime(400));
  expect(text()).toBeUndefined();
});

test('iPhones say a toast, an amount that changes, and what is wrong with a field, which tells it again when it is reached', () => {
  // Drops the calls that earlier tests made, since the list at the end must match exactly.
  const say = jest.mocked(AccessibilityInfo.announceForAccessibilityWithOptions).mockClear();
  act(() => toast('Copied'));
  const wrong = 'The code has 6 digits.';
  screen.rerender(<AppInTest page={<FormField label="Code" error={wrong} />} />);
  expect(screen.getByLabelText('Code')).toHaveProp('accessibilityHint', wrong);
  const missing = 'Choose a state.';
  screen.rerender(<AppInTest page={<SelectorField title="State" errorText={missing} onPress={jest.fn()} />} />);
  // A text that users find while reading on is announced only when it changes.
  for (const amount of ['$0', '$2']) {
    screen.rerender(<AppInTest page={<Text accessibilityLiveRegion="polite">{amount}</Text>} />);
  }
  expect(say.mock.calls.map(([text]) => text)).toEqual(['Copied', wrong, missing, '$2']);
});
