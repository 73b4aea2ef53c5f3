/*
 * Runs a hedge grid through its whole life on the sandbox exchange: the check before it exists,
 * its start, price moves, transfers, stops and its end. The tests share one pattern: a bot is
 * started, the price is moved step by step, and the record or the account's balance is compared
 * with figures worked out here from position, average price and fee. A start with the default
 * forms takes 2000 from the funds, so the balance is measured against that. Several tests also
 * hold the figures of a check against those of the real bot.
 */
import { FUNDS, GRID, ownerOfGrids } from '../contractGrid/testGrids';
import { ANN } from '../ownerOfBots';

const { ask, balance, begin, countCoins, moveTo, refusalOf, running, tell, wait } = ownerOfGrids('future_hedge_grid');

/**
 * The trend is taken out because a half gets its direction from the key it is sent under, `long`
 * or `short`.
 */
const { trend: _, ...RANGE } = GRID;
const LONG = { ...RANGE, quote_investment: '1000', open_price: '60000' };
const SHORT = { ...LONG, top: '70000', bottom: '58000', quote_investment: '800' };

/**
 * Locks 1000 + 800 + 200 = 2000, which is why payouts below are measured from `FUNDS - 2000`.
 * Fields in `more` replace whole top-level entries, so a changed half has to be given in full.
 */
const start = (more: object = {}) => begin({ long: LONG, short: SHORT, extra_margin: '200', ...more });
type Half = Record<string, string>;

/**
 * The margin balance leaves out the result of the open position, so that is added here. The sign
 * of the position gives the direction: -0.01 opened at 60000 is worth 35 less at 63500.
 */
const worthOf = ({ margin_balance, position, position_open_price }: Half, price: number): number =>
  Number(margin_balance) + (price - Number(position_open_price)) * Number(position);
/**
 * The fee is taken on the size of the position, so the minus sign of a short is dropped: 0.04266
 * at 60000 costs about 1.54.
 */
const closingFee = ({ position }: Half, price: number): number => Math.abs(Number(position)) * price * 0.0006;

test('both halves are liquidated at the price that their form was told', async () => {
  // The check reads the shared margin from `extra_margin_amount`, while a start sends the amount
  // as `extra_margin`. Both must stand for the same 200, or the prices would differ.
  const told = await ask({ long: LONG, short: SHORT, extra_margin: false, extra_margin_amount: '200' });
  const bot = await start();
  const { long, short, margin_balance } = await bot.data();
  expect(long).toMatchObject({ strategy_status: 'running', position: '0.04266' });
  expect(short).toMatchObject({ strategy_status: 'running', position: '-0.01026' });
  expect(long.estimate_liquidation_price_down).toBe(told.long.estimate_liquidation_price);
  // The long half has sold everything while the price rose, and has gained 149.31. The short half has sold 0.06156 for
  // 3975.75:
  // (3975.75 + 2000 + 149.31 - 3.12) / (0.06156 × 1.005)
  expect(short.estimate_liquidation_price_up).toBe('98951.97');
  expect(told.short.estimate_liquidation_price).toBe('98951.97');
  // The shared 200 belongs to neither half, so it has to be added to reach the balance of the
  // whole bot.
  expect(Number(long.margin_balance) + Number(short.margin_balance) + 200).toBeCloseTo(Number(margin_balance), 8);

  // The way up passes 70000, the top of the short range, before it nears the liquidation price.
  // One cent below that price the bot must still run, and at the price itself it must end.
  for (const price of [66_000, 70_000, 98_951.96]) await moveTo(price);
  expect((await bot.data()).status).toBe('running');
  await moveTo(98_951.97);
  await wait();
  expect(await bot.record()).toMatchObject({
    status: 'canceled',
    qv_order_data: { reason_by: 'force_liquidation', short: { liquidation_triggered: true, status: 'canceled' } },
  });
});

