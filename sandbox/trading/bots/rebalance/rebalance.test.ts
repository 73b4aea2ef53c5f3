/*
 * Runs rebalance bots on a sandbox exchange and checks what they trade, when they trade and what
 * their records say. Most tests act as one owner who sends requests, holds prices at chosen values
 * and lets time pass; `start` makes a bot, lets it open, and returns functions that read its state
 * anew at each call. One test builds its own exchange instead, so that prices can walk freely and
 * the bot object can be read directly.
 */
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { Exchange } from '../../../exchange';
import { tradingOf } from '../../current';
import { ANN, ownerOfBots } from '../ownerOfBots';
import type { RebalanceBot } from './RebalanceBot';
import { rebalanceKind } from './rebalanceKind';

const BOTS = '/strategy/v1.8/orders/smart_rebalance';
/**
 * With the usual 4000 USDT, each coin gets 1000: 0.02 BTC, 0.4 ETH, 10 SOL and 12.5 LTC. The
 * figures in the tests below follow from these amounts.
 */
const QUARTERS = { BTC: '0.25', ETH: '0.25', SOL: '0.25', LTC: '0.25' };
/**
 * The parameter depends on the type: here it is a time in seconds, for a threshold it is the
 * allowed distance from a share, so that 0.02 lets 25 % grow to 27 %.
 */
const BY_TIME = { rebalance_enabled: true, rebalance_trigger_type: 'periodic', rebalance_param: '900' };
const BY_DRIFT = { rebalance_enabled: true, rebalance_trigger_type: 'threshold', rebalance_param: '0.02' };

const { get, post, tell, wait, hold, countCoins } = ownerOfBots({ BTC: '50000', ETH: '2500', SOL: '100', LTC: '80' });

const portfolioOf = (shares: Record<string, string>, more: Record<string, object> = {}) =>
  Object.entries(shares).map(([base, percent]) => ({ base, percent, ...more[base] }));

/**
 * Fields of `wish` replace the defaults, which by themselves make a valid bot without a rule. The
 * reply is returned as it is, so that refusals can be checked too.
 */
const create = (wish: object = {}) =>
  post(`${BOTS}/`, {
    subType: 'multi_coins',
    quote: 'USDT',
    investment: '4000',
    portfolio: portfolioOf(QUARTERS),
    rebalance_enabled: false,
    rebalance_trigger_type: 'periodic',
    rebalance_param: '900',
    ...wish,
  });

interface Coin {
  base: string;
  is_deleted: boolean;
  current_base_amount: string;
}
interface Trade {
  side: string;
  base: string;
}

/**
 * A new bot needs two steps of 300 ms before it buys and another 1000 ms before it counts as
 * running, hence the wait before anything is read.
 */
async function start(wish: object = {}) {
  const path = `${BOTS}/${(await create(wish)).data.qv_order_id}`;
  await wait();
  const data = async () => (await get(`${path}/`)).qv_order_data;
  return {
    path,
    data,
    status: async () => (await data()).status,
    amounts: async (): Promise<Record<string, number>> =>
      Object.fromEntries(
        (await data()).portfolio.map(({ base, current_base_amount }: Coin) => [base, Number(current_base_amount)]),
      ),
    /** Actions of the bot with their trades, the latest first. */
    deeds: async () =>
      ((await get(`${path}/rebalance_records/`)).results ?? []).map(
        ({ type, detail }: { type: string; detail: Trade[] | null }) =>
          `${type}: ${(detail ?? []).map(({ side, base }) => `${side} ${base}`).join(', ')}`,
      ),
  };
}

/**
 * The first buys are told as a rebalance too, but they don't raise the bot's count of rebalances.
 * As the oldest deed, this stands last in a list.
 */
const OPENED = 'rebalance: buy BTC, buy ETH, buy SOL, buy LTC';

