/*
 * Tests leveraged tokens from two sides. The first tests work on the price feeds: they move a
 * coin's price by hand or merge tokens, then compare the token's price and leverage with what its
 * basket should give. The last ones send orders to a desk and check which purchases are refused.
 * Feeds count in seconds and in whole price steps, hence the roundings and tolerances.
 */
import { priceAt } from '../bots/history';
import { testDesk } from '../bots/timed/testDesk';
import { listMarkets } from '../markets';
import { isLeveraged, type LeveragedMarket, tokenRecord } from './tokens';

const NOW = Date.UTC(2026, 4, 12, 12);
/**
 * Feeds take seconds, while `listMarkets` and `priceAt` take milliseconds.
 */
const SECOND = NOW / 1000;

function tokenOf(code: string) {
  const markets = listMarkets(7, NOW);
  const market = markets.find(({ base }) => base.code === code);
  if (!market || !isLeveraged(market) || !market.follows) throw new Error(`No ${code}`);
  return { market, coin: market.follows };
}

/**
 * Value of the contracts divided by that of the whole token, without its sign. Contracts worth 3
 * with -2 USDT give 3 / 1 = 3; contracts worth -3 with 4 USDT give 3 as well.
 */
const leverage = (market: LeveragedMarket, second: number) => {
  const { mark, perpetual, usdt } = tokenRecord(market, second);
  const worth = Number(mark) * Number(perpetual);
  return Math.abs(worth / (worth + Number(usdt)));
};

test.each([
  ['BTC3P', 3],
  ['BTC3M', -3],
  ['DOGE2P', 2],
])('%s moves %d times as far as its coin, until its basket is balanced anew', (code, times) => {
  const { market, coin } = tokenOf(code);
  const before = coin.feed.price(SECOND);
  // The token's basket is somewhere in its range, so its leverage is seldom exactly `times`.
  const begin = market.feed.price(SECOND);
  // `leverage` drops the sign, so it is put back here: when the coin gains 1 %, a leverage of 3
  // leads to a factor of 1.03 and one of -3 to 0.97.
  const has = leverage(market, SECOND) * Math.sign(times);
  coin.feed.hold(SECOND + 10, Math.round(before * 1.01));
  expect(market.feed.price(SECOND + 10) / begin).toBeCloseTo(1 + 0.01 * has, 2);
  // Both jumps are far outside the basket's range, so it is balanced anew in that very second and
  // has its target leverage again. The rise from 1.01 to 1.9 is about 88 %, more than a token of
  // -3 is worth; `BasketCourse` then leaves it 5 % of its value instead of letting it fall below
  // zero.
  for (const [at, price] of [
    [100, 1.9],
    [200, 1.3],
  ] as const) {
    coin.feed.hold(SECOND + at, Math.round(before * price));
    expect(leverage(market, SECOND + at)).toBeCloseTo(Math.abs(times), 2);
    expect(market.feed.price(SECOND + at)).toBeGreaterThan(0);
  }
});

test('a price is reached in the very second that is told ahead', () => {
  const { market } = tokenOf('BTC3M');
  const price = market.feed.price(SECOND);
  const [low, high] = [Math.floor(price * 0.985), Math.ceil(price * 1.015)];
  // If neither price is reached within ten days, the 0 makes the next check fail.
  const at = market.feed.firstReach(SECOND, SECOND + 10 * 86_400, low, high) ?? 0;
  expect(at).toBeGreaterThan(SECOND);
  const reached = (second: number) => market.feed.price(second) <= low || market.feed.price(second) >= high;
  expect([reached(at - 1), reached(at)]).toEqual([false, true]);
  // The end of a candle is exclusive, so `at + 1` is needed to include the second of the reach.
  const candle = market.feed.candle(SECOND, at + 1);
  expect(candle && (candle.low <= low || candle.high >= high)).toBe(true);
});

test('after a merge a token costs so many times as much, also in the past', () => {
  const { market } = tokenOf('BTC3P');
  const before = [SECOND - 86_400, SECOND].map((second) => market.feed.price(second));
  market.course.merge(10, SECOND);
  const after = [SECOND - 86_400, SECOND].map((second) => market.feed.price(second));
  // Prices are rounded to steps before and after the merge, so the ratio is only near 10: 123.4
  // steps show as 123, then as 1234, which is 10.03 times as much.
  expect(after.map((price, index) => Math.round(price / (before[index] ?? 1)))).toEqual([10, 10]);
  // A bot's history shows a price from before the merges as that of one token at that time.
  expect(priceAt(market, (SECOND - 86_400) * 1000).toNumber()).toBeCloseTo((before[0] ?? 0) / 10_000, 4);
});

const desk = testDesk('DOGE/USDT', { USDT: '10000', DOGE2P: '10', DOGE3P: '100' });
const order = { quote: 'USDT', condition: '1', condition_direction: '-1', price: '1' };

test.each([
  [
    'more than one order may spend',
    'stop_limit_pro',
    { ...order, base: 'DOGE2P', side: 'buy', amount: '2001' },
    'More than 2000',
  ],
  ['a stuck token', 'stop_limit_pro', { ...order, base: 'DOGE3P', side: 'buy', amount: '10' }, "can't be bought"],
  ['a stuck token, by any bot', 'twap', { base: 'DOGE3P', quote: 'USDT', side: 'buy' }, "can't be bought"],
])('nobody buys %s', (_, type, request, message) => {
  desk.reset();
  expect(() => desk.ask('POST', `orders/${type}/`, request)).toThrow(message);
  // A refused order must not have set any money aside.
  expect(desk.free('USDT')).toBe(10_000);
  // Owners of a stuck token can still sell it.
  desk.ask('POST', 'orders/stop_limit_pro/', { ...order, base: 'DOGE3P', side: 'sell', amount: '100' });
  expect(desk.free('DOGE3P')).toBe(0);
  desk.exchange.clock.reset();
});
