/*
 * Checks that `SelectorField` is announced by its placeholder, followed by the chosen text or the
 * error if there is one, and that the placeholder isn't said twice.
 */
import { render, screen } from '@testing-library/react-native';
import { AppInTest } from '../overlays/testing';
import { SelectorField } from './Selector';

test.each([
  ['State', {}],
  ['State, Texas', { text: 'Texas' }],
  ['State, Choose a state.', { errorText: 'Choose a state.' }],
])('a screen reader says of a choice: %s', (name, props) => {
  render(<AppInTest page={<SelectorField placeholder="State" onPress={jest.fn()} {...props} />} />);
  expect(screen.getByRole('button')).toHaveAccessibleName(name);
});
