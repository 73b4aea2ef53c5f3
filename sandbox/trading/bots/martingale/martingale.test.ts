/*
 * Runs martingale bots through the same requests their owner would send and checks the answers.
 * The usual pattern is to create a bot with `start`, move the BTC price with `hold`, let time pass
 * with `wait`, and then read rounds, orders or bot data. Expected numbers follow from a start
 * price of 60000, at which a market buy fills at 60006. Steps depend on their order, because a
 * round's follow-up work runs from the clock and not inside the request that caused it.
 */
import { ANN, ownerOfBots } from '../ownerOfBots';

const BOTS = '/strategy/v1.8/orders/martingale';
/**
 * Safety buys lie 2 % apart. The first one is as large as the opening buy and later ones grow by
 * 1.5, so the sizes 1, 1, 1.5 and 2.25 add up to 5.75, and the opening buy takes about a sixth of
 * the money.
 */
const PERCENT = { price_scale_type: 'percentage', price_scale_param: '0.02', safety_orders: 3, volume_scale: '1.5' };

const { get, post, tell, wait, countCoins, ...exchange } = ownerOfBots({ BTC: '60000' });
const hold = (price: string) => exchange.hold('BTC', price);

/**
 * `coin` overrides fields of the single portfolio entry and `bot` those of the request itself.
 * Both are spread last, so they win over the defaults.
 */
const create = (coin: object = {}, bot: object = {}) =>
  post(`${BOTS}/`, {
    sub_order_type: 'normal',
    quote: 'USDT',
    quote_total_investment: '3000',
    portfolio: [{ base: 'BTC', ...PERCENT, take_profit_ratio: '0.01', ...coin }],
    ...bot,
  });

async function start(coin: object = {}, bot: object = {}) {
  const path = `${BOTS}/${(await create(coin, bot)).data.qv_order_id}`;
  // Lets work that is due on the clock run before a test reads the bot.
  await wait();
  // The readers send a new request on each call, so a test can use them again after a price move.
  return {
    path,
    data: async () => (await get(`${path}/`)).qv_order_data,
    round: () => get(`${path}/current_round/`),
    rounds: async () =>
      (await get(`${path}/rounds/`)).results.map(({ round, status }: { round: number; status: string }) => [
        round,
        status,
      ]),
    // Orders are cut down to tag, status and price. Sales that were replaced before they sold
    // anything do not appear, since `roundRecord` leaves them out.
    orders: async () =>
      ((await get(`${path}/current_round/`)).exchange_orders ?? []).map((order: Record<string, string>) => [
        order.tag,
        order.status,
        Number(order.price),
      ]),
  };
}

test('a round buys the falls, sells above their average price, and the next one begins', async () => {
  const bot = await start();
  // Lies between the first safety price, 60006 × 0.98 = 58805.88, and the second, 57629.7624
  // rounded down to 57629.76, so exactly one safety buy fills.
  await hold('58700');
  expect(await bot.orders()).toEqual([
    ['first', 'closed', 60006],
    ['scale_1', 'closed', 58805.88],
    ['scale_2', 'open', 57629.76],
    ['scale_3', 'open', 56477.16],
    // Average of 60006 and 58805.88, and 1 % more.
    ['take_profit', 'open', 60000],
  ]);
  // Just above the sale at 60000, which had been placed anew after the safety buy. The list of
  // rounds comes newest first.
  await hold('60001');
  expect(await bot.rounds()).toEqual([
    [2, 'running'],
    [1, 'finished'],
  ]);
  const { profit, round_count, current_round } = await bot.data();
  // 0.018044 BTC that have gained 594.06 USDT per coin, less the fees of three orders.
  expect([Number(profit).toFixed(2), round_count, current_round]).toEqual(['9.64', 1, 2]);
});

