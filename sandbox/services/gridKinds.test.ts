/*
 * Runs grid bots of many kinds through a sandbox server, from start to end, by the same calls that
 * a client makes. Prices are set and the clock is moved by commands, so the outcome doesn't hang
 * on real time or markets. Most tests follow one pattern: note the totals of the exchange, start a
 * bot, move the price, cancel, and expect the totals to be what they were. Tests share one server,
 * which is reset before each of them.
 */
import { type Sandbox, startSandbox } from '../server';
import { bearer, call, command, send } from '../testClient';

const ORDERS = '/strategy/v1.8/orders';
const ANN = { email: 'ann@zorvik.test', password: 'abcdefg1', balances: { USDT: '20000', BTC: '1' } };

interface MoonStrategy {
  base: string;
  quote: string;
  bottom: string;
  top: string;
  count: string;
  grid_type: string;
  use_mcoin_limit?: string;
}

let sandbox: Sandbox;
let headers: Record<string, string>;
// Starting the server once is enough because the reset below clears what a test has left.
beforeAll(async () => {
  sandbox = await startSandbox({ quiet: true });
});
// The order matters: the reset comes before the account is made, and the price is held at 60000,
// the middle of the ranges that the tests use.
beforeEach(async () => {
  await command(sandbox, 'reset');
  headers = bearer((await command(sandbox, 'accounts', ANN)).accessToken);
  await hold('60000');
});
afterAll(() => sandbox.close());

const get = async (path: string) => (await call(sandbox, path, { method: 'GET', headers })).data;
const post = (path: string, body: unknown = {}) => call(sandbox, path, { body, headers });
/**
 * Fixes the price of BTC. A second call moves it, and the bots trade at the levels in between.
 */
const hold = (price: string) => command(sandbox, 'prices', { symbol: 'BTC/USDT', price });
/**
 * Bots start and end as the clock moves on, so tests call this after creating or canceling one.
 */
const wait = () => command(sandbox, 'clock', { advanceMs: 5000 });
/**
 * Sums over the whole exchange. Comparing them before and after shows whether a bot has made coins
 * out of nothing or lost some.
 */
const totals = async () => JSON.parse(await send(sandbox, '/sandbox/totals', { method: 'GET' }));
const balance = async (coin: string) => {
  const { free, used } = (await get('/apis/wapi/v1/full_balance/')).trade.currencies[coin];
  return { free: Number(free), used: Number(used) };
};

test('a reverse grid sells its coins high, buys them back low, and gives back more of them', async () => {
  const before = await totals();
  // 13 lines between 54000 and 66000 are 12 steps of 1000, so 60000 and 61000 are neighbouring
  // lines.
  const range = { base: 'BTC', quote: 'USDT', top: '66000', bottom: '54000', row: 13 };
  const request = { ...range, trend: 'short', earn_coin: 'BTC', base_total_investment: '0.5' };
  const { data: bot } = await post(`${ORDERS}/short_grid/`, request);
  await wait();
  const path = `${ORDERS}/short_grid/${bot.qv_order_id}`;
  expect(await get(`${path}/`)).toMatchObject({
    qv_order_data: { status: 'running', trend: 'short', open_action: 'sell', init_base_amount: '0.5' },
  });
  // Of the 1 BTC of the account, 0.5 went into the bot.
  expect((await balance('BTC')).free).toBe(0.5);

  // The rise to 61100 passes 61000 and sells there; the fall to 57900 passes 60000 and buys back,
  // one step lower. That makes the pair checked below. The moves after it make the bot trade
  // further before it is closed.
  for (const price of ['61100', '57900', '61100', '60000']) await hold(price);
  const pairs = (await get(`${path}/paired_exchange_orders/`)).results;
  const [sold, bought] = [pairs.at(-1).sell, pairs.at(-1).buy];
  expect([sold.price, bought.price]).toEqual(['61000', '60000']);
  // A reverse grid sells first. The times may be equal, as the clock need not move between two
  // prices.
  expect(sold.last_trade_timestamp).toBeLessThanOrEqual(bought.last_trade_timestamp);
  expect((await get(`${path}/history_chart/`)).results.at(-1)).toMatchObject({ investment: '0.5' });

  await post(`${path}/cancel/`, { convert_into_earn_coin: true });
  await wait();
  const { free, used } = await balance('BTC');
  // More than the 1 BTC at the beginning, since the pairs earned coins, and nothing is locked any
  // more.
  expect([free > 1, used]).toEqual([true, 0]);
  expect(await totals()).toEqual(before);
});

