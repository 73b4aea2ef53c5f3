/*
 * Runs the trade API against a sandbox exchange and checks what owners can set on their grid bots,
 * the bot parameters they save, shared bots, and the advice and limits offered for other kinds of
 * bot. All tests share one sandbox, its clock and one user who begins with 100000 USDT, so a bot
 * created in one test is still there in the next. Tests that depend on the price hold it first,
 * then move the clock so that the exchange can act. `start` creates a grid and gives it that time,
 * and `read` fetches it again with its calculated figures.
 */
import { firstValueFrom, type Observable } from 'rxjs';
import { SymbolDataProvider } from '@/lib/quotation/SymbolDataProvider';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import { futureApi } from '@/lib/trade/api/futureApi';
import { createTradeAPI } from '@/lib/trade/api/TradeAPI';
import type { OrderOf } from '@/lib/trade/orderModel/ExchangeOrder';
import { TradeUtils } from '@/lib/trade/TradeUtils';
import { OrderParamsFavType } from '@/lib/trade/wireBotSettings';
import { ExchangeID } from '@/lib/trade/wireExchangeIds';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { type Sandbox, startSandbox } from '../sandbox/server';
import { command } from '../sandbox/testClient';
import { passDay, useSandbox } from './sandboxApp';

const PAIR = { base: 'BTC', quote: 'USDT' };
/**
 * Kept apart from the pair because the form of `checkGridOrderCanCreate` takes the range alone and
 * gets the pair as a symbol record.
 */
const RANGE = { top: '66000', bottom: '54000', row: 13, grid_type: 'arithmetic' } as const;
const GRID = { ...PAIR, ...RANGE, base_total_investment: '0', earn_coin: 'USDT', trend: 'long' } as const;
const type = ExchangeOrderType.gridV5;
const market = ExchangeID.VURUDUZ2;
const api = createTradeAPI({ market, cloudKeyId: '' });

let sandbox: Sandbox;
let symbol: SymbolRecord;
beforeAll(async () => {
  sandbox = await startSandbox({ port: 0, quiet: true });
  await useSandbox(sandbox, { USDT: '100000' });
  // The record is needed once, for the form of the second test, so the provider runs just until
  // its first value has come.
  SymbolDataProvider.spot.start();
  const found = await firstValueFrom(SymbolDataProvider.spot.find('BTC/USDT'));
  SymbolDataProvider.stop();
  if (!found) throw new Error("BTC/USDT isn't traded here");
  symbol = found;
});
afterAll(() => sandbox.close());

const answer = <T>(call: Observable<T>): Promise<T> => firstValueFrom(call);
const hold = (price: string) => command(sandbox, 'prices', { symbol: 'BTC/USDT', price });
const wait = () => command(sandbox, 'clock', { advanceMs: 5000 });

/**
 * `more` can replace the defaults of GRID, but not the investment or the type, which are spread in
 * after it. The id is returned after the clock has gone on by 5 seconds, so a grid without a
 * trigger can already be running.
 */
async function start(quote_total_investment: string, more: object = {}): Promise<string> {
  const bot = { ...GRID, ...more, quote_total_investment, type };
  const { orderId } = await answer(api.createOrderObservable({ orderType: type, bot }));
  await wait();
  return orderId;
}

/**
 * The figures are calculated with 58200, the price that the first test holds last, whatever price
 * the sandbox has at the moment. Both readings of that test therefore differ through the
 * reinvestment and not through the price.
 */
async function read(orderId: string) {
  const { gridOrder } = await answer(api.getQueryGridBasicInfoObservable(orderId, type));
  const order = gridOrder as OrderOf<'gridV5'>;
  return { order, figures: TradeUtils.getInnerOrder(TradeUtils.calcGridOrderProfit(order, 58200)) };
}

