import { averageAfter } from './averagePrice';

test.each([
  ['lower', 40_000, '40000', '45000', '-10'],
  ['the same', 50_000, '40000', '50000', '0'],
  ['a little', 100_000, '50000', '66666.67', '33.33'],
])('a buy at another price changes the average: %s', (_, price, sum, average, change) => {
  const next = averageAfter({ averagePrice: 50_000, rawBaseAmount: 1 }, sum, price);
  expect([next?.price, next?.change].map((figure) => figure?.toDP(2).toString())).toEqual([average, change]);
});

test('before its first buy a bot has no average price to change', () => {
  expect(averageAfter({ averagePrice: 0, rawBaseAmount: 0 }, '50', 60_000)).toBeUndefined();
});