test('an infinity grid keeps its coins worth the same, far above the price at which it began', async () => {
  const before = await totals();
  const wish = { base: 'BTC', quote: 'USDT', bottom: '50000', rate: '0.01' };
  const check = (invest: string, quote: string) =>
    post('/strategy/v1.8/order/check_strategy_ig_balance_enough_v2', {
      ...wish,
      invest,
      base_amount: '0',
      quote_amount: quote,
    });
  // Checking an investment of 0 gets the smallest possible one along with the refusal. Half of
  // that must then be refused when the bot is created too.
  const { code, invest_min } = (await check('0', '0')).data;
  expect(code).toBe('INSUFFICIENT_INVEST');
  expect((await post(`${ORDERS}/ig/`, { ...wish, invest: String(invest_min / 2) })).code).toBe(-99003);
  expect((await check('5000', '20000')).data).toMatchObject({ code: 'SUCCESS', balance_order: { side: 'buy' } });

  // The smallest investment is enough.
  const [small, large] = await Promise.all(
    [invest_min, '5000'].map(async (invest) => (await post(`${ORDERS}/ig/`, { ...wish, invest })).data.qv_order_id),
  );
  await wait();
  expect((await get(`${ORDERS}/ig/${small}/`)).qv_order_data.status).toBe('running');
  const data = async () => (await get(`${ORDERS}/ig/${large}/`)).qv_order_data;
  const worth = async (price: number) => Number((await data()).base_amount) * price;
  // What the bot's coins are worth at the start. At higher prices it should hold fewer coins of
  // the same worth; the comparison allows a difference of 5 percent.
  const first = await worth(60_000);
  for (const price of [75_000, 100_000, 140_000]) {
    await hold(String(price));
    expect((await worth(price)) / first).toBeCloseTo(1, 1);
  }
  await hold('60000');
  expect((await worth(60_000)) / first).toBeCloseTo(1, 1);
  // Each pair earns the same: one percent of what its step sells.
  const { profit, exchange_order_pair_count: pairs } = await data();
  // From 60000 to 140000 there are about 85 steps of 1 percent, as 1.01 to the power of 85 is
  // about 2.33. Each step sells on the way up and buys back on the way down, which makes a pair.
  expect(pairs).toBeGreaterThan(80);
  // With coins worth 4000, a step sells 1 percent, about 40, and earns 1 percent of that, about
  // 0.4.
  expect(Number(profit) / pairs).toBeCloseTo(first * 0.01 * 0.01, 1);

  for (const id of [small, large]) await post(`${ORDERS}/ig/${id}/cancel/`, { convert_into_earn_coin: true });
  await wait();
  // The account began with 20000 USDT, so both bots together have returned more than they took.
  expect((await balance('USDT')).free).toBeGreaterThan(20_000);
  expect(await totals()).toEqual(before);
});

test.each([
  ['grid', 'exchange_order_count'],
  ['grid_pro', 'paired_fee_in_quote'],
  ['grid_classic', 'paired_fee_in_quote'],
  ['short_grid', 'paired_fee_in_base'],
  ['ig', 'pured_paired_profit'],
])('an account can have %s bots, running and closed, that have earned', async (type, figure) => {
  // The command makes bots that already have a past, so no prices need to be moved here. `figure`
  // names the field in which this type shows its earnings.
  const wish = { account: ANN.email, type, running: 1, closed: 2, symbols: ['SOL/USDT'] };
  const { running } = await command(sandbox, 'bots', wish);
  // Taken after the bots were made, so the comparison at the end covers just the canceling.
  const sums = await totals();
  const [bot] = (await get(`${ORDERS}/v2/?status=running&qv_order_types=${type}`)).results;
  expect(bot).toMatchObject({ qv_order_id: running[0], qv_order_data: { status: 'running' } });
  expect(Number(bot.qv_order_data[figure])).toBeGreaterThan(0);
  expect((await get(`${ORDERS}/v2/?status=finished&qv_order_types=${type}`)).results).toHaveLength(2);
  await post('/strategy/v1.8/order/cancel', { qv_order_id: running[0], convert_into_earn_coin: true });
  await wait();
  expect((await get(`${ORDERS}/${type}/${running[0]}/`)).status).toBe('canceled');
  expect(await totals()).toEqual(sums);
});

