/*
 * Takes a grid bot through its whole life by way of the app's API, against a simulated exchange,
 * and then asks for fees, market states and closed orders. The long test runs once for each of two
 * kinds of bot, in steps that build on one another: check, creation, trades, withdrawal, pause,
 * new range, stop price, note and end. The sandbox and its user are shared by the whole file, so a
 * bot left running would upset the counts in the next run.
 */
import { firstValueFrom, type Observable } from 'rxjs';
import { allStrategyBalances } from '@/core/balances/strategyBalances';
import { SymbolDataProvider } from '@/lib/quotation/SymbolDataProvider';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import { createTradeAPI } from '@/lib/trade/api/TradeAPI';
import { ExchangeID } from '@/lib/trade/wireExchangeIds';
import { type Sandbox, startSandbox } from '../sandbox/server';
import { command } from '../sandbox/testClient';
import { useSandbox } from './sandboxApp';

const PAIR = { base: 'BTC', quote: 'USDT' };
const GRID = { top: '66000', bottom: '54000', row: 13, grid_type: 'arithmetic', earn_coin: 'USDT' } as const;
const market = ExchangeID.VURUDUZ2;
const api = createTradeAPI({ market, cloudKeyId: '' });

let sandbox: Sandbox;
/**
 * Filled once before the tests, since the check of a new bot wants the full record of the pair and
 * not just its name.
 */
let symbol: SymbolRecord | undefined;
beforeAll(async () => {
  sandbox = await startSandbox({ port: 0, quiet: true });
  await useSandbox(sandbox, { USDT: '100000' });
  // The provider has to run for the search to get an answer. It is stopped as soon as the record
  // is there, so that it doesn't go on working during the tests.
  SymbolDataProvider.spot.start();
  symbol = await firstValueFrom(SymbolDataProvider.spot.find('BTC/USDT'));
  SymbolDataProvider.stop();
});
afterAll(() => sandbox.close());

const answer = <T>(call: Observable<T>): Promise<T> => firstValueFrom(call);
const hold = (price: string) => command(sandbox, 'prices', { symbol: 'BTC/USDT', price });
const wait = () => command(sandbox, 'clock', { advanceMs: 5000 });