test('the deepest fall costs no more than the investment, in every mode', async () => {
  const rows = [
    ['0', '1'],
    ['0.01', '2'],
    ['0.02', '4'],
  ].map(([price_scale, shares]) => ({ price_scale, shares }));
  // With a custom scale, `amountOf` multiplies the cost of the first buy by the size; with the
  // other scales it multiplies the amount. That is why both kinds are run with and without
  // trailing.
  const custom = { price_scale_type: 'custom', price_scale_param: JSON.stringify({ data: rows }) };
  const tracking = { price_scale_trailing_percentage: '0.005', take_profit_trailing_percentage: '0.002' };
  const bots = [
    await start(),
    await start({ price_scale_type: 'fixed_num', price_scale_param: '900' }),
    await start(custom),
    await start(tracking, { sub_order_type: 'smart_trade' }),
    await start({ ...custom, ...tracking }, { sub_order_type: 'smart_trade' }),
  ];
  // Each fall is followed by a rise of more than 0.5 %, such as 58000 to 58500, because a tracking
  // bot buys only after such a turn. The rises stay below the sale prices, so no round ends on the
  // way.
  for (const price of ['58000', '58500', '57000', '57500', '55000', '55500', '50000']) await hold(price);
  for (const bot of bots) {
    const { current_quote_amount: left } = await bot.data();
    const { exchange_orders } = await bot.round();
    const buys = exchange_orders.filter(({ side }: { side: string }) => side === 'buy');
    expect(buys.every(({ status }: { status: string }) => status === 'closed')).toBe(true);
    expect(Number(left)).toBeGreaterThanOrEqual(0);
    // 60 is 2 % of the 3000 invested. Some money stays over because amounts are rounded down to
    // whole steps and tracking bots may buy below their trigger.
    expect(Number(left)).toBeLessThan(60);
  }
});

test('a tracking bot buys when the price has turned up, and sells when it has turned down', async () => {
  const trailing = { price_scale_trailing_percentage: '0.005', take_profit_trailing_percentage: '0.004' };
  const bot = await start({ ...trailing }, { sub_order_type: 'smart_trade' });
  await hold('58500');
  await hold('58000');
  // From the low of 58000, a turn of 0.5 % is reached at 58290. 58200 is still short of it, and a
  // tracking bot places no orders in advance, so the first buy remains the only order.
  await hold('58200');
  expect(await bot.orders()).toHaveLength(1);
  expect(await bot.round()).toMatchObject({
    price_scale_trigger_price: '58805.88',
    price_scale_trailing_min_price: '58000',
    take_profit_trailing_max_price: null,
  });
  await hold('58290');
  expect((await bot.orders())[1]).toEqual(['scale_1', 'closed', 58295.83]);
  // The sale trigger is 1 % above the average of 60006 and 58295.83, about 59742, so the sale now
  // follows the price. The next buy has not reached its own trigger, which is why that field is
  // null.
  await hold('61000');
  expect(await bot.round()).toMatchObject({ take_profit_trailing_max_price: '61000', price_scale_trigger_price: null });
  // A turn of 0.4 % down from 61000 is reached at 60756: 60800 keeps the round running and 60750
  // ends it.
  await hold('60800');
  expect(await bot.rounds()).toEqual([[1, 'running']]);
  await hold('60750');
  expect(await bot.rounds()).toEqual([
    [2, 'running'],
    [1, 'finished'],
  ]);
});

test('each round waits for its signal, the first one also for its trigger price', async () => {
  const late = await start({ signal_type: 'time_lapse', signal_param: '{"time":60}' });
  const indicated = await start({ signal_type: 'rsi_14', condition: '61000', condition_direction: '1' });
  expect(await indicated.data()).toMatchObject({ status: 'condition_lock' });
  await hold('61000');
  // A signal of another type must begin nothing, even though the trigger price has been reached.
  expect(await tell('signals', { type: 'rsi_7' })).toEqual({ begun: [] });
  expect((await tell('signals', { type: 'rsi_14', symbol: 'BTC/USDT' })).begun).toHaveLength(1);
  // The begun round has its first buy, three safety buys and a sale; the other bot's 60 seconds
  // are not over yet.
  expect([(await indicated.orders()).length, (await late.orders()).length]).toEqual([5, 0]);
  await wait(60);
  expect(await late.round()).toMatchObject({ status: 'running' });
  // Lies above both sale prices. The second rounds exist at once, but their status stays empty
  // until a new signal comes.
  await hold('62000');
  expect([await indicated.round(), await late.round()]).toMatchObject([
    { round: 2, status: '' },
    { round: 2, status: '' },
  ]);
});