test('each half earns by its own prices, and both together are paid out', async () => {
  const bot = await start();
  // The price crosses the ranges up, down and up again, so that both halves complete pairs of a
  // buy and a sell.
  for (const price of [61_100, 57_900, 61_100, 60_400]) await moveTo(price);
  const { long, short, grid_profit } = await bot.data();
  expect([long.exchange_order_paired_count, short.exchange_order_paired_count]).toEqual([4, 3]);
  expect(Number(long.grid_profit) + Number(short.grid_profit)).toBeCloseTo(Number(grid_profit), 8);
  const halves = [long, short] as Half[];
  // The sum begins at 200, the shared margin, which is paid out along with what the two halves are
  // worth after their closing fees.
  const left = halves.reduce((sum, half) => sum + worthOf(half, 60_400) - closingFee(half, 60_400), 200);
  await bot.close();
  expect((await balance()) - (FUNDS - 2000)).toBeCloseTo(left, 6);
  // The latest change comes first. Both halves start together and end together, so four changes
  // give just two records.
  const [closed, opened] = await bot.changes();
  expect(closed).toMatchObject({ type: 'close', hedge_type: 'hedge' });
  expect(opened).toMatchObject({
    type: 'open',
    hedge_type: 'hedge',
    long_quote_investment: '1000',
    short_quote_investment: '800',
    base_amount: '0.04266',
    short_base_amount: '-0.01026',
    extra_margin: '200',
  });
});

test('a half ends alone by its own stop, and another one can take its place', async () => {
  const bot = await start({ short: { ...SHORT, loss_stop: '63500' } });
  await moveTo(63_400);
  // The short half is read just before its stop, while it still has a position. Its worth is then
  // worked out at the stop price of 63500.
  const { short } = await bot.data();
  await moveTo(63_500);
  await wait();
  const data = await bot.data();
  expect(data).toMatchObject({
    status: 'running',
    long: { status: 'open' },
    short: { status: 'canceled', reason_by: 'loss_stop' },
  });
  // The full worth is expected back, since the long half needs none of it as margin.
  const paid = worthOf(short, 63_500) - closingFee(short, 63_500);
  expect((await balance()) - (FUNDS - 2000)).toBeCloseTo(paid, 6);
  expect((await bot.changes())[0]).toMatchObject({ type: 'close', hedge_type: 'short' });

  // The long half still runs, so the bot has no free place for another long one.
  expect(await refusalOf({ long: LONG, qv_order_id: bot.id })).not.toBe(0);
  const had = await balance();
  // The price is at 63500, so a condition of 64000 makes the new half wait. Its 800 are taken at
  // once all the same, and without a trade there is no fee yet.
  const same = await begin({ short: { ...SHORT, condition: '64000' }, qv_order_id: bot.id });
  expect(same.id).toBe(bot.id);
  expect(await running()).toHaveLength(1);
  expect(had - (await balance())).toBe(800);
  expect((await bot.data()).short).toMatchObject({ strategy_status: 'condition_lock', total_fee: '0' });
  await moveTo(64_000);
  await wait();
  expect((await bot.data()).short).toMatchObject({ strategy_status: 'running', position_open_price: '64000' });

  await bot.close({ trend: 'long' });
  // Ending the same half twice is refused, and the short half goes on untouched.
  expect((await bot.close({ trend: 'long' })).code).toBe(-8);
  expect(await bot.data()).toMatchObject({ status: 'running', long: { status: 'canceled', reason_by: 'user_cancel' } });
  // With its last half gone, the bot as a whole ends too.
  await bot.close({ trend: 'short' });
  expect((await bot.record()).status).toBe('canceled');
  // A half for a bot that has ended is refused, and doesn't start a new bot.
  expect(await refusalOf({ short: SHORT, qv_order_id: bot.id })).toBe(-8);
  expect(await running()).toBeNull();
});

// A new bot has a profit near 0. That is already above a profit stop of -1 and already below a
// loss stop at a ratio of 0.1, so either would end it at once.
test.each([
  ['a reserve below zero', { extra_margin: '-1' }, -30_004],
  ['more leverage than there is', { long: { ...LONG, leverage: '21' } }, -60_016],
  ['a profit that it has already', { profit_stop: '-1', profit_stop_type: 'profit_amount' }, -30_004],
  ['a loss that it has already', { long: { ...LONG, loss_stop: '0.1', loss_stop_type: 'profit_ratio' } }, -30_004],
])('none begins with %s', async (_, more, code) => {
  // The fields of the row come last and so win over the valid form. The unchanged balance shows
  // that a refused start takes no money.
  expect(await refusalOf({ long: LONG, short: SHORT, extra_margin: '0', ...more })).toBe(code);
  expect(await balance()).toBe(FUNDS);
});

