/*
 * Checks which text `PriceText` and `ChangeText` show for a value, and when `PriceText` draws
 * again. Prices are pushed through rxjs subjects inside `act`, so that the resulting draw is
 * finished before the screen is read.
 */
import { act, render, screen } from '@testing-library/react-native';
import { BehaviorSubject, Subject } from 'rxjs';
import type { DecimalInput } from '@/lib/common/SafeDecimal';
import { ChangeText, PriceText, priceTextDraws } from './PriceText';

test('a price is there with the first draw, and a row that changes its pair forgets the old one', () => {
  // A `BehaviorSubject` has a value for the first draw. The plain `Subject` below has none, so its
  // price reads "--" until it emits.
  const btc = new BehaviorSubject<DecimalInput>(61234.5);
  const eth = new Subject<DecimalInput>();
  const { rerender } = render(<PriceText price={btc} />);
  expect(screen.getByText('61,234.50')).toBeTruthy();
  rerender(<PriceText price={eth} />);
  expect(screen.getByText('--')).toBeTruthy();
  act(() => btc.next(70000));
  expect(screen.getByText('--')).toBeTruthy();
  act(() => eth.next('2'));
  expect(screen.getByText('2.0000')).toBeTruthy();
  act(() => eth.error(new Error('The feed broke off')));
  expect(screen.getByText('--')).toBeTruthy();
});

test('a price draws once for each new text, and not for one that reads the same', () => {
  // `PriceText` counts its draws only while this variable is '1'.
  process.env.EXPO_PUBLIC_USE_BETA = '1';
  const price = new BehaviorSubject<DecimalInput>(250.121);
  render(<PriceText price={price} />);
  priceTextDraws.count = 0;
  act(() => price.next(250.1212));
  expect(priceTextDraws.count).toBe(0);
  act(() => price.next(250.13));
  expect(priceTextDraws.count).toBe(1);
});

// The order of the prices matters, as each result depends on the one before: 100.5 keeps the four
// decimals of 99.99, and 120 drops to two. Then 99.5 keeps those two, and 80 returns to four.
test('a price keeps its decimals while it ticks, also when the last ones are zeros or it passes a limit', () => {
  const price = new BehaviorSubject<DecimalInput>(0.5123);
  render(<PriceText price={price} />);
  for (const [next, text] of [
    [0.513, '0.5130'],
    ['0.5', '0.5000'],
    [0.0000742, '0.00007420'],
    [1.5, '1.5000'],
    [99.99, '99.9900'],
    [100.5, '100.5000'],
    [120, '120.00'],
    [99.5, '99.50'],
    [80, '80.0000'],
  ] as const) {
    act(() => price.next(next));
    expect(screen.getByText(text)).toBeTruthy();
  }
});

// The surplus decimals are cut off, not rounded: -0.129 reads -0.12%.
test.each([
  [1.5, '+1.50%'],
  ['-0.129', '-0.12%'],
  [null, '--'],
  [Number.NaN, '--'],
])('a change of %p reads %s', (percent, text) => {
  render(<ChangeText percent={percent} />);
  expect(screen.getByText(text)).toBeTruthy();
});