test.each(['leverage_grid', 'short_leverage_grid', 'loan_grid'])(
  '%s bots give back what they borrowed',
  async (type) => {
    const wish = {
      account: ANN.email,
      type,
      running: 1,
      closed: 1,
      days: 2,
      symbols: ['SOL/USDT'],
      params: { leverage: '3' },
    };
    const { running } = await command(sandbox, 'bots', wish);
    // Noted before SOL is deposited further down, which is why SOL is left out of the comparison
    // at the end.
    const sums = await totals();
    const path = `${ORDERS}/${type}/${running[0]}`;
    const { qv_order_data: data } = await get(`${path}/`);
    expect(data).toMatchObject({ status: 'running', leverage: '3' });
    // A short bot loses when the price rises, so its liquidation lies above the range. For the
    // others it has to be below the top.
    const price = Number(data.liquidation_price);
    expect(type.startsWith('short') ? price > Number(data.top) : price < Number(data.top)).toBe(true);

    const loan = (page: number) =>
      get(`/strategy/v1.8/loans/records/?qv_order_id=${running[0]}&page=${page}&page_size=20`);
    const { records, loan_amount: owed, coin, total_interest: interest } = await loan(1);
    // The first page is full. Page 5 lies past the end, where `records` is null and not an empty
    // list.
    expect([records.length, (await loan(5)).records]).toEqual([20, null]);
    const { debt, total } = await get('/apis/wapi/v1/full_balance/');
    // The account's debt is the loan plus the interest it has gathered.
    expect(Number(debt.currencies[coin].total)).toBeCloseTo(Number(owed) + Number(interest), 6);

    // What the bot is worth less its profit must be what was invested, within half a percent. It
    // is checked again after margin is added, since margin has to count as investment and not as
    // profit.
    const expectWholeWorth = async () => {
      const [asset] = (await get('/strategy/v1.8/assets/today')).bot_assets;
      const paidIn = Number(asset.assets_total_in_usd) - Number(asset.total_profit);
      expect(Number(asset.investment) / paidIn).toBeCloseTo(1, 2);
    };
    await expectWholeWorth();

    const margin = { type: 'margin', coin: data.earn_coin, amount: '1' };
    // Gives the owner SOL to put in, for bots whose margin is in that coin.
    await command(sandbox, 'deposits', { account: ANN.email, balances: { SOL: '2' } });
    expect((await post(`${path}/transfer/`, { ...margin, direction: 'in' })).code).toBe(0);
    await expectWholeWorth();
    const safer = Number((await get(`${path}/`)).qv_order_data.liquidation_price);
    // More margin moves the liquidation away from the price: up for a short bot, down for the
    // others.
    expect(type.startsWith('short') ? safer > price : safer < price).toBe(true);
    // Taking out 2 after putting in 1 is refused.
    expect((await post(`${path}/transfer/`, { ...margin, direction: 'out', amount: '2' })).code).toBe(-20002);

    await post(`${path}/cancel/`, { convert_into_earn_coin: true });
    await wait();
    expect(await loan(1)).toMatchObject({ repay: { coin } });
    const after = await get('/apis/wapi/v1/full_balance/');
    expect(after.debt.currencies).toEqual({});
    // Borrowing and repaying leave the worth of the account nearly as it was, within half a
    // percent.
    expect(Number(after.total.total_in_usd) / Number(total.total_in_usd)).toBeCloseTo(1, 2);
    // Both sides have SOL blanked, as the deposit above changed its total.
    expect({ ...(await totals()), SOL: '' }).toEqual({ ...sums, SOL: '' });
  },
);

