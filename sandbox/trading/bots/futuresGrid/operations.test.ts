/*
 * Runs futures grids through what their owner can do with them: changing money, prices or
 * leverage, reducing, moving margin and profit, pausing, and stopping by price or profit. Many
 * tests follow one pattern: ask the check what would happen, send the same wish, then compare the
 * bot's data and the owner's balance with the promise. The price carries over within a test, so
 * tests that start several bots move it back to 60000 where the next one needs it.
 */
import { GRID, ownerOfGrids } from '../contractGrid/testGrids';
import { ANN } from '../ownerOfBots';

const { balance, begin, moveTo, tell, wait } = ownerOfGrids('future_grid_v4');

/**
 * Each bot costs its owner 1100 unless `more` says otherwise: 1000 as investment and 100 as extra
 * margin. Fields in `more` replace those of the usual grid.
 */
const start = (more: object = {}) => begin({ ...GRID, quote_total_investment: '1000', extra_margin: '100', ...more });
type Bot = Awaited<ReturnType<typeof start>>;

/** Checks that the bot has the liquidation prices that the check has announced for afterwards. */
async function expectPrices(bot: Bot, told: Record<string, string>): Promise<void> {
  // The wait has to come before the data are read, so that they show the state after the change.
  await wait();
  const data = await bot.data();
  // The prices are compared as texts, so the check and the bot must agree to the last digit.
  expect([data.estimate_liquidation_price_down, data.estimate_liquidation_price_up]).toEqual([
    told.estimate_liquidation_price_down_after,
    told.estimate_liquidation_price_up_after,
  ]);
}

const WIDER = { type: 'adjust_params', top: '70000', bottom: '50000', row: 11, is_reinvest: false };
/**
 * Total profit at a price, before any closing fee. A short position is negative, so a falling
 * price adds to the profit by the same formula.
 */
const profitOf = ({ margin_balance, position, position_open_price, ...data }: Record<string, string>, price: number) =>
  Number(margin_balance) +
  (price - Number(position_open_price)) * Number(position) -
  Number(data.quote_investment) -
  Number(data.extra_margin);

// The last column is what the owner's balance loses. `extra_margin: true` takes the margin out of
// the 500, while `extra_margin_amount` comes on top: 200 + 50 = 250.
test.each([
  ['more money', { type: 'invest_in', quote_investment: '500' }, 500],
  ['more money, a part of it as margin', { type: 'invest_in', quote_investment: '500', extra_margin: true }, 500],
  ['other prices', { ...WIDER, quote_investment: '0' }, 0],
  ['other prices with more money and margin', { ...WIDER, quote_investment: '200', extra_margin_amount: '50' }, 250],
])('%s: what the check promises is what then is', async (_, wish, paid) => {
  for (const trend of ['long', 'short', 'no_trend']) {
    const bot = await start({ trend });
    // On the way from 60000 the price passes the line at 59000, so the change meets a grid that
    // has already traded.
    await moveTo(58_400);
    const before = await balance();
    const told = await bot.check('adjust_params_check/', wish);
    expect(told).toMatchObject({ check_result: true });
    expect((await bot.send('adjust_params/', wish)).code).toBe(0);
    await expectPrices(bot, told);
    const data = await bot.data();
    expect(before - (await balance())).toBeCloseTo(paid, 6);
    // Only the sum is compared, because a part of the new money may have gone into the margin.
    expect(Number(data.quote_investment) + Number(data.extra_margin)).toBeCloseTo(1100 + paid, 6);
    expect(data.position_open_price).toBe(told.estimate_position_open_price_after);
    expect((await bot.changes())[0]).toMatchObject({ type: wish.type, status: 'success' });
    await bot.close();
    // The next trend has to begin at the same price, or its grid would open with another position.
    await moveTo(60_000);
  }
});