test('money that is put in buys at once, money that is taken out ends the round', async () => {
  const bot = await start();
  const transfer = (direction: string, amount: string) =>
    post(`${bot.path}/transfer/`, { type: 'investment', direction, amount, coin: 'USDT' });
  await transfer('in', '600');
  expect((await bot.orders()).filter(([tag]: string[]) => tag === 'adjust_investment_in')).toHaveLength(1);
  // Read before the clock moves on, while the bot still reports the transfer as its status.
  expect(await bot.data()).toMatchObject({ quote_total_investment: '3600', status: 'adjust_investment_in' });
  await wait();
  expect(await transfer('out', '3599')).toMatchObject({ code: -30004, data: { max_amount: expect.any(String) } });
  await transfer('out', '1000');
  await wait();
  expect(await bot.rounds()).toEqual([
    [2, 'running'],
    [1, 'adjust_investment_out'],
  ]);
  // Allows for fees and rounding, as the round's coins are sold to pay the money out.
  expect(Math.abs((await bot.data()).quote_total_investment - 2600)).toBeLessThan(2);
});

test('money that is taken out brings no stop nearer, and what has left the bot counts in none', async () => {
  // A profit of 200 % puts the sale near 180018, so the round is still open at 150000.
  const bot = await start({ take_profit_ratio: '2' });
  // The first buy has taken about a sixth of the investment; its coins gain 150 %.
  await hold('150000');
  // Worth of the bot's quote and base coins, in per cent above or below what counts as invested.
  const percent = async () => {
    const { quote_total_investment: invested, current_quote_amount: quote, portfolio } = await bot.data();
    return (100 * (Number(quote) + 150000 * portfolio[0].current_base_amount)) / invested - 100;
  };
  const before = await percent();
  expect(before).toBeGreaterThan(20);
  await post(`${bot.path}/transfer/`, { type: 'investment', direction: 'out', amount: '2500', coin: 'USDT' });
  await wait();
  // The invested sum has to shrink in proportion to the worth of the bot; otherwise the payout
  // itself would move this percentage towards a stop.
  expect(Math.abs((await percent()) - before)).toBeLessThan(0.2);
  await post(`${bot.path}/update_stop_percentage/`, { stop_profit_percentage: String(before / 100 + 0.01) });
  await wait();
  expect(await bot.data()).toMatchObject({ status: 'running', current_round: 2 });
  // The bot's quote coins alone are worth more than this stop, whatever its base coins cost.
  await post(`${bot.path}/update_stop_percentage/`, { stop_profit_percentage: '0.001' });
  await wait();
  expect(await bot.data()).toMatchObject({ status: 'canceled', reason_by: 'profit_stop' });
  // Money that came back less money put in must match the profit in the rounds' records.
  const { closed_quote_amount, profit, profit_withdrawn, quote_total_investment } = await bot.data();
  // 2500 taken out plus what was left at the end, less the 3000 put in. Adding `profit_withdrawn`
  // back undoes the deduction made in `martingaleData`.
  const result = 2500 + Number(closed_quote_amount) - 3000;
  expect(Number(profit) + Number(profit_withdrawn)).toBeCloseTo(result, 6);
  expect(closed_quote_amount - quote_total_investment + Number(profit_withdrawn)).toBeCloseTo(result, 6);
});

test('its owner ends a round early, but not twice', async () => {
  const bot = await start();
  expect((await post(`${bot.path}/renew/`)).code).toBe(0);
  // Sent before the clock moves on, so the first request is still being carried out.
  expect((await post(`${bot.path}/renew/`)).code).toBe(-30013);
  await wait();
  expect(await bot.rounds()).toEqual([
    [2, 'running'],
    [1, 'renew_round'],
  ]);
});

