/*
 * Checks that a coin's row follows the size of the window while it is mounted. The upright drawing
 * serves as the model for a row that was first drawn sideways and then turned back.
 */
import { act, screen } from '@testing-library/react-native';
import { Dimensions } from 'react-native';
import { openPage } from '@/ui/testing';
import { SpotBalanceRow } from './SpotBalanceRow';

const COIN = { base: 'ETH', baseDisplay: 'ETH', fullName: 'Ethereum', quantity: '2', part: '1', USD: '6000' };
const row = <SpotBalanceRow {...COIN} isPartTradable share="60%" isHidden={false} onPress={() => {}} />;

const drawn = () => JSON.stringify(screen.toJSON());
const turn = (width: number, height: number) => {
  const size = { width, height, scale: 2, fontScale: 1 };
  act(() => Dimensions.set({ window: size, screen: size }));
};

test('a row that was first drawn on a phone’s side looks like any other once the phone is turned back', () => {
  turn(390, 844);
  openPage(() => row);
  const upright = drawn();
  screen.unmount();
  turn(844, 390);
  openPage(() => row);
  // Without this difference the last check would prove nothing: a row that ignores the window's
  // size would pass it too.
  expect(drawn()).not.toBe(upright);
  turn(390, 844);
  expect(drawn()).toBe(upright);
});