test('a part of the position is given up, and what was behind it comes back', async () => {
  const bot = await start();
  // The grid starts with 6 orders' worth of position. It sells at 61000 (5), buys at 60000, 59000
  // and 58000 (8) and sells at 59000 (7). Seven times 0.00711 is the 0.04977 expected below, and a
  // third of that is 0.01659.
  for (const price of [61_100, 57_900, 59_500]) await moveTo(price);
  const before = await bot.data();
  // Each order has a volume of 7110 amount steps; this gives up a third.
  const told = await bot.read('reduce_check/?reduce_num=2370&open_price=59500');
  expect(told).toMatchObject({ check_result: true, estimate_delta_position: '-0.01659' });
  const had = await balance();
  await bot.send('reduce/', { reduce_num: 2370, open_price: '59500' });
  await expectPrices(bot, told);
  const after = await bot.data();
  expect((await balance()) - had).toBeCloseTo(Number(told.reduce_amount), 6);
  expect(Number(told.reduce_investment)).toBeCloseTo(1000 / 3, 6);
  expect([before.position, after.position]).toEqual(['0.04977', '0.03318']);
  // A third of the profit was paid out as well.
  expect(profitOf(after, 59_500)).toBeCloseTo((profitOf(before, 59_500) * 2) / 3, 4);
  // The newest change comes first in the list, which other tests rely on too.
  const [record] = await bot.changes();
  expect(record).toMatchObject({ type: 'invest_out', base_amount: '-0.01659', avg_price: '59500' });
});

test.each([
  // 1000 with leverage 5 hold the same position as 2500 with leverage 2.
  ['2', '1500'],
  ['10', '-500'],
])('a leverage of %s takes %s', async (leverage, investment) => {
  const bot = await start();
  const had = await balance();
  const told = await bot.check('update_leverage_check/', { leverage });
  expect(told).toMatchObject({ check_result: true, delta_quote_investment: investment });
  await bot.send('update_leverage/', { leverage });
  await expectPrices(bot, told);
  // Money that comes back makes the difference negative: 1000 * (5 / 10 - 1) = -500 for a leverage
  // of 10. The comparison is exact, since the position stays as it is and no trading fee arises.
  expect(had - (await balance())).toBe(Number(investment));
  expect(await bot.data()).toMatchObject({ leverage, quote_investment: String(1000 + Number(investment)) });
  expect((await bot.changes())[0]).toMatchObject({ old_leverage: '5', new_leverage: leverage });
});

test('margin goes in and out, and profit out, as far as the position can do without', async () => {
  const bot = await start();
  const move = (wish: object) => bot.send('transfer/', { coin: 'USDT', ...wish });
  const wishes = [
    { type: 'in', extra_margin: '300' },
    { type: 'out', extra_margin: '250' },
  ];
  // The check calls the direction `type`, whereas the transfer needs `type: 'margin'` and a
  // separate `direction`.
  for (const { type, extra_margin } of wishes) {
    const told = await bot.check('margin_transfer_check/', { type, extra_margin });
    expect(told.check_result).toBe(true);
    expect((await move({ type: 'margin', direction: type, amount: extra_margin })).code).toBe(0);
    await expectPrices(bot, told);
  }
  // 100 at the start, plus 300, minus 250.
  expect((await bot.data()).extra_margin).toBe('150');

  // Each fall to 60000 or below followed by a rise over 61000 completes a round, so there is grid
  // profit to take out.
  for (const price of [61_100, 59_900, 61_100, 60_000]) await moveTo(price);
  const { max_amount } = await bot.check('profit_transfer_check/', { profit: '0' });
  // Nothing has been withdrawn or reinvested yet, so the whole grid profit is available.
  expect(max_amount).toBe((await bot.data()).grid_profit);
  expect(await bot.check('profit_transfer_check/', { profit: '500' })).toMatchObject({ check_result: false });
  const had = await balance();
  expect((await move({ type: 'profit', direction: 'out', amount: '500' })).code).not.toBe(0);
  await move({ type: 'profit', direction: 'out', amount: max_amount });
  // The balance was read before the refused transfer of 500, so this also shows that the refusal
  // paid out nothing.
  expect((await balance()) - had).toBeCloseTo(Number(max_amount), 6);
  await wait();
  const { results } = await bot.read('transfer/?type=margin');
  // Two margin transfers, the later one first; the filter leaves out the withdrawal of profit.
  expect(results).toMatchObject([{ direction: 'out', status: 'success' }, { direction: 'in' }]);

  // While the bot is losing money, its position needs all of the margin.
  await moveTo(54_500);
  expect(await bot.check('profit_transfer_check/', { profit: '0' })).toMatchObject({ max_amount: '0' });
  expect(await bot.check('margin_transfer_check/', { type: 'out', extra_margin: '150' })).toMatchObject({
    check_result: false,
    max_amount: '0',
  });
});

