/*
 * Checks the two steps from an order to its profit figures: `atPrices` values a copy of the order
 * with a map of live prices, and `profitOf` reads that copy into one common set of figures. A
 * small helper chains both for a fixture record, in which the tests change a few wire fields or
 * the status. The status decides the path: a running bot is valued at the live price, a stopped
 * one at its end price, with profit that left it earlier added to its total. Records and price
 * maps are shared between tests, so valuing must leave them unchanged.
 */
import { changedBot, SERVER_BOTS } from '../fixtures';
import { type LivePrices, priceKey } from './livePrices';
import { atPrices, figuresOf, type ProfitFigures, profitOf } from './orderProfit';
import { orderOf } from './testing';

/**
 * Gives a key and a ticker as a fixed pair, the shape that the `Map` constructor takes. The
 * exchange also serves as the market in the key.
 */
const priceOf = (exchange: string, base: string, latest: number) => {
  const ticker = { exchange, base, quote: 'USDT', latest };
  return [priceKey({ ...ticker, market: exchange }), ticker] as const;
};
/**
 * Kraken's BTC at 1 is a decoy: a lookup that took the coin without its exchange would put the
 * figures far off.
 */
const PRICES: LivePrices = new Map([
  priceOf('zorvik.v2', 'BTC', 62000),
  priceOf('zorvik.v2', 'ETH', 2600),
  priceOf('zorvik.rozarid.swap', 'BTC', 62000),
  priceOf('kraken', 'BTC', 1),
]);
const NOTHING: LivePrices = new Map();

const figuresAt = (record: object, prices = PRICES) => profitOf(atPrices(orderOf(record), prices));

// Profit, its percentage, total profit and its percentage, worked out by hand from the records.
it.each<[keyof typeof SERVER_BOTS, number, number, number, number]>([
  ['grid', 7.1, 0.71, 17.1, 1.71],
  ['ig', 7.1, 0.71, 17.1, 1.71],
  ['gridClassic', 7.1, 0.71, 17.1, 1.71],
  ['gridV4', 7.25, 0.725, 17.1, 1.71],
  ['gridV4Futures', 5.75, 1.15, 37.3, 7.46],
  ['gridV4FuturesHedgeGrid', 12.5, 1.25, 10.3, 1.03],
  ['smartTrade', 20, 10 / 3, 20, 10 / 3],
  ['twap', 10, 10 / 3, 10, 10 / 3],
  ['aip', 10, 10 / 3, 10, 10 / 3],
  ['fsa', 9, 0.9, 9.65, 0.965],
  ['cm_fsa', 18.5, 1.85, 18.6, 1.86],
  ['SR', 12.5, 1.25, 17.5, 1.75],
  ['martingale', 4, 0.4, 27.1, 2.71],
  ['SC', 2.5, 0.5, 30, 6],
  ['enhanced_aip', 0.002, 0.52, 46, 4.6],
])('%s: one reader for every kind', (kind, profit, profitPercent, totalProfit, totalProfitPercent) => {
  const order = orderOf(SERVER_BOTS[kind]);
  // The order is an object that `atPrices` could write to, so the comparison at the end needs a
  // deep copy from before.
  const before = structuredClone(order);
  const figures = profitOf(atPrices(order, PRICES));
  const expected = { profit, profitPercent, totalProfit, totalProfitPercent };
  for (const [name, figure] of Object.entries(expected)) {
    // The name is compared along with the number, so that a failure tells which of the four
    // figures is wrong. `closeTo` with 10 digits lets rounding errors of floating-point numbers
    // pass.
    expect([name, figures[name as keyof ProfitFigures]]).toEqual([name, expect.closeTo(figure, 10)]);
  }
  expect(order).toEqual(before);
  // Without a price the totals must be unknown, which screens show as "--", and not 0 or a loss of
  // the investment.
  expect(profitOf(atPrices(order, NOTHING))).toMatchObject({ totalProfit: undefined, totalProfitPercent: undefined });
});