it('lets a grid work with what it has earned, day by day', async () => {
  await hold('60000');
  const orderId = await start('5000');
  // From 60000 the price falls by 2100, rises by 3200 and falls by 2900, all inside the range of
  // 54000 to 66000. The grid can thus buy low and sell higher, and the check below makes sure that
  // there is something to reinvest.
  for (const price of ['57900', '61100', '58200']) await hold(price);
  const { figures: before } = await read(orderId);
  expect(before.gridProfit).toBeGreaterThan(0);
  // Switched on only after the first reading, so that `before.gridProfit` is the very sum that the
  // list of reinvestments has to show a day later.
  await answer(api.switchProfitAutoReinvest({ orderId, orderType: type, profit_auto_reinvest: true }));
  await passDay(sandbox);
  await wait();

  const { figures: after, order } = await read(orderId);
  const { results } = await answer(api.queryGridReinvestList({ orderId, orderType: type }));
  expect(results).toEqual([expect.objectContaining({ amount: String(before.gridProfit), coin: 'USDT' })]);
  expect(order.isRunning).toBe(true);
  // The profit moves from `gridProfit` to `profit_reinvest` while the cost stays: earnings put
  // back to work don't count as a new investment by the owner.
  expect(after).toMatchObject({
    totalCost: before.totalCost,
    gridProfit: 0,
    profit_reinvest: String(before.gridProfit),
  });
  // The new orders cost a fee at most.
  expect(Math.abs(after.totalProfit - before.totalProfit)).toBeLessThan(1);
  // A larger amount at the same cost shows that the earnings have really gone into the orders.
  expect(Number(after.amount)).toBeGreaterThan(Number(before.amount));
});

it('gives a grid that could not begin another chance', async () => {
  await hold('53000');
  // The price is held at 53000, below this condition, so the grid waits when it is created and can
  // meet its trigger at a price that the test chooses.
  const trigger = { condition: '54000', condition_direction: 1 };
  const form = { ...RANGE, ...trigger, earn_coin: 'USDT', qv_order_type: type, symbol, market };
  const { min_quote_investment: least } = await answer(api.checkGridOrderCanCreate(form));
  const orderId = await start(String(least), trigger);
  // Far above the trigger the least investment buys too little.
  await hold('66000');
  await wait();
  expect((await read(orderId)).order).toMatchObject({ isRunning: false });

  // The price has to be back below the trigger before the recovery, so that the grid waits for
  // 54000 again and doesn't begin at 66000, where its investment is too small.
  await hold('53000');
  expect(await answer(api.recoverGridOrder(orderId))).toBe(true);
  // The first call has already put the grid back to waiting, so there is nothing left to recover.
  // That is answered with false and not with an error.
  expect(await answer(api.recoverGridOrder(orderId))).toBe(false);
  await wait();
  await hold('54000');
  await wait();
  const { order, figures } = await read(orderId);
  expect([order.isRunning, figures.totalCost]).toEqual([true, Number(least)]);
});

it('keeps bot parameters under names that are used once', async () => {
  const { martingale, smart_martingale } = OrderParamsFavType;
  const saved = await answer(api.saveOrderFavParams(martingale, 'Calm', { safety_orders: 5 }));
  // The name alone decides, although the data differ. It is taken only within its own type, so the
  // next call can use "Calm" for the other one.
  await expect(answer(api.saveOrderFavParams(martingale, 'Calm', {}))).rejects.toMatchObject({ code: -60003 });
  await answer(api.saveOrderFavParams(smart_martingale, 'Calm', {}));
  expect(await answer(api.orderFavParamsList(martingale))).toEqual([
    expect.objectContaining({ title: 'Calm', data: { safety_orders: 5 } }),
  ]);
  await answer(api.deleteOrderFavParams(saved.favourite_id, martingale));
  expect(await answer(api.orderFavParamsList(martingale))).toEqual([]);
});

it('shows others a bot without its owner', async () => {
  const orderId = await start('5000');
  await answer(api.modifyBotOrderNote(orderId, 'only mine', type));
  const { order_share_id } = await answer(api.queryOrderShareID(orderId));
  const shared = await answer(api.queryOrderShare(order_share_id));
  expect(shared.parseOrder).toMatchObject({ id: orderId, orderType: type });
  // The whole order is searched as text, which finds a note or an id at any depth, and also the
  // names of fields.
  expect(JSON.stringify(shared.qv_order)).not.toMatch(/only mine|user_id|key_id/);
  await expect(answer(api.queryOrderShare('../orders'))).rejects.toMatchObject({ code: -1 });
});

