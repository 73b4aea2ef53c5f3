import { LogLevel } from '@/lib/common/dependency';
import { installTestDependency } from '@/lib/common/testing';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import { changedBot, SERVER_BOTS, serverBot } from '../fixtures';
import { ExchangeOrderType } from '../wireOrderTypes';
import { convertToExchangeOrder } from './convertToExchangeOrder';
import type { ExchangeOrder, OrderOf } from './ExchangeOrder';
import { achievePropertyExchangeOrder, getInnerOrder } from './innerOrder';

/**
 * Gives undefined both when the record can't be converted and when its type has no figures of its
 * own.
 */
const innerOf = (record: object): object | undefined => {
  const order = convertToExchangeOrder(record);
  return order && getInnerOrder(order);
};

describe('what every bot tells of itself', () => {
  it('takes the common fields from the record and keeps it whole', () => {
    // The inner data and the outer record carry different statuses on purpose, so the test can
    // tell which of them reaches which field.
    const record = serverBot(
      'grid_v4',
      { reason_by: 'profit_stop', status: 'close_position' },
      { base: 'BTC3P', status: 'canceling', close_time: '1700000009000', copy_type: 'follow', copy_from: 'b-9' },
    );
    // `state` and `isRunning` follow the outer status: a bot that is "canceling" still runs, even
    // with a close time. The status inside the data shows up as `innerStatus` alone. Times sent as
    // text come out as numbers, and BTC3P is displayed as BTC3L.
    expect(convertToExchangeOrder(record)).toMatchObject({
      id: 'grid_v4-1',
      userId: 7,
      orderType: 'grid_v4',
      symbol: 'BTC3P/USDT',
      baseDisplay: 'BTC3L',
      isLeverage: true,
      timestamp: 1700000000000,
      closeTimestamp: 1700000009000,
      state: 'canceling',
      isRunning: true,
      externalStatus: 'canceling',
      innerStatus: 'close_position',
      msg: 'profit_stop',
      note: undefined,
      copyType: 'follow',
      copyFrom: 'b-9',
      originOrderData: record,
    });
  });

  // The status is the same in both rows, so the close time makes the difference: without it the
  // order is still submitted, with it the order counts as filled and no longer runs.
  it.each([
    [{}, { state: 'submitted', isRunning: true }],
    [{ close_time: '1700000009000' }, { state: 'filled', isRunning: false }],
  ])('can be canceled while a part of it waits to be filled: %j', (more, expected) => {
    const record = serverBot('stop_limit_pro', { filled_amount: '1' }, { status: 'partial_filled', ...more });
    expect(convertToExchangeOrder(record)).toMatchObject(expected);
  });
});