it('profit that was taken out of a grid counts in its result, and beside the total while it runs', () => {
  const { gridV4 } = SERVER_BOTS;
  const taken = { grid_profit: '124', profit_withdrawn: '124', closed_price: '60000' };
  // The closing price of 60000 differs from the live 62000 on purpose: a bot that still runs must
  // ignore it.
  const running = figuresAt(changedBot(gridV4, taken));
  const worth = running.totalProfit ?? Number.NaN;
  expect(running).toMatchObject({ profit: 124, totalWithTaken: worth + 124 });
  // Now the closing price equals the live price from before, so the coins are worth the same and
  // the two totals can differ by nothing but the 124 taken out.
  const closed = figuresAt({ ...changedBot(gridV4, { ...taken, closed_price: '62000' }), status: 'canceled' });
  expect(closed).toMatchObject({ profit: 124, totalProfit: worth + 124, heldTotalPercent: running.totalProfitPercent });
});

it.each([
  ['gridClassic', { base_amount: '0', quote_amount: '1000' }],
  ['gridShort', { base_amount: '0.02', quote_amount: '0' }],
] as const)('%s: profit that left a grid counts once, also if exactly the investment is left', (kind, coins) => {
  // What is left equals the investment, so the grid itself holds a gain of 0 and the whole result
  // is the 10 taken out. For the short grid that is 10 / 62000 BTC, as its figures are in the base
  // coin.
  const taken = { ...coins, grid_profit: '10', profit_withdrawn: '10', closed_price: '62000' };
  for (const status of ['open', 'canceled']) {
    const figures = figuresAt({ ...changedBot(SERVER_BOTS[kind], taken), status });
    // A stopped bot has no `totalWithTaken`, because its `totalProfit` includes the taken part
    // already. The default lets one check serve both states.
    const { profit = 0, unRealizedProfit = 0, totalProfit, totalWithTaken = totalProfit } = figures;
    expect(totalWithTaken).toBeCloseTo(kind === 'gridShort' ? 10 / 62000 : 10, 12);
    expect(profit + unRealizedProfit).toBeCloseTo(totalWithTaken ?? Number.NaN, 12);
  }
});

it.each(['martingale', 'SR'] as const)('%s: money that was taken out takes its profit along, which counts', (kind) => {
  // Half of an investment of 1,000 with a profit of 20 was taken out: 500 and 10 are left.
  const half = { quote_total_investment: '500', current_quote_amount: '510', closed_quote_amount: '510', profit: '10' };
  const taken = { ...half, portfolio: [], highest_investment: '1000', profit_withdrawn: '10' };
  const record = changedBot(SERVER_BOTS[kind], taken);
  // With no coins left, the bot holds 510 for an investment of 500: a gain of 10, or 2 %. With the
  // 10 taken out it is 20, measured by the highest investment of 1000, which is 2 % again.
  const held = { totalProfit: 10, totalProfitPercent: 2 };
  expect(figuresAt(record)).toMatchObject({ ...held, profit: 20, totalWithTaken: 20, totalWithTakenPercent: 2 });
  const whole = { totalProfit: 20, totalProfitPercent: 2, profit: 20, profitPercent: 2, heldTotalPercent: 2 };
  expect(figuresAt({ ...record, status: 'canceled' })).toMatchObject(whole);
});

it("what a copy has earned is what its holder got: a part of it went to the original's", () => {
  const { gridV4, enhanced_aip } = SERVER_BOTS;
  const end = { closed_price: '62000' };
  const grid = (data: object) =>
    figuresAt({ ...changedBot(gridV4, { ...end, ...data }), status: 'canceled' }).totalProfit;
  // An amount that the leader has received takes precedence over the ratio: 1.5 is deducted, not a
  // tenth of the total.
  expect(grid({ share_ratio: '0.1', share_profit: '1.5' })).toBeCloseTo(Number(grid({})) - 1.5, 8);
  const held = { current_quote_amount: '1200', quote_total_investment: '1000', portfolio: [] };
  const buys = (data: object, status: string) =>
    figuresAt({ ...changedBot(enhanced_aip, { ...held, ...data }), status }).totalProfit;
  // This bot has no such amount, so the ratio counts, and not before the end: 1200 - 1000 = 200
  // while it runs, then 200 less a tenth = 180.
  expect([buys({ share_ratio: '0.1' }, 'open'), buys({ share_ratio: '0.1' }, 'canceled')]).toEqual([200, 180]);
});

it('a rebalance bot tells what its coins have won, not what they are worth', () => {
  // The record keeps the worth of the coins in `unRealizedProfit`. `profitOf` replaces it by total
  // less profit: 17.5 - 12.5 = 5, which is 0.5 % of 1000.
  expect(figuresAt(SERVER_BOTS.SR)).toMatchObject({ unRealizedProfit: 5, unRealizedProfitPercent: 0.5 });
});

