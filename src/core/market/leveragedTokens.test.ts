/*
 * Checks the rules for leveraged tokens: first the plain functions for baskets and names, then the
 * polling hook against a test server on fake time. The end of the hook's test relies on answers
 * kept at module level, which outlive an unmounted form.
 */
import { act, renderHook } from '@testing-library/react-native';
import { HOUR } from '@/lib/common/durations';
import { installTestDependency, TestServer } from '@/lib/common/testing';
import {
  convertLeverageToLS,
  needsQuiz,
  oppositeToken,
  readLeveragedToken,
  tokenInPlaceOf,
  useLeverageInfo,
} from './leveragedTokens';
import { testSymbol } from './testMarkets';

jest.mock('../PageFocusManager', () => ({ usePageFocused: () => true }));

// The basket is mark × perpetual + usdt, and the leverage is the position divided by the basket,
// without its sign. In the second row 100 × -0.06 = -6, then -6 + 8 = 2.00, and |-6 / 2.00| = 3.0.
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
  // The short 2x token of DOGE isn't listed.
  ['DOGE3M', undefined],
  ['DOGE2P', undefined],
  ['BTC3P', undefined],
])('in place of %s people buy %s', (base, other) => {
  // BTC2P is listed, so BTC3P gets no replacement because of its coin and not for want of a
  // listing.
  const listed = ['DOGE2P', 'BTC2P'];
  expect(tokenInPlaceOf(base, (pair) => listed.includes(pair.base))?.base).toBe(other);
});

test('tokens of the best known coins need no quiz, and each has an opposite', () => {
  expect(['BTC3P', 'ETH3M', 'DOGE2P'].map(needsQuiz)).toEqual([false, false, true]);
  expect(['BTC3L', 'BTC3S'].map(oppositeToken)).toEqual(['BTC3S', 'BTC3L']);
});

test('a token is shown by its direction, everything else by its name', () => {
  expect(['BTC3P', 'ETH3M', 'BTC', 'BTC3PUSDT'].map(convertLeverageToLS)).toEqual([
    'BTC3L',
    'ETH3S',
    'BTC',
    'BTC3PUSDT',
  ]);
});

test('a question about a token that fails is asked again after 1, 2 and 3 seconds, and then at its time', async () => {
  installTestDependency();
  jest.useFakeTimers({ doNotFake: ['setImmediate'] });
  const start = Date.now();
  const asked: number[] = [];
  new TestServer(() => {
    asked.push(Math.round((Date.now() - start) / 1000));
    return asked.length < 5 ? { status: 503 } : { body: { code: 0, data: { mark: '2', perpetual: '1', usdt: '0' } } };
  });
  const symbol = testSymbol('BTC3P/USDT', { isLeverage: true });
  const { result, unmount } = renderHook(() => useLeverageInfo(symbol));
  for (let second = 0; second < 61; second++) await act(() => jest.advanceTimersByTimeAsync(1000));
  // The first four requests get a 503: one at 0 and three retries after waits of 1, 2 and 3
  // seconds, so at 1, 3 and 6. The fifth is the next regular poll, a minute after the first.
  expect(asked).toEqual([0, 1, 3, 6, 60]);
  expect(result.current).toMatchObject({ basketValue: '2.00' });

  // A second form for the same token has the limits from the start; a form for another token hasn't.
  unmount();
  const first = (pair: string) =>
    renderHook(() => useLeverageInfo(testSymbol(pair, { isLeverage: true }))).result.current;
  expect(first('BTC3P/USDT')).toMatchObject({ basketValue: '2.00' });
  expect(first('ETH3P/USDT')).toBeUndefined();
  // This moves the clock without running timers. The kept answer is now older than a minute and no
  // longer counts.
  jest.setSystemTime(Date.now() + HOUR);
  expect(first('BTC3P/USDT')).toBeUndefined();
  jest.useRealTimers();
});