test('it buys within its price range only', async () => {
  // The third safety buy would be at 56477.16, below the lower limit, so it is not placed until
  // that limit is lifted.
  const bot = await start({ stop_scaling_price: '61000', stop_scaling_price_bottom: '57000' });
  expect((await bot.orders()).map(([tag]: string[]) => tag)).toEqual(['first', 'scale_1', 'scale_2', 'take_profit']);
  await post(`${bot.path}/stop_scaling_price/`, { base: 'BTC', stop_scaling_price_bottom: '0' });
  expect(await bot.orders()).toHaveLength(5);
  // The round sells at 60606.06, but the next one may not buy above 61000 and waits until the
  // price is back in range.
  await hold('61500');
  await wait();
  expect(await bot.round()).toMatchObject({ round: 2, status: '' });
  await hold('60900');
  expect(await bot.round()).toMatchObject({ round: 2, status: 'running' });
});

// Against the 3000 invested, the first buy alone would lose only about 90 at 50000, or 3 %. The
// loss passes 5 % once the safety buys have filled too.
test.each([
  [{ stop_loss_percentage: '-0.05' }, '50000', 'loss_stop'],
  [{ unrealized_stop_loss_percentage: '-0.05' }, '50000', 'loss_stop'],
  [{ stop_profit_percentage: '0.001' }, '60700', 'profit_stop'],
  // The sale that ends the round reaches this stop.
  [{ stop_profit_percentage: '0.0015' }, '60610', 'profit_stop'],
])('a bot with %j ends at %s', async (stops, price, reason) => {
  const bot = await start({}, stops);
  await hold(price);
  await wait();
  // A stop sells the coins, whichever stop it was.
  expect(await bot.data()).toMatchObject({ status: 'canceled', reason_by: reason, convert_into_earn_coin: true });
});

test('a stopped bot keeps its coins, or sells them', async () => {
  for (const [convert_into_earn_coin, left] of [
    [false, 0.009],
    [true, 0],
  ] as const) {
    const bot = await start();
    await post(`${bot.path}/cancel/`, { convert_into_earn_coin });
    await wait();
    const { status, convert_into_earn_coin: isSold, portfolio, closed_quote_amount } = await bot.data();
    // About 540 of the 3000 is in coins after the first buy, so more than 2900 is left only if
    // they were sold.
    expect([status, isSold, Number(closed_quote_amount) > 2900]).toEqual([
      'canceled',
      convert_into_earn_coin,
      convert_into_earn_coin,
    ]);
    expect(Number(portfolio[0].current_base_amount)).toBeCloseTo(left, 3);
  }
});

test.each([
  [{ price_scale_param: '0' }, {}, 'price_scale_param'],
  [{ price_scale_type: 'custom', price_scale_param: '{"data":[]}' }, {}, 'rows with shares'],
  [{}, { quote_total_investment: '20' }, 'The least investment is'],
  [{ stop_scaling_price: '5', stop_scaling_price_bottom: '6' }, {}, 'upper price'],
  [{}, { quote_total_investment: '30000' }, 'Not enough balance'],
])('a bot with %j %j is refused', async (coin, bot, message) => {
  expect((await create(coin, bot)).message).toContain(message);
});

test('an account is given bots that have finished rounds, and some that never began', async () => {
  const wish = { account: ANN.email, type: 'martingale', running: 2, closed: 3, failed: 1 };
  const { running, failed } = await tell('bots', wish);
  await countCoins();
  expect((await get(`${BOTS}/${running[0]}/`)).qv_order_data.round_count).toBeGreaterThan(0);
  expect(await get(`${BOTS}/${failed[0]}/`)).toMatchObject({
    status: 'canceled',
    qv_order_data: { reason_by: 'not_enough_balance_when_lock', round_count: 0 },
  });
  await wait(7200);
});
