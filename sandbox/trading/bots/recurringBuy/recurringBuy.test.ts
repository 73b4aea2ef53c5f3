/*
 * Tests recurring buys through the calls that the app makes, on one test desk whose clock and
 * price the tests control. Each test starts with a fresh desk and a price held at 2000, and after
 * each one the sums of all coins must be unchanged. Most tests start a bot with start(), let time
 * pass, and compare the recorded buys with the hours at which they were due. The last test covers
 * the first generation of bots, which has paths of its own.
 */
import { DAY, HOUR, MINUTE } from '@/lib/common/durations';
import type { Body } from '../request';
import { testDesk } from '../timed/testDesk';

const desk = testDesk('ETH/USDT', { USDT: '1000' });
const { pass, hold, ask } = desk;
beforeEach(() => {
  desk.reset();
  hold('2000');
});
// Whatever a bot did, the exchange must have as many coins as before.
afterEach(() => expect(desk.totals()).toEqual(desk.sums));
// The clock belongs to the exchange, so it must not stay moved after these tests.
afterAll(() => desk.exchange.clock.reset());

interface Buy {
  type: string;
  create_time: number;
  average_price: string;
}

/**
 * Starts a daily buy of 100 USDT. The first argument changes the settings of the coin, the second
 * those of the whole bot.
 */
function start(coin: object = {}, bot: object = {}) {
  const portfolio = [{ base: 'ETH', interval: String(DAY / 1000), per_volume: '100', ...coin }];
  const request = { quote: 'USDT', quote_total_investment: '0', portfolio, ...bot };
  const { qv_order_id: id, create_time: createdAt } = ask('POST', 'orders/enhanced_aip/', request);
  const record = () => ask('GET', `orders/enhanced_aip/${id}/`).qv_order_data;
  const read = (name: string, query = '') => ask('GET', `copies/${name}?qv_order_id=${id}${query}`);
  // The history comes newest first and is turned round here. It is one page, so a test sees no
  // more than 10 buys.
  const buys = (): Buy[] => read('history').results.reverse();
  // Gives a bot without a later start the time for its first buy. The creation time was read
  // before, and timed() rounds to hours, so this second doesn't show.
  pass(1000);
  return {
    record,
    read,
    buys,
    coin: () => record().portfolio[0],
    do: (name: string, body?: Body) => ask('POST', `orders/enhanced_aip/${id}/${name}/`, body),
    send: (name: string, body: object) => ask('POST', `copies/${name}`, { qv_order_id: id, ...body }),
    adjustments: () =>
      ask('GET', `orders/enhanced_aip/${id}/adjust_record_list/`).results.map(
        ({ create_time, ...change }: { create_time: number }) => change,
      ),
    /** Buys, with the number of hours since the bot was created. */
    timed: () => buys().map(({ type, create_time }) => [type, Math.round((create_time - createdAt) / HOUR)]),
  };
}

test('buys lie whole periods after the first one: over a week, after a pause, and with a new period', () => {
  const bot = start();
  pass(2 * DAY + 5 * HOUR);
  bot.do('pause');
  pass(2 * DAY);
  bot.do('resume');
  pass(DAY);
  bot.do('adjust_param', { base: 'ETH', interval: 4 * 3600 });
  pass(8 * HOUR);
  // The pause from hour 53 to 101 skips the buys at 72 and 96. The new period is set at hour 125,
  // and the next multiple of 4 hours after the first buy is 128, not 129.
  expect(bot.timed()).toEqual([0, 24, 48, 120, 128, 132].map((hours) => ['plan', hours]));
  const { interval, order_count, first_trade_time: first } = bot.coin();
  const [, ...others] = bot.buys();
  expect(others.map(({ create_time }) => (create_time - first) % HOUR)).toEqual(others.map(() => 0));
  expect([interval, order_count]).toEqual([14_400, 6]);
});