test('buys each coin for its share, and without a rule leaves it at that', async () => {
  const bot = await start();
  const amounts = await bot.amounts();
  expect(amounts.BTC).toBeCloseTo(0.02, 3);
  expect(amounts.ETH).toBeCloseTo(0.4, 2);
  expect(amounts.SOL).toBeCloseTo(10, 0);
  // SOL is now 2000 of 5000, so 40 % instead of 25 %. Without a rule there is neither a timer nor
  // a price limit that would make the bot act on it.
  await hold('SOL', '200');
  await wait(3600);
  expect(await bot.deeds()).toEqual([OPENED]);
  expect(await bot.amounts()).toEqual(amounts);
});

test('trades when a share is off by as much as its rule allows, not before', async () => {
  const bot = await start({ ...BY_DRIFT });
  // At a price of 111.3, a share of 25 % has grown to 27.06 %; at 110.8 it was 26.97 %.
  await hold('SOL', '110.8');
  expect(await bot.deeds()).toEqual([OPENED]);
  await hold('SOL', '111.3');
  expect(await bot.deeds()).toEqual(['rebalance: sell SOL, buy BTC, buy ETH, buy LTC', OPENED]);
  expect((await bot.data()).rebalance_record_count).toBe(1);
  const { SOL = 0, BTC = 0 } = await bot.amounts();
  // Both coins have the same share, so after the trades their values have to be equal again.
  expect((SOL * 111.3) / (BTC * 50_000)).toBeCloseTo(1, 2);
});

// Tests the estimate in `driftRoom`, which lets the bot sleep until prices could have brought a
// share to its limit. With no drift and a limit of 0.004, the room is 0.008 / 1.008, so prices may
// move by about 0.79 % before the bot looks again. Too generous an estimate would show here as a
// drift past the limit.
test('never lets a share drift further than its rule allows, however the prices walk', () => {
  const exchange = new Exchange({ quiet: true });
  const trading = tradingOf(exchange);
  const { request } = rebalanceKind.example(trading, { base: 'BTC', quote: 'USDT' }, 'smart_rebalance');
  // With a smaller investment, some trades would be too small for the markets.
  const investment = '20000';
  trading.payIn('bob', { USDT: investment });
  const owner = { userId: 'bob', keyId: 'key' };
  const bot = trading.createBot(rebalanceKind, owner, 'smart_rebalance', {
    ...request,
    investment,
    rebalance_param: '0.004',
  }) as RebalanceBot;
  // Lets the first buys finish, as the drift means nothing before the coins are there.
  exchange.clock.advance(5000);
  const drifts: number[] = [];
  // On a calm day prices hardly move, so the loop goes on until the bot has traded twice.
  for (let step = 0; step < 5000 || (step < 50_000 && bot.diary.rebalanced < 2); step += 1) {
    exchange.clock.advance(17_000);
    drifts.push(bot.basket.drift.toNumber());
  }
  // Open timers would keep the test run from ending.
  exchange.clock.reset();
  // Without this check, the next one would also pass for a bot that never came near its limit.
  expect(bot.diary.rebalanced).toBeGreaterThan(1);
  expect(Math.max(...drifts)).toBeLessThan(0.004);
});

test('looks at its shares in even steps of time, and tells when there was nothing to do', async () => {
  const bot = await start({ ...BY_TIME });
  await hold('ETH', '3000');
  expect(await bot.deeds()).toEqual([OPENED]);
  // The first period ends with trades. The second finds the shares in place, and still leaves a
  // deed, with no orders.
  await wait(900);
  await wait(900);
  const sold = 'rebalance: sell ETH, buy BTC, buy SOL, buy LTC';
  expect(await bot.deeds()).toEqual(['rebalance: ', sold, OPENED]);
  // The deed without orders isn't counted as done, which leaves the opening and the one rebalance.
  expect((await get(`${bot.path}/rebalance_records/?status=done`)).results).toHaveLength(2);
  await post(`${bot.path}/update_rebalance_param/`, { rebalance_enabled: false });
  // Four periods long, so a timer that outlived the change of the rule would add deeds.
  await wait(3600);
  expect(await bot.deeds()).toHaveLength(3);
});

