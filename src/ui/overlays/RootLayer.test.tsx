import { act, render, screen } from '@testing-library/react-native';
import { Text } from '../text/Text';
import { Level, showLayer } from './RootLayer';
import { AppInTest } from './testing';

const Broken = () => {
  throw new TypeError('a wrong record');
};

it('a sheet that cannot be drawn goes, and the page below can be used', () => {
  jest.spyOn(console, 'error').mockImplementation(() => {});
  const onGone = jest.fn();
  render(<AppInTest page={<Text>Page</Text>} />);
  act(() => void showLayer(<Broken />, { level: Level.sheet, onGone }));
  // Found among what isn't hidden from people.
  expect(screen.getByText('Page')).toBeTruthy();
  expect(onGone).toHaveBeenCalledTimes(1);
});