it('advises those who start other bots', async () => {
  const advice = await answer(api.requestMTGAIStrategyWithSymbol('BTC', 'USDT'));
  // The answer for several pairs holds for each pair the same list that a request for this one
  // pair gives.
  expect(await answer(api.requestMTGMultiAIStrategyWithSymbols([PAIR]))).toEqual([{ ...PAIR, strategies: advice }]);
  const [careful] = advice;
  // With a volume scale of 2 the three safety orders weigh 1, 2 and 4, which makes 8 with the base
  // order. At 5 USDT that is 40 for a coin, 80 for both, and 84.00 with the 5% on top.
  const query = {
    exchange: market,
    base_list: ['BTC', 'ETH'],
    quote: 'USDT',
    max_active_coins: 2,
    safety_orders: 3,
    volume_scale: 2,
    max_active_safety_orders: 3,
    price_scale_type: 'percentage',
    price_scale_param: '0.01',
  };
  expect(careful).toMatchObject({ price_scale_type: 'percentage' });
  // 1 + 1 + 2 + 4 smallest orders (5 USDT) of each coin, and 5% for a price that moves.
  expect(await answer(api.queryMTGMultiMinInvest(query))).toBe('84.00');
  expect((await answer(api.querySignalList('martingale', 'BTC', 'USDT'))).length).toBeGreaterThan(1);
  // The rates are compared as numbers, and a missing entry becomes NaN, which fails the
  // comparison.
  const [most, next] = await answer(api.queryVolatilityRank({ exchange: market }));
  expect(Number(most?.volatility)).toBeGreaterThan(Number(next?.volatility));
  const only = await answer(api.querySignalList('martingale', 'BTC', 'USDT', 'rsi_7'));
  expect(only).toEqual([expect.objectContaining({ signal_type: 'rsi_7' })]);
});

it('counts the profit at the fee rate that the owner names, and offers no grid that moves', async () => {
  const orderId = await start('5000');
  expect(await answer(api.userDefineGridFeeRate(orderId, 0, '0.0004'))).toBe(true);
  // A rate out of range is answered with false and changes nothing: the figures read next still
  // have 0.0004.
  expect(await answer(api.userDefineGridFeeRate(orderId, 0, '2'))).toBe(false);
  expect((await read(orderId)).figures.userDefineFeeRate).toBe(0.0004);
  const option = (movingTrailingUpParam: string) =>
    answer(api.modifyGridMovingOption({ movingTrailingUpParam }, orderId, type));
  expect(await option('0')).toMatchObject({ movingTrailingUpParam: '0' });
  await expect(option('5')).rejects.toMatchObject({ code: -1 });
});

it('knows what infinity grids, recurring buys and contracts need', async () => {
  await hold('60000');
  const { low } = await answer(api.requireIGAIStrategy(market, 'BTC', 'USDT'));
  const grid = { ...PAIR, exchange: market, bottom: '50000', rate: '0.01', base_amount: '0', quote_amount: '2000' };
  // Of 1180 USDT, 1180 / 1.18 = 1000 is meant for the base coin. At 60000 that gives 0.016666
  // after cutting to six decimals, which costs 999.96 and leaves 180.04. The sum is measured
  // against the 2000 of `quote_amount`, so 2001 is too much.
  const check = (invest: string) => answer(api.checkIGBalanceEnough({ ...grid, invest }));
  expect(Number(low)).toBeLessThan(60000);
  // 18 steps of 1% lie between 50000 and 60000, so 1/1.18 of the sum is spent on the base coin.
  expect(await check('1180')).toMatchObject({ code: 'SUCCESS', base_allocate: '0.016666', quote_allocate: '180.04' });
  expect(await check('2001')).toMatchObject({ code: 'INSUFFICIENT_FUNDS' });
  expect(await check('1')).toMatchObject({ code: 'INSUFFICIENT_INVEST' });

  expect(await answer(api.queryAipBackTest('BTC', 'USDT', market))).toMatchObject({ days: 365 });
  expect(await answer(api.queryLeverageTradeInfo('BTC', 'USDT'))).toMatchObject({ liquidation_bar: '1.05' });
  expect(await answer(api.queryDeptAvaliable('BTC'))).toEqual({ amount: '0' });
  expect(await answer(api.requestSwapFee())).toEqual({ taker: '0.0006' });
  const funding = await answer(api.queryFutureFundingRate('BTC', 'USDT'));
  expect(funding?.time).toBeGreaterThan(Date.now());
  const levels = await answer(futureApi.requestLeverageConfigures());
  expect(levels?.leverage_levels[0]).toMatchObject({
    symbols: expect.arrayContaining(['BTC.PERP_USDT']),
    max_leverage: 20,
  });
});
