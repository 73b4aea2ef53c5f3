/*
 * Checks the profit figures of bots in states that are easy to get wrong: funds not locked yet,
 * nothing invested, closed, sold, or with a price missing. A fixture record is changed,
 * `figuresAt` converts it to an order and calculates it at the given prices, and the result is
 * compared with the expected figures. A figure that can't be known is expected to be NaN, while 0
 * stands for a known zero. The later tests sweep over the fixtures without prices, and calculate
 * one order twice to see what it keeps.
 */
import { changedBot, SERVER_BOTS, serverBot } from '../fixtures';
import { getInnerOrder } from '../orderModel/innerOrder';
import { calcGridOrderProfit } from './calcGridOrderProfit';
import { BTC_AND_ETH, figuresAt, orderOf, type Prices, ticker } from './testing';

/**
 * Goes in as the third argument of `changedBot`. The second argument takes a `status` of its own,
 * such as 'lock_currency' or 'prepare', so a status put in the wrong argument tests another state.
 */
const CLOSED = { status: 'canceled' } as const;

/**
 * Shared by three V4 cases at a spot price of 62,000.5. The parts add up: 5.1 from the grid and
 * 12.004 unrealized make 17.104, and 0.51 is 5.1 as a percentage of 1,000.
 */
const withoutWithdrawn = { totalProfit: 17.104, gridProfit: 5.1, unRealizedProfit: 12.004, gridProfitPercent: 0.51 };

