/*
 * Checks the figures of the overview as plain functions: prices, settlement prices and moments are
 * passed in, so no clock or service is needed.
 */
import { settlingUntil, sortByCoin, structuredDayProfit, structuredInvested } from './overviewFigures';

const row = (coin: string, free: string, frozen = '0') => ({ coin, free, frozen });

// Only ETH gets a price here, 100. The first row adds frozen to free: (1.5 + 0.5) × 100 + 50 =
// 250, USDC counting as dollars without a price. SOL has none, so 1 SOL makes the whole sum
// undefined, while 0 SOL leaves the 7 USDT standing.
it.each([
  ['coins by their price, dollars as they are', [row('ETH', '1.5', '0.5'), row('USDC', '50')], '250'],
  ['nothing invested', [], '0'],
  ['a coin whose price isn’t known: not a smaller sum', [row('ETH', '2'), row('SOL', '1')], undefined],
  ['an empty row of such a coin', [row('USDT', '7'), row('SOL', '0')], '7'],
])('invested: %s', (_, balance, sum) => {
  expect(structuredInvested(balance, (coin) => (coin === 'ETH' ? 100 : undefined))?.toString()).toBe(sum);
});

it('the profit of a day counts each coin by the price that it was settled at', () => {
  const profits = [
    { coin: 'USDT', amount: '2', delivery: '0.99' },
    { coin: 'ETH', amount: '0.001', delivery: '2000' },
  ];
  // USDT stays 2 in spite of its delivery of 0.99; ETH adds 0.001 × 2000 = 2.
  expect(structuredDayProfit(profits).toString()).toBe('4');
});

// Both edges of the hour: 08:00 sharp belongs to it, 09:00 sharp no longer does.
it.each([
  ['07:59:59.999', undefined],
  ['08:00', '09:00'],
  ['08:59:59.999', '09:00'],
  ['09:00', undefined],
])('at %s UTC the day’s investments are being settled until %s', (time, end) => {
  const at = (clock: string) => Date.parse(`2026-03-08T${clock}Z`);
  expect(settlingUntil(at(time))).toBe(end && at(end));
});

it('puts the usual coins first, then all others by name', () => {
  const coins = ['BTC', 'SOL', 'ADA', 'USDT', 'ETH'].map((coin) => ({ coin }));
  expect(sortByCoin(coins).map(({ coin }) => coin)).toEqual(['BTC', 'ETH', 'USDT', 'ADA', 'SOL']);
});