test('a grid that rests keeps its position, and goes on where the price is then', async () => {
  const bot = await start();
  const pause = await bot.check('pause_resume_check/', { type: 'pause' });
  await bot.send('pause/');
  await expectPrices(bot, pause);
  await moveTo(57_000);
  // A running grid would have bought at 59000, 58000 and 57000. The paused one still holds 6 *
  // 0.00711 = 0.04266, and the pause price remains the one at which it was paused.
  expect(await bot.data()).toMatchObject({ status: 'paused', position: '0.04266', pause_price: '60000' });
  const resume = await bot.check('pause_resume_check/', { type: 'resume' });
  await bot.send('resume/');
  await expectPrices(bot, resume);
  // Nine lines of the grid are above the price.
  expect(await bot.data()).toMatchObject({ status: 'running', position: '0.06399' });
});

test('it rests from the price on that its owner names', async () => {
  const bot = await start();
  const prices = { trigger_pause_price_down: '57500', trigger_pause_price_up: '63500' };
  // This is asked at 60000, before the purchases at 59000 and 58000, so the promised prices must
  // already take account of them.
  const told = await bot.check('pause_resume_check/', { type: 'pause', ...prices });
  await bot.send('pause/', prices);
  await moveTo(58_000);
  expect((await bot.data()).status).toBe('running');
  await moveTo(57_500);
  await expectPrices(bot, told);
  // The six orders' worth from the start and the two purchases on the way down: 8 * 0.00711 =
  // 0.05688.
  expect(await bot.data()).toMatchObject({ status: 'paused', position: '0.05688' });
});

// Each row names a price at which the bot must still run and one at which it must end. The first
// two rows differ by 1 USDT, which shows that reaching the stop price is enough. The grid without
// a trend has a stop on both sides, and its upper one is hit here.
test.each([
  ['long', { profit_stop: '62500' }, 62_499, 62_500, 'profit_stop'],
  ['short', { loss_stop: '62500' }, 62_499, 62_500, 'loss_stop'],
  ['no_trend', { loss_stop: '53000', loss_stop_high: '67000' }, 53_001, 67_000, 'loss_stop'],
  // The grid has bought more at 59000 and 58000, so at 57500 it has lost about 111.
  ['long', { loss_stop: '-100', loss_stop_type: 'profit_amount' }, 58_000, 57_500, 'loss_stop'],
  ['short', { profit_stop: '0.1', profit_stop_type: 'profit_ratio' }, 58_000, 56_000, 'profit_stop'],
])('a grid (%s) with %j ends by itself', async (trend, stops, early, late, reason) => {
  const bot = await start({ trend, ...stops });
  await moveTo(early);
  await wait();
  expect((await bot.data()).status).toBe('running');
  await moveTo(late);
  await wait();
  // The status is `canceled` for a stop as well; only `reason_by` tells which one ended the bot.
  expect(await bot.record()).toMatchObject({ status: 'canceled', qv_order_data: { reason_by: reason } });
});

test('a stop with a delay waits whether the price comes back, and can be changed', async () => {
  const bot = await start();
  const set = (value: string) =>
    bot.send('trigger_price/', { list: [{ type: 'stop-loss', value, stop_type: 'price', stop_delay: 60 }] });
  expect((await set('58000')).data).toEqual([
    { type: 'stop-loss', price: '58000', stop_high_price: '', stop_type: 'price', stop_delay: 60 },
  ]);
  await moveTo(57_900);
  await wait(30);
  // The price comes back after 30 of the 60 seconds. By the next look, more than 60 have passed
  // since the first fall, so the delay must have been dropped and not merely interrupted.
  await moveTo(58_100);
  await wait(60);
  expect((await bot.data()).status).toBe('running');
  await moveTo(57_900);
  // The second fall starts a full delay of its own, and 63 seconds outlast it.
  await wait(63);
  expect((await bot.data()).reason_by).toBe('loss_stop');
});

