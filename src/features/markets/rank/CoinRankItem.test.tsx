/*
 * Checks the small line of a ranked coin: the rank padded to three digits, then two spaces and the
 * name, if any.
 */
import { screen } from '@testing-library/react-native';
import { openPage } from '@/ui/testing';
import { CoinRankItem } from './CoinRankItem';

test.each([
  ['Bitcoin', '007  Bitcoin'],
  [undefined, '007'],
])('a coin with the name %p has the line %p', (name, line) => {
  openPage(() => <CoinRankItem coin={{ rank: 7, symbol: 'BTC', name }} total={1} markets={undefined} isVisible />);
  expect(screen.getByText(line, { exact: true })).toBeTruthy();
});
