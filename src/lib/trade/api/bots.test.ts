/*
 * Checks the bot calls of the trade API against a fake server, from the request that leaves to the
 * value that comes back. A long table compares whole requests as text, so that service, path,
 * token form and body are fixed together. The tests after it feed chosen answers through
 * `answerOf` or a `TestServer` and look at the converted result, above all for empty, missing or
 * failing answers. The last group covers the questions asked before a grid is made, which also
 * depend on the list of markets. `installTrader` runs before each test, and a server must be set
 * up before the call that it answers.
 */
import { firstValueFrom, type Observable } from 'rxjs';
import { TestServer } from '@/lib/common/testing';
import { SymbolDataProvider } from '@/lib/quotation/SymbolDataProvider';
import { toSymbolList } from '@/lib/quotation/symbolData';
import { serverBot } from '../fixtures';
import type { WireBotExchangeOrder } from '../wireRecords';
import type { GridCheckParams } from './gridChecks';
import { createTradeAPI } from './TradeAPI';
import { BTC_USDT, installTrader } from './testing';

/**
 * The older calls send both fields of this key: the row for `order_count` expects them as
 * `exchange=zorvik.v2` and `key_id=key-7`.
 */
const api = createTradeAPI({ market: 'zorvik.v2', cloudKeyId: 'key-7' });

/**
 * `as const` keeps the literal types of `type` and `direction`; as plain strings they would be too
 * wide for a transfer.
 */
const PROFIT = { type: 'profit', direction: 'out', amount: '2', coin: 'USDT' } as const;

