/*
 * Compares the profit that the app computes from a bot's record with what the simulated exchange
 * counts from the coins in its account. The exchange's side is mostly the last point of the
 * balance chart, or the day's figures. The comparison is repeated after trades, changed settings,
 * transfers and the end of a bot. One sandbox and one user serve the whole file, so each test
 * first sets the price it needs.
 */
import { firstValueFrom, type Observable } from 'rxjs';
import { dollarResult } from '@/features/grid/useDollarResult';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { createTradeAPI } from '@/lib/trade/api/TradeAPI';
import type { OrderOf } from '@/lib/trade/orderModel/ExchangeOrder';
import { TradeUtils } from '@/lib/trade/TradeUtils';
import { ExchangeID } from '@/lib/trade/wireExchangeIds';
import { type Sandbox, startSandbox } from '../sandbox/server';
import { command } from '../sandbox/testClient';
import { type SandboxUser, useSandbox } from './sandboxApp';

const GRID = { base: 'BTC', quote: 'USDT', top: '66000', bottom: '54000', row: 13, grid_type: 'arithmetic' } as const;
const api = createTradeAPI({ market: ExchangeID.VURUDUZ2, cloudKeyId: '' });

let sandbox: Sandbox;
let user: SandboxUser;
beforeAll(async () => {
  sandbox = await startSandbox({ port: 0, quiet: true });
  user = await useSandbox(sandbox, { USDT: '100000' });
});
afterAll(() => sandbox.close());

const answer = <T>(call: Observable<T>): Promise<T> => firstValueFrom(call);
/**
 * Sets the price of BTC. It also decides what a bot in ETH/BTC is worth in dollars.
 */
const hold = (price: number) => command(sandbox, 'prices', { symbol: 'BTC/USDT', price: String(price) });
const wait = () => command(sandbox, 'clock', { advanceMs: 5000 });

/** The app values a bot by its record and the price, the exchange by the coins in the bot's account. */
it.each([
  ['grid_v4', 'TO_USDT'],
  ['grid_v5', 'TO_QUOTE'],
] as const)("a %s bot's profit is what its coins are worth, closed with %s too", async (type, close_sell_model) => {
  await hold(60000);
  const sums = { base_total_investment: '0', quote_total_investment: '5000', earn_coin: 'USDT', trend: 'long' };
  const { orderId } = await answer(api.createOrderObservable({ orderType: type, bot: { ...GRID, ...sums, type } }));
  await wait();

  // Gathers the profit at each comparison, for the check at the end that they weren't all the
  // same.
  const profits: number[] = [];
  // Without a price the record is taken as it stands, which is how a closed bot is read. A running
  // one needs the price that was set last.
  const compare = async (price?: number) => {
    const { gridOrder } = await answer(api.getQueryGridBasicInfoObservable(orderId, type));
    const order = TradeUtils.calcGridOrderProfit(gridOrder as OrderOf<'gridV4' | 'gridV5'>, price);
    const { totalCost, totalProfit, gridProfit, unRealizedProfit } = TradeUtils.getInnerOrder(order);
    // The last point of the chart is the current state: what was put in, what it is worth now and
    // the part earned by the grid.
    const chart = (await answer(api.queryGridProBalanceSequence(type, orderId))).sequence.at(-1);
    const invested = new SafeDecimal(chart?.investment);
    const gained = new SafeDecimal(chart?.balance).sub(invested);
    // In the order of the app's four figures. What the grid hasn't earned itself is the unrealized
    // part: with 50 gained and 30 of it by the grid, 20 remain.
    const expected = [invested, gained, new SafeDecimal(chart?.gridProfit), gained.sub(chart?.gridProfit)];
    // Prices in the record are rounded.
    const shown = [totalCost, totalProfit, gridProfit, unRealizedProfit].map((figure) => figure.toFixed(8));
    expect(shown).toEqual(expected.map((sum) => sum.toFixed(8)));
    profits.push(totalProfit);
  };
  await compare(60000);
  // The lines are 1000 apart, so the way down to 57900 passes 59000 and 58000, and the way up
  // passes them again. The order matters, as each price fills orders that the one before has
  // placed.
  for (const price of [57900, 61100, 58200, 62300]) await hold(price);
  await answer(api.setGridCloseSellModel({ orderId, orderType: type, close_sell_model: 'TO_USDT' }));
  await compare(62300);
  // A line is added at either end, so 14 steps of 1000 replace 12. The added 1000 must raise the
  // investment and not look like profit.
  const params = { top: '67000', bottom: '53000', row: '15', quote_invest: '1000', type: 'adjust_params' };
  await answer(api.gridV4AdjustParams({ orderId, orderType: type, params }));
  await wait();
  await compare(62300);
  await answer(api.cancelStrategyOrder(orderId, type, { close_sell_model }));
  await wait();
  await compare();
  // Four comparisons must have seen four different profits. Otherwise they could agree merely
  // because nothing had happened.
  expect(new Set(profits).size).toBe(4);
});