test.each([
  ['leverage_grid', { leverage: '3', quote_total_investment: '2000' }, '3000'],
  ['short_leverage_grid', { leverage: '3', base_total_investment: '0.05' }, '1200000'],
])('%s bots end with nothing when a jump of the price takes more than they had', async (type, wish, price) => {
  // With leverage 3, a third of the position is the owner's. From 60000, a fall to 3000 or a rise
  // to 1200000, 20 times the price, costs far more than that third.
  const range = { base: 'BTC', quote: 'USDT', top: '66000', bottom: '54000', row: 13 };
  const before = await totals();
  const { data: bot } = await post(`${ORDERS}/${type}/`, { ...range, ...wish });
  await wait();
  // Noted once the investment has left the account, so that the difference later is what the bot
  // gave back.
  const own = [(await balance('USDT')).free, (await balance('BTC')).free];
  await hold(price);
  await wait();
  const path = `${ORDERS}/${type}/${bot.qv_order_id}/`;
  expect(await get(path)).toMatchObject({ status: 'canceled', qv_order_data: { reason_by: 'force_liquidation' } });
  expect((await get('/apis/wapi/v1/full_balance/')).debt.currencies).toEqual({});
  // Only coins that are too few to trade come back.
  const [quote = 0, base = 0] = [(await balance('USDT')).free, (await balance('BTC')).free].map(
    (free, index) => free - (own[index] ?? 0),
  );
  // Leftovers in both coins together are worth less than 2 USDT at the new price.
  expect(Math.abs(quote) + Math.abs(base) * Number(price)).toBeLessThan(2);
  expect(await totals()).toEqual(before);
});

test('a first grid that had too few coins can begin again with whatever coins its owner has', async () => {
  const wish = { account: ANN.email, type: 'grid', failed: 1, symbols: ['BTC/USDT'] };
  const [id] = (await command(sandbox, 'bots', wish)).failed;
  const state = async () => (await get(`${ORDERS}/grid/${id}/`)).qv_order_data;
  expect(await state()).toMatchObject({ can_retry: true, reason_by: 'not_enough_balance_when_lock' });
  const spend = { base: 'BTC', quote: 'USDT', bottom: '59000', rate: '0.01', invest_coin: 'quote' };
  const { free } = await balance('USDT');
  // Rounded down, this spends the free USDT except for a part of a single coin, so the failed grid
  // must begin again with BTC.
  await post(`${ORDERS}/ig/`, { ...spend, invest: String(Math.floor(free)) });
  expect(await post('/strategy/v1.8/order/recover', { qv_order_id: id })).toMatchObject({ code: 0 });
  await wait();
  expect(await state()).toMatchObject({ status: 'running', can_retry: false });
  // Less than the 1 BTC of the account is free: the grid has taken from it.
  expect((await balance('BTC')).free).toBeLessThan(1);
});

test('moon grids fit the prices: small sums buy thousandths, from the limit on the coin itself is bought', async () => {
  const { moon } = JSON.parse(await send(sandbox, '/zorvik_strategy_param.json', { method: 'GET' }));
  // Smallest investment for a strategy, or the text of the reason if it is refused, which then
  // fails the comparison. With 1000 parts, the coin gets an M before its name and the prices are
  // divided: a top of 66000 becomes 66.
  const least = async ({ bottom, top, count, ...rest }: MoonStrategy, parts = 1) => {
    const base = parts === 1 ? rest.base : `M${rest.base}`;
    const range = { bottom: Number(bottom) / parts, top: Number(top) / parts, row: Number(count) };
    const body = { ...rest, ...range, base, earn_coin: rest.quote };
    const { data } = await call(sandbox, '/strategy/v1.8/order/grid_pro/verify_order', { body });
    return data.result ? Number(data.min_quote_investment) : data.reason;
  };
  const strategies = Object.values<MoonStrategy>(moon).filter(({ quote }) => quote !== 'BTC');
  // Also keeps the loop below from passing with nothing to check.
  expect(strategies).toHaveLength(4);
  for (const strategy of strategies) {
    expect(await least(strategy, 1000)).toBeLessThan(250);
    // The coin itself must be affordable with 5 percent to spare: at a limit of 1050, the smallest
    // investment has to be below 1000.
    if (strategy.use_mcoin_limit) expect(await least(strategy)).toBeLessThan(Number(strategy.use_mcoin_limit) / 1.05);
  }
});
