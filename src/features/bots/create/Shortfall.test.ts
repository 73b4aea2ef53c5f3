import { shortfallOf } from './Shortfall';

it.each([
  ['30', ['20', '50'], '20'],
  ['30', ['', undefined, '30'], undefined],
  ['0', ['', '10.5'], '10.5'],
  // A balance that isn't known yet is never too low.
  [undefined, ['50'], undefined],
  ['', ['50'], undefined],
])('of a balance of %s, for which %j are needed, there lacks %s', (available, needs, amount) => {
  expect(shortfallOf('USDT', available, ...needs)).toEqual(amount && { coin: 'USDT', amount });
});