it.each([
  ['of their own', false],
  ["that copies somebody's", true],
])("the day's figures tell what a bot %s has lost in dollars, as its card does", async (_, isCopy) => {
  await hold(60000);
  const original = { symbol: 'ETH/BTC', days: 0, ratio: '0.2' };
  // A copied bot needs an original, which is made first so that its id can be named in copy_from.
  // The ratio of 0.2 is the share of withdrawn profit that a copy gives away.
  const ids = isCopy ? (await command(sandbox, 'copyBots', { bots: [original] })).ids : [];
  const params = { quote_total_investment: '0.5', ...(isCopy && { copy_type: 'copy_trade', copy_from: ids[0] }) };
  const wish = { account: user.email, running: 1, days: 2, symbols: ['ETH/BTC'], params };
  await command(sandbox, 'deposits', { account: user.email, balances: { BTC: '1' } });
  const { running } = await command(sandbox, 'bots', wish);
  const [orderId] = running;
  // From 60000 to 39000 the dollar value of BTC falls by 35%. The bot counts in BTC and may have
  // gained there, so the loss has to come from the conversion to dollars.
  await hold(39000);
  const readCard = async () => {
    const { gridOrder } = await answer(api.getQueryGridBasicInfoObservable(orderId, 'grid_v4'));
    const order = gridOrder as OrderOf<'gridV4'>;
    // A missing price becomes NaN, which fails the comparisons instead of passing as 0.
    const price = (await answer(api.queryTickerByRest('ETH', 'BTC')))?.latest ?? Number.NaN;
    const valued = TradeUtils.calcGridOrderProfit(order, price);
    return { grid: valued.exchangeGridV4Order, dollars: dollarResult(valued, price, 39000).profit.toNumber() };
  };
  const readDay = async () =>
    (await answer(api.queryCurrentDayProfitAndLoss())).botAssets.find(({ qvOrderId }) => qvOrderId === orderId);

  const { grid, dollars } = await readCard();
  // The cost is in BTC. It is turned into dollars at the price of BTC when the bot was opened, not
  // at today's.
  const invested = grid.totalCost * grid.openQuotePrice;
  expect(dollars).toBeLessThan(-0.3 * invested);
  const day = await readDay();
  // The day's figures are rounded to cents, so two digits are compared.
  expect([day?.historyProfit, day?.investment]).toEqual([expect.closeTo(dollars, 2), expect.closeTo(invested, 2)]);
  expect(day?.profitToday).toBeLessThan(-0.3 * invested);

  // Coins that go to the owner's balance aren't a loss, and those that come from there have lost nothing yet.
  const amount = 0.1 * grid.gridProfit;
  const profit = { type: 'profit', direction: 'out', amount: amount.toFixed(8), coin: 'BTC' } as const;
  await answer(api.transferProfit('grid_v4', orderId, profit));
  // Taking out 0.001 BTC would cost a copy 0.2 * 0.001 * 39000 = 7.8 dollars, while a bot of one's
  // own loses nothing by it.
  const shared = isCopy ? 0.2 * amount * 39000 : 0;
  const more = { type: 'investment', direction: 'in', amount: '0.5', coin: 'BTC' } as const;
  await answer(api.transferProfit('grid_v4', orderId, more));
  const after = await readCard();
  // The 0.5 BTC put in count at 39000, the price at which they came. So they change the investment
  // but not the result, and just the share given away is missing.
  expect(after.dollars).toBeCloseTo(dollars - shared, 1);
  const later = await readDay();
  expect(later?.historyProfit).toBeCloseTo(after.dollars, 2);
  // The same amount is missing from today's profit, as it was given away today.
  expect(later?.profitToday).toBeCloseTo((day?.profitToday ?? 0) - shared, 1);
});

it.each([
  'grid',
  'grid_pro',
  'grid_classic',
  'grid_v3',
  'short_grid',
  'ig',
  'leverage_grid',
  'short_leverage_grid',
  'loan_grid',
] as const)('a %s bot has earned what its history tells, running and closed', async (type) => {
  const wish = { account: user.email, type, running: 1, closed: 1, symbols: ['SOL/USDT'] };
  const { running, closed } = await command(sandbox, 'bots', wish);
  // The price is fixed before the records are read, and the same 150 goes into the app's
  // calculation.
  await command(sandbox, 'prices', { symbol: 'SOL/USDT', price: '150' });
  for (const orderId of [...running, ...closed]) {
    const { gridOrder } = await answer(api.getQueryGridBasicInfoObservable(orderId, type));
    const order = TradeUtils.calcGridOrderProfit(gridOrder as OrderOf<'gridPro'>, 150);
    // The types name their figures differently: some have gridProfit and others profit, so both
    // are optional here and the comparison takes the one that exists.
    const inner = TradeUtils.getInnerOrder(order) as Record<'totalProfit' | 'totalInvest', number> &
      Partial<Record<'gridProfit' | 'profit', number>>;
    const chart = (await answer(api.queryGridProBalanceSequence(type, orderId))).sequence.at(-1);
    const invested = Number(chart?.investment);
    const gained = Number(chart?.balance) - invested;
    // On some days a bot has earned next to nothing, less than amounts are rounded by.
    expect((inner.totalProfit - gained) / invested).toBeCloseTo(0, 5);
    // The investment is counted without borrowed coins.
    expect(inner.totalInvest / invested).toBeCloseTo(1, 2);
    // Grids that earn the base coin count fees at the prices of their days.
    expect((inner.gridProfit ?? inner.profit ?? 0) / Number(chart?.gridProfit)).toBeCloseTo(1, 1);
  }
});