test('margin and profit move as their checks promise', async () => {
  const bot = await start();
  // Grid profit has to be earned first, or there would be nothing to take out further down. The
  // last move ends at the 60000 that the checks are given as price.
  for (const price of [61_100, 57_900, 61_100, 60_000]) await moveTo(price);
  const prices = { long_open_price: '60000', short_open_price: '60000' };
  const pricesOf = async () => {
    const { long, short } = await bot.data();
    return [long.estimate_liquidation_price_down, short.estimate_liquidation_price_up];
  };
  // Same order as in `pricesOf`, the long half first, so that the two lists can be compared as
  // they are.
  const after = (told: Half) => [
    told.long_estimate_liquidation_price_after,
    told.short_estimate_liquidation_price_after,
  ];

  const margin = await bot.check('margin_transfer_check/', { type: 'in', extra_margin: '300', ...prices });
  expect(margin).toMatchObject({ check_result: true });
  await bot.send('transfer/', { type: 'margin', direction: 'in', amount: '300', coin: 'USDT' });
  expect(await pricesOf()).toEqual(after(margin));

  // A check for a profit of 0 serves to learn the maximum. Nothing has been withdrawn so far, so
  // this equals the whole grid profit.
  const { max_amount } = await bot.check('profit_transfer_check/', { profit: '0', ...prices });
  expect(Number(max_amount)).toBeCloseTo(Number((await bot.data()).grid_profit), 7);
  const profit = await bot.check('profit_transfer_check/', { profit: max_amount, ...prices });
  const had = await balance();
  await bot.send('transfer/', { type: 'profit', direction: 'out', amount: max_amount, coin: 'USDT', ...prices });
  expect((await balance()) - had).toBeCloseTo(Number(max_amount), 6);
  expect(await pricesOf()).toEqual(after(profit));
  const { long, short } = await bot.data();
  // The withdrawal is spread over the halves, and their shares must add up to the amount that was
  // sent.
  expect(Number(long.profit_withdrawn) + Number(short.profit_withdrawn)).toBeCloseTo(Number(max_amount), 6);
});

test('a stop of the whole bot ends both halves, and stops can be changed', async () => {
  const bot = await start({ profit_stop: '500', profit_stop_type: 'profit_amount' });
  const stop = { type: 'stop-loss', price: '58000', stop_type: 'price', trend: 'long' };
  // The item names a trend and so goes to the long half. The answer still lists the stop of the
  // whole bot, and lists it first.
  expect((await bot.send('trigger_price/', [stop])).data).toMatchObject([{ type: 'stop-profit', price: '500' }, stop]);
  // Without a trend the item replaces the stop of the whole bot, lowering it from 500 to 40. The
  // profit at 61000 is still short of that, and at 62000 it is enough.
  await bot.send('trigger_price/', [{ type: 'stop-profit', price: '40', stop_type: 'profit_amount' }]);
  await moveTo(61_000);
  await wait();
  expect((await bot.data()).status).toBe('running');
  await moveTo(62_000);
  await wait();
  expect(await bot.record()).toMatchObject({ status: 'canceled', qv_order_data: { reason_by: 'profit_stop' } });
  // The limit of 35 lies below the 40 of the stop, which leaves room for the fees of closing.
  expect(await balance()).toBeGreaterThan(FUNDS + 35);
});

test('an account can have some with a past', async () => {
  await tell('bots', {
    account: ANN.email,
    type: 'future_hedge_grid',
    running: 1,
    closed: 1,
    days: 2,
    symbols: ['SOL/USDT'],
  });
  await countCoins();
  const [{ qv_order_data: data }] = await running();
  expect(Number(data.grid_profit)).toBeGreaterThan(0);
  // Funding can be paid or received, so only its being there is checked, not its sign.
  expect(Number(data.total_funding_fee)).not.toBe(0);
});
