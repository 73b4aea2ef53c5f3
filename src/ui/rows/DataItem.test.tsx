/*
 * Checks that a figure too long for 90 points loses decimals, while a short one keeps its text.
 */
import { render, screen } from '@testing-library/react-native';
import { DataItem } from './DataItem';

test.each([
  ['0.5 (25%)', '0.5 (25%)'],
  ['605,877,215,875.23456789', '605,877,215,875.23'],
  ['0.000012345678901234', '0.000012'],
])('on a narrow phone %s reads %s', (value, shown) => {
  render(<DataItem label="Fee" value={value} room={90} />);
  expect(screen.getByText(shown)).toBeTruthy();
});
