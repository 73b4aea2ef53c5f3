/*
 * Checks the figures that the calculation writes into the record of a bot, before any common
 * reader turns them into one shape. A table pairs fixture records with prices and the fields
 * expected afterwards, and a further test compares that table with the list of bot types, so that
 * a new type can't go unnoticed. The rest covers copying an order before the calculation, which
 * writes to what it is given, and the rounding of percentages.
 */
import { SERVER_BOTS } from '../fixtures';
import { BOT_KINDS } from '../orderModel/ExchangeOrder';
import { calcGridOrderProfit, copyForProfit } from './calcGridOrderProfit';
import { percentOf } from './percent';
import { BTC_AND_ETH, figuresAt, orderOf, type Prices, ticker } from './testing';

/**
 * Shared by grids that count in the quote coin. The parts add up, 7.1 + 10.004 = 17.104, and
 * 17.104 of an investment of 1000 is 1.7104 %.
 */
const inQuote = {
  latestPrice: 62000.5,
  totalProfit: 17.104,
  gridProfit: 7.1,
  unRealizedProfit: 10.004,
  totalProfitPercent: 1.7104,
  gridProfitPercent: 0.71,
  unrealizedProfitPercent: 1.0004,
};
/**
 * Short grids count in the base coin: 0.00019 + 0.00181 = 0.002 BTC, which is 10 % of the 0.02
 * invested.
 */
const inBase = {
  totalCost: 0.02,
  totalProfit: 0.002,
  gridProfit: 0.00019,
  unRealizedProfit: 0.00181,
  totalProfitPercent: 10,
  gridProfitPercent: 0.95,
  unrealizedProfitPercent: 9.05,
};
/**
 * These grids keep profit that was taken out apart from `gridProfit`, so it is 5.1 here. The total
 * is the same 17.104, and the unrealized part is larger by the same 2.
 */
const withoutWithdrawn = { totalProfit: 17.104, gridProfit: 5.1, unRealizedProfit: 12.004, gridProfitPercent: 0.51 };

describe('figures of a running bot', () => {
  // Kind, prices and expected fields. The field names are those of the single records, which is
  // why `unRealizedProfit` stands beside `unrealizedProfit`. A kind that trades several coins gets
  // a list of tickers instead of a spot price.
  const cases: [keyof typeof SERVER_BOTS, Prices, object][] = [
    ['gridPro', { spot: 62000.5 }, inQuote],
    ['gridClassic', { spot: 62000.5 }, inQuote],
    ['gridV3', { spot: 62000.5 }, inQuote],
    ['gridFuture', { spot: 62000.5 }, inQuote],
    // Of the 1000 with which the grid started, 333.33 were its owner's.
    [
      'gridLeverage',
      { spot: 62000.5 },
      { ...inQuote, totalProfitPercent: 5.1312, gridProfitPercent: 2.13, unrealizedProfitPercent: 3.0012 },
    ],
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
      'futures_smart_trade',
      { tickers: [ticker('BTC.PERP', 62000), ticker('ETH.PERP', 2550)] },
      { unRealizedProfit: 10, totalProfit: 7, totalProfitPercent: 1.4, unrealizedProfitPercent: 2 },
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
    // Fields that a case doesn't name may have any value, but the named numbers must match to the
    // last digit: there is no tolerance for rounding here.
    expect(figuresAt(SERVER_BOTS[kind], prices)).toMatchObject(figures);
  });

  it('every type of bot has a record in fixtures.ts, and a case here if it has figures', () => {
    // These two have a record but no figures to check, so they count as covered.
    const without = [SERVER_BOTS.SL_Pro, SERVER_BOTS.bitfinex_certificate];
    const covered = [...cases.map(([kind]) => SERVER_BOTS[kind]), ...without].map((record) => record.qv_order_type);
    // Comparing the leftover types with an empty list makes a failure name the types that lack a
    // case.
    expect(Object.keys(BOT_KINDS).filter((type) => !covered.some((word) => word === type))).toEqual([]);
  });
});

it('a card computes on figures of its own and shares the server record', () => {
  const order = orderOf(SERVER_BOTS.gridV4FuturesHedgeGrid);
  const before = structuredClone(order);
  // The copy has to come first, because the calculation writes its results into the order that it
  // receives.
  const card = calcGridOrderProfit(copyForProfit(order), 62000);
  expect(order).toEqual(before);
  // Proves that the calculation did write something. Otherwise the unchanged original would say
  // nothing about the copy.
  expect(card).not.toEqual(before);
  // `toBe` asks for the same object: the server record is shared, not cloned for each card.
  expect(card.originOrderData).toBe(order.originOrderData);
});

it.each([
  [0.023, 10, 0.23],
  [17.1, 1000, 1.71],
  [10, 300, 10 / 3],
  [-0.081, 10, -0.81],
  [1, 0, Number.POSITIVE_INFINITY],
  [0, 0, Number.NaN],
])('%d of %d is exactly %d percent', (figure, whole, percent) => {
  // `toBe` allows no error, and accepts NaN for NaN. For 0.023 of 10 the division gives
  // 0.22999999999999997, close enough to 0.23 to become it. For 10 of 300, cutting to 15 digits
  // would change the number by more than the permitted error, so 10 / 3 stays as it is. A whole of
  // 0 passes through as infinity or NaN, which `guardedPercentOf` exists to prevent.
  expect(percentOf(figure, whole)).toBe(percent);
});