/** Answers the request that a call sends, as "METHOD service path token body". */
async function requestOf(call: () => Observable<unknown>, data: unknown = { results: [] }): Promise<string> {
  // Creating the server is enough to make it answer, so this comes before the call. The default
  // data is an empty page, which the rows of the table must be able to read; a call that needs
  // more, such as a share link, passes its own data.
  const server = new TestServer(() => ({ body: { code: 0, data } }));
  // Subscribing is what sends the request. A call that fails, or ends without a value, rejects
  // here, so a row also proves that the answer could be read.
  await firstValueFrom(call());
  // Only the first request is compared. If there is none, method and body fall back to empty
  // strings.
  const [{ method = '', data: body } = { data: '' }] = server.requests;
  // Parameters common to the requests are cut out so that rows show only what the call itself
  // adds. The optional `&` goes with them: `?client_id=…&os=android&tag=x` becomes `?tag=x`. With
  // no other parameter a bare `?` is left at the end, which the last step removes.
  const path = server
    .urlOf()
    .replace(/^https:\/\/api\//, '')
    .replace(/client_id=client&device_id=device&app_ver=1.0.0&os=android&?/, '')
    .replace(/\?$/, '');
  // Empty parts are dropped, so a GET has no body at the end and a call without a token shows
  // none. The token stays as sent, because its form differs: `Bearer access`, plain `access`, or
  // `Bearer access|spot||trader`.
  return [method.toUpperCase(), path, server.header('Authorization'), body].filter(Boolean).join(' ');
}

// Each test starts from a fresh setup; a test that needs another one, such as the one with an
// unknown market, calls `installTrader` again with its own overrides.
beforeEach(() => installTrader());

// Each type of bot has each operation at one of two services, and each service wants the token in its own form.
it.each<[string, () => Observable<unknown>]>([
  ['GET TRADE_HOST/orders/grid_v4/1/ Bearer access', () => api.getQueryGridBasicInfoObservable('1', 'grid_v4')],
  ['GET tradingBotApiHost/copy_bot/1/ Bearer access', () => api.getQueryGridBasicInfoObservable('1', 'copy_bot')],
  [
    'GET tradingBotApiHost/futures_smart_trade/1/ Bearer access|spot||trader',
    () => api.getQueryGridBasicInfoObservable('1', 'futures_smart_trade'),
  ],
  [
    'POST TRADE_HOST/orders/grid_v4/1/cancel/ Bearer access {"close_note":"bye","qv_order_id":"1"}',
    () => api.cancelStrategyOrder('1', 'grid_v4', { close_note: 'bye' }),
  ],
  [
    'POST TRADE_HOST/orders/futures_smart_trade/1/cancel/ Bearer access {"qv_order_id":"1"}',
    () => api.cancelStrategyOrder('1', 'futures_smart_trade'),
  ],
  [
    'GET tradingBotApiHost/futures_smart_trade/1/transfer_history/ Bearer access|spot||trader',
    () => api.queryTransferRecordV3({ orderType: 'futures_smart_trade', orderId: '1' }),
  ],
  [
    'GET TRADE_HOST/orders/futures_smart_trade/1/transfer/ Bearer access',
    () => api.queryTransferRecordV2({ orderType: 'futures_smart_trade', orderId: '1' }),
  ],
  [
    'POST tradingBotApiHost/grid_v5/1/cancel/ Bearer access {"convert_into_earn_coin":true,"qv_order_id":"1","close_sell_model":"TO_QUOTE"}',
    () => api.cancelStrategyOrder('1', 'grid_v5', { convert_into_earn_coin: true }),
  ],
  [
    'POST tradingBotApiHost/grid_v5/1/cancel/ Bearer access {"qv_order_id":"1","close_sell_model":"NOT_SELL"}',
    () => api.cancelStrategyOrder('1', 'grid_v5'),
  ],
  [
    'POST tradingBotApiHost/future_grid_v4/1/cancel/ Bearer access {}',
    () => api.cancelStrategyOrder('1', 'future_grid_v4'),
  ],
  ['POST TRADE_HOST/order/cancel Bearer access {"qv_order_id":"1"}', () => api.cancelStrategyOrder('1', 'twap')],
  ['POST TRADE_HOST/orders/1/note/ Bearer access {"note":"n"}', () => api.modifyBotOrderNote('1', 'n', 'grid_v4')],
  [
    'POST tradingBotApiHost/grid_v5/1/note/ Bearer access {"note":"n"}',
    () => api.modifyBotOrderNote('1', 'n', 'grid_v5'),
  ],
  [
    'POST TRADE_HOST/orders/future_grid_v4/1/note/ Bearer access {"note":"n"}',
    () => api.modifyBotOrderNote('1', 'n', 'future_grid_v4'),
  ],
  [
    'POST tradingBotApiHost/future_hedge_grid/1/note/ Bearer access {"note":"n"}',
    () => api.modifyBotOrderNote('1', 'n', 'future_hedge_grid'),
  ],
  [
    'POST tradingBotApiHost/future_hedge_grid/1/trigger_price/ Bearer access [{"type":"stop-loss","price":"9","stop_delay":30,"trend":"short"}]',
    () =>
      api.changeOrderTriggerPrices({
        orderId: '1',
        orderType: 'future_hedge_grid',
        priceType: 'stop-loss',
        triggerPrices: '9',
        stopDelay: '30',
        trend: 'short',
      }),
  ],
  [
    'POST TRADE_HOST/orders/grid_v4/1/trigger_price/ Bearer access [{"type":"stop-loss","direction":-1,"price":"9","stop_delay":"30"}]',
    () =>
      api.changeOrderTriggerPrices({
        orderId: '1',
        orderType: 'grid_v4',
        priceType: 'stop-loss',
        direction: '-1',
        triggerPrices: '9',
        stopDelay: '30',
      }),
  ],
  [
    'POST tradingBotApiHost/future_grid_v4/1/trigger_price/ Bearer access {"list":[{"type":"stop-loss","stop_high_price":"7","value":null,"limit_price":null,"limit_high_price":"8","stop_delay":30}]}',
    () =>
      api.changeOrderTriggerPrices({
        orderId: '1',
        orderType: 'future_grid_v4',
        priceType: 'stop-loss',
        triggerPrices: null,
        limitPrice: '5',
        trend: 'no_trend',
        highTriggerPrices: '7',
        limitHighPrice: '8',
        stopDelay: '30',
      }),
  ],
  [
    'POST tradingBotApiHost/grid_v5/1/adjust_params/ Bearer access {"top":"9","row":20}',
    () => api.gridV4AdjustParams({ orderId: '1', orderType: 'grid_v5', params: { top: '9', row: '20' } }),
  ],
  [
    'POST TRADE_HOST/orders/grid_v4/1/adjust_params/ Bearer access {"row":"20"}',
    () => api.gridV4AdjustParams({ orderId: '1', orderType: 'grid_v4', params: { row: '20' } }),
  ],
  [
    'POST TRADE_HOST/orders/grid_v4/1/moving_grid_option/ Bearer access {}',
    () => api.modifyGridMovingOption({ movingIndicatorType: 'ma', movingTrailingUpParam: '0.0' }, '1', 'grid_v4'),
  ],
  [
    'GET tradingBotApiHost/grid_v4/1/closed_exchange_orders/?tag=close_position Bearer access',
    () => api.queryBotExchangeCloseOrderList('1', 'grid_v4'),
  ],
  ['POST TRADE_HOST/order/take_profit access {"qv_order_id":"1"}', () => api.takeProfit('1')],
  [
    'GET TRADE_HOST/orders/enhanced_aip/1/history_chart/ access',
    () => api.queryGridProBalanceSequenceV2('enhanced_aip', '1'),
  ],
  [
    'GET TRADE_HOST/order/order_count?exchange=zorvik.v2&status=running&key_id=key-7 access',
    () => api.getMarketBotOrdersCountByStatus({ status: 'running' }),
  ],
  [
    'GET TRADE_HOST/orders/v2/?qv_order_types=grid_v4,twap&status=finished&page_token=20 Bearer access',
    () => api.queryAllBotOrdersV4({ orderTypes: ['grid_v4', 'twap'], status: 'finished', pageToken: '20' }),
  ],
  ['POST TRADE_HOST/orders/martingale/1/renew/ Bearer access {}', () => api.renewMartingale('1')],
  [
    'GET TRADE_HOST/orders/martingale/1/rounds/?page_token=20 access',
    () => api.queryMTGRoundList({ orderId: '1', pageToken: '20' }),
  ],
  [
    'POST TRADE_HOST/orders/martingale/1/stop_scaling_price/ access {"base":"BTC","stop_scaling_price_bottom":"0"}',
    () => api.configureMartingaleStopPriceRange('1', 'BTC', { stop_scaling_price_bottom: '' }),
  ],
  [
    'POST TRADE_HOST/orders/martingale/1/stop_scaling_price/ access {"base":"BTC","stop_scaling_price":"0"}',
    () => api.setMartingaleStopPrice('1', 'BTC', 'stopScalePrice'),
  ],
  [
    'POST TRADE_HOST/orders/martingale/1/update_stop_percentage/ access {"stop_loss_percentage":"-0.1","unrealized_stop_loss_percentage":null}',
    () => api.setMartingaleStopPrice('1', 'BTC', 'stopLossPercentage', '-0.1'),
  ],
  [
    'POST TRADE_HOST/orders/smart_rebalance/1/stop_percentages/ Bearer access {"loss_stop_percentage":null}',
    () => api.modifySRPriceInfo({ loss_stop_percentage: null }, '1'),
  ],
  ['GET TRADE_HOST/orders/fsa/1/incomes/?page_token=20 Bearer access', () => api.fetchOrderIncomes('1', 'fsa', '20')],
  [
    'POST TRADE_HOST/orders/grid_v4/1/transfer/ Bearer access {"type":"profit","direction":"out","amount":"2","coin":"USDT"}',
    () => api.transferProfit('grid_v4', '1', PROFIT),
  ],
  [
    'POST tradingBotApiHost/futures_smart_trade/1/transfer/ Bearer access|spot||trader {"type":"profit","direction":"out","amount":"2","coin":"USDT"}',
    () => api.transferProfit('futures_smart_trade', '1', PROFIT),
  ],
  [
    'GET tradingBotApiHost/grid_v5/1/transfer/?type=profit Bearer access',
    () => api.queryTransferRecord('grid_v5', '1', 'profit'),
  ],
  [
    'GET TRADE_HOST/orders/copy_bot/1/transfer_history/?page_token=20 Bearer access',
    () => api.queryTransferRecordV3({ orderType: 'copy_bot', orderId: '1', page_token: '20' }),
  ],
  [
    'GET TRADE_HOST/orders/copy_bot/1/transfer/ Bearer access',
    () => api.queryTransferRecordV2({ orderType: 'copy_bot', orderId: '1' }),
  ],
  [
    'POST tradingBotApiHost/copy_bot/1/transfer/ Bearer access {"type":"profit","direction":"out","amount":"2","coin":"USDT"}',
    () => api.transferProfit('copy_bot', '1', PROFIT),
  ],
  [
    'GET TRADE_HOST/orders/smart_rebalance/1/rebalance_records/?page_token=20&status=done access',
    () =>
      api.querySROrderRecords({
        orderType: 'smart_rebalance',
        orderId: '1',
        nextPageToken: '20',
        status: 'done',
        quote: 'USDT',
      }),
  ],
  [
    'POST TRADE_HOST/orders/smart_rebalance/1/rename/ access {"user_order_name":"Mine"}',
    () => api.modifySRBotName('Mine', 'smart_rebalance', '1'),
  ],
  [
    'POST TRADE_HOST/orders/smart_rebalance/1/update_rebalance_param/ access {"rebalance_enabled":false}',
    () => api.modifySRRules({ rebalance_enabled: false }, 'smart_rebalance', '1'),
  ],
  [
    'POST TRADE_HOST/orders/smart_rebalance/1/transfer/ access {"type":"allocate_out","direction":"out","coin":"_"}',
    () => api.allocateSRSmallBalance('1'),
  ],
  ['POST TRADE_HOST/orders/fsa/1/interrupt/ access {}', () => api.interruptFsaAdjustPosition('fsa', '1')],
  ['PATCH TRADE_HOST/orders/cm_fsa/1/ Bearer access {"auto_settlement":true}', () => api.patchFSAAutoSettle(true, '1')],
  [
    'GET TRADE_HOST/orders/stop_limit_pro/?key_id=7&status=running access',
    () => api.querySLProOrderList({ keyId: '7', status: 'running' }),
  ],
  [
    'POST TRADE_HOST/orders/enhanced_aip/1/adjust_param/ Bearer access {"base":"BTC","price_limit":"9"}',
    () => api.adjustEnhancedAipParams({ qv_order_id: '1', base: 'BTC', price_limit: '9' }),
  ],
])('%s', async (request, call) => {
  // The text must match exactly, so the order of keys in a body counts as well. Fields that are
  // undefined vanish from the JSON while null stays: the `future_grid_v4` row sends `limit_price`
  // as null although '5' was given, because its trigger price is null. Types count too: a
  // `stopDelay` of '30' becomes the number 30 for the futures grids but stays text for `grid_v4`.
  expect(await requestOf(call)).toBe(request);
});

// Slashes and the question mark in the id must come out encoded. Left as they are, `a/../b?c=1`
// would climb to another path and add a parameter of its own.
it('a share id from a link stays one piece of the path', async () => {
  // The id stands beside the bot's record, not in it. The call merges it into the record before
  // converting, which is why the parsed order is expected to have id '9'.
  const shared = { qv_order_id: '9', qv_order: serverBot('grid_v4', { top: '2' }) };
  // The shared bot has to be given as the answer here, since the default empty page has no
  // `qv_order` and would make the call fail with 'no data'.
  const path = await requestOf(() => api.queryOrderShare('a/../b?c=1'), shared);
  // Nothing follows the path: a share link is read without a token.
  expect(path).toBe('GET TRADE_HOST/orders/order_share/a%2F..%2Fb%3Fc%3D1');
  // The server that `requestOf` created is still in place and answers this second call with the
  // same bot.
  expect(await firstValueFrom(api.queryOrderShare('1'))).toMatchObject({
    parseOrder: { id: '9', orderType: 'grid_v4' },
  });
  // A success code with null data still has to end as an error, so that a caller never gets a
  // shared bot without a bot in it.
  new TestServer(() => ({ body: { code: 0, data: null } }));
  await expect(firstValueFrom(api.queryOrderShare('1'))).rejects.toMatchObject({ code: -1, message: 'no data' });
});

/**
 * Wraps data as a successful answer, with code 0, and repeats it for every request until another
 * server is set up. The server is returned for tests that also read what was sent.
 */
const answerOf = (data: unknown) => new TestServer(() => ({ body: { code: 0, data } }));

// The same counts can arrive in two places: `inside` goes into the bot's own data through
// `serverBot`, `beside` lies next to the record. The two sets lead to the same number of open
// orders but to different numbers of closed ones, so the second number shows which set was used.
it('counts the open and closed orders of a grid, wherever its kind keeps them', async () => {
  const counts = async (data: object) => {
    answerOf(data);
    const { openOrdersCount, closeOrdersCount } = await firstValueFrom(api.getQueryGridBasicInfoObservable('1'));
    return [openOrdersCount, closeOrdersCount];
  };
  const inside = { exchange_order_count: 10, closed_exchange_order_count: 4 };
  const beside = { exchange_open_orders_count: 6, placed_exchange_order_count: 17 };
  // Here the first count includes the closed orders: 10 in all less 4 closed leaves 6 open.
  expect(await counts(serverBot('grid', inside))).toEqual([6, 4]);
  // With both sets present, the one beside the record wins: 17 placed less 6 open makes 11 closed,
  // where the inner set would give 4.
  expect(await counts({ ...serverBot('grid_v4', inside), ...beside })).toEqual([6, 11]);
  // A copy bot reports zero for both, even when both sets of counts are there.
  expect(await counts({ ...serverBot('copy_bot', inside), ...beside })).toEqual([0, 0]);
});

// Both orders carry the status 'canceled', so the filled amount alone decides the state. Whatever
// was traded before the cancellation must not be lost from view.
it('a cancelled order of a bot counts as filled only when it has traded', async () => {
  // The filled amount doubles as the id, which keeps the two orders apart. The time is given only
  // as `last_trade_timestamp`, and `lastTradeTimestamp` is absent, so this also checks that the
  // time is taken from the former.
  const order = (filled: string): WireBotExchangeOrder => ({
    exchange_order_id: filled,
    type: 'limit',
    base: 'BTC',
    quote: 'USDT',
    status: 'canceled',
    fee_coin: 'usdt',
    filled,
    cost: filled === '0' ? '0' : '200',
    last_trade_timestamp: 7,
  });
  answerOf([order('0'), order('4')]);
  const orders = await firstValueFrom(api.queryAIPOrTWAPCustomOrdersOnce('1'));
  // The average price is cost divided by filled amount: 200 / 4 = 50. For the untraded order that
  // would be 0 / 0, and 0 is expected instead of NaN. The fee coin is expected in upper case
  // although it arrives as 'usdt'.
  expect(orders).toMatchObject([
    { state: 'canceled', exchangeCustomOrder: { avgDealPrice: 0, feeCoin: 'USDT' } },
    { state: 'filled', lastTradeTime: 7, exchangeCustomOrder: { avgDealPrice: 50 } },
  ]);
});

// These calls promise a list, so callers may loop over the result without checking it. An answer
// whose data is missing altogether must therefore become an empty array, neither undefined nor an
// error.
it.each<[string, () => Observable<unknown[]>]>([
  ['staking rewards', () => api.queryGridProBalanceSequenceV2('enhanced_aip', '1')],
  ['start signals', () => api.querySignalList('martingale', 'BTC', 'USDT')],
  ['saved settings', () => api.orderFavParamsList('martingale')],
  ['closing orders', () => api.queryBotExchangeCloseOrderList('1', 'grid_v4')],
])('an answer without data means that there are no %s', async (_, ask) => {
  answerOf(undefined);
  expect(await firstValueFrom(ask())).toEqual([]);
});

// A refusal and a breakdown mean different things here. Status 403 is read as an empty list, while
// 502 has to stay an error, so that a broken service is not mistaken for one with nothing to
// suggest.
it.each([
  ['refused', { status: 403 }, []],
  ['without an answer', { status: 502 }, 'failed'],
  ['there', { body: { code: 0, data: [{ base: 'BTC', volume: '7' }] } }, [{ base: 'BTC' }]],
])('a list of suggested pairs that is %s', async (_, answer, list) => {
  new TestServer(() => answer);
  const lists = [
    api.requireStableAIStrategyBatch(['zorvik.v2']),
    api.requireMainStreamAIStrategyBatch(['zorvik.v2']),
    api.requireAITradePairDetailWithMarket('zorvik.v2'),
  ];
  // Each failure is caught on its own and turned into a word. Otherwise the first rejection would
  // end `Promise.all`, and the other two calls could not be compared.
  const found = await Promise.all(lists.map((each) => firstValueFrom<unknown>(each).catch(() => 'failed')));
  // The three calls must treat an answer alike, hence the same expectation three times. Only the
  // named fields are compared, so the volume in the answer does not matter here.
  expect(found).toMatchObject([list, list, list]);
});

// The sum takes in plain grids only: 1.5 + 2 = 3.5, while `ig` keeps its own entry and stays out
// of it. The service's `grid` amount appears as `grid_V1`, because the name `grid` is taken by the
// sum. Empty and null amounts leave no entry at all.
it('adds up what all plain grids hold', async () => {
  answerOf({ grid: '1.5', grid_pro: '2', short_grid: '', aip: null, ig: '0.1' });
  expect(await firstValueFrom(api.getBotTypeBalance())).toEqual({
    grid: '3.5',
    grid_V1: '1.5',
    grid_pro: '2',
    ig: '0.1',
  });
});

// Rounding each third to 33.33 would add up to 99.99, so the last share takes the rest: 100 -
// 66.66 = 33.34. The second case expects the larger share first, 3 of 4 or 75, although that bot
// comes second in the answer. In the third case the total is zero, and the shares must be 0 rather
// than the result of a division by zero.
it.each([
  [
    ['1', '1', '1'],
    [33.33, 33.33, 33.34],
  ],
  [
    ['1', '3'],
    [75, 25],
  ],
  [
    ['0', '0'],
    [0, 0],
  ],
])('the shares of bots that hold %j make a whole', async (investments, shares) => {
  // The bots differ in nothing but their investment, so only that can explain the shares and their
  // order.
  const asset = (investment: string) => ({ qv_order_type: 'grid_v4', base: 'BTC', quote: 'USDT', investment });
  answerOf({ bot_assets: investments.map(asset), init_assets: '10' });
  const { botAssets, initAssets } = await firstValueFrom(api.queryCurrentDayProfitAndLoss());
  expect(botAssets.map(({ investPercent }) => investPercent)).toEqual(shares);
  // Amounts arrive as text; this one is expected as a number.
  expect(initAssets).toBe(10);
});

// SOL is marked as deleted and must not appear in the name, which leaves `BTC/ETH`. A name given
// by the owner replaces only `baseDisplay`; `base` keeps listing the coins, so code that relies on
// the coins is not affected by a renaming.
it('a portfolio is called by the coins that it still has, or as its owner calls it', async () => {
  const portfolio = [{ base: 'BTC' }, { base: 'SOL', is_deleted: true }, { base: 'ETH' }];
  const asset = (data: object) => ({ qv_order_type: 'smart_rebalance', quote: 'USDT', qv_order_data: data });
  answerOf({ bot_assets: [asset({ portfolio }), asset({ portfolio, user_order_name: 'Mine' })] });
  expect((await firstValueFrom(api.queryCurrentDayProfitAndLoss())).botAssets).toMatchObject([
    { base: 'BTC/ETH', baseDisplay: 'BTC/ETH' },
    { base: 'BTC/ETH', baseDisplay: 'Mine' },
  ]);
});

// The first record has no detail and no adjusted amount, the second has both. An amount of '0'
// must stay '0' and not turn into undefined, because it is a value that the service gave.
it('a rebalancing that had nothing to trade has no detail', async () => {
  const record = { rebalance_record_id: '7', create_time: 1, status: 'done', type: 'rebalance' };
  const detail = [{ rebalance_record_id: '7', base: 'BTC', side: 'buy', average: '90000.10' }];
  answerOf({ results: [record, { ...record, detail, adjust_investment_amount: '0' }], next_page_token: '' });
  const query = { orderType: 'smart_rebalance', orderId: '1', quote: 'USDT' } as const;
  // The empty token of the next page becomes undefined, which ends the paging. The detail came
  // without an amount and gets '0', and the average price loses its trailing zero: '90000.10'
  // becomes '90000.1'.
  expect(await firstValueFrom(api.querySROrderRecords(query))).toMatchObject({
    nextPageToken: undefined,
    records: [
      { noRecord: true, detail: [], adjustInvestmentAmount: undefined },
      { noRecord: false, detail: [{ amount: '0', averagePrice: '90000.1' }], adjustInvestmentAmount: '0' },
    ],
  });
});

it('a recurring buy is changed in something, and a coin that may move is told by its pair', async () => {
  // The error is thrown at the call itself, not delivered through the observable, which is why the
  // call is wrapped in a function. No server is needed, since nothing is sent.
  expect(() => api.adjustEnhancedAipParams({ qv_order_id: '1', base: 'BTC' })).toThrow('At least one');
  // One list has a coin and the other is null, so a single answer covers both the splitting of a
  // symbol and the empty case.
  answerOf({ spot_coins: [{ symbol: 'MBTC/USDT', state: 'enabled' }], futures_coins: null });
  // The symbol is split at the slash, so 'MBTC/USDT' gives base and quote. The display name
  // differs from the base in case, and `state` is passed on as `status`.
  expect(await firstValueFrom(api.queryCoinTransferInfo())).toEqual({
    futureCoins: [],
    spotCoins: [{ base: 'MBTC', quote: 'USDT', baseDisplay: 'mBTC', status: 'enabled' }],
  });
});

// The upper price decides: the first answer has `low` but no `high` and gives undefined, the
// second has `high` but no `low` and is accepted. Options that are not a list, here the word
// 'none', become an empty array, and the market is filled in from the call's argument.
it('a proposal without a price range is none', async () => {
  const advice = async (data: object) => {
    answerOf(data);
    return firstValueFrom(api.requireAIStrategyWithSymbol('zorvik.v2', 'BTC', 'USDT'));
  };
  expect(await advice({ low: '1', grid_count: 5 })).toBeUndefined();
  expect(await advice({ high: '9', options: 'none' })).toMatchObject({ high: '9', options: [], market: 'zorvik.v2' });
});

describe('asks before a grid is made', () => {
  // A request without volume, precision or limits. What the tests below find beyond these fields
  // in the sent body was added by the calls.
  const grid = {
    base: 'BTC',
    quote: 'USDT',
    market: 'zorvik.v2',
    got_base_amount: '0',
    got_quote_amount: '9',
    top: '9',
    bottom: '1',
    row_cnt: 5,
  };

  // The request has no `per_volume`, so the one in the sent body was worked out from the market's
  // limits and the check price. It has four decimals, in line with the amount precision of 4.
  it('with what is known of the market, and the least volume in place of an empty one', async () => {
    const server = answerOf({ need_base: '1', need_quote: '2' });
    const request = { ...grid, volume_reset: 1, check_price: '1000' };
    // The grid is expected to count as affordable although the user holds no base coin and
    // `need_base` is '1'; `realNeedBase` is 0 here.
    expect(await firstValueFrom(api.checkGridRequireBalance(request))).toMatchObject({
      enough: true,
      needBase: '1',
      needQuote: '2',
      realNeedBase: 0,
    });
    // The body was sent as JSON text, so it is parsed before it is compared.
    expect(JSON.parse(server.requests[0]?.data)).toMatchObject({
      per_volume: '0.0051',
      precision: { amount: 4, price: 2 },
      limits: BTC_USDT.limit,
    });
  });

  // The two calls differ in how they send a stop or start price of zero. A new grid passes it on
  // as it was entered, while an addition to a grid turns it into null. The second column holds
  // what is expected for '0'.
  it.each([
    ['a new grid as it is filled in', '0', (asked: GridCheckParams) => api.checkGridOrderCanCreate(asked)],
    [
      'an addition without unset prices',
      null,
      (asked: GridCheckParams) => api.queryGridMinAddPosition(asked, 'grid_v4'),
    ],
  ])('%s', async (_, zero, ask) => {
    const server = answerOf({});
    const range = { top: '9', bottom: '0', row: '5', earn_coin: 'quote' };
    // Two ways to write zero, one real price and one empty field, so that a single request covers
    // the cases side by side.
    const stops = { loss_stop: '0', condition: '0.00', profit_stop: '10', quote_total_investment: '' };
    const asked = { ...range, ...stops, qv_order_type: 'grid_v4', symbol: BTC_USDT, market: 'zorvik.v2' } as const;
    await firstValueFrom<unknown>(ask(asked));
    // `bottom` stays '0' in both cases, because zero is a real bound of the range and not an unset
    // price. The text '0' is truthy, so `zero && '0.00'` gives '0.00' for the new grid and null
    // for the addition. The empty investment becomes null in both.
    expect(JSON.parse(server.requests[0]?.data)).toMatchObject({
      bottom: '0',
      loss_stop: zero,
      condition: zero && '0.00',
      profit_stop: '10',
      quote_total_investment: null,
    });
  });

  // Without the market's limits and precision the questions cannot be filled in, so the calls must
  // hold back their requests instead of sending incomplete ones.
  it('and waits for the list of markets, which may come late', async () => {
    // Replaces the setup made before the test with one in which no market is known yet.
    installTrader({ getSymbolInfo: () => undefined });
    const server = answerOf({ need_base: '1', per_volume: '3' });
    // The answers are not awaited here: both calls wait for the list that is published further
    // down, so an await at this point would never end.
    const answers = Promise.all([
      firstValueFrom(api.checkGridRequireBalance(grid)),
      firstValueFrom(api.requireGridPervolume(grid)),
    ]);
    // Both calls have been subscribed to by now, so an empty list of requests shows that they are
    // waiting.
    expect(server.requests).toHaveLength(0);
    // Publishing the list releases both calls at once. One answer serves both, as each reads its
    // own field: `need_base` for the balance, `per_volume` for the volume.
    SymbolDataProvider.spot.list.next(toSymbolList([BTC_USDT]));
    expect(await answers).toMatchObject([{ enough: true, needBase: '1' }, '3']);
    for (const { data } of server.requests) expect(JSON.parse(data)).toMatchObject({ limits: BTC_USDT.limit });
  });

  // The question only advises the user, so silence must end in a usable answer: not enough, with
  // both needs at 0. Fake timers let the test skip the wait.
  it('and lives with a service that does not answer', async () => {
    jest.useFakeTimers();
    new TestServer(() => 'time out');
    // The call starts before the clock is moved, because its time limit begins with the
    // subscription. Two seconds must then be enough for the fallback to arrive.
    const answer = firstValueFrom(api.checkGridRequireBalance(grid));
    await jest.advanceTimersByTimeAsync(2000);
    expect(await answer).toMatchObject({ enough: false, needBase: 0, needQuote: 0 });
    jest.useRealTimers();
  });
});

// USDT in USDT is 1 by definition and needs no service. The failed request must not take that
// price away: the result has exactly one entry, and BTC, whose price is unknown, is left out
// instead of causing an error.
it('knows the price of a coin against itself, also when nobody answers', async () => {
  const pairs = [
    { base: 'USDT', quote: 'USDT', market: 'zorvik.v2' },
    { base: 'BTC', quote: 'USDT', market: 'zorvik.v2' },
  ];
  const server = new TestServer(() => ({ status: 502 }));
  expect(await firstValueFrom(api.queryTickerWithSymbolList(pairs))).toMatchObject([
    { symbol: 'USDT/USDT', latest: 1 },
  ]);
  // Only the pair of two different coins is asked for; the coin against itself never reaches the
  // service.
  expect(JSON.parse(server.requests[0]?.data).mbq).toEqual([pairs[1]]);
});