// The two kinds have their operations at different services.
it.each(['grid_v4', 'grid_v5'] as const)(
  'a %s bot does what its owner wants, from the first check to the end',
  async (type) => {
    await hold('60000');
    // Ends the test with a clear message if the pair is unknown, and tells the compiler that the
    // record exists from here on.
    if (!symbol) throw new Error("BTC/USDT isn't traded here");
    const form = { ...GRID, qv_order_type: type, symbol, market };
    expect(await answer(api.checkGridOrderCanCreate(form))).toMatchObject({ result: true });
    // With 0.01 BTC in an order, a single purchase at 59000 takes 590 dollars. The 100 given here
    // can't be enough.
    const need = { ...PAIR, ...GRID, market, row_cnt: 13, got_base_amount: '0', got_quote_amount: '100' };
    expect(await answer(api.checkGridRequireBalance({ ...need, per_volume: '0.01' }))).toMatchObject({
      enough: false,
      needBase: expect.any(String),
      errMsg: expect.stringContaining('balance_not_enough'),
    });

    const sums = { base_total_investment: '0', quote_total_investment: '5000' };
    const request = { orderType: type, bot: { ...PAIR, ...GRID, ...sums, type, trend: 'long' } };
    const { orderId } = await answer(api.createOrderObservable(request));
    await wait();
    // On the way down the bot buys at 59000 and 58000, and on the way up it sells each of them one
    // line higher. That makes the two finished pairs that are asked for below.
    for (const price of ['57900', '61100']) await hold(price);
    const detail = await answer(api.getQueryGridBasicInfoObservable(orderId, type));
    // Of the 13 lines one has no order at any time, so 12 are open. The list of orders must give
    // the same number.
    expect(detail).toMatchObject({ gridOrder: { id: orderId, orderType: type, isRunning: true }, openOrdersCount: 12 });
    expect(await answer(api.getQueryGridOpenOrdersObservable(orderId, type))).toHaveLength(12);
    const pairs = await answer(
      api.queryGridPairedCloseOrderListV2({ orderId, orderType: type, only_paired: true, limit: 2 }),
    );
    expect(pairs.pairedOrderList).toEqual(
      Array(2).fill(expect.objectContaining({ buyOrder: expect.anything(), sellOrder: expect.anything() })),
    );
    expect((await answer(api.queryGridProBalanceSequence(type, orderId))).sequence.length).toBeGreaterThan(0);
    // Exactly one, also in the second run: the first run has closed its bot.
    expect(await answer(api.getMarketBotOrdersCountByStatus({ status: 'running' }))).toBe(1);
    expect(await answer(allStrategyBalances())).toMatchObject({
      balances: [{ strategyId: orderId }],
      isComplete: true,
    });

    // The profit from the two pairs can be released now. The answer names the coin for it, and the
    // withdrawal uses the same one.
    const [releasable] = await answer(api.getAllReleaseProfit());
    expect(releasable).toMatchObject({ orderId, orderType: type, withdrawCurrency: 'USDT' });
    const profit = { type: 'profit', direction: 'out', amount: '0.5', coin: 'USDT' } as const;
    const { transfer_id } = (await answer(api.transferProfit(type, orderId, profit))) ?? {};
    // The transfer is accepted at once but is done later. Without the wait its record might not
    // say success yet.
    await wait();
    expect(await answer(api.queryTransferRecord(type, orderId))).toMatchObject([
      { transfer_id, status: 'success', amount: '0.5' },
    ]);
    // As the single bot, it makes up the whole 100 percent of the investment.
    expect(await answer(api.queryCurrentDayProfitAndLoss())).toMatchObject({
      botAssets: [{ qvOrderId: orderId, investPercent: 100 }],
    });

    await answer(api.setGridPause(orderId, type));
    // The pause has to take effect before the bot is resumed, and it has to be running again
    // before its range is changed.
    await wait();
    await answer(api.setGridResume(orderId, type));
    await wait();
    // One line more at each end keeps the step: 14000 / 14 = 1000.
    const params = { top: '67000', bottom: '53000', row: '15', quote_invest: '1000', type: 'adjust_params' };
    await answer(api.gridV4AdjustParams({ orderId, orderType: type, params }));
    await wait();
    // The stop price lies below the new bottom of 53000, so it is set after the range has changed.
    const stop = { orderId, orderType: type, priceType: 'stop-loss', direction: '-1', triggerPrices: '50000' };
    expect(await answer(api.changeOrderTriggerPrices(stop))).toMatchObject([{ type: 'stop-loss', price: '50000' }]);
    await answer(api.modifyBotOrderNote(orderId, 'for later', type));
    // Note and new range are read back from the list of all bots, which shows that both changes
    // have reached the same record. The row was sent as text and comes back as a number.
    expect((await answer(api.queryAllBotOrdersV4({ status: 'running' }))).orders).toMatchObject([
      { note: 'for later', originOrderData: { qv_order_data: { top: '67000', row: 15 } } },
    ]);

    expect(await answer(api.cancelStrategyOrder(orderId, type, { close_sell_model: 'TO_QUOTE' }))).toBe(orderId);
    await wait();
    // The coins left at the end are sold in a single order, which must be filled and not merely
    // placed.
    expect(await answer(api.queryBotExchangeCloseOrderList(orderId, type))).toMatchObject([{ state: 'filled' }]);
    // Leaves nothing running, which the next run relies on when it counts one bot.
    expect(await answer(api.getMarketBotOrdersCountByStatus({ status: 'running' }))).toBe(0);
  },
);

it('fees, advice and the state of markets are known', async () => {
  expect(await answer(api.queryZorvikFeeRate('BTC', 'USDT'))).toEqual({
    makerFeeRate: '0.0005',
    takerFeeRate: '0.001',
  });
  expect(await answer(api.querySymbolStatus(PAIR))).toEqual({ ...PAIR, baseDisplay: 'BTC', status: 0 });
  // The list has a single entry, with status 1. BTC, whose status is 0, isn't in it.
  expect(await answer(api.querySymbolsStatus())).toEqual([expect.objectContaining({ base: 'ENJ', status: 1 })]);
  expect(await answer(api.requireAIStrategyWithSymbol(market, 'BTC', 'USDT'))).toMatchObject({ market, base: 'BTC' });
  expect((await answer(api.requireTopGridAIStrategyBatch([market]))).length).toBeGreaterThan(5);
});

it('closed orders tell what the price has done since', async () => {
  await hold('60000');
  // Bought at 60000, this order is the reference for the change of price below.
  await answer(api.createOrderObservable({ marketParam: { ...PAIR, type: 'market', side: 'buy', spending: '150' } }));
  // At 50000 the limit lies well below the price, so the order stays open until it is canceled and
  // never buys anything.
  const limit = { ...PAIR, type: 'limit', side: 'buy', price: '50000', amount: '0.01' } as const;
  const { orderId } = await answer(api.createOrderObservable({ customParam: limit }));
  await answer(api.cancelCustomOrder({ id: orderId, symbol: 'BTC/USDT' }));
  // The change is counted from the price of the purchase: (66000 - 60000) / 60000 = 0.10.
  await hold('66000');
  const closed = await answer(api.queryCustomOrders({ ...PAIR, includeStrategy: false }, false));
  // The newest comes first. The canceled order has bought nothing, so there is no price to count
  // from and its change is undefined rather than 0.
  expect(closed.map(({ exchangeCustomOrder: { priceChange } }) => priceChange?.toFixed(2))).toEqual([
    undefined,
    '0.10',
  ]);
});