test('each buy of a week that passes at once has the price of its own time', () => {
  const { trading } = desk;
  const market = trading().marketOf({ base: 'ETH', quote: 'USDT' });
  // The price has to move here: with a held one, all buys would be alike and the test would prove
  // nothing.
  trading().matching.walkOn(market);
  const bot = start();
  pass(7 * DAY);
  const buys = bot.buys();
  // One buy at the start and one after each of the seven days.
  expect(buys).toHaveLength(8);
  for (const { create_time, average_price } of buys) {
    // The feed takes seconds and answers in ticks, while the record has milliseconds and a real
    // price.
    const then = market.tick.mul(market.feed.price(Math.floor(create_time / 1000))).toNumber();
    expect(Math.abs(Number(average_price) / then - 1)).toBeLessThan(0.002);
  }
  // Two of the prices can be equal by chance.
  expect(new Set(buys.map(({ average_price }) => average_price)).size).toBeGreaterThan(4);
});

test('a buy that is too dear or that nobody can pay is left out, and the record says so', () => {
  const bot = start({ price_limit: '2100', per_volume: '300' });
  hold('2200');
  pass(DAY);
  hold('2000');
  pass(3 * DAY);
  // At hour 24 the price of 2200 is above the limit of 2100. Three buys of 300 then leave about
  // 100 of the 1000 USDT, too little for hour 96.
  expect(bot.timed()).toEqual([
    ['plan', 0],
    ['over_price_limit', 24],
    ['plan', 48],
    ['plan', 72],
    ['balance_not_enough', 96],
  ]);
  expect(desk.free('USDT')).toBeGreaterThan(99);
  // After a missed buy, the user can choose a smaller amount.
  bot.send('adjust_param', { base: 'ETH', per_volume: 50, price_limit: '0' });
  // This price is above the old limit, so the next buy shows that a limit of 0 means none.
  hold('2200');
  pass(DAY);
  expect(bot.timed().at(-1)).toEqual(['plan', 120]);
  expect(bot.do('adjust_param', { base: 'ETH', interval: 600 })).toEqual({});
  // The newest change comes first, and a request with two settings leaves two records.
  expect(bot.adjustments()).toEqual([{ interval: 600 }, { price_limit: '0' }, { per_volume: '50' }]);
});

test('a bot with a start to come buys nothing before, then counts from there', () => {
  const startAt = desk.exchange.clock.now() + 90 * MINUTE;
  const bot = start({ interval: 3600 }, { trigger_time: startAt });
  expect(bot.record()).toMatchObject({ status: 'condition_lock', trigger_time: startAt });
  // The start lies 1.5 hours ahead, so four hours have room for buys at 1.5, 2.5 and 3.5. The
  // hours aren't rounded here, so each buy must come exactly on time.
  pass(4 * HOUR);
  const hours = bot.buys().map(({ create_time }) => (create_time - startAt) / HOUR);
  expect(hours).toEqual([0, 1, 2]);
});

test.each([
  ['success', 'finished', 2],
  ['error', 'failed', 1],
  ['pending', 'running', 2],
] as const)('a one-off buy whose transfer ends with "%s"', (end, status, buys) => {
  const bot = start();
  // Set only after start(), so that it applies to the one-off buy and not to the first planned
  // one.
  desk.trading().transferEnds.set('ann', [end]);
  const { action_id } = bot.send('transfer', { amount: 50, type: 'IN' });
  const read = () => bot.read('transfer_info', `&action_id=${action_id}`).status;
  // The waits add up: the status is read after 0, 700 and 1700 ms. The first lies within the 500
  // ms of preparation, the second after them.
  const states = [0, 700, 1000].map((ms) => {
    pass(ms);
    return read();
  });
  expect(states).toEqual(['prepare', 'running', status]);
  // The planned buy of the start is one of them. A failed transfer adds none, while one that stays
  // pending has bought all the same.
  expect(bot.buys()).toHaveLength(buys);
  expect(() => bot.send('transfer', { amount: 5000, type: 'IN' })).toThrow('Not enough balance');
});

