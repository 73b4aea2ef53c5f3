import { SERVER_BOTS, serverBot } from '../fixtures';
import { convertToExchangeOrder } from '../orderModel/convertToExchangeOrder';
import type { ExchangeOrder } from '../orderModel/ExchangeOrder';
import { getInnerOrder } from '../orderModel/innerOrder';
import type { WireBotRecord } from '../wireRecords';
import { calcGridOrderProfit, copyForProfit } from './calcGridOrderProfit';
import type { Ticker } from './ticker';

interface Prices {
  spot?: number;
  swap?: number;
  tickers?: Ticker[];
}

const ticker = (base: string, latest: number, exchange = 'zorvik.v2'): Ticker => ({
  exchange,
  base,
  quote: 'USDT',
  latest,
});

const BTC_AND_ETH = { tickers: [ticker('BTC', 62000), ticker('ETH', 2600)] };

function orderOf(record: object): ExchangeOrder {
  const order = convertToExchangeOrder(record);
  if (!order) throw new Error('The record has no order model');
  return order;
}

const figuresAt = (record: object, { spot, swap, tickers }: Prices) =>
  getInnerOrder(calcGridOrderProfit(orderOf(record), spot, swap, tickers));

/** A bot of the fixtures with other data or another outer state. */
const changed = (record: WireBotRecord, data: object, rest: Partial<WireBotRecord> = {}) => ({
  ...record,
  ...rest,
  qv_order_data: { ...record.qv_order_data, ...data },
});

const CLOSED = { status: 'canceled' } as const;

const inQuote = {
  latestPrice: 62000.5,
  totalProfit: 17.104,
  gridProfit: 7.1,
  unRealizedProfit: 10.004,
  totalProfitPercent: 1.7104,
  gridProfitPercent: 0.71,
  unrealizedProfitPercent: 1.0004,
};
const inBase = {
  totalCost: 0.02,
  totalProfit: 0.002,
  gridProfit: 0.00019,
  unRealizedProfit: 0.00181,
  totalProfitPercent: 10,
  gridProfitPercent: 0.95,
  unrealizedProfitPercent: 9.05,
};
const withoutWithdrawn = { totalProfit: 17.104, gridProfit: 5.1, unRealizedProfit: 12.004, gridProfitPercent: 0.51 };