describe('figures in special states', () => {
  // The smart trade cases fit 0.01 coins bought for 600: a sale at 66,000 brings 660, so 60 or
  // 10%, and an end at 54,000 brings 540, so -60. With `smart_trade_buy_only` the profit is
  // counted in coins: 600 / 50,000 = 0.012, which is 0.002 or 20% more than 0.01. The closed
  // futures grids both measure against 510: 300.5 + 230 leaves 20.5, and on bonus funds 515 leaves
  // 5, with `quote_amount_sell` ignored.
  const { grid, gridLoan, gridV3, gridV4, gridV4Futures, gridV4FuturesHedgeGrid, trailingStop, smartTrade } =
    SERVER_BOTS;
  // Closed bots of these kinds are valued at the `closed_price` in their portfolio, so their cases
  // pass no prices. For SR, 0.0155 × 60,000 + 100 = 1,030, a profit of 30 on 1,000. For
  // enhanced_aip, `profit` is in coins: 0.01 at 2,500 is worth 25, which together with 125
  // unrealized makes the total of 150.
  const { SR, martingale, SC, enhanced_aip, cm_fsa, aip, twap, futures_smart_trade } = SERVER_BOTS;
  // Changes the figures only once the bot is closed. A running bot keeps its usual ones, and a
  // closed bot without prices of a sale has an unknown total, even though a spot price is at hand;
  // its grid profit stays known.
  const intoUsdt = { close_sell_model: 'TO_USDT' };
  // With a `quote_sell_price` of 1 the sale brings 0.01 × 61,000 + 500 × 1 = 1,110, and the
  // expected profit of 110 is what exceeds 1,000.
  const sold = { base_amount_before_sell: '0.01', quote_amount_before_sell: '500', base_sell_price: '61000' };
  // 'spot' sends `_calcSCProfit` to its branch for coins. Running, the coins are worth 0.001 ×
  // 62,000 = 62; closed, they count at their own price, 0.001 × 61,000 = 61. That is why the
  // totals are 72 and 71, and why 70 and 69 remain unrealized after the coin's profit of 2.
  const copySpot = {
    trade_type: 'spot',
    portfolio: [{ base: 'BTC', current_base_amount: '0.001', closed_price: '61000', profit: '2' }],
  };

  // Each row holds a title, a record, the prices and the figures to expect. In the loan case, 0.03
  // coins held less 0.04 owed less the cost of 0.01 gives -0.02, or -200%. The rebalance bot gets
  // the ticker of another market first, so a search by pair alone would find the price 1. The
  // martingale that holds 527 USDT gets no tickers, because its quote coin needs no price.
  it.each<[string, object, Prices, object]>([
    [
      'funds not locked yet',
      changedBot(gridV3, { status: 'lock_currency' }),
      { spot: 62000 },
      { totalProfit: 0, unRealizedProfit: 0, gridProfit: 7.1 },
    ],
    ['V4 before its funds are locked', changedBot(gridV4, { status: 'lock_currency' }), {}, { totalProfit: 0 }],
    ['futures grid before it begins', changedBot(gridV4Futures, { status: 'prepare' }), {}, { totalProfit: 0 }],
    [
      'nothing invested',
      changedBot(gridV3, { init_price: '0', init_quote_amount: '0' }),
      { spot: 62000 },
      { totalProfitPercent: 0, gridProfitPercent: 0, gridProfit: 7.1 },
    ],
    [
      // The grid owes 1,200 for its 0.02 coins at 60,000: at half that price the debt is worth 0.04 coins.
      'a grid that has bought with a loan, and fallen',
      changedBot(gridLoan, {
        ...{ earn_coin: 'BTC', loan_coin: 'USDT', leverage: '2' },
        ...{ init_price: '60000', init_base_amount: '0.01', init_quote_amount: '1200' },
        ...{ base_amount: '0.03', quote_amount: '0', grid_profit: '0' },
      }),
      { spot: 30_000 },
      { totalCost: 0.01, totalProfit: -0.02, totalProfitPercent: -200 },
    ],
    ['V3 closed without a price', changedBot(gridV3, {}, CLOSED), { spot: 62000 }, { totalProfit: 0, latestPrice: 0 }],
    [
      'V3 closed at a price',
      changedBot(gridV3, { closed_price: '62000.5' }, CLOSED),
      { spot: 1 },
      { totalProfit: 17.104, latestPrice: 62000.5 },
    ],
    ['V4 closed without a price', changedBot(gridV4, {}, CLOSED), { spot: 62000.5 }, withoutWithdrawn],
    [
      'V4 that will be sold into USDT, still running',
      changedBot(gridV4, intoUsdt),
      { spot: 62000.5 },
      withoutWithdrawn,
    ],
    [
      'V4 running with prices of a sale',
      changedBot(gridV4, { ...intoUsdt, ...sold, quote_sell_price: '1' }),
      { spot: 62000.5 },
      withoutWithdrawn,
    ],
    [
      'V4 sold into USDT',
      changedBot(gridV4, { ...intoUsdt, ...sold, quote_sell_price: '1' }, CLOSED),
      {},
      { totalProfit: 110 },
    ],
    [
      'V4 closed into USDT without a sale',
      changedBot(gridV4, intoUsdt, CLOSED),
      { spot: 62000 },
      { totalProfit: NaN, unRealizedProfit: NaN, gridProfit: 5.1 },
    ],
    [
      'futures grid that never locked its funds',
      changedBot(gridV4Futures, { reason_by: 'not_enough_balance_when_lock' }, CLOSED),
      { spot: 62000 },
      { totalProfit: 0, unRealizedProfit: -5.75 },
    ],
    [
      'closed futures grid',
      changedBot(gridV4Futures, { unlock_quote_amount: '300.5', quote_amount_sell: '230' }, CLOSED),
      { spot: 1 },
      { totalProfit: 20.5 },
    ],
    [
      'closed futures grid on bonus funds',
      changedBot(
        gridV4Futures,
        { investment_from: 'future_grid_bonus', quote_amount_before_sell: '515', quote_amount_sell: '9' },
        CLOSED,
      ),
      { spot: 1 },
      { totalProfit: 5 },
    ],
    [
      'hedge grid with one half',
      changedBot(gridV4FuturesHedgeGrid, { short: undefined }),
      { spot: 62000.5 },
      { short: undefined, totalCost: 500, totalProfit: 47.31 },
    ],
    [
      'first grid of the last moment with plain figures only',
      changedBot(grid, {}, { create_time: 1565323200000 }),
      { spot: 62000.5 },
      { puredGridProfit: 7.1, puredUnrealizedProfit: 10.004 },
    ],
    [
      "first grid elsewhere at the user's own fee rate",
      changedBot(grid, { user_defined_fee_rate: '0.001' }, { exchange: 'kraken' }),
      { spot: 62000.5 },
      { gridProfit: 5.3, puredGridProfit: 4.5 },
    ],
    [
      'trailing buy that bought nothing',
      changedBot(trailingStop, { buy_amount: '0' }),
      { spot: 62000 },
      { investment: 600, profit: 0 },
    ],
    [
      'trailing sell before its trigger',
      changedBot(trailingStop, { buy: '0' }),
      { spot: 62000 },
      { investment: 600, profit: 0 },
    ],
    [
      'trailing sell that follows the price',
      changedBot(trailingStop, { buy: '0', status: 'state_stop_price_test' }),
      { spot: 62000 },
      { profit: 20 },
    ],
    [
      'closed trailing order',
      changedBot(trailingStop, { trailing_stop_profit: '12.3' }, CLOSED),
      { spot: 1 },
      { profit: 12.3 },
    ],
    [
      'smart trade that only buys',
      changedBot(smartTrade, { smart_type: 'smart_trade_buy_only', amount: '600' }),
      { spot: 50000 },
      { profit: 0.002, profitPercent: 20 },
    ],
    [
      'sold smart trade',
      changedBot(smartTrade, { sell_price: '66000' }, CLOSED),
      { spot: 1 },
      { profit: 60, profitPercent: 10 },
    ],
    [
      'smart trade that was stopped with its coins kept',
      changedBot(smartTrade, { sell_price: '0', closed_price: '54000' }, CLOSED),
      { spot: 66000 },
      { profit: -60, profitPercent: -10 },
    ],
    [
      'the same without a price of its end',
      changedBot(smartTrade, { sell_price: '0' }, CLOSED),
      { spot: 66000 },
      { profit: NaN, profitPercent: NaN },
    ],
    ['sale in pieces', changedBot(twap, { side: 'sell' }), { spot: 62000 }, { profit: NaN }],
    [
      'smart trade half bought, cost unknown',
      changedBot(smartTrade, { buy_amount_filled: '0.005', buy_cost: '0' }),
      { spot: 62000 },
      { profit: 10 },
    ],
    [
      'recurring buy without investment',
      changedBot(aip, { investment: '0', traded: '0' }),
      { spot: 62000 },
      { profit: 0, profitPercent: 0 },
    ],
    [
      'arbitrage without funding yet',
      changedBot(cm_fsa, { funding_fee_times: 0 }),
      { spot: 62000, swap: 62000 },
      { annualizedReturn_30days: 0 },
    ],
    ['arbitrage without a swap price', cm_fsa, { spot: 62000 }, { profit: 18.5, totalProfit: NaN }],
    [
      'closed arbitrage that settled all of its funding',
      changedBot(cm_fsa, { realized_funding_fee: '0.0003' }, CLOSED),
      {},
      { profit: 6.1, unRealizedProfit: 0, totalProfit: 5.2 },
    ],
    [
      'rebalance bot with an unpriced coin',
      SR,
      { tickers: [ticker('BTC', 62000), ticker('ETH', 0)] },
      { totalProfit: NaN, profitPercent: 1.25 },
    ],
    [
      'rebalance bot before its first buys',
      changedBot(SR, { portfolio: [], current_quote_amount: '0' }),
      {},
      { totalProfit: 0 },
    ],
    [
      'rebalance bot with prices of another market',
      SR,
      { tickers: [ticker('BTC', 1, 'kraken'), ...BTC_AND_ETH.tickers] },
      { totalProfit: 17.5 },
    ],
    [
      'closed rebalance bot',
      changedBot(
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
    [
      'futures trade with a position whose price is not known',
      futures_smart_trade,
      { tickers: [ticker('BTC.PERP', 62000)] },
      { unRealizedProfit: NaN, totalProfit: NaN },
    ],
    [
      'futures trade that has lost all that was put in',
      futures_smart_trade,
      { tickers: [ticker('BTC.PERP', 1), ticker('ETH.PERP', 2550)] },
      { totalProfit: -560, totalProfitPercent: -112 },
    ],
    [
      'closed futures trade',
      changedBot(futures_smart_trade, { quote_amount: '600' }, CLOSED),
      {},
      { unRealizedProfit: 0, totalProfit: 40 },
    ],
    [
      'martingale that holds its quote coin too',
      changedBot(martingale, { portfolio: [{ base: 'USDT', current_base_amount: '527' }] }),
      { tickers: [] },
      { totalProfit: 27.1 },
    ],
    [
      'closed martingale',
      changedBot(
        martingale,
        { portfolio: [{ base: 'BTC', current_base_amount: '0.01', closed_price: '60000' }] },
        CLOSED,
      ),
      {},
      { totalProfit: 100.1, unRealizedProfit: 96.1 },
    ],
    [
      'closed smart copy futures bot',
      changedBot(SC, {}, CLOSED),
      {},
      { totalProfit: 10, profit: 10, unRealizedProfit: 0, totalProfitPercent: 2 },
    ],
    [
      'smart copy bot with coins',
      changedBot(SC, copySpot),
      BTC_AND_ETH,
      { totalProfit: 72, profit: 2, unRealizedProfit: 70, totalProfitPercent: 12 },
    ],
    [
      'closed smart copy bot with coins',
      changedBot(SC, copySpot, CLOSED),
      {},
      { totalProfit: 71, unRealizedProfit: 69 },
    ],
    ['DCA bot with an unpriced coin', enhanced_aip, { tickers: [ticker('BTC', 62000)] }, { totalProfit: NaN }],
    [
      'closed DCA bot',
      changedBot(
        enhanced_aip,
        { portfolio: [{ base: 'ETH', current_base_amount: '0.3', closed_price: '2500', staking_profit: '0.01' }] },
        CLOSED,
      ),
      {},
      { totalProfit: 150, profit: 0.01, profitPercent: 2.5, unRealizedProfit: 125 },
    ],
  ])('%s', (_state, record, prices, figures) => {
    // `toMatchObject` compares just the figures a row names, and takes NaN as equal to NaN, so a
    // row can demand an unknown figure.
    expect(figuresAt(record, prices)).toMatchObject(figures);
  });

  // Kinds left out of the sweep below. The others come from `SERVER_BOTS` itself, so a new fixture
  // is tested without being named here.
  const PRICELESS = ['stopLimit', 'SL_Pro', 'bitfinex_certificate'];
  it.each(Object.entries(SERVER_BOTS).filter(([kind]) => !PRICELESS.includes(kind)))(
    '%s shows no profit, no loss and no 0 before its first price',
    (_kind, record) => {
      const figures = figuresAt(record, { tickers: [] }) as Partial<Record<string, number>>;
      // The kinds name their figures differently, so `profit` and `unrealizedProfit` step in. A
      // default replaces undefined but not NaN, and `totalProfit` has to come first because the
      // second default reads it.
      const { totalProfit = figures.profit, unRealizedProfit = figures.unrealizedProfit ?? totalProfit } = figures;
      // A record with none of these figures would yield undefined and fail here, as would a 0.
      expect([totalProfit, unRealizedProfit]).toEqual([NaN, NaN]);
    },
  );

  it.each(['gridV4', 'gridV4Futures', 'SR', 'martingale'] as const)('%s keeps its last profit over a gap', (kind) => {
    // One order serves both calculations. `figuresAt` would convert the record anew each time, and
    // a fresh order has no last profit to keep.
    const order = orderOf(SERVER_BOTS[kind]);
    const profitAt = ({ spot, tickers }: Prices) =>
      (getInnerOrder(calcGridOrderProfit(order, spot, undefined, tickers)) as { totalProfit: number }).totalProfit;
    // Spot price and tickers are both given, because the grids are priced by the first and the
    // portfolio bots by the second.
    const last = profitAt({ spot: 62000, ...BTC_AND_ETH });
    // Guards the next check: `toBe` takes NaN as equal to NaN, so without a real first profit the
    // test would pass with nothing kept.
    expect(last).toBeGreaterThan(0);
    expect(profitAt({})).toBe(last);
  });

  // Unlike the grid and the recurring buy with nothing invested, which show 0%, a profit of 4
  // divided by an investment of nothing stays infinite here.
  it('leaves a percentage of nothing unfinished, so that it shows as unknown', () => {
    const record = serverBot('martingale', { profit: '4', portfolio: [] });
    expect(figuresAt(record, { tickers: [] })).toMatchObject({ profitPercent: Number.POSITIVE_INFINITY });
  });
});
