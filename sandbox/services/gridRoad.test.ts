/*
 * Drives a grid bot through its whole life over HTTP: it waits, trades, is adjusted, moves money,
 * pays out and is compared with its advice. One sandbox server is shared, and before each test it
 * is reset, given a user with 2 BTC and set to a price of 0.05. Tests then steer it from outside:
 * hold sets the price, wait moves the sandbox clock, and get reads the result back. Orders,
 * transfers and endings are settled by that clock, so a wait belongs between a request and the
 * check of its outcome.
 */
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { servicePath } from '@/lib/common/wireHosts';
import { COPY_TRADE_PATHS } from '@/lib/trade/wireCopyTrade';
import { type Sandbox, startSandbox } from '../server';
import { bearer, call, command, send } from '../testClient';

const BOTS = '/strategy/v1.8/orders';
const GRID = { base: 'ETH', quote: 'BTC', top: '0.055', bottom: '0.045', row: 11, earn_coin: 'BTC' };

/**
 * The server lives for all tests, while the headers are replaced before each one, because the
 * account is made anew and brings a new token. Helpers read both at the time of the call, so they
 * must not be used while the module is still loading.
 */
let sandbox: Sandbox;
let headers: Record<string, string>;
beforeAll(async () => {
  sandbox = await startSandbox({ quiet: true });
});
// The steps build on each other: the reset comes before the account is made, and the account gives
// the token. hold is a const declared further down, which works because the hook runs after the
// module has been evaluated.
beforeEach(async () => {
  await command(sandbox, 'reset');
  const ann = { email: 'ann@zorvik.test', password: 'abcdefg1', balances: { BTC: '2' } };
  headers = bearer((await command(sandbox, 'accounts', ann)).accessToken);
  await hold('0.05');
});
afterAll(() => sandbox.close());

/**
 * Gives the data alone, so a refusal shows up only as unexpected data. Its neighbour post gives
 * the whole answer, since tests also compare the code of requests that must be refused.
 */
const get = async (path: string) => (await call(sandbox, path, { method: 'GET', headers })).data;
const post = (path: string, body: unknown) => call(sandbox, path, { body, headers });
const totals = async () => JSON.parse(await send(sandbox, '/sandbox/totals', { method: 'GET' }));
const hold = (price: string) => command(sandbox, 'prices', { symbol: 'ETH/BTC', price });
const wait = () => command(sandbox, 'clock', { advanceMs: 5000 });

/**
 * Invests 1 of the user's 2 BTC and returns the bot's path, to which the tests append their calls.
 * Fields in more are spread last and so win over the defaults. The wait lets the bot open before a
 * test looks at it.
 */
async function start(more: object = {}): Promise<string> {
  const { data } = await post(`${BOTS}/grid_v4/`, { ...GRID, quote_total_investment: '1', ...more });
  await wait();
  return `${BOTS}/grid_v4/${data.qv_order_id}`;
}

/**
 * Shrinks the open orders to one letter each, in the order of the answer. The expected texts run
 * from the lowest price to the highest: four buys below six sells read 'bbbbssssss'.
 */
async function sidesOf(path: string): Promise<string> {
  const orders = await get(`${path}/open_exchange_orders/`);
  return orders.map(({ side }: { side: string }) => side[0]).join('');
}

