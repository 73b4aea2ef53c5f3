import { needsQuiz, oppositeToken, readLeveragedToken, tokenInPlaceOf } from './leveragedTokens';

test.each([
  [
    { mark: '2', perpetual: '1.5', usdt: '-1' },
    { basketValue: '2.00', currentLeverage: '1.5' },
  ],
  [
    { mark: '100', perpetual: '-0.06', usdt: '8' },
    { basketValue: '2.00', currentLeverage: '3.0' },
  ],
  // An empty basket has no leverage, not an infinite one.
  [
    { mark: '1', perpetual: '1', usdt: '-1' },
    { basketValue: '0.00', currentLeverage: undefined },
  ],
])('the basket %o', (wire, expected) => {
  expect(readLeveragedToken(wire, 2)).toMatchObject(expected);
});

test.each([
  ['DOGE3P', 'DOGE2P'],
  // Its short 2x token isn't listed.
  ['DOGE3M', undefined],
  ['DOGE2P', undefined],
  ['BTC3P', undefined],
])('in place of %s people buy %s', (base, other) => {
  const listed = ['DOGE2P', 'BTC2P'];
  expect(tokenInPlaceOf(base, (pair) => listed.includes(pair.base))?.base).toBe(other);
});

test('tokens of the best known coins need no quiz, and each has an opposite', () => {
  expect(['BTC3P', 'ETH3M', 'DOGE2P'].map(needsQuiz)).toEqual([false, false, true]);
  expect(['BTC3L', 'BTC3S'].map(oppositeToken)).toEqual(['BTC3S', 'BTC3L']);
});