describe('figures of a kind', () => {
  const { grid, ig, gridV3, gridV4, gridV5, gridV4Futures, cm_fsa, fsa, martingale, SR, SC } = SERVER_BOTS;
  // Despite the name, this sets a trigger that hasn't fired. A case adds `trigger_time` to make it
  // fire.
  const triggered = { condition: '50000', condition_direction: '-1' };
  // The price "0" is the point here: the rebalance cases expect it to be a trigger, the martingale
  // case expects that it isn't.
  const coinTrigger = { base: 'BTC', condition: '0', condition_direction: '1' };
  // The steps are JSON inside a text, the form that the custom scale has to parse.
  const mtgCoin = { base: 'BTC', price_scale_type: 'custom', price_scale_param: '{"data":[{"price_scale":0.01}]}' };

  // Each row holds a title, a record and the figures expected from it. The infinity grid rows show
  // how the trigger price enters the cost: 900 with the trigger 50000, but 1000 with "0", which
  // falls back to the start price. The closed V3 grid still costs 900 although it never started,
  // so the cost depends on the trigger being set, not on it having fired.
  it.each<[string, object, object]>([
    ['first grid', grid, { totalInvest: 1000, high: 70000, userDefineFeeRate: null, closedPrice: undefined }],
    [
      'infinity grid started by its price',
      changedBot(ig, triggered),
      { totalInvest: 900, isConditionAndNotTriggered: true, conditionTriggered: false },
    ],
    [
      'infinity grid after its trigger',
      changedBot(ig, { ...triggered, trigger_time: 5 }),
      { isConditionAndNotTriggered: false, conditionTriggered: true },
    ],
    [
      'infinity grid with the trigger "0"',
      changedBot(ig, { condition: '0', condition_direction: '1' }),
      { totalInvest: 1000, isConditionAndNotTriggered: false },
    ],
    [
      'closed grid that was never triggered',
      changedBot(gridV3, triggered, { status: 'canceled' }),
      { totalCost: 900, isConditionAndNotTriggered: false },
    ],
    [
      'grid whose range follows the price',
      changedBot(gridV3, { moving_trailing_up_param: '0.01' }),
      { movingOpened: true },
    ],
    ['grid with a fixed range', changedBot(gridV3, { moving_trailing_up_param: '0.00' }), { movingOpened: false }],
    ['V4 that keeps its coins', gridV4, { close_sell_model: 'NOT_SELL', close_sell_model_loss_stop: 'TO_QUOTE' }],
    [
      'V4 that converts its coins',
      changedBot(gridV4, { convert_into_earn_coin: true }),
      { close_sell_model: 'TO_QUOTE' },
    ],
    ['V5', gridV5, { loss_stop_type: 'price', stop: undefined }],
    [
      'futures grid: added margin is no investment',
      gridV4Futures,
      { totalCost: 500, extra_margin: '10', position: '0.02' },
    ],
    ['arbitrage at work', cm_fsa, { openInvestment: 600.9, closePriceDiffLimit: -0.002, settlementCoin: 'USDT' }],
    ['arbitrage settled in its coin', changedBot(cm_fsa, { settlement_coin: 'BTC' }), { settlementCoin: 'BTC' }],
    ['arbitrage with a margin of its own', changedBot(fsa, { leverage: '2' }), { openInvestment: 901.4 }],
    [
      'arbitrage whose contracts are dear',
      changedBot(fsa, { leverage: '2', investment: '900' }),
      { openInvestment: 900 },
    ],
    ['closed arbitrage', changedBot(fsa, { leverage: '2' }, { status: 'canceled' }), { openInvestment: 600.9 }],
    [
      'arbitrage in USDT',
      fsa,
      { annualizedReturn_1day: 43.8, annualizedReturn_7days: 21.9, annualizedReturn_30days: 32.85 },
    ],
    [
      'rebalance bot: "0" is a trigger',
      changedBot(SR, { portfolio: [coinTrigger] }),
      { isCondition: true, isConditionAndNotTriggered: true },
    ],
    [
      'rebalance bot after a trigger',
      changedBot(SR, { portfolio: [coinTrigger, { ...coinTrigger, trigger_time: 9 }] }),
      { conditionTriggered: true, triggerTime: 9, isConditionAndNotTriggered: false },
    ],
    [
      'martingale: "0" is no trigger',
      changedBot(martingale, { portfolio: [coinTrigger] }),
      { isCondition: false, triggerTime: 0, stopLossType: undefined },
    ],
    [
      'martingale with steps by hand',
      changedBot(martingale, { portfolio: [mtgCoin] }),
      {
        coins: [
          expect.objectContaining({ priceScaleParam: { data: [{ price_scale: 0.01 }] }, stopScalingPrice: undefined }),
        ],
      },
    ],
    [
      'martingale with a stop-loss',
      changedBot(martingale, { unrealized_stop_loss_percentage: '-0.2' }),
      { stopLossType: 'baseUnrealizedProfit', unrealizedStopLossPercent: -0.2 },
    ],
    ['smart copy of a futures signal', SC, { dynamicMargin: 100 }],
    ['smart copy with coins', changedBot(SC, { trade_type: 'spot' }), { dynamicMargin: undefined }],
  ])('%s', (_kind, record, figures) => {
    // Compares just the fields that the row lists, so a new field in a converter breaks none of
    // these rows.
    expect(innerOf(record)).toMatchObject(figures);
  });

  it('a hedge grid takes its pair and its state from its halves', () => {
    // Shared by both halves, so that the status is the one thing in which long and short differ.
    const half = {
      base: 'ETH',
      quote: 'USDT',
      status: 'open',
      trx_24h: '2',
      quote_investment: '500',
      margin_balance: '490',
      extra_margin: '10',
      base_amount: '2',
      position_open_price: '3000',
    };
    // The outer base is null, which leaves the halves as the source of the pair's name.
    const record = serverBot(
      'future_hedge_grid',
      { long: { ...half, status: 'canceled' }, short: half },
      { base: null },
    );
    // One open half keeps the whole bot running, and the trades add up: 2 + 2 = 4. The cost stays
    // 500 despite the extra margin of 10. The average open price is 3010 while
    // `position_open_price` is 3000, so the one must not simply be copied from the other.
    expect(convertToExchangeOrder(record)).toMatchObject({
      symbol: 'ETH/USDT',
      baseDisplay: 'ETH',
      exchangeGridV4FuturesHedgeGridOrder: {
        isRunning: true,
        trx_24h: 4,
        long: { isRunning: false, state: 'canceled' },
        short: { isRunning: true, avgOpenPrice: 3010, totalCost: 500 },
      },
    });
    // Without its halves there is no pair to name, and the result is undefined instead of a
    // half-filled order.
    expect(convertToExchangeOrder({ ...record, qv_order_data: {} })).toBeUndefined();
  });
});

