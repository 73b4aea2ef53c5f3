/*
 * Checks the money figures of futures grids: what closing one pays out, what a grid counted in
 * Bitcoin is worth in USDT, and what closing a hedge grid leaves. The orders are sample bots with
 * some fields replaced. Where a figure depends on profit, the order must first pass through
 * `calcGridOrderProfit`, because the later functions read the profit from the order and don't work
 * it out. Prices or fees that aren't known must give no figures, not zeros.
 */
import { renderHook } from '@testing-library/react-native';
import { TestServer } from '../../common/testing';
import { createTradeAPI } from '../../trade/api/TradeAPI';
import { installTrader } from '../../trade/api/testing';
import { changedBot, SERVER_BOTS } from '../../trade/fixtures';
import type { OrderOf } from '../../trade/orderModel/ExchangeOrder';
import { calcGridOrderProfit } from '../../trade/profit/calcGridOrderProfit';
import { orderOf } from '../../trade/profit/testing';
import { ExchangeID } from '../../trade/wireExchangeIds';
import { type HedgeGridOrder, hedgeCloseInfo } from '../hedgeGrid/detailFigures';
import { type CloseTerms, closeFigures, useGFCloseOrderInfo } from './closeInfo';
import { lockedOrderFigures, notStableQuoteFigures } from './dollarFigures';

type Grid = OrderOf<'gridV4Futures'>;

/** One ETH bought at 0.05 BTC with a margin of 0.02 BTC, paid for with USDT when Bitcoin cost 55000. */
const IN_BTC = {
  position: '1',
  position_open_price: '0.05',
  margin_balance: '0.02',
  quote_investment: '0.019',
  extra_margin: '0.001',
  usdt_investment: '1100',
  invest_coin: 'USDT',
  open_quote_price: '55000',
  profit_withdrawn: '0.0001',
  profit_reinvest: '0',
  grid_profit: '0.0006',
  share_ratio: '0.1',
};
/**
 * With a position of 0 the price has no effect, so the grid's value is just its margin balance and
 * there is no closing fee.
 */
const BONUS = { investment_from: 'future_grid_bonus', position: '0', usdt_investment: '500', bonus_fee_ratio: '0.2' };
/**
 * No conversion is given, so every amount stays in the quote coin.
 */
const DOLLARS: CloseTerms = { price: 61_000, feeRate: '0.001' };

/**
 * `quote` and `status` are set on top of the changed bot; without a status the sample keeps its
 * own.
 */
const grid = (data: object, quote = 'USDT', status?: 'canceled'): Grid =>
  orderOf({
    ...changedBot(SERVER_BOTS.gridV4Futures, data),
    quote,
    ...(status && { status }),
  }) as Grid;

// The bonus of 500 with 10 of extra margin has grown to 600: 600 - 510 = 90 is profit, a fifth of
// it (18) is the fee, 500 goes back and 82 remains. With 50 left and 80 of extra margin, 50 - 80
// is below zero, so nothing goes back and the user gets the 50. In the last case the fee of 0.02 ×
// 61000 × 0.001 = 1.22 exceeds the 0.5 that is left, and the payout stops at 0.
it.each<[string, Grid, CloseTerms, object]>([
  // 507.3 + 0.02 × 1000; the fee is 0.02 × 61000 × 0.001.
  [
    'its margin, its gain and its fee',
    grid({}),
    DOLLARS,
    { asset: '527.3', totalProfit: '17.3', closeFee: '1.22', settlement: '526.08' },
  ],
  // (0.02 + 0.001) × 60000; fees of 3.06 and (1260 - 3.06) × 0.002; a tenth of 100 + 6 - 5.57388 is shared.
  [
    'a sale of its quote coin and a shared profit',
    grid(IN_BTC, 'BTC'),
    { price: 0.051, feeRate: '0.001', conversion: { price: 60_000, feeRate: '0.002' } },
    { asset: '1260', investment: '1100', totalProfit: '100', shareValue: '10.042612', settlement: '1244.383508' },
  ],
  [
    'the quote coin itself, where nothing is sold',
    grid(IN_BTC, 'BTC'),
    { price: 0.051, feeRate: '0.001' },
    { investment: '0.019', totalProfit: '0.001', closeFee: '0.000051', settlement: '0.0208441' },
  ],
  [
    'a bonus that goes back, and a fee on what it has earned',
    grid({ ...BONUS, margin_balance: '600' }),
    DOLLARS,
    { totalProfit: '90', bonusFee: '18', backToSystem: '500', settlement: '82' },
  ],
  [
    'no more than is left when that is less than the extra margin',
    grid({ ...BONUS, margin_balance: '50', extra_margin: '80' }),
    DOLLARS,
    { backToSystem: '0', settlement: '50' },
  ],
  [
    'nothing when the fee takes the rest',
    grid({ position: '-0.02', margin_balance: '20.5' }),
    DOLLARS,
    { asset: '0.5', settlement: '0' },
  ],
])('closing a futures grid pays out %s', (_name, order, terms, figures) => {
  // Comparing the figures as text demands exact decimals, and a row needs to name just the figures
  // that it is about.
  const told = Object.entries(closeFigures(order, terms)).map(([name, figure]) => [name, figure.toString()]);
  expect(Object.fromEntries(told)).toMatchObject(figures);
});

const ENDED = {
  ...IN_BTC,
  position: '0',
  unlock_quote_amount: '0.021',
  closed_price: '0.051',
  closed_quote_price: '60000',
};

