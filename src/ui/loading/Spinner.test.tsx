/*
 * Renders a waiting page and then a waiting button inside `AppInTest`, and expects both to carry
 * the label "Loading".
 */
import { render, screen } from '@testing-library/react-native';
import { PButton } from '../buttons/PButton';
import { AppInTest } from '../overlays/testing';
import { LoadingView } from './LoadingView';

test('waiting has a name for screen readers, on a page and in a button', () => {
  render(<AppInTest page={<LoadingView />} />);
  expect(screen.getByRole('progressbar')).toHaveProp('accessibilityLabel', 'Loading');
  // The button shows its wait by label; its role isn't checked here.
  screen.rerender(<AppInTest page={<PButton loading text="Save" onPress={jest.fn()} />} />);
  expect(screen.getByLabelText('Loading')).toBeOnTheScreen();
});