test('it waits for its start', async () => {
  const bot = await start({ condition: '61000', trend: 'short' });
  // While the bot waits it has no position, yet it already announces a liquidation price. That
  // price is worked out for a start at 61000 and has to hold once the bot has opened there.
  const { status, position, estimate_liquidation_price_up: promised } = await bot.data();
  expect([status, position]).toEqual(['condition_lock', '0']);
  await moveTo(61_000);
  await wait();
  expect(await bot.data()).toMatchObject({
    status: 'running',
    position_open_price: '61000',
    estimate_liquidation_price_up: promised,
  });
});

// Each wish breaks one rule. A new bot has no profit to reinvest, and a leverage of 5 is refused
// because the bot already has it.
test.each([
  ['adjust_params', { type: 'invest_in', quote_investment: '0.01' }, 'LESS_THAN_MIN_INVESTMENT'],
  [
    'adjust_params',
    { type: 'invest_in', quote_investment: '50', is_recommend: true },
    'LESS_THAN_MIN_INVESTMENT_RECOMMEND',
  ],
  ['adjust_params', { type: 'invest_in', quote_investment: '99500' }, 'GREATE_THAN_MAX_INVESTMENT'],
  ['adjust_params', { ...WIDER, quote_investment: '0', is_reinvest: true }, 'PROFIT_LESS_THAN_ZERO'],
  ['update_leverage', { leverage: '50' }, 'INVALID_LEVERAGE'],
  ['update_leverage', { leverage: '5' }, 'INVALID_LEVERAGE'],
])('%s with %j is refused with %s, and moves nothing', async (name, wish, reason) => {
  const bot = await start();
  const before = [await bot.data(), await balance()];
  const told = await bot.check(`${name}_check/`, wish);
  expect(told).toMatchObject({ check_result: false, reason });
  // Sending a wish without heeding the check gives the same reason as an error, so the refusal
  // doesn't depend on the caller having asked first.
  expect(await bot.send(`${name}/`, wish)).toMatchObject({ code: -30_004, message: reason });
  expect([await bot.data(), await balance()]).toEqual(before);
});

test('what depends on the state of the grid and its owner is refused as well', async () => {
  const reasonOf = async (bot: Bot, name: string, wish: object) => (await bot.check(`${name}_check/`, wish)).reason;
  const reduce = async (bot: Bot, steps: number) =>
    (await bot.read(`reduce_check/?reduce_num=${steps}&open_price=60000`)).reason;
  const more = { type: 'invest_in', quote_investment: '100' };

  const small = await start({ quote_total_investment: '13.3', extra_margin: '0' });
  expect(await reduce(small, 1000)).toBe('REDUCE_TOO_MUCH');
  // Asking about zero steps is allowed and tells how far the volume can go down. Giving up exactly
  // that much leaves the least volume, after which even a single step is refused.
  const smallest = (await small.read('reduce_check/?reduce_num=0&open_price=60000')).max_reduce_num;
  await small.send('reduce/', { reduce_num: smallest, open_price: '60000' });
  await wait();
  expect(await reduce(small, 1)).toBe('POSITION_TOO_SMALL');
  // The leverage can still be changed at the least volume, because the orders keep their size.
  expect(await reasonOf(small, 'update_leverage', { leverage: '6' })).toBeUndefined();

  // With leverage 20, a position can be worth 50,000 at most.
  const large = await start({ leverage: '20', quote_total_investment: '2400', extra_margin: '0' });
  // An investment of 2400 leaves room for 100 more but not for 400. The bot with 2559.99 is so
  // close to the limit that it can't take even 100, which has a reason of its own.
  expect(await reasonOf(large, 'adjust_params', more)).toBeUndefined();
  expect(await reasonOf(large, 'adjust_params', { ...more, quote_investment: '400' })).toBe('EXCEED_NOTIONAL_LIMIT');
  await large.close();
  const full = await start({ leverage: '20', quote_total_investment: '2559.99', extra_margin: '0' });
  expect(await reasonOf(full, 'adjust_params', more)).toBe('NO_ADD_POSITION_QUOTA');
  await full.close();
  const largest = await start({ quote_total_investment: '15000', extra_margin: '0' });
  // Going from 5 to 1 would take 15000 * (5 / 1 - 1) = 60000 more, which the owner doesn't have.
  expect(await reasonOf(largest, 'update_leverage', { leverage: '1' })).toBe('INSUFFICIENT_BALANCE');
  await largest.close();

  const losing = await start({ extra_margin: '0' });
  await moveTo(50_500);
  expect(await reasonOf(losing, 'adjust_params', more)).toBe('MARGIN_NOT_ENOUGH');
  await losing.close();
  await moveTo(60_000);
  // Only the extra margin is left.
  const lost = await start({ extra_margin: '500' });
  await moveTo(46_500);
  expect(await reduce(lost, 1000)).toBe('LOSS_GTE_INVESTMENT');
});