describe('a futures grid that counts in Bitcoin', () => {
  // Puts the profit at a price into the order; without a price a running grid's profit stays
  // unknown.
  const at = (order: Grid, price?: number) => calcGridOrderProfit(order, price);

  it('has its figures in USDT', () => {
    const exchangeOrder = at(grid(IN_BTC, 'BTC'), 0.051);
    const figures = notStableQuoteFigures({ exchangeOrder, quoteCurPrice: 60_000 }, true);
    // 60000 × (0.021 - 0.001) - 0.019 × 55000; the grid has earned 0.0006, of which 0.0001 is gone.
    expect(figures).toMatchObject({
      totalCost: 1045,
      totalProfit: 155,
      profit: 30,
      unRealizedProfit: 125,
      extra_margin: '60',
      profitWithdrawn: 6,
    });
    // The percentage also counts the 6 USDT that were withdrawn: 155 + 6 = 161 on a cost of 1045.
    expect(figures.total_profit_percentage).toBeCloseTo((161 / 1045) * 100);
    // A locked grid takes its cost from the USDT that were paid and doesn't subtract the extra
    // margin: 60000 × 0.021 - 1100 = 160.
    expect(lockedOrderFigures({ exchangeOrder, quoteCurPrice: 60_000 }, true)).toMatchObject({
      totalCost: 1100,
      totalProfit: 160,
    });
  });

  it.each([
    ['its own price', undefined, 60_000],
    ['that of Bitcoin', 0.051, undefined],
  ])('has none until %s is known', (_name, price, quoteCurPrice) => {
    const exchangeOrder = at(grid(IN_BTC, 'BTC'), price);
    // The cost is still told, as it depends on the opening price of Bitcoin alone: 0.019 × 55000 =
    // 1045.
    expect(notStableQuoteFigures({ exchangeOrder, quoteCurPrice }, true)).toMatchObject({
      totalCost: 1045,
      totalProfit: Number.NaN,
      totalProfitPercent: Number.NaN,
    });
  });

  // The grid gave back 0.021 BTC, of which 0.001 was extra margin: 0.02 × 60000 - 1045 = 155, and
  // 0.02 × 61000 - 1045 = 175. When nothing came back, the extra margin is lost too, at the
  // closing price because the selling price is empty: -0.001 × 60000 - 1045 = -1105.
  it.each([
    ['kept its Bitcoin, which then cost 60000', {}, 155],
    ['sold them for 61000 each', { close_sell_model: 'TO_USDT', quote_sell_price: '61000' }, 175],
    [
      'lost everything, so that there was nothing to sell',
      { close_sell_model: 'TO_USDT', quote_sell_price: '', unlock_quote_amount: '0' },
      -1105,
    ],
  ])('has the prices of its end when it %s', (_name, end, totalProfit) => {
    const exchangeOrder = at(grid({ ...ENDED, ...end }, 'BTC', 'canceled'), 0.051);
    // The current price of 1 would spoil the result if an ended grid used it.
    expect(notStableQuoteFigures({ exchangeOrder, quoteCurPrice: 1 }, true).totalProfit).toBeCloseTo(totalProfit);
  });

  it('has the figures of its model where nothing is to be converted', () => {
    const exchangeOrder = at(grid(IN_BTC, 'BTC'), 0.051);
    // The missing Bitcoin price does no harm here, because the model's figures are returned before
    // any price is read.
    expect(notStableQuoteFigures({ exchangeOrder, quoteCurPrice: undefined }, false)).toMatchObject({
      totalCost: 0.019,
      totalProfit: 0.001,
      extra_margin: '0.001',
    });
  });
});

it('closing a hedge grid, or one of its halves, leaves the profit without the fees, and what they were given', () => {
  const valued = calcGridOrderProfit(orderOf(SERVER_BOTS.gridV4FuturesHedgeGrid), 61_000) as HedgeGridOrder;
  const close = (more: object = {}, exchangeOrder = valued) => {
    const info = hedgeCloseInfo({ exchangeOrder, curPrice: 61_000, takerFeeRate: '0.001', ...more });
    // The figures are compared by position, so the order of the properties in the result matters
    // to the lists below.
    return info && Object.values(info).map(String);
  };
  // The long half has won 20 and 7.3, the short one has lost 20 and won 3.
  expect(close({ trend: 'long' })).toEqual(['1.22', '27.3', '26.08', '0', '526.08', 'false']);
  // Both halves together: fees of 1.22 twice, a profit of 27.3 - 17 = 10.3, and 10.3 - 2.44 = 7.86
  // on top of the 1000 that they were given.
  expect(close()).toEqual(['2.44', '10.3', '7.86', '0', '1007.86', 'false']);
  // An empty fee rate means that it isn't known yet, and must not count as a fee of zero.
  expect(close({ takerFeeRate: '' })).toBeUndefined();
  // This order hasn't been valued at a price, so it has no profit to tell.
  expect(close({}, orderOf(SERVER_BOTS.gridV4FuturesHedgeGrid) as HedgeGridOrder)).toBeUndefined();
});

it('the sheet before closing tells nothing until it knows the price', () => {
  installTrader();
  new TestServer(() => ({ body: { code: 0, data: { maker_fee_rate: '0.0002', taker_fee_rate: '0.0006' } } }));
  const tradeAPI = createTradeAPI({ market: ExchangeID.VURUDUZ2, cloudKeyId: '' });
  const { result, unmount } = renderHook(() => useGFCloseOrderInfo({ order: grid({}), tradeAPI }));
  // Looked at right after the first render, before a price has come in.
  expect(result.current.figures).toBeUndefined();
  unmount();
});
