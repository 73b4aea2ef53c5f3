/*
 * Checks how lottery products are sorted, offered and priced, with one small list for both
 * directions. The list has products for calls, for puts and for both, because the functions differ
 * in whether they count the last kind.
 */
import {
  LotteryDeribitInvestType,
  type LotteryProduct,
  LotteryType,
  lotteryChoices,
  lotteryEnds,
  lotteryPrizes,
  orderedLotteries,
  strikeAt,
} from './lottery';

const { CALL, PUT, ALL } = LotteryType;
const { QUOTE, BASE } = LotteryDeribitInvestType;
const product = (lottery_type: LotteryType, expire_time: number, strike: string): LotteryProduct => ({
  ...{ lottery_type, expire_time, strike, prize_ratio: '5', price: '0.1', settle_fee_ratio: '0.5' },
});
const LIST = [
  product(CALL, 2, '300'),
  product(CALL, 1, '95'),
  product(CALL, 1, '110'),
  product(PUT, 1, '100'),
  product(PUT, 1, '90'),
  product(ALL, 3, '100'),
];
const strikes = (products: LotteryProduct[]) => products.map(({ strike }) => strike).join(' ');

// `orderedLotteries` leaves out the product for both directions, but `lotteryEnds` counts it,
// which is why 3 is among the ends.
it.each([
  [CALL, '110 95 300', '95 110', [1, 2, 3]],
  [PUT, '90 100', '100 90', [1, 3]],
])('%s: what is proposed, and what can be chosen', (type, proposed, choices, ends) => {
  expect(strikes(orderedLotteries(LIST, type))).toBe(proposed);
  expect(strikes(lotteryChoices(LIST, type, 1))).toBe(choices);
  expect(lotteryEnds(LIST, type)).toEqual(ends);
});

it('an end without a product of its own keeps the chosen strike', () => {
  expect(strikeAt(LIST, CALL, 2, '95')).toBe('300');
  expect(strikeAt(LIST, PUT, 3, '90')).toBe('90');
});

// For the base coin a step is 0.1 / (1 - 0.5) = 0.2, so a call's first prize is at 300 / (1 - 0.2)
// = 375 and a put's at 300 / (1 + 0.2) = 250.
it.each([
  [CALL, QUOTE, '300 305 310 805'],
  [PUT, QUOTE, '300 295 290 -205'],
  [CALL, BASE, '300 375 500'],
  [PUT, BASE, '300 250'],
])('prizes of %s for %s', (type, asset, prices) => {
  const reached = lotteryPrizes(product(type, 1, '300'), type, asset).map(({ bonus }) => bonus.toString());
  expect(reached.join(' ')).toContain(prices);
});