test('waits for the first of its trigger prices', async () => {
  const portfolio = portfolioOf(QUARTERS, {
    BTC: { condition: '48000', condition_direction: '-1' },
    SOL: { condition: '120', condition_direction: '1' },
  });
  const bot = await start({ portfolio, ...BY_TIME });
  // Two periods of the rule pass, but its clock starts only when the bot opens.
  await wait(1800);
  expect([await bot.status(), await bot.deeds()]).toEqual(['condition_lock', []]);
  // One trigger is enough to buy all four coins. It also calls off the one for BTC, so only SOL
  // gets a trigger time.
  await hold('SOL', '121');
  expect([await bot.status(), await bot.deeds()]).toEqual(['running', [OPENED]]);
  const triggered = (await bot.data()).portfolio.filter(({ trigger_time }: { trigger_time: number }) => trigger_time);
  expect(triggered.map(({ base }: Coin) => base)).toEqual(['SOL']);
});

test('a change of its coins leaves it waiting, until no trigger price is left', async () => {
  const waiting = portfolioOf(QUARTERS, { SOL: { condition: '120', condition_direction: '1' } });
  const bot = await start({ portfolio: waiting });
  const change = async (portfolio: object[]) => {
    await post(`${bot.path}/portfolio/`, { portfolio, return_small_coins: true });
    await wait();
    return bot.status();
  };
  // SOL keeps its condition when LTC is replaced, so the bot sets its triggers anew and has still
  // bought nothing.
  expect(await change(waiting.map((coin) => (coin.base === 'LTC' ? { ...coin, base: 'XRP' } : coin)))).toBe(
    'condition_lock',
  );
  expect(await bot.deeds()).toEqual([]);
  // No coin has a condition any more, so the bot opens at once. Its deed is therefore an ordinary
  // opening with the new coins, not a change of the portfolio.
  expect(await change(portfolioOf({ BTC: '0.5', SOL: '0.5' }))).toBe('running');
  expect(await bot.deeds()).toEqual(['rebalance: buy BTC, buy SOL']);
});

// The stops lie at 4400 and 3600, which is 10 % either side of the investment. With 10 SOL and
// 3000 in the other coins, SOL reaches them at 140 and at 60; the prices tried first, 135 and 65,
// stop just short of that.
test.each([
  [{ profit_stop_percentage: '0.1' }, '150', 'profit_stop'],
  [{ loss_stop_percentage: '-0.1' }, '50', 'loss_stop'],
])('with %j it sells all at its stop', async (stops, price, reason) => {
  const bot = await start();
  await post(`${bot.path}/stop_percentages/`, stops);
  await hold('SOL', price === '150' ? '135' : '65');
  expect(await bot.status()).toBe('running');
  await hold('SOL', price);
  expect(await bot.data()).toMatchObject({ status: 'canceled', reason_by: reason });
  // The money of an open bot is nearly all in coins, so an amount like this shows that they were
  // sold.
  expect(Number((await bot.data()).closed_quote_amount)).toBeGreaterThan(3000);
});

test('changes its coins, and gives back what is too little to be sold', async () => {
  const bot = await start({ investment: '60' });
  // The bot holds about 15 USDT of each coin. At a quarter of its price, the LTC is worth only
  // 3.75, too little to be sold when the coin is removed.
  await hold('LTC', '20');
  const portfolio = portfolioOf({ BTC: '0.5', ETH: '0.25', SOL: '0.25' });
  await post(`${bot.path}/portfolio/`, { portfolio, return_small_coins: false });
  await wait();
  expect((await bot.data()).portfolio.map(({ base, is_deleted }: Coin) => [base, is_deleted])).toEqual([
    ['BTC', false],
    ['ETH', false],
    ['SOL', false],
    ['LTC', true],
  ]);
  const { LTC = 0 } = await bot.amounts();
  expect(LTC).toBeGreaterThan(0);
  const give = () => post(`${bot.path}/transfer/`, { type: 'allocate_out', direction: 'out', coin: '_' });
  expect((await give()).code).toBe(0);
  expect((await bot.amounts()).LTC).toBe(0);
  // Coins that are given back are no loss: they lower the investment by the same part as the bot's value, here a
  // thirteenth.
  expect(Math.abs((await bot.data()).quote_total_investment - 55.4)).toBeLessThan(0.1);
  expect((await bot.deeds())[0]).toBe('allocate_out: allocate_out LTC');
  // The rests can be given back only once; after that there is nothing left to give.
  expect((await give()).code).toBe(-20_002);
  // The snapshot is taken before the coins change, so it still has LTC among the live ones.
  const [before] = await get(`${bot.path}/snapshots/`);
  expect(before.portfolio.map(({ base }: Coin) => base)).toEqual(['BTC', 'ETH', 'SOL', 'LTC']);
});