const { gridV3, gridV4, gridV5, gridV4FuturesHedgeGrid, ig, SR, martingale, SC, enhanced_aip } = SERVER_BOTS;
const trigger = { condition: '50000', condition_direction: -1, trigger_time: null };
/**
 * No coins and no money: taken at face value, such a record would read as a loss of the whole
 * investment.
 */
const empty = { base_amount: '0', quote_amount: '0', grid_profit: '0' };
const portfolio = { current_quote_amount: '0', profit: '0', portfolio: [{ base: 'BTC', ...trigger }] };

// Both price maps must give 0. With the empty one nothing can be computed, so the zeros have to
// come from the waiting state itself.
describe.each([
  ['with prices', PRICES],
  ['before the first price', NOTHING],
])('a bot that waits for its trigger price has won and lost nothing, %s', (_, prices) => {
  it.each([
    ['gridV3', changedBot(gridV3, { ...trigger, ...empty })],
    ['gridV4', changedBot(gridV4, { ...trigger, ...empty })],
    ['gridV5', changedBot(gridV5, { ...trigger, ...empty, status: 'condition_lock' })],
    ['ig', changedBot(ig, { ...trigger, ...empty })],
    ['SR', changedBot(SR, portfolio)],
    ['martingale', changedBot(martingale, portfolio)],
    ['SC', changedBot(SC, { status: 'allocate_assets' })],
    ['enhanced_aip', changedBot(enhanced_aip, { ...portfolio, status: 'condition_lock', quote_total_investment: '0' })],
  ])('%s', (_kind, record) => {
    // The investment is left out, since the bots in this list differ in it.
    const none = { profit: 0, profitPercent: 0, totalProfit: 0, totalProfitPercent: 0, unRealizedProfit: 0 };
    expect(figuresAt(record, prices)).toMatchObject(none);
  });
});

it('a recurring buy that waits for its start counts what its owner has bought with it', () => {
  const coins = [{ base: 'BTC', current_base_amount: '0.01' }];
  const bought = { quote_total_investment: '600', current_quote_amount: '0', portfolio: coins };
  // 0.01 BTC at 62000 is worth 620, less the 600 spent. The investment above 0 is what keeps
  // `figuresOf` from returning its zeros for a waiting bot.
  expect(figuresAt(changedBot(enhanced_aip, { ...bought, status: 'condition_lock' })).totalProfit).toBe(20);
});

it('a recurring buy whose first buys were skipped has won nothing, in percent, too', () => {
  const nothing = { current_quote_amount: '0', quote_total_investment: '0', portfolio: [{ base: 'BTC' }] };
  // Here 0 would be divided by an investment of 0, which gives NaN, so a profit of 0 must count as
  // 0 % without a division.
  expect(figuresAt(changedBot(enhanced_aip, nothing))).toMatchObject({ totalProfit: 0, totalProfitPercent: 0 });
});

it('a hedge grid counts the half that has begun', () => {
  const { long, short } = gridV4FuturesHedgeGrid.qv_order_data ?? {};
  const waiting = { ...short, ...trigger, margin_balance: '0', position: '0', grid_profit: '0' };
  const order = atPrices(orderOf(changedBot(gridV4FuturesHedgeGrid, { short: waiting })), PRICES);
  // Narrows the union of order types, so that the halves can be read below.
  if (!('exchangeGridV4FuturesHedgeGridOrder' in order)) throw new Error('No hedge grid');
  const { exchangeGridV4FuturesHedgeGridOrder: halves } = order;
  // Needed for the last check: without a long half, both of its sides could be undefined and still
  // be equal.
  expect(long).toBeDefined();
  expect(figuresOf(halves.short ?? {})).toMatchObject({ totalProfit: 0, totalProfitPercent: 0 });
  expect(profitOf(order).totalProfit).toBe(figuresOf(halves.long ?? {}).totalProfit);
});

