/*
 * Checks the figures and warnings that a grid shows over its life: doubts about its prices before
 * it starts, the estimate of a stop, the result of a running grid at a stop, and its worth in
 * dollars. The estimates of a stop work on plain form values, while the later groups wrap service
 * data in an order with `serverBot` and `orderOf` first. Each group has one base record, and a row
 * spreads its own changes over it, so changing a base value moves the expected numbers of many
 * rows. Amounts are small enough to be followed by hand.
 */
import { serverBot } from '../../trade/fixtures';
import { orderOf } from '../../trade/profit/testing';
import type { GRID_TYPE } from '../../trade/wireBotSettings';
import { $st } from '../testing';
import { GridSPSLHelper, type StoppedGrid } from './GridSPSLHelper';
import {
  gfPriceRangeComplianceCheck,
  type PriceCompliance,
  priceRangeComplianceCheck,
  slPriceCheck,
  tpPriceCheck,
  triggerPriceCheck,
} from './priceCompliance';
import { calcGridLossStopPNL, calcGridProfitStopPNL } from './stopPnl';
import { calcGridValuationInfo, checkSpotGridShowQuoteSwitchBar } from './valuation';

/**
 * Gives `undefined` when there is nothing to question, so a row can expect that directly.
 * Otherwise the text joins the number of the warning with its message, and one string checks both.
 */
const text = ({ info }: PriceCompliance) => info && `${info.type} ${info.reason}`;

describe('prices far from the market are questioned', () => {
  // The bounds are a tenth of the price and ten times the price, and both are still allowed: at
  // 100 a top of 10 passes and 9.99 doesn't. The row from 9 down to 0.01 breaks the bound of the
  // top too, but the width of the range is reported first. With a bottom of 0 there is no ratio to
  // judge, so the top is reported. Without a market price nothing is questioned.
  test.each([
    ['100', '10', '9', undefined],
    ['100', '9.99', '9', '0 price_range_check_top_recommend'],
    ['100', '2000', '1000', undefined],
    ['100', '2000', '1000.01', '1 price_range_check_bottom_recommend'],
    ['100', '9', '0.01', '2 price_range_check_range_recommend'],
    ['100', '9', '0', '0 price_range_check_top_recommend'],
    ['', '200', '100', undefined],
  ])('at %s a spot grid from %s down to %s: %s', (price, top, bottom, reason) => {
    expect(text(priceRangeComplianceCheck($st, price, top, bottom))).toBe(reason);
  });

  // The messages carry a figure here. A bottom above the market is told as a multiple, 1000.01 /
  // 100 = 10.0001, shown as 10; a top below it is told as a percentage, so 5.1234 of 100 reads
  // 5.12. A range whose top is 200 times its bottom is already too wide, and a bottom of 0 isn't
  // judged.
  test.each([
    ['200000', '1000.01', '1 grid_futures_price_tip_bottom_err_msg 10'],
    ['5.1234', '5', '0 grid_futures_price_tip_top_err_msg 5.12'],
    ['200', '1', '2 price_range_check_range_recommend'],
    ['200', '0', undefined],
  ])('at 100 a futures grid from %s down to %s: %s', (top, bottom, reason) => {
    expect(text(gfPriceRangeComplianceCheck({ $st, currentPrice: '100', top, bottom }))).toBe(reason);
  });

  // A take-profit is questioned on the side where its trend would win, and a stop-loss on the side
  // where it would lose, so a long take-profit of 5 passes. Far above the market the figure is a
  // multiple (1234.5 / 100 = 12.345, rounded to 12.35), far below it a percentage. The trigger
  // price is questioned on both sides: for 9.9 the message is the short one although the trend is
  // long, because the side of the price picks it.
  test.each([
    [tpPriceCheck, 'long', '1234.5', '3 grid_futures_price_tip_tp_long_err_msg 12.35'],
    [tpPriceCheck, 'short', '5.123', '3 grid_futures_price_tip_tp_short_err_msg 5.12'],
    [tpPriceCheck, 'long', '5', undefined],
    [tpPriceCheck, 'no_trend', '5000', undefined],
    [slPriceCheck, 'long', '5', '4 grid_futures_price_tip_sl_long_err_msg 5'],
    [slPriceCheck, 'short', '1001', '4 grid_futures_price_tip_sl_short_err_msg 10.01'],
    [triggerPriceCheck, 'long', '1000', undefined],
    [triggerPriceCheck, 'long', '1001', '5 grid_futures_price_tip_trigger_long_err_msg 10.01'],
    [triggerPriceCheck, 'long', '9.9', '5 grid_futures_price_tip_trigger_short_err_msg 9.9'],
  ] as const)('%p at 100: %s %s', (check, trend, userPrice, reason) => {
    expect(text(check({ $st, userPrice, currentPrice: '100', trend }))).toBe(reason);
  });
});