test('a grid waits for its trigger price, leaves its range, comes back, and ends by a stop that was changed', async () => {
  // The price is 0.05 here, so a condition of 0.049 is not met yet and the bot has to wait for a
  // fall.
  const path = await start({ condition: '0.049', loss_stop: '0.04' });
  const data = async () => (await get(`${path}/`)).qv_order_data;
  expect(await data()).toMatchObject({ status: 'condition_lock', trigger_time: null, open_quote_price: '0' });
  // Set before the trigger is reached, because the bot notes the dollar price of its quote coin
  // when it opens: '0' while it waits, 60000 afterwards.
  await command(sandbox, 'prices', { symbol: 'BTC/USDT', price: '60000' });
  await hold('0.049');
  await wait();
  expect(await data()).toMatchObject({
    status: 'running',
    trigger_time: expect.any(Number),
    open_action: 'buy',
    open_quote_price: '60000',
    convert_into_earn_coin: false,
  });
  // Eleven levels carry ten orders, since the level nearest to the price stays without one. With
  // the price at 0.049 that leaves four buys below and six sells above.
  expect(await sidesOf(path)).toBe('bbbbssssss');

  // Above the top of 0.055 every sell has been filled and replaced by a buy one level lower, so
  // ten buys remain.
  await hold('0.056');
  expect(await sidesOf(path)).toBe('bbbbbbbbbb');
  // On the way down to 0.0525 the two highest buys are filled, and each becomes a sell one level
  // higher: eight buys and two sells.
  await hold('0.0525');
  expect(await sidesOf(path)).toBe('bbbbbbbbss');

  // A price of null takes the stop away. That is why 0.039, below the first stop of 0.04, leaves
  // the bot running.
  const stop = (price: string | null) => post(`${path}/trigger_price/`, [{ type: 'stop-loss', price }]);
  expect((await stop(null)).data).toBeNull();
  await hold('0.039');
  await wait();
  expect(await data()).toMatchObject({ status: 'running' });
  // The price goes back up before the new stop is set; at 0.039 it would already lie below 0.044.
  await hold('0.05');
  expect((await stop('0.044')).data).toMatchObject([{ type: 'stop-loss', price: '0.044' }]);
  await hold('0.0439');
  await wait();
  // A bot ended by its stop is listed as finished with the status canceled; reason_by tells it
  // from one that the user closed. A base_amount of '0' shows that its coins were sold.
  const [closed] = (await get(`${BOTS}/v2/?status=finished`)).results;
  expect(closed).toMatchObject({ status: 'canceled', qv_order_data: { reason_by: 'loss_stop', base_amount: '0' } });
});

test('its transactions come in pages and add up to the profit of the grid', async () => {
  const path = await start();
  // Wide swings inside the range fill many levels each time, which yields enough pairs for several
  // pages.
  for (const price of ['0.0544', '0.0456', '0.0544', '0.0501']) await hold(price);
  const { qv_order_id, qv_order_data } = await get(`${path}/`);
  const pairs = [];
  let token = '';
  // The first request carries a blank token, and each later one the token of the answer before.
  // The loop ends when an answer brings no further token.
  do {
    const query = `only_paired=true&limit=5&page_token=${token}`;
    const answer = await get(`/trading_bot_api/v1/grid_v4/${qv_order_id}/paired_exchange_orders/?${query}`);
    pairs.push(...answer.results);
    token = answer.next_page_token;
  } while (token);
  expect(pairs).toHaveLength(qv_order_data.exchange_order_pair_count);
  // Each pair earns what the sell brought, less what the buy cost, less both fees counted in the
  // quote coin.
  const sum = pairs.reduce(
    (all, { buy, sell }) => all.add(sell.cost).sub(buy.cost).sub(sell.fee_in_quote).sub(buy.fee_in_quote),
    new SafeDecimal(0),
  );
  // Compared with a tolerance of 1e-9, so that rounding of single amounts does not fail the test.
  expect(sum.sub(qv_order_data.grid_profit).abs().lt('1e-9')).toBe(true);
  // With five pairs to a page, more than ten pairs prove that at least three pages were read and
  // joined.
  expect(pairs.length).toBeGreaterThan(10);
});