it('a hedge grid counts what still runs, and both halves once it has ended', () => {
  const ended = { status: 'canceled', unlock_quote_amount: '400' };
  // Both halves start from the long record, so they differ in nothing but the fields given here.
  const profitWith = (...halves: object[]) => {
    const [long, short] = halves.map((half) => ({ ...gridV4FuturesHedgeGrid.qv_order_data?.long, ...half }));
    return profitOf(atPrices(orderOf(changedBot(gridV4FuturesHedgeGrid, { long, short })), PRICES)).totalProfit;
  };
  // While one half runs, the money that the ended half has released must not move the total, be it
  // 400 or 900.
  expect(profitWith({}, ended)).toBe(profitWith({}, { ...ended, unlock_quote_amount: '900' }));
  // Once both have ended, their money is added up: 550 + 400 - 1000 = -50.
  expect(profitWith({ ...ended, unlock_quote_amount: '550' }, ended)).toBe(-50);
});

it('whoever traded with borrowed coins loses no more than they put in, however far the price has jumped', () => {
  // 6000 at a leverage of 3 means 2000 of the owner's money and 4000 borrowed.
  const coins = { init_price: '60000', init_base_amount: '0', init_quote_amount: '6000', leverage: '3' };
  const loan = { earn_coin: 'USDT', loan_coin: 'USDT', trend: 'long', grid_profit: '0', paired_fee_in_quote: '0' };
  const lost = (quote_amount: string, locked_margin = '0') => {
    const data = { ...coins, ...loan, base_amount: '0', quote_amount, locked_margin, closed_price: '3000' };
    return figuresAt({ ...changedBot(SERVER_BOTS.gridLeverage, data), status: 'canceled' });
  };
  expect(lost('4500')).toMatchObject({ totalProfit: -1500, unRealizedProfit: -1500 });
  // 300 - 6000 would be a loss of 5700. The limit is the owner's 2000, and the other 3700 is taken
  // off the unrealized loss as well, so that the figures still add up.
  expect(lost('300')).toMatchObject({ totalProfit: -2000, totalProfitPercent: -100, unRealizedProfit: -2000 });
  // Locked margin is the owner's money too and raises the limit to 2500. The percentage is still
  // of the 2000, hence -125.
  expect(lost('300', '500')).toMatchObject({ totalProfit: -2500, totalProfitPercent: -125 });
});

it('a bot that ended before it had coins has lost nothing', () => {
  const empty = { base_amount: '0', quote_amount: '0', grid_profit: '0', profit_withdrawn: '0' };
  const ended = (reason_by: string, data: object = empty, kind: 'gridV4' | 'gridLeverage' = 'gridV4') =>
    figuresAt({ ...changedBot(SERVER_BOTS[kind], { ...data, reason_by, closed_price: '62000' }), status: 'canceled' });
  // The investment is all that is known: a loss of exactly 100 % together with this reason means
  // that the money never arrived.
  expect(ended('not_enough_balance')).toEqual({ totalCost: 1000 });
  expect(ended('not_enough_balance', empty, 'gridLeverage').totalProfit).toBeUndefined();
  // The same empty record with another reason is a real loss of everything.
  expect(ended('loss_stop')).toMatchObject({ totalProfit: -1000, totalProfitPercent: -100 });
  // The empty object replaces the default, so the fixture's coins stay. The loss isn't 100 %, and
  // the reason then changes nothing.
  expect(ended('not_enough_balance', {}).totalProfit).toBeCloseTo(19.25, 10);
});

it('a closed bot is worth what its closing price says', () => {
  const closed = changedBot(gridV4, { closed_price: '62000' }, { status: 'canceled' });
  // At a live price of 1 the result would collapse. The sum is the 17.1 still held at 62000 and
  // the 2.15 taken out before.
  expect(figuresAt(closed, new Map([priceOf('zorvik.v2', 'BTC', 1)]))).toMatchObject({ totalProfit: 17.1 + 2.15 });
});

/** Bots whose coins went to their owner at each trade. */
const IN_PIECES = ['twap', 'aip'];

it.each(Object.entries(SERVER_BOTS).filter(([kind]) => !IN_PIECES.includes(kind)))(
  '%s neither earns nor loses once it has ended',
  (_, record) => {
    // Records differ in the field that holds the price at the end, so both are set.
    const end = { closed_price: '62000', sell_price: '62000' };
    const closed = { ...changedBot(record, end), status: 'canceled' };
    // Doubles the live prices after the end, which must not move the total of a stopped bot.
    const later: LivePrices = new Map(
      [...PRICES].map(([key, ticker]) => [key, { ...ticker, latest: 2 * ticker.latest }]),
    );
    const { totalProfit } = figuresAt(closed);
    expect(figuresAt(closed, later).totalProfit).toBe(totalProfit);
  },
);