/** A grid with prices at 100, 110, 120, 130 and 140; the one at 120 has no order. */
const GRID: StoppedGrid = {
  top: '140',
  bottom: '100',
  count: '5',
  gridType: 'arithmetic',
  fee: { makerFeeRate: '0.001', takerFeeRate: '0.002' },
  editMode: false,
  curPrice: '120',
  useAllCoins: true,
  perVolume: '2',
  closeMode: 'TO_USDT',
  invest: '1000',
};

describe('the estimate of a stop', () => {
  // The result is compared as a decimal text, so a tiny rounding error would fail the test. A
  // missing estimate stays `undefined`, which differs from an estimate of 0.
  const profit = (change: Partial<StoppedGrid>, stopProfitPrice: string) =>
    GridSPSLHelper.calcEstimatedSPInfo({ ...GRID, ...change, stopProfitPrice })?.estimatedProfit.toString();
  const loss = (change: Partial<StoppedGrid>, stopLossPrice: string) =>
    GridSPSLHelper.calcEstimatedSLInfo({ ...GRID, ...change, stopLossPrice })?.estimatedProfit.toString();

  // With a condition, the gain counts from the trigger price, while the level at 120 still has no
  // order: 2 × (110 − 105) + 2 × (130 − 105) = 60, less fees of 2 × (110 + 130) × 0.001 = 0.48,
  // makes 59.52. In edit mode the profit so far is added, 19.74 + 7. A single price makes no grid
  // and gives 0, whereas an unknown market price gives no estimate.
  test.each([
    // Sells 2 at 130 for 10 more each, and pays 0.13 for each.
    [{}, '135', '19.74'],
    // Each coin has also cost 0.24 at the start.
    [{ useAllCoins: false }, '135', '19.26'],
    // The coins of the order at 140 are worth 15 more each.
    [{ closeMode: 'NOT_SELL' }, '135', '49.74'],
    // The coins of the order at 140 are sold, which costs 0.002 of 120 and of 135 for each.
    [{ closeMode: 'TO_QUOTE' }, '135', '48.72'],
    [{ editMode: true, totalProfit: '7' }, '135', '26.74'],
    // A grid that waits for 105: its orders at 110 and 130 sell.
    [{ conditional: '105' }, '135', '59.52'],
    [{ count: '1' }, '135', '0'],
    [{ curPrice: '' }, '135', undefined],
  ] as const)('with %j at the take-profit of %s is %s', (change, price, result) => {
    expect(profit(change, price)).toBe(result);
  });

  // The row with `TO_QUOTE` adds the taker fee to the loss of the one before: 4 coins pay 0.002 of
  // 120 and of 95, which is 4 × (0.24 + 0.19) = 1.72, so −140.42 becomes −142.14.
  test.each([
    // Buys 2 at 110 and 2 at 100, which are worth 95: 40 lost, and 0.42 of fees.
    [{}, '95', '-40.42'],
    // The 4 coins for 130 and 140 have lost 25 each.
    [{ closeMode: 'NOT_SELL' }, '95', '-140.42'],
    [{ closeMode: 'TO_QUOTE' }, '95', '-142.14'],
    [{ closeMode: 'NOT_SELL', useAllCoins: false }, '95', '-142.34'],
  ] as const)('with %j at the stop-loss of %s is %s', (change, price, result) => {
    expect(loss(change, price)).toBe(result);
  });

  test('is told as a share of the investment', () => {
    const estimate = GridSPSLHelper.calcEstimatedSPInfo({ ...GRID, stopProfitPrice: '135' });
    // The share is a fraction, 19.74 / 1000, and not a number of percent as in the valuation
    // below.
    expect(estimate?.estimatedProfitPercent.toString()).toBe('0.01974');
  });
});