// Each row holds the expected model, the fields sent with the closing and the coins the user ends
// up with. The last row sends no convert_into_earn_coin, yet the bot must report it as true, as
// for every model but NOT_SELL.
test.each([
  ['NOT_SELL', { convert_into_earn_coin: false }, ['BTC', 'ETH']],
  ['TO_QUOTE', { convert_into_earn_coin: true }, ['BTC']],
  ['TO_USDT', { close_sell_model: 'TO_USDT' }, ['BTC', 'USDT']],
])('closed with %s, the coins come back as the owner wants', async (model, wish, coins) => {
  // Taken before the bot exists and compared after it has closed: selling and converting may move
  // coins between owners, but the sums over the whole sandbox must stay the same.
  const before = await totals();
  const path = await start();
  expect(await post(`${path}/cancel/`, { close_note: '', ...wish })).toMatchObject({ code: 0 });
  await wait();
  expect(await get(`${path}/`)).toMatchObject({
    status: 'canceled',
    qv_order_data: { reason_by: 'user_cancel', close_sell_model: model, convert_into_earn_coin: model !== 'NOT_SELL' },
  });
  const { trade } = await get('/apis/wapi/v1/full_balance/');
  // Remainders of up to 0.0001 of a coin are passed over, as rounding can leave them behind. The
  // later check of used shows that nothing stays locked for the closed bot.
  const held = Object.entries<{ total: string; used: string }>(trade.currencies).filter(
    ([, { total }]) => +total > 1e-4,
  );
  expect(held.map(([coin]) => coin).sort()).toEqual(coins);
  expect(held.map(([, { used }]) => used)).toEqual(coins.map(() => '0'));
  expect(await totals()).toEqual(before);
});

test('an adjusted grid trades in its new range, and money moves between the balance and the bot once', async () => {
  const before = await totals();
  const path = await start();
  // Read as a number, so sums such as 0.7502 are compared by closeness further down; 1 and 0.75
  // are exact in binary.
  const free = async () => Number((await get('/apis/wapi/v1/full_balance/')).trade.currencies.BTC.free);
  const records = async () => (await get(`${path}/transfer/`)).results;
  const data = async () => (await get(`${path}/`)).qv_order_data;
  expect(await free()).toBe(1);
  // The record tells what is left for the grid's buy orders, as the bot itself does.
  expect((await get(`${path}/adjust_record_list/`))[0].quote_amount).toBe((await data()).quote_amount);
  const adjust = { top: '0.08', bottom: '0.05', row: 16, type: 'adjust_params' };
  // The extra 0.25 BTC leaves the balance, 1 - 0.25 = 0.75, and joins the 1 BTC already invested,
  // which gives 1.25.
  expect(await post(`${path}/adjust_params/`, { ...adjust, quote_invest: '0.25' })).toMatchObject({ code: 0 });
  await wait();
  expect(await free()).toBe(0.75);
  expect(await data()).toMatchObject({ status: 'running', top: '0.08', row: 16, init_quote_amount: '1.25' });
  // Sixteen levels carry fifteen orders. The price of 0.05 is the new bottom, so all of them are
  // sells.
  expect(await sidesOf(path)).toBe('s'.repeat(15));
  // Earns the profit that the transfers below withdraw. The pattern after it wants buys below
  // sells, with none mixed in.
  for (const price of ['0.0601', '0.0519', '0.0601', '0.055']) await hold(price);
  expect(await sidesOf(path)).toMatch(/^b+s+$/);

  const move = (type: string, direction: string, amount: string) =>
    post(`${path}/transfer/`, { type, direction, amount, coin: 'BTC' });
  // The wished ending is set before each transfer. Every one starts as pending, and the newest
  // record comes first. Two of the three move 0.0001, so 0.75 becomes 0.7502.
  for (const end of ['success', 'error', 'pending']) {
    await command(sandbox, 'transfers', { account: 'ann@zorvik.test', end });
    expect((await move('profit', 'out', '0.0001')).data).toMatchObject({ status: 'pending' });
    await wait();
    expect((await records())[0]).toMatchObject({ status: end, amount: '0.0001' });
  }
  // The transfer that failed moved nothing, and the one that never ends has moved its coins.
  expect(await free()).toBeCloseTo(0.7502, 10);
  expect(await data()).toMatchObject({ profit_withdrawn: '0.0002' });
  // More than the grid has earned cannot be withdrawn as profit.
  expect(await move('profit', 'out', '0.5')).toMatchObject({ code: -20002 });
  // Asks for the least investment of the adjusted grid, as adjust overrides the range in GRID.
  // Nine tenths of that is too little and is refused.
  const { min_investment: least } = (await post('/strategy/v1.8/order/grid_v4/min_overweight', { ...GRID, ...adjust }))
    .data;
  expect(await move('investment', 'in', String(least * 0.9))).toMatchObject({ code: -30004 });
  await move('investment', 'in', '0.5');
  await wait();
  expect(await free()).toBeCloseTo(0.2502, 10);
  // The bot has to sell half of its coins, for more than they have cost.
  await hold('0.07');
  await post(`${path}/adjust_params/`, { ...adjust, top: '0.075', type: 'adjust_params' });
  await wait();
  // These records run from oldest to newest, unlike the transfers. Withdrawn profits and refused
  // transfers leave none, so four remain: the opening, two adjustments and the added money.
  const changes = await get(`${path}/adjust_record_list/`);
  const types = changes.map(({ type }: { type: string }) => type);
  expect(types).toEqual(['open', 'adjust_params', 'add_position', 'adjust_params']);
  // A negative base_amount stands for coins sold by the adjustment.
  expect(Number(changes.at(-1).base_amount)).toBeLessThan(0);
  expect(Number(changes.at(-1).profit)).toBeGreaterThan(0);
  expect((await data()).realized_profit).toBe(changes.at(-1).profit);
  expect(await totals()).toEqual(before);
});