describe('figures of a running bot', () => {
  const cases: [keyof typeof SERVER_BOTS, Prices, object][] = [
    ['gridPro', { spot: 62000.5 }, inQuote],
    ['gridClassic', { spot: 62000.5 }, inQuote],
    ['gridV3', { spot: 62000.5 }, inQuote],
    ['gridFuture', { spot: 62000.5 }, inQuote],
    ['gridLeverage', { spot: 62000.5 }, inQuote],
    ['gridLoan', { spot: 62000.5 }, inQuote],
    ['gridShort', { spot: 50000 }, inBase],
    ['gridLeverageShort', { spot: 50000 }, inBase],
    ['gridV4', { spot: 62000.5 }, withoutWithdrawn],
    ['gridV5', { spot: 62000.5 }, withoutWithdrawn],
    [
      'gridV4Futures',
      { spot: 62000.5 },
      {
        totalProfit: 37.31,
        gridProfit: 5.75,
        unRealizedProfit: 31.56,
        totalProfitPercent: 7.462,
        total_profit_percentage: 7.662,
        grid_profit_percentage: 1.35,
      },
    ],
    [
      'gridV4FuturesHedgeGrid',
      { spot: 62000.5 },
      {
        long: expect.objectContaining({ totalProfit: 47.31, gridProfit: 6.25 }),
        short: expect.objectContaining({ totalProfit: -37.01, gridProfit: 6.25 }),
        totalCost: 1000,
        totalProfit: 10.3,
        gridProfit: 12.5,
        unRealizedProfit: -2.2,
        totalProfitPercent: 1.03,
        gridProfitPercent: 1.25,
        unrealizedProfitPercent: -0.22,
      },
    ],
    [
      'grid',
      { spot: 62000.5 },
      {
        totalProfit: 17.104,
        gridProfit: 7.1,
        unrealizedProfit: 10.004,
        puredGridProfit: 5.9,
        puredUnrealizedProfit: 11.204,
      },
    ],
    [
      'ig',
      { spot: 62000.5 },
      { latestPrice: 62000.5, totalProfit: 17.104, profit: 7.1, profitPercent: 0.71, puredProfit: 5.9 },
    ],
    ['stopLimit', {}, { investment: 589, profit: 0.4 }],
    ['trailingStop', { spot: 62000.5 }, { latestPrice: 62000.5, investment: 599.9, profit: 20.105 }],
    ['smartTrade', { spot: 62000 }, { latestPrice: 62000, profit: 20, profitPercent: 10 / 3 }],
    ['aip', { spot: 62001 }, { latestPrice: 62001, profit: 10.005, profitPercent: 3.335 }],
    ['twap', { spot: 62001 }, { profit: 10.005 }],
    [
      'fsa',
      { spot: 62000.5, swap: 62100.3 },
      {
        unRealizedProfit: 0.002,
        accumulatedFee: -0.35,
        totalProfit: 8.652,
        gridProfitPercent: 0.9,
        totalProfitPercent: 0.8652,
      },
    ],
    [
      'cm_fsa',
      { spot: 62000, swap: 62000 },
      {
        unRealizedProfit: 1,
        profit: 18.5,
        accumulatedFee: -0.9,
        totalProfit: 18.6,
        profitPercent: 1.85,
        annualizedReturn_1day: 27.156,
        annualizedReturn_7days: 13.578,
        annualizedReturn_30days: 67.89,
      },
    ],
    [
      'reverse_fsa',
      { spot: 50000, swap: 50000 },
      {
        unRealizedProfit: -0.00002,
        profit: 0.000248,
        accumulatedFee: -0.00002,
        totalProfit: 0.000208,
        totalProfitPercent: 1.04,
      },
    ],
    [
      'SR',
      BTC_AND_ETH,
      {
        unRealizedProfit: 1016,
        totalProfit: 17.5,
        totalProfitPercent: 1.75,
        profitPercent: 1.25,
        unrealizedProfitPercent: 101.6,
      },
    ],
    [
      'martingale',
      BTC_AND_ETH,
      { totalProfit: 27.1, unRealizedProfit: 23.1, profitPercent: 0.4, totalProfitPercent: 2.71 },
    ],
    [
      'SC',
      BTC_AND_ETH,
      { totalProfit: 30, profit: 2.5, unRealizedProfit: 27.5, profitPercent: 0.5, totalProfitPercent: 6 },
    ],
    [
      'enhanced_aip',
      BTC_AND_ETH,
      { totalProfit: 46, profit: 0.002, profitPercent: 0.52, unRealizedProfit: 40.8, totalProfitPercent: 4.6 },
    ],
  ];

  it.each(cases)('%s', (kind, prices, figures) => {
    expect(figuresAt(SERVER_BOTS[kind], prices)).toMatchObject(figures);
  });

  it('covers every kind that has figures', () => {
    const without = ['SL_Pro', 'bitfinex_certificate'];
    const covered = [...cases.map(([kind]) => kind), ...without].sort();
    expect(covered).toEqual(Object.keys(SERVER_BOTS).sort());
  });
});