// The result here is what the coins bring less what they have cost at the break-even price of 125.
// No fees are taken off.
describe('what a running grid has won at a stop', () => {
  const bot = (grid_type: GRID_TYPE, top: string, row: number, base_amount: string) =>
    orderOf(
      serverBot('grid_v4', {
        top,
        bottom: '100',
        row,
        grid_type,
        per_volume: '2',
        base_amount,
        break_even_without_grid_profit: '125',
      }),
    );
  const bots = {
    'equal steps': bot('arithmetic', '140', 5, '5'),
    'equal ratios': bot('geometric', '1600', 5, '7'),
  };

  // Five coins fill just two orders of 2, and the two highest levels under the stop count: 130 and
  // 140 for a stop at 150, but 120 and 130 for one at 135. The coin that is left goes at the stop
  // price. That is why a start at 95 instead of 118 gives the same 65.
  test.each([
    // Sells 2 at 130 and 2 at 140, and the last one at 150: 690 for what has cost 625.
    ['equal steps', '150', '118', '65'],
    // Sells 2 at 120, 2 at 130 and one at 135.
    ['equal steps', '135', '118', '10'],
    // A grid never sells more than it has.
    ['equal steps', '150', '95', '65'],
    // Sells 2 at 400, 2 at 800 and 3 at 1000, for what has cost 875.
    ['equal ratios', '1000', '250', '4525'],
  ] as const)('by %s at a take-profit of %s from %s: %s', (kind, stop, currentPrice, result) => {
    expect(calcGridProfitStopPNL(bots[kind], { stop, currentPrice })?.toString()).toBe(result);
  });

  // The level nearest to the current price has no order, so the way down from 900 begins with the
  // buy at 400 and not at 800. The level at 100 lies under the stop at 150 and is never reached.
  test.each([
    // Buys 2 at 110 and 2 at 100 on the way from 125; 9 coins are worth 855, and have cost 420 and 625.
    ['equal steps', '95', '125', '-190'],
    // Buys 2 at 400 and 2 at 200; 11 coins are worth 1650, and have cost 1200 and 875.
    ['equal ratios', '150', '900', '-425'],
  ] as const)('by %s at a stop-loss of %s from %s: %s', (kind, stop, currentPrice, result) => {
    expect(calcGridLossStopPNL(bots[kind], { stop, currentPrice })?.toString()).toBe(result);
  });
});