test('interest comes every hour, and a day is a day where the user lives', () => {
  // After a buy of 900, the remaining 100 USDT can't pay for another, so the coins earn on one
  // bought amount throughout.
  const bot = start({ per_volume: '900' }, { enable_staking: true });
  pass(3 * DAY);
  const { staking_profit, raw_base_amount, current_base_amount } = bot.coin();
  const [bought, held, earned] = [raw_base_amount, current_base_amount, staking_profit].map(Number);
  expect(held).toBeCloseTo(Number(bought) + Number(earned), 10);
  // 3.2 % a year, over 72 hours.
  expect(Number(earned) / (Number(bought) * 0.032 * (72 / 8760))).toBeCloseTo(1, 3);
  // Offsets in seconds: none, five hours behind, and five and a half hours ahead, where the user's
  // day doesn't begin at a full hour of the exchange.
  for (const offset of [0, -5 * 3600, 19_800]) {
    const { records, coin } = bot.read('daily_profit', `&limit=10&tz_offset=${offset}`);
    expect(coin).toBe('ETH');
    expect(records.map(({ timestamp }: { timestamp: number }) => (timestamp + offset * 1000) % DAY)).toEqual(
      records.map(() => DAY / 2),
    );
    // The second newest day is a whole one, with 24 payments; the newest may still be going on.
    const day = bot.read('daily_profit_detail', `&day_ts=${records[1].timestamp}&tz_offset=${offset}`).records;
    expect(day).toHaveLength(24);
    const sum = day.reduce((all: number, each: { staking_profit: string }) => all + Number(each.staking_profit), 0);
    expect(sum).toBeCloseTo(Number(records[1].staking_profit), 12);
  }
});

test.each([
  ['keeps', false],
  ['sells', true],
])('a stopped bot %s its coins, gives everything back, and buys no more', (_, sells) => {
  const bot = start({}, { enable_staking: true });
  pass(DAY);
  bot.do('cancel', { convert_into_earn_coin: sells });
  pass(3 * DAY);
  expect(bot.buys()).toHaveLength(2);
  expect(bot.record()).toMatchObject({ status: 'canceled', convert_into_earn_coin: sells });
  // Two buys spent 200 of the 1000 USDT. Only a sale brings the balance back above 990; otherwise
  // about 800 USDT and 0.1 ETH are left.
  expect(desk.free('USDT') > 990).toBe(sells);
  expect(desk.free('ETH') > 0.09).toBe(!sells);
});

test('the sale that ends a bot costs what everybody pays who sells at once', () => {
  const bot = start();
  const { matching } = desk.trading();
  const eth = desk.trading().marketOf({ base: 'ETH', quote: 'USDT' });
  bot.do('cancel', { convert_into_earn_coin: true });
  pass(MINUTE);
  const bid = eth.tick.mul(matching.best(eth, 'buy')).toNumber();
  // The closing price is 0.1 % below the best bid: 1998 for a bid of 2000.
  expect(Number(bot.coin().closed_price) / bid).toBeCloseTo(0.999, 5);
});

test('the first generation is still there: it buys, pauses, and can be started again after it lacked money', () => {
  const request = { base: 'ETH', quote: 'USDT', interval: 3600, per_volume: '100' };
  const { qv_order_id: id } = ask('POST', 'orders/aip/', request);
  const data = () => ask('GET', `orders/aip/${id}/`).qv_order_data;
  pass(3 * HOUR + MINUTE);
  expect(data()).toMatchObject({ traded_count: 4, interval: 3600, per_volume: '100', can_retry: false });
  ask('POST', `orders/aip/${id}/pause/`);
  pass(2 * HOUR);
  ask('POST', `orders/aip/${id}/resume/`);
  pass(HOUR);
  const times = ask('GET', `order/${id}/exchange_orders?pgno=0&pgnm=3`).map((order: Buy & { timestamp: number }) =>
    Math.round((order.timestamp - data().last_invest_time * 1000) / HOUR),
  );
  // Buys came at hours 0 to 3, and the pause skipped 4 and 5. The last one is at hour 6, so the
  // two before it lie 3 and 4 hours back.
  expect(times).toEqual([0, -3, -4]);

  // Ends the bot as if the money had been missing, since can_retry is expected to be true after
  // this reason.
  desk.trading().botOf('ann', id).close({ reason: 'not_enough_balance_when_lock' });
  pass(MINUTE);
  expect(data()).toMatchObject({ can_retry: true });
  const last = data().last_invest_time;
  ask('POST', 'order/recover', { qv_order_id: id });
  pass(HOUR);
  // The bot keeps its buying times, as the app counts from the last buy.
  expect(data()).toMatchObject({ status: 'running', traded_count: 6, last_invest_time: last + 3600 });
});