describe('figures in special states', () => {
  const { grid, gridV3, gridV4, gridV4Futures, gridV4FuturesHedgeGrid, trailingStop, smartTrade } = SERVER_BOTS;
  const { SR, martingale, SC, enhanced_aip, cm_fsa, reverse_fsa, aip } = SERVER_BOTS;
  const intoUsdt = { close_sell_model: 'TO_USDT' };
  const sold = { base_amount_before_sell: '0.01', quote_amount_before_sell: '500', base_sell_price: '61000' };
  const copySpot = {
    trade_type: 'spot',
    portfolio: [{ base: 'BTC', current_base_amount: '0.001', closed_price: '61000', profit: '2' }],
  };

  it.each<[string, object, Prices, object]>([
    [
      'funds not locked yet',
      changed(gridV3, { status: 'lock_currency' }),
      { spot: 62000 },
      { totalProfit: 0, unRealizedProfit: 0, gridProfit: 7.1 },
    ],
    [
      'nothing invested',
      changed(gridV3, { init_price: '0', init_quote_amount: '0' }),
      { spot: 62000 },
      { totalProfitPercent: 0, gridProfitPercent: 0, gridProfit: 7.1 },
    ],
    ['V3 closed without a price', changed(gridV3, {}, CLOSED), { spot: 62000 }, { totalProfit: 0, latestPrice: 0 }],
    ['V3 closed at a price', changed(gridV3, { closed_price: '62000.5' }, CLOSED), { spot: 1 }, inQuote],
    ['V4 closed without a price', changed(gridV4, {}, CLOSED), { spot: 62000.5 }, withoutWithdrawn],
    ['V4 that will be sold into USDT, still running', changed(gridV4, intoUsdt), { spot: 62000.5 }, withoutWithdrawn],
    [
      'V4 running with prices of a sale',
      changed(gridV4, { ...intoUsdt, ...sold, quote_sell_price: '1' }),
      { spot: 62000.5 },
      withoutWithdrawn,
    ],
    [
      'V4 sold into USDT',
      changed(gridV4, { ...intoUsdt, ...sold, quote_sell_price: '1' }, CLOSED),
      { spot: 1 },
      { totalProfit: 110 },
    ],
    [
      'V4 closed into USDT without a sale',
      changed(gridV4, intoUsdt, CLOSED),
      { spot: 62000 },
      { totalProfit: 0, unRealizedProfit: -5.1 },
    ],
    [
      'futures grid that never locked its funds',
      changed(gridV4Futures, { reason_by: 'not_enough_balance_when_lock' }, CLOSED),
      { spot: 62000 },
      { totalProfit: 0, unRealizedProfit: -5.75 },
    ],
    [
      'closed futures grid',
      changed(gridV4Futures, { unlock_quote_amount: '300.5', quote_amount_sell: '230' }, CLOSED),
      { spot: 1 },
      { totalProfit: 20.5 },
    ],
    [
      'closed futures grid on bonus funds',
      changed(
        gridV4Futures,
        { investment_from: 'future_grid_bonus', quote_amount_before_sell: '515', quote_amount_sell: '9' },
        CLOSED,
      ),
      { spot: 1 },
      { totalProfit: 5 },
    ],
    [
      'hedge grid with one half',
      changed(gridV4FuturesHedgeGrid, { short: undefined }),
      { spot: 62000.5 },
      { short: undefined, totalCost: 500, totalProfit: 47.31 },
    ],
    [
      'first grid of the last moment with plain figures only',
      changed(grid, {}, { create_time: 1565323200000 }),
      { spot: 62000.5 },
      { puredGridProfit: 7.1, puredUnrealizedProfit: 10.004 },
    ],
    [
      "first grid elsewhere at the user's own fee rate",
      changed(grid, { user_defined_fee_rate: '0.001' }, { exchange: 'kraken' }),
      { spot: 62000.5 },
      { gridProfit: 5.3, puredGridProfit: 4.5 },
    ],
    [
      'trailing buy that bought nothing',
      changed(trailingStop, { buy_amount: '0' }),
      { spot: 62000 },
      { investment: 600, profit: 0 },
    ],
    [
      'trailing sell before its trigger',
      changed(trailingStop, { buy: '0' }),
      { spot: 62000 },
      { investment: 600, profit: 0 },
    ],
    [
      'trailing sell that follows the price',
      changed(trailingStop, { buy: '0', status: 'state_stop_price_test' }),
      { spot: 62000 },
      { profit: 20 },
    ],
    [
      'closed trailing order',
      changed(trailingStop, { trailing_stop_profit: '12.3' }, CLOSED),
      { spot: 1 },
      { profit: 12.3 },
    ],
    [
      'smart trade that only buys',
      changed(smartTrade, { smart_type: 'smart_trade_buy_only', amount: '600' }),
      { spot: 50000 },
      { profit: 0.002, profitPercent: 20 },
    ],
    [
      'sold smart trade',
      changed(smartTrade, { sell_price: '66000' }, CLOSED),
      { spot: 1 },
      { profit: 60, profitPercent: 10 },
    ],
    [
      'smart trade half bought, cost unknown',
      changed(smartTrade, { buy_amount_filled: '0.005', buy_cost: '0' }),
      { spot: 62000 },
      { profit: 10 },
    ],
    [
      'recurring buy without investment',
      changed(aip, { investment: '0', traded: '0' }),
      { spot: 62000 },
      { profit: 0, profitPercent: 0 },
    ],
    [
      'arbitrage without funding yet',
      changed(cm_fsa, { funding_fee_times: 0 }),
      { spot: 62000, swap: 62000 },
      { annualizedReturn_30days: 0 },
    ],
    ['arbitrage without a swap price', cm_fsa, { spot: 62000 }, { unRealizedProfit: 0, totalProfit: 17.6 }],
    ['reverse arbitrage without prices', reverse_fsa, {}, { unRealizedProfit: 0, profit: 0, totalProfit: 0 }],
    [
      'rebalance bot with an unpriced coin',
      SR,
      { tickers: [ticker('BTC', 62000)] },
      { totalProfit: 0, profitPercent: 1.25 },
    ],
    [
      'rebalance bot with prices of another market',
      SR,
      { tickers: [ticker('BTC', 1, 'kraken'), ...BTC_AND_ETH.tickers] },
      { totalProfit: 17.5 },
    ],
    [
      'closed rebalance bot',
      changed(
        SR,
        {
          closed_quote_amount: '100',
          portfolio: [{ base: 'BTC', closed_price: '60000', closed_base_amount: '0.0155' }],
        },
        CLOSED,
      ),
      {},
      { totalProfit: 30, unRealizedProfit: 17.5 },
    ],
    ['martingale without the price of its coin', martingale, { tickers: [] }, { totalProfit: 0, unRealizedProfit: -4 }],
    [
      'martingale that holds its quote coin too',
      changed(martingale, { portfolio: [{ base: 'USDT', current_base_amount: '527' }] }),
      { tickers: [] },
      { totalProfit: 27.1 },
    ],
    [
      'closed martingale',
      changed(martingale, { portfolio: [{ base: 'BTC', current_base_amount: '0.01', closed_price: '60000' }] }, CLOSED),
      {},
      { totalProfit: 100.1, unRealizedProfit: 96.1 },
    ],
    ['smart copy futures bot without a price', SC, { tickers: [] }, { totalProfit: 0, unRealizedProfit: 0 }],
    [
      'closed smart copy futures bot',
      changed(SC, {}, CLOSED),
      {},
      { totalProfit: 10, profit: 10, unRealizedProfit: 0, totalProfitPercent: 2 },
    ],
    [
      'smart copy bot with coins',
      changed(SC, copySpot),
      BTC_AND_ETH,
      { totalProfit: 72, profit: 2, unRealizedProfit: 70, totalProfitPercent: 12 },
    ],
    ['closed smart copy bot with coins', changed(SC, copySpot, CLOSED), {}, { totalProfit: 71, unRealizedProfit: 69 }],
    ['DCA bot with an unpriced coin', enhanced_aip, { tickers: [ticker('BTC', 62000)] }, { totalProfit: 0, profit: 0 }],
    [
      'closed DCA bot',
      changed(
        enhanced_aip,
        { portfolio: [{ base: 'ETH', current_base_amount: '0.3', closed_price: '2500', staking_profit: '0.01' }] },
        CLOSED,
      ),
      {},
      { totalProfit: 150, profit: 0.01, profitPercent: 2.5, unRealizedProfit: 125 },
    ],
  ])('%s', (_state, record, prices, figures) => {
    expect(figuresAt(record, prices)).toMatchObject(figures);
  });

  it.each(['aip', 'twap', 'smartTrade', 'trailingStop', 'gridV3', 'gridV4', 'gridV4Futures'] as const)(
    '%s shows no loss while the price is unknown',
    (kind) => {
      const figures = figuresAt(SERVER_BOTS[kind], {}) as Partial<Record<string, number>>;
      const { totalProfit = figures.profit, unRealizedProfit = 0 } = figures;
      expect([totalProfit, unRealizedProfit]).toEqual([0, 0]);
    },
  );

  it('leaves a percentage of nothing unfinished, so that it shows as unknown', () => {
    const record = serverBot('martingale', { profit: '4', portfolio: [] });
    expect(figuresAt(record, { tickers: [] })).toMatchObject({ profitPercent: Number.POSITIVE_INFINITY });
  });
});

it('a card computes on figures of its own and shares the server record', () => {
  const order = orderOf(SERVER_BOTS.gridV4FuturesHedgeGrid);
  const before = structuredClone(order);
  const card = calcGridOrderProfit(copyForProfit(order), 62000);
  expect(order).toEqual(before);
  expect(card).not.toEqual(before);
  expect(card.originOrderData).toBe(order.originOrderData);
});