describe('records as they may come', () => {
  // One mock serves the whole block, so its calls must be cleared before each test. Otherwise the
  // counts below would include calls from earlier tests.
  const log = jest.fn();
  beforeEach(() => {
    log.mockClear();
    installTestDependency({ log });
  });

  // The hedge grid is left out because it has no order at all without its halves, as the test
  // above shows.
  const kinds = Object.values(SERVER_BOTS).filter((bot) => bot.qv_order_type !== 'future_hedge_grid');

  // The proxies answer any field that a converter may ask for, so a newly read field is covered
  // without touching the test. The portfolio gets the text "none" to check that something other
  // than a list does no harm.
  it.each([
    ['without data', undefined],
    ['with null data', null],
    ['with fields of nonsense', new Proxy({}, { get: (_target, field) => (field === 'portfolio' ? 'none' : 'None') })],
    ['with null fields', new Proxy({}, { get: () => null })],
  ])('every kind converts %s', (_state, qv_order_data) => {
    for (const { qv_order_type } of kinds) {
      // The record has no status and no time, and the expected defaults are "canceled" and 0. The
      // unknown `new_field` stands for additions by the server, which mustn't disturb the
      // conversion.
      const order = convertToExchangeOrder({ qv_order_id: 'x', qv_order_type, qv_order_data, new_field: 1 });
      expect(order).toMatchObject({ orderType: qv_order_type, state: 'canceled', timestamp: 0 });
    }
    // Conversion errors end up in the log, so silence shows that the defaults came from normal
    // reading.
    expect(log).not.toHaveBeenCalled();
  });

  it('a broken record is left out and logged, the others stay', () => {
    // `{time:` isn't valid JSON, so parsing the coin's signal throws inside the martingale
    // converter.
    const broken = serverBot('martingale', { portfolio: [{ base: 'BTC', signal_param: '{time:' }] });
    // The arrow function matters: `convertToExchangeOrder` takes a symbol as its second argument,
    // and `map` would pass the index there.
    const orders = [SERVER_BOTS.grid, broken, SERVER_BOTS.SR].map((record) => convertToExchangeOrder(record));
    expect(orders.map((order) => order?.orderType)).toEqual(['grid', undefined, 'smart_rebalance']);
    expect(log).toHaveBeenCalledTimes(1);
    // The message has to contain the bot's id, so that the broken record can be found.
    expect(log).toHaveBeenCalledWith(LogLevel.LEVEL_ERROR, 'TradeUtils', expect.stringContaining('martingale-1'));
  });

  // The type "toString" is there because plain objects inherit a property of that name, so a
  // careless lookup in a table of types would find something.
  it.each([null, undefined, 'text', {}, { qv_order_id: '1' }, { qv_order_id: '1', qv_order_type: 'toString' }])(
    '%p has no order model',
    (record) => expect(convertToExchangeOrder(record)).toBeUndefined(),
  );
});

