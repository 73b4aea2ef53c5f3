/*
 * Checks that the base coin's share is shown as given and the quote coin gets the rest up to 100,
 * even if nothing is left.
 */
import { screen } from '@testing-library/react-native';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { openPage } from '@/ui/testing';
import { gridIds } from '../testIds';
import { StartingFunds } from './StartingFunds';

test.each([
  ['8.21', 'BTC 8.21%USD 91.79%'],
  ['100', 'BTC 100%USD 0%'],
])('both parts of what a grid begins with add up to 100%%: %s%%', (share, text) => {
  openPage(() => <StartingFunds base="BTC" quote="USD" share={new SafeDecimal(share)} />);
  expect(screen.getByTestId(gridIds.funds)).toHaveTextContent(text);
});
