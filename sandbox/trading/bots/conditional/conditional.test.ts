/*
 * Drives the conditional bots through their requests on one shared test desk, and judges them by
 * their records and the free balances. The desk is reset to the same coins and a price of 100
 * before each test. A test starts a bot, which takes its coins out of the free balance, then walks
 * the price with `hold`, which also lets time pass so that the bot can act.
 */
import { testDesk } from '../timed/testDesk';

const COINS = { USDT: '10000', ETH: '2' };
const desk = testDesk('ETH/USDT', COINS);
const { pass, ask, free } = desk;
const hold = (price: number) => {
  desk.hold(String(price));
  pass(3000);
};
beforeEach(() => {
  desk.reset();
  hold(100);
});
// Holds for each scenario here: whatever a bot traded or gave back, the totals of the desk must
// still match its sums.
afterEach(() => expect(desk.totals()).toEqual(desk.sums));
afterAll(() => desk.exchange.clock.reset());

function start(type: string, order: object) {
  const path = `orders/${type}/`;
  const { qv_order_id: id } = ask('POST', path, { base: 'ETH', quote: 'USDT', ...order });
  pass(2000);
  return {
    record: () => ask('GET', `${path}${id}/`),
    data: () => ask('GET', `${path}${id}/`).qv_order_data,
    stop: (options: Readonly<Record<string, unknown>> = {}) => {
      ask('POST', `${path}${id}/cancel/`, options);
      pass(5000);
    },
  };
}

const sell = { side: 'sell', condition: '95', condition_direction: '-1', price: '94', amount: '1' };

test('a stop limit fires once, when the price falls to its trigger', () => {
  const order = start('stop_limit_pro', sell);
  expect(free('ETH')).toBe(1);
  hold(95.5);
  expect(order.data().trigger_time).toBe(0);
  // 94.8 is under the trigger of 95 but above the limit of 94, so the sale fills at once. A bot
  // that ends by its own trade is recorded as canceled, with an empty reason.
  hold(94.8);
  expect(order.record()).toMatchObject({ status: 'canceled', qv_order_data: { filled_amount: '1', reason_by: '' } });
  const after = free('USDT');
  expect(after).toBeGreaterThan(10_094);
  // The price crosses the trigger again in both directions; a second sale would change the
  // balances.
  for (const price of [105, 90, 105]) hold(price);
  expect([free('USDT'), free('ETH')]).toEqual([after, 1]);
});

test('one whose price the market has jumped past stays open, and gives all back when it is canceled', () => {
  const order = start('stop_limit_pro', sell);
  // At 90 the trigger has fired, but nobody pays the limit of 94, so the order waits.
  hold(90);
  expect(order.record()).toMatchObject({ status: 'open', qv_order_data: { filled_amount: '0' } });
  order.stop();
  // 94.5 would fill the order if the cancel had left it in the book.
  hold(94.5);
  expect([free('USDT'), free('ETH')]).toEqual([10_000, 2]);
});

test('a buy spends what was typed and no more', () => {
  const buy = { side: 'buy', condition: '105', condition_direction: '1', price: '110', amount: '90' };
  start('stop_limit_pro', buy);
  // The buy sets aside 90 × 110 = 9900 at its limit price, which leaves 100 of 10,000.
  expect(free('USDT')).toBe(100);
  hold(106);
  // The order filled at better prices, and the rest of the money came back.
  expect(free('USDT')).toBeGreaterThan(400);
  // The fee is taken from the bought coins: 2 + 90 × 0.9995 = 91.955.
  expect(free('ETH')).toBeCloseTo(91.955, 2);
});

const trade = { smart_type: 'smart_trade', buy: '98', trigger: '110', loss_stop: '90', amount: '10' };

// At 97 the buy at 98 fills. In the last case the price peaks at 120, so a turn of 5% sells at 114
// or lower, and 113 does it.
test.each([
  ['takes its profit', {}, [97, 111], 'profit_stop', 110],
  ['ends at its stop', {}, [97, 89], 'loss_stop', 89],
  ['follows the price beyond its target', { trailing_percentage: '0.05' }, [97, 111, 120, 113], 'profit_stop', 113],
] as const)('a smart trade %s', (_, order, prices, reason, soldAt) => {
  const bot = start('smart_trade', { ...trade, ...order });
  expect(free('USDT')).toBe(9020);
  for (const price of prices) {
    // Checked before each step, so only the last price may end the bot.
    expect(bot.record().status).toBe('open');
    hold(price);
  }
  const data = bot.data();
  expect(data).toMatchObject({ reason_by: reason, buy_amount_filled: '9.995' });
  expect(Math.abs(Number(data.sell_price) - soldAt)).toBeLessThan(1.5);
  expect(free('ETH')).toBeCloseTo(2, 2);
});