test("money that doesn't come changes nothing, and money that doesn't go stays in the bot", async () => {
  const bot = await start();
  const before = await bot.data();
  // Two transfers fail: the first is the payment into the bot, the second the payout after the
  // reduction.
  await tell('transfers', { account: ANN.email, end: 'error', times: 2 });
  await bot.send('adjust_params/', { type: 'invest_in', quote_investment: '500', open_price: '60000' });
  await wait();
  expect(await bot.data()).toEqual(before);
  expect((await bot.changes())[0]).toMatchObject({ type: 'invest_in', status: 'error' });
  const had = await balance();
  await bot.send('reduce/', { reduce_num: 1000, open_price: '60000' });
  await wait();
  // The payout failed, so the owner gets nothing, and the record names the bot as the place where
  // the money went.
  expect(await balance()).toBe(had);
  expect((await bot.changes())[0]).toMatchObject({ type: 'invest_out', invest_out_target: 'BOT' });
  // The orders are smaller all the same: 7110 - 1000 steps make 0.00611. The investment stays at
  // 1000 because its released part remained in the bot.
  expect(await bot.data()).toMatchObject({ quote_investment: '1000', per_volume: '0.00611' });
});

test('a grid that is settled in bitcoin can be paid for with USDT, and gives USDT back', async () => {
  await tell('prices', { symbol: 'ETH/BTC', price: '0.05' });
  await wait();
  const pair = { base: 'ETH.PERP', quote: 'BTC', top: '0.055', bottom: '0.045', row: 11 };
  const bot = await start({
    ...pair,
    trend: 'no_trend',
    invest_coin: 'USDT',
    quote_total_investment: '3000',
    extra_margin: '600',
  });
  // At 60000 USDT for a bitcoin, 3000 become 0.05 and the margin of 600 becomes 0.01.
  expect(await bot.data()).toMatchObject({
    status: 'running',
    invest_coin: 'USDT',
    quote_investment: '0.05',
    usdt_investment: '3000',
    extra_margin: '0.01',
    open_quote_price: '60000',
  });
  const had = await balance();
  await bot.send('adjust_params/', { type: 'invest_in', quote_investment: '0.01', open_price: '0.05' });
  await wait();
  // More money is asked for in bitcoin but paid in USDT: 0.01 * 60000 = 600.
  expect(had - (await balance())).toBe(600);
  for (const price of ['0.0511', '0.0489', '0.0511']) await tell('prices', { symbol: 'ETH/BTC', price });
  const { margin_balance, position, position_open_price } = await bot.data();
  const worth = Number(margin_balance) + (0.0511 - position_open_price) * position;
  // Without a trend the position can be short, hence the absolute value: the closing fee is due on
  // its size, whatever its sign.
  const left = worth - Math.abs(position) * 0.0511 * 0.0006;
  await bot.close();
  // Selling the bitcoin for USDT costs a fee as well.
  expect((await balance()) - (had - 600)).toBeCloseTo(left * 60_000 * 0.999, 2);
  // The bitcoin were sold at the end, so none are left to hand out.
  expect(await bot.data()).toMatchObject({ close_sell_model: 'TO_USDT', unlock_quote_amount: '0' });
});
