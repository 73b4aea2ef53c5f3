/*
 * Presses both cards of the chooser and expects each to report its own order type, in the order of
 * the presses.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import { openPage } from '@/ui/testing';
import { TWAPWrapper } from './TWAPWrapper';

it('names the kind of bot that was chosen', () => {
  const choose = jest.fn();
  openPage(() => <TWAPWrapper onTypeChanged={choose} />);
  for (const type of ['aip', 'twap']) fireEvent.press(screen.getByTestId(`bot-mode-${type}`));
  expect(choose.mock.calls).toEqual([['aip'], ['twap']]);
});