describe('limit and market orders', () => {
  // Half of the amount was filled before the cancel, 0.01 of 0.02, which is why the expected state
  // is "filled" rather than "canceled".
  const order = {
    id: '5',
    symbol: 'BTC/USDT',
    type: 'limit',
    side: 'buy',
    status: 'canceled',
    price: '60000',
    amount: '0.02',
    average: '59990',
    filled: '0.01',
    cost: '599.9',
    fee: { currency: 'BTC', cost: '0.00001' },
  };

  // The same order in two forms: texts with `last_trade_timestamp`, and numbers with
  // `lastTradeTimestamp`. Both must give the same result.
  it.each([
    ['as sent', { ...order, last_trade_timestamp: 9 }],
    ['as the order lists hold it', { ...order, price: 60000, filled: 0.01, lastTradeTimestamp: 9 }],
  ])('%s', (_form, record) => {
    // The fee was paid in BTC and is converted at the average price, not the limit price: 0.00001
    // × 59990 = 0.5999, where 60000 would give 0.6.
    expect(convertToExchangeOrder(record)).toMatchObject({
      symbol: 'BTC/USDT',
      base: 'BTC',
      state: 'filled',
      isRunning: false,
      lastTradeTime: 9,
      exchangeCustomOrder: {
        price: 60000,
        filled_amount: 0.01,
        filled_value: 599.9,
        avgDealPrice: 59990,
        feeInQuote: 0.5999,
      },
    });
  });

  it('takes the names of its market', () => {
    // The cast allows a symbol with just the two fields that this case needs.
    const symbol = { baseDisplay: 'Bitcoin', isLeverage: false } as SymbolRecord;
    expect(convertToExchangeOrder(order, symbol)?.baseDisplay).toBe('Bitcoin');
  });
});

describe('reaching into an order', () => {
  // Runs while Jest collects the tests, before any `beforeEach`, so an exception here would fail
  // the whole file and not a single test.
  const [market, gridPro, certificate] = [
    { id: '5', symbol: 'BTC/USDT', type: 'market' },
    SERVER_BOTS.gridPro,
    SERVER_BOTS.bitfinex_certificate,
  ].map((record) => convertToExchangeOrder(record) as ExchangeOrder);

  it('finds the figures of its kind', () => {
    // Nothing of this order has been filled, and its average price is then 0 rather than NaN.
    expect(market && getInnerOrder(market)).toMatchObject({ type: 'market', avgDealPrice: 0 });
    expect(certificate && getInnerOrder(certificate)).toBeUndefined();
  });

  it('finds a property in the order, then in its figures', () => {
    // Narrows the type for the lines below and stops the test if the fixture couldn't be
    // converted.
    if (!gridPro) throw new Error();
    expect(achievePropertyExchangeOrder(gridPro, 'id')).toBe('grid_pro-1');
    expect(achievePropertyExchangeOrder(gridPro, 'high')).toBe(70000);
    // `grid_pro` is listed in `PROPERTY_OWNERS`, so an unknown name throws. For a type outside
    // that table the same call would return undefined.
    expect(() => achievePropertyExchangeOrder(gridPro, 'rate')).toThrow('grid pro order has no rate property');
  });

  it('lets a screen read only what the type has', () => {
    const read = (order: ExchangeOrder) => {
      // @ts-expect-error Not every order is a grid.
      const missing = order.exchangeGridV4Order;
      // Comparing `orderType` narrows the union, which is what makes the grid's field readable
      // here without a cast.
      const profit = order.orderType === ExchangeOrderType.gridV4 ? order.exchangeGridV4Order.totalProfit : missing;
      return profit;
    };
    const order = convertToExchangeOrder(SERVER_BOTS.gridV4) as OrderOf<'gridV4'>;
    // @ts-expect-error A grid has no round of a martingale.
    expect(order.exchangeGridV4Order.currentRound).toBeUndefined();
    // Conversion alone leaves the profit as NaN, so this also proves that `read` reached the
    // grid's figures and didn't return `missing`.
    expect(read(order)).toBeNaN();
  });
});