test('money that is added to a grid paid with both coins trades too', async () => {
  // At prices of 0.05 and less, ten orders of 1 ETH take at most 0.5 BTC. The whole 1.5 BTC gives
  // about 1.5 / (10 × 0.05) = 3 each, hence the bound of 2.9.
  const path = await start({ per_volume: '1' });
  const data = async () => (await get(`${path}/`)).qv_order_data;
  expect(await data()).toMatchObject({ per_volume: '1' });
  await post(`${path}/transfer/`, { type: 'investment', direction: 'in', amount: '0.5', coin: 'BTC' });
  await wait();
  // 1.5 BTC are spread over ten orders at prices of 0.05 and less.
  expect(Number((await data()).per_volume)).toBeGreaterThan(2.9);
});

test.each(['BTC/USDT', 'DOGE/USDT'])(
  'what a suggested grid on %s would have earned is what a real one did',
  async (symbol) => {
    const [base, quote] = symbol.split('/');
    const { options } = (await post('/strategy/v1.8/ai/strategy', { base, quote })).data;
    // Takes the second option, and the copied bot below runs for 30 days with the same range, so
    // both figures cover a like period.
    const { high: top, low: bottom, grid_count: row, annualized } = options[1];
    const params = { top, bottom, row, grid_type: 'geometric' };
    const { ids } = await command(sandbox, 'copyBots', { bots: [{ symbol, days: 30, params }] });
    const { paired_apr } = await get(`${servicePath('kolTApi')}${COPY_TRADE_PATHS.overview}?qv_order_id=${ids[0]}`);
    // Has to hold before the ratio is formed: zero would break the division, and two losses could
    // pass as a match. An advised 0.208 against a real 0.2 differs by 0.04 and passes.
    expect(Number(paired_apr)).toBeGreaterThan(0);
    expect(Math.abs(Number(annualized) / Number(paired_apr) - 1)).toBeLessThan(0.05);
  },
);

test('the pair that grows bitcoin is tested back over half a year', async () => {
  const advice = (base: string, quote: string) => post('/strategy/v1.8/ai/strategy', { base, quote });
  const { options } = (await advice('ETH', 'BTC')).data;
  expect(options.map(({ period }: { period: number }) => period)).toEqual([7, 30, 180]);
  const [week, , halfYear] = options;
  // Compares the width of the ranges as high over low, which does not depend on the price level:
  // the longer period must suggest the wider range.
  expect(Number(halfYear.high) / Number(halfYear.low)).toBeGreaterThan(Number(week.high) / Number(week.low));
  expect((await advice('BTC', 'USDT')).data.options).toHaveLength(2);
});