test.each([
  ['smart_trade', trade, { sell_price: '0', closed_price: '92' }],
  // 9.995 coins, bought for 98 each and worth 92.
  ['trailing_stop', { buy: '98', trigger: '98', amount: '10', trailing_percentage: '0.2' }, -60],
])('a %s that is stopped with its coins tells what they were worth then', (type, order, told) => {
  const bot = start(type, order);
  hold(97);
  // 92 lies between the stop-loss at 90 and the trigger at 110, so the smart trade still has its
  // coins when it is stopped.
  hold(92);
  bot.stop();
  const data = bot.data();
  // 9.995 × 92 − 980 is about −60, and the margin of 10 leaves room for the spread.
  if (typeof told === 'number') expect(Math.abs(Number(data.trailing_stop_profit) - told)).toBeLessThan(10);
  else expect(data).toMatchObject(told);
  expect(free('ETH')).toBeCloseTo(11.995, 3);
});

test('one that buys at once follows the price from there', () => {
  const bot = start('smart_trade', {
    ...trade,
    buy: '0',
    trigger: '0',
    loss_stop: '0',
    amount: '1000',
    trailing_percentage: '0.1',
  });
  expect(free('USDT')).toBe(9000);
  // The peak of 130 less 10% is 117, so 118 keeps the bot open and 116 sells.
  hold(130);
  hold(118);
  expect(bot.record().status).toBe('open');
  hold(116);
  expect(bot.data()).toMatchObject({ reason_by: 'profit_stop' });
  expect(free('USDT')).toBeGreaterThan(10_130);
});

test('a trailing buy waits for the turn', () => {
  const bot = start('smart_trade', {
    smart_type: 'smart_trade_buy_only',
    buy: '95',
    amount: '1000',
    trailing_buy_percent: '0.05',
  });
  // 94 starts the trail and 80 is its low. The turn of 5% is complete at 84, which 83.5 doesn't
  // reach and 84.5 does.
  for (const price of [94, 80, 83.5]) hold(price);
  expect(bot.data()).toMatchObject({ buy_amount_filled: '0', status: 'state_stop_price_test' });
  hold(84.5);
  expect(bot.record().status).toBe('canceled');
  expect(free('ETH')).toBeCloseTo(2 + 1000 / 84.5, 1);
  expect(free('USDT')).toBeCloseTo(9000, 0);
});

test.each([
  ['its coins', {}, [10_000, 2]],
  ['their price', { convert_into_earn_coin: true }, [10_200, 0]],
])('a trailing sale that is stopped gives back %s', (_, options, left) => {
  const sale = { smart_type: 'smart_trade_sell_only', trigger: '120', amount: '2', trailing_percentage: '0.05' };
  const bot = start('smart_trade', sale);
  expect(free('ETH')).toBe(0);
  bot.stop(options);
  // 125 followed by 100 would start and finish the trail of a live bot; a stopped one must not
  // react.
  for (const price of [125, 100]) hold(price);
  expect([Math.round(free('USDT') / 10) * 10, free('ETH')]).toEqual(left);
});

test.each([
  ['buys, follows the price, and sells', { buy: '98', trigger: '98' }, [97, 120, 113], 10_000 + 150],
  ['sells coins that were there', { buy: '0', trigger: '105' }, [100, 110, 104], 10_000 + 1040],
])('a trailing stop %s', (_, prices, course, dollars) => {
  // A bot without a buy price sells coins from the account, which has only 2.
  const amount = prices.buy === '0' ? '2' : '10';
  const bot = start('trailing_stop', { ...prices, amount, trailing_percentage: '0.05' });
  for (const price of course) {
    expect(bot.record().status).toBe('open');
    hold(price);
  }
  expect(bot.record().status).toBe('canceled');
  expect(Number(bot.data().trailing_stop_profit)).not.toBe(0);
  if (prices.buy !== '0') expect(Math.abs(free('USDT') - dollars)).toBeLessThan(15);
  else expect(free('ETH')).toBe(0);
});

test('one of the first stop limits is closed once it is filled, and canceled before', () => {
  const customParam = { base: 'ETH', quote: 'USDT', side: 'sell', amount: '1' };
  const filled = start('stop_limit', { customParam, stop: '95', limit: '94' });
  hold(94.8);
  expect(filled.record()).toMatchObject({ status: 'closed', qv_order_data: { stop: '95', filled_amount: '1' } });
  const canceled = start('stop_limit', { customParam, stop: '90', limit: '89' });
  // This route takes the id in the body, unlike the `stop` helper, which has it in the path.
  ask('POST', 'order/cancel', { qv_order_id: canceled.record().qv_order_id });
  pass(5000);
  expect(canceled.record().status).toBe('canceled');
  expect(free('ETH')).toBe(1);
});