test('takes money in and gives it back, and keeps its profit', async () => {
  const bot = await start();
  const move = (direction: string, amount: string) =>
    post(`${bot.path}/transfer/`, { type: 'investment', direction, amount, coin: 'USDT' });
  await move('in', '1000');
  await wait();
  expect((await bot.amounts()).BTC).toBeCloseTo(0.025, 3);
  expect((await bot.data()).quote_total_investment).toBe('5000');
  await move('out', '2500');
  await wait();
  // Half of the 5000 is left, so each coin has 625, which is 0.0125 BTC. The investment falls by
  // the same part as the value, to about 2500.
  expect((await bot.amounts()).BTC).toBeCloseTo(0.0125, 3);
  expect(Math.abs((await bot.data()).quote_total_investment - 2500)).toBeLessThan(3);
  // Each of the four coins has to keep 10 USDT, so at most about 2460 of the 2500 can leave. The
  // refusal comes before a transfer is made, which is why the list below has just two.
  expect(await move('out', '2480')).toMatchObject({ code: -30_004, data: { max_amount: expect.any(String) } });
  expect((await get(`${bot.path}/transfer/`)).results.map(({ status }: { status: string }) => status)).toEqual([
    'success',
    'success',
  ]);
  expect((await bot.deeds()).slice(0, 2)).toEqual([
    'adjust_investment_out: sell BTC, sell ETH, sell SOL, sell LTC',
    'adjust_investment_in: buy BTC, buy ETH, buy SOL, buy LTC',
  ]);
});

// The first 12 USDT would be 3 for each coin, too little for an order, and stay as loose money.
// The next payment spends both together, 6 for each coin.
test('buys for small sums once they are enough together', async () => {
  const bot = await start();
  const add = async () => {
    await post(`${bot.path}/transfer/`, { type: 'investment', direction: 'in', amount: '12', coin: 'USDT' });
    await wait();
    return (await bot.deeds())[0];
  };
  expect(await add()).toBe('adjust_investment_in: ');
  expect(await add()).toBe('adjust_investment_in: buy BTC, buy ETH, buy SOL, buy LTC');
});

test('is not brought to its take profit by money that is taken out', async () => {
  const bot = await start();
  // A quarter of the portfolio gains 30 %, which is 7.4 % of the whole.
  await hold('SOL', '130');
  await post(`${bot.path}/stop_percentages/`, { profit_stop_percentage: '0.1' });
  // The bot is worth 4300, so 3000 takes about 2791 of the investment along and leaves 1209. Its
  // stop is then at 1330, above the 1300 that remain. If the whole 3000 came off the investment,
  // the stop would be at 1100 and the bot would end at once.
  await post(`${bot.path}/transfer/`, { type: 'investment', direction: 'out', amount: '3000', coin: 'USDT' });
  await wait();
  expect(await bot.status()).toBe('running');
  await hold('SOL', '150');
  const ended = await bot.data();
  expect(ended).toMatchObject({ status: 'canceled', reason_by: 'profit_stop' });
  // All money that came back, less all money that was put in.
  const { closed_quote_amount: left, quote_total_investment: invested, profit_withdrawn: taken } = ended;
  // Whatever part of the 3000 counts as profit, it is added to one figure and left in the other,
  // so their difference stays exact in spite of the rounding.
  expect(left - invested + Number(taken)).toBeCloseTo(3000 + Number(left) - 4000, 6);
});

