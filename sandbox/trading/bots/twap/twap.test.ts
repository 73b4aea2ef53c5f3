/*
 * Lets orders that trade in parts run against a price held at 2000, with the clock moved by hand.
 * The tests follow an order to its end, stop one midway and try unfit ones. After each test the
 * totals of all coins must equal those noted at the reset, so trades and fees may move coins but
 * not create or lose them.
 */
import { testDesk } from '../timed/testDesk';

const desk = testDesk('ETH/USDT', { USDT: '1000', ETH: '1' });
const { pass, hold, ask } = desk;
beforeEach(() => {
  desk.reset();
  hold('2000');
});
afterEach(() => expect(desk.totals()).toEqual(desk.sums));
afterAll(() => desk.exchange.clock.reset());

function start(order: object) {
  const request = { base: 'ETH', quote: 'USDT', interval: 30, total_times: 5, ...order };
  const { qv_order_id: id, create_time } = ask('POST', 'orders/twap/', request);
  return {
    id,
    record: () => ask('GET', `orders/twap/${id}/`),
    // The service lists the newest first, 10 per page unless told otherwise. The first part trades
    // 300 ms after the start, which rounds to second 0.
    pieces: (): [seconds: number, amount: number][] =>
      ask('GET', `order/${id}/exchange_orders?pgnm=50`)
        .reverse()
        .map((piece: { timestamp: number; filled: string }) => [
          Math.round((piece.timestamp - create_time) / 1000),
          Number(piece.filled),
        ]),
  };
}

test.each([
  ['buy', '500', [500, 0], [0.2499, 499.9]],
  ['sell', '0.5', [1000, 0.5], [999.4, 0.5]],
] as const)('a %s is filled in equal pieces at even times, then gives everything back', (side, total, free, sums) => {
  const order = start({ side, total_volume: total });
  // All coins of the order are set aside at the start.
  expect([desk.free('USDT'), desk.free('ETH')]).toEqual(side === 'buy' ? [500, 1] : free);
  // Parts are due at about 0, 30 and 60 seconds, so three are done.
  pass(65_000);
  expect(order.record()).toMatchObject({ status: 'open', qv_order_data: { traded_count: 3, total_times: 5 } });
  pass(120_000);
  const pieces = order.pieces();
  expect(pieces.map(([seconds]) => seconds)).toEqual([0, 30, 60, 90, 120]);
  // A buy spends 500 / 5 = 100 USDT per part, which is 0.05 ETH at 2000; a sale gives 0.5 / 5 =
  // 0.1 ETH.
  for (const [, amount] of pieces) expect(amount).toBeCloseTo(0.05 * (side === 'buy' ? 1 : 2), 3);
  const { status, qv_order_data: data } = order.record();
  // A completed order is "canceled" too; its empty reason marks it as complete.
  expect([status, data.reason_by]).toEqual(['canceled', '']);
  expect(Math.abs(Number(data.traded) - sums[0])).toBeLessThan(0.3);
  expect(Math.abs(Number(data.investment) - sums[1])).toBeLessThan(0.3);
});

test('what was not traded comes back when its owner stops it', () => {
  const order = start({ side: 'buy', total_volume: '500' });
  pass(40_000);
  ask('POST', 'order/cancel', { qv_order_id: order.id });
  // Enough time for the remaining three parts, to show that they no longer trade. Two parts of 100
  // USDT leave 800.
  pass(200_000);
  expect(order.pieces()).toHaveLength(2);
  expect(desk.free('USDT')).toBeCloseTo(800, 0);
  expect(desk.free('ETH')).toBeCloseTo(1.1, 3);
});

test.each([
  ['more than there is', { side: 'buy', total_volume: '1001' }, 'Not enough balance'],
  ['too small pieces', { side: 'buy', total_volume: '5' }, 'least investment'],
])('%s is refused', (_, order, message) => {
  expect(() => start(order)).toThrow(message);
  // A refused order must not leave a timer behind that spends coins later.
  pass(60_000);
  expect(desk.free('USDT')).toBe(1000);
});