describe('a grid that earns another coin than dollars', () => {
  const data = {
    open_price: '0.05',
    open_quote_price: '60000',
    init_base_amount: '10',
    init_quote_amount: '0.5',
    base_amount: '8',
    quote_amount: '0.6',
    grid_profit: '0.01',
    profit_withdrawn: '0.004',
    profit_reinvest: '0.001',
    unlock_usdt_amount: '100',
  };
  // `change` replaces fields of the service data, while `rest` replaces fields of the bot around
  // it, such as its coins or its status.
  const grid = (change: object = {}, rest: object = {}) =>
    orderOf(serverBot('grid_v4', { ...data, ...change }, { base: 'ETH', quote: 'BTC', ...rest }));
  const closed = (change: object) => grid(change, { status: 'closed' });

  // A result in dollars needs the dollar price of the quote coin at the start and, once the coins
  // were sold, at the end too. A price of 0 counts as none. A grid that gave its coins back needs
  // no closing price, and one that still waits for its condition has no result to tell.
  test.each([
    ['runs', grid(), true],
    ['earns dollars', grid({}, { quote: 'USDC' }), false],
    ['began without a dollar price', grid({ open_quote_price: '0' }), false],
    ['waits for its price', grid({ condition: '0.04', condition_direction: -1 }), false],
    ['was sold without a dollar price', closed({ close_sell_model: 'TO_QUOTE' }), false],
    ['was sold', closed({ close_sell_model: 'TO_QUOTE', closed_quote_price: '9' }), true],
    ['was sold for no dollars', closed({ close_sell_model: 'TO_USDT', quote_sell_price: '0' }), false],
    ['gave back its coins', closed({ close_sell_model: 'NOT_SELL' }), true],
  ])('and %s may tell its result in dollars', (_name, order, isOffered) => {
    expect(checkSpotGridShowQuoteSwitchBar(order)).toBe(isOffered);
  });

  const latest = { baseUSDTPrice: '4000', baseQuotePrice: '0.06', quoteUSDTPrice: '70000' };
  const dollars = (order: ReturnType<typeof grid>, prices = latest) =>
    calcGridValuationInfo({ order, ...prices }).usdtValuation;

  // An investment in dollars replaces the opening value only together with `invest_coin` USDT;
  // alone, `usdt_investment` leaves it at 10 × 0.05 × 60000 + 0.5 × 60000 = 60000. A closed grid
  // is valued at its own selling prices, so the latest ones don't move its result.
  test.each([
    // Began with 30000 + 30000 dollars; has 32000 + 42000, and 100 were paid out.
    ['runs', grid(), 60000, 14100],
    ['was paid in dollars', grid({ invest_coin: 'USDT', usdt_investment: '50000' }), 50000, 24100],
    ['was paid in its quote coin', grid({ usdt_investment: '50000' }), 60000, 14100],
    // 8 ETH at 0.07 BTC are 0.56 BTC; with the rest, 1.16 BTC at 50000 dollars.
    [
      'was sold',
      closed({ close_sell_model: 'TO_QUOTE', base_sell_price: '0.07', closed_quote_price: '50000' }),
      60000,
      -1900,
    ],
    // 8 ETH at 3000 dollars, and 0.6 BTC at 50000.
    [
      'was sold for dollars',
      closed({ close_sell_model: 'TO_USDT', base_sell_price: '3000', quote_sell_price: '50000' }),
      60000,
      -5900,
    ],
  ])('and %s has won what it is worth now, less what it began with', (_name, order, initValue, totalProfit) => {
    expect(dollars(order)).toMatchObject({ initValue, totalProfit });
  });

  // The worth is 8 × 0.06 × 70000 + 42000 = 75600, and with the 100 paid out it is 15700 above
  // 60000. Of that, 0.01 × 70000 = 700 is grid profit and the rest is unrealized, 25 percent of
  // the start. Reinvested profit doesn't count as taken out: 0.004 − 0.001 = 0.003, or 210
  // dollars, which the accumulated result adds back.
  test('counts what was taken out, and goes without a dollar price of its own', () => {
    const value = calcGridValuationInfo({ order: grid(), ...latest, baseUSDTPrice: undefined });
    expect(value.usdtValuation).toMatchObject({
      // 8 ETH at 0.06 BTC, with Bitcoin at 70000 dollars.
      totalProfit: 15700,
      gridProfit: 700,
      unRealizedProfit: 15000,
      unrealizedProfitPercent: 25,
      profitWithdrawn: 210,
      accumulativePNLInfo: { accumulativePnl: 15910 },
    });
    expect(value.quoteValuation).toMatchObject({ profitWithdrawn: 0.003, profitReinvest: 0.001 });
  });

  // An opening value of 0 must give 0 percent rather than a division by zero. An order of an older
  // kind has to throw, so that it can't show a made-up result.
  test('has no percentage of nothing, and older grids have no such result', () => {
    const empty = grid({ open_quote_price: '0' });
    expect(dollars(empty)).toMatchObject({ initValue: 0, totalProfitPercent: 0 });
    const older = orderOf(serverBot('grid_v3', data));
    expect(() => calcGridValuationInfo({ order: older, ...latest })).toThrow('orderType are not supported');
  });
});