test.each([
  [true, 0],
  [false, 0.02],
])('ends with its coins sold (%s), and its owner has the rest', async (convert_into_earn_coin, coins) => {
  const bot = await start();
  await post(`${bot.path}/cancel/`, { convert_into_earn_coin });
  await wait();
  const data = await bot.data();
  // Coins that were sold have an amount of 0 and count through the quote amount; coins that were
  // kept count at their closing price. The sum has to be about the investment either way.
  const worth = data.portfolio.reduce(
    (sum: SafeDecimal, coin: Record<string, string>) =>
      sum.add(new SafeDecimal(coin.closed_price).mul(coin.closed_base_amount)),
    new SafeDecimal(data.closed_quote_amount),
  );
  expect(Math.abs(worth.toNumber() - 4000)).toBeLessThan(20);
  expect((await bot.amounts()).BTC).toBeCloseTo(coins, 3);
});

// Each case spoils one thing in a wish that is otherwise valid. The shares 1.5 and -0.5 add up to
// 1, as do the two halves of BTC, so a check of the sum alone would let them through. The least
// investment is 10 USDT for each of the four coins.
test.each([
  [{ portfolio: portfolioOf({ BTC: '0.3', ETH: '0.6999' }) }, 'not to 0.9999'],
  [{ portfolio: portfolioOf({ BTC: '1.5', ETH: '-0.5' }) }, 'percent'],
  [{ portfolio: [...portfolioOf({ BTC: '0.5' }), ...portfolioOf({ BTC: '0.5' })] }, 'coins that differ'],
  [{ portfolio: portfolioOf({ BTC: '1' }) }, '2 to 20 coins'],
  [{ subType: 'double_coins' }, '2 to 2 coins'],
  [{ investment: '39.99' }, 'The least investment is 40 USDT'],
  [{ investment: '30000' }, 'Not enough balance'],
  [{ ...BY_TIME, rebalance_param: '5' }, 'rebalance_param'],
])('a bot with %j is refused', async (wish, message) => {
  expect((await create(wish)).message).toContain(message);
});

test('published portfolios are whole, and know how they have done', async () => {
  const [{ list }] = await get('/strategy/v1.8/orders/smart_rebalance/indices/');
  expect(list.length).toBeGreaterThan(3);
  for (const { portfolio, change_180d, index_id } of list) {
    expect(Number(change_180d)).not.toBe(0);
    // The portfolio is sent back just as it was served, so shares that don't add up to 1 would be
    // refused here.
    expect((await create({ portfolio, index_id })).code).toBe(0);
  }
  // `list` was read before the bots were made. Each of them counts for its own portfolio only, so
  // the first one gains exactly one.
  expect((await get('/strategy/v1.8/orders/smart_rebalance/indices/'))[0].list[0].order_count).toBe(
    list[0].order_count + 1,
  );
});

test('an account is given bots that have kept their shares for a week', async () => {
  const wish = { account: ANN.email, type: 'smart_rebalance', running: 2, closed: 1, failed: 1, days: 7 };
  const { running, closed, failed } = await tell('bots', wish);
  await countCoins();
  // A count above 0 means that the bot has traded after its first buys, within the week it was
  // given.
  expect((await get(`${BOTS}/${running[0]}/`)).qv_order_data.rebalance_record_count).toBeGreaterThan(0);
  expect((await get(`${BOTS}/${closed[0]}/`)).status).toBe('canceled');
  expect((await get(`${BOTS}/${failed[0]}/`)).qv_order_data.reason_by).toBe('not_enough_balance_when_lock');
  expect((await get(`${BOTS}/${running[0]}/history_chart/`)).results.length).toBeGreaterThan(50);
  await wait(7200);
});
