/*
 * Checks the advice to extend a spot grid downwards: the new range and its cost, when advice is
 * worthwhile, how much money is missing and what a change does to the coins held. The first tests
 * call the calculations directly with a bot and a proposed form; the last one runs the hook and
 * answers the exchange's checks by hand. Most expected figures follow from the bot that `bot`
 * builds.
 */
import { act, renderHook } from '@testing-library/react-native';
import { of, Subject } from 'rxjs';
import type { GridCheckAnswer } from '../../trade/api/gridChecks';
import type { TradeAPI } from '../../trade/api/TradeAPI';
import { BTC_USDT, installTrader } from '../../trade/api/testing';
import { serverBot } from '../../trade/fixtures';
import type { ExchangeOrder } from '../../trade/orderModel/ExchangeOrder';
import { orderOf } from '../../trade/profit/testing';
import { GRID_FORM } from '../testing';
import { adjustmentEffect } from './adjustmentEffect';
import { costOfExtension, extendedRange, GridAPProcessor } from './GridAPProcessor';
import { gridUserParams } from './GridClassicProcessor';
import { runningGrid } from './runningGrid';

/**
 * The 20 prices from 100 to 290 lie 10 apart, with 0.1 per order. At a price of 150 the bot holds
 * 1.5 * 150 + 100 = 325, a sum that several tests below rely on.
 */
const bot = (data: object, type: 'grid_v4' | 'grid_v3' | 'grid_pro' = 'grid_v4') =>
  orderOf(
    serverBot(type, {
      top: '290',
      bottom: '100',
      row: 20,
      grid_type: 'arithmetic',
      per_volume: '0.1',
      base_amount: '1.5',
      quote_amount: '100',
      break_even_without_grid_profit: '200',
      ...data,
    }),
  );

/** A geometric grid with prices at 100, 200, 400, 800 and 1600. */
const RATIO = { top: '1600', row: 5, grid_type: 'geometric' };

const proposal = (change: Partial<typeof GRID_FORM> = {}) =>
  gridUserParams(
    { ...GRID_FORM, ...change },
    { fee: { fee: '0.001', error: '' }, minInvest: '' },
    { realMaxGrids: 500 },
  );

// For a wished price of 75 the grid goes on to 70, so 90, 80 and 70 are new: 0.1 * 240 = 24. The
// geometric grid halves its price each time, so 30 leads to 50 and 25, which cost 7.5. In the last
// case the limit of 1000 prices, 1 apart, ends the grid at 100019 - 999 = 99020.
test.each([
  [{}, '75', 2, '70', '23', '24'],
  // A grid whose steps meet the wished price exactly needs no price below it.
  [{}, '70', 2, '70', '23', '24'],
  // The next price below would be 0.
  [{}, '5', 2, '10', '29', '45'],
  [RATIO, '50', 2, '50', '6', '5'],
  [RATIO, '30', 2, '25', '7', '7.5'],
  [RATIO, '0.01', 1, '0.1', '15', undefined],
  // The steps stay as they are, so even a thousand prices may not reach down to the wished one.
  [{ top: '100019', bottom: '100000' }, '1', 2, '99020', '1000', undefined],
])(
  'a grid with %j goes on down to %s with %s decimals: from %s with %s prices',
  (data, lowest, decimals, bottom, count, cost) => {
    const grid = runningGrid(bot(data));
    const range = grid && extendedRange(grid, lowest, decimals, 1000);
    expect(range).toMatchObject({ bottom, count });
    if (cost) expect(grid && range && costOfExtension(grid, range).toString()).toBe(cost);
  },
);

// The arithmetic results lie halfway between the current price and the top of 200: 175 for 150. A
// price of 90 lies under the grid, so its bottom of 100 counts instead and gives 150. The
// geometric grid at 50 averages 200, 400, 800 and 1600 to 750, without its lowest price.
test.each([
  ['arithmetic', '150', '175'],
  ['arithmetic', '90', '150'],
  ['arithmetic', '200', '200'],
  ['arithmetic', '', undefined],
  // Sells at 1600, 800 and 400: on average at 2800 / 3.
  ['geometric', '250', '933.3333'],
  ['geometric', '50', '750'],
] as const)('a proposed %s grid at %s sells at %s on average', (gridType, currentPrice, price) => {
  const range = gridType === 'geometric' ? { top: '1600', count: '5' } : {};
  const sells = GridAPProcessor.calcUserParamsAvgSellPrice(proposal({ ...range, gridType, currentPrice }));
  expect(sells?.toDP(4).toString()).toBe(price);
});

// Each refusal breaks one condition: the range must reach below the bot's bottom of 100, the
// number of prices must leave room under 500, and the cost must be known and above the average
// selling price.
test.each([
  ['sells below the cost', bot({}), { bottom: '90' }, true],
  ['reaches no lower', bot({}), { bottom: '100' }, false],
  ['has no room', bot({ row: 500 }), { bottom: '90' }, false],
  ['sells above the cost', bot({ break_even_without_grid_profit: '140' }), { bottom: '90' }, false],
  // The new grid needs 3.3 BTC of the 9 that the bot holds, and sells the others below their cost.
  ['sells coins now', bot({ base_amount: '9', break_even_without_grid_profit: '160' }), { bottom: '90' }, true],
  ['has no known cost', bot({ break_even_without_grid_profit: null }), { bottom: '90' }, false],
  ['is of the third kind', bot({ avg_open_price: '200' }, 'grid_v3'), { bottom: '90' }, true],
  ['is of an older kind', bot({}, 'grid_pro'), { bottom: '90' }, false],
])('a change of a grid that %s is worth advice: %4$s', (_name, order, change, isWorthIt) => {
  expect(GridAPProcessor.calcAdviseParamExist(proposal(change), order)).toBe(isWorthIt);
});

test.each([
  // The grid holds 325.0000075: not a cent more is needed.
  ['325.000007', undefined],
  ['325.01', '0.0099925'],
  ['', undefined],
])('a grid that needs %s lacks %s', (minInvest, missing) => {
  // The odd last digits of the price show that nothing is rounded on the way: 1.5 * 150.000005 +
  // 100 is 325.0000075, and 325.01 less that is 0.0099925.
  const currentPrice = '150.00000500';
  expect(GridAPProcessor.shortfallOf({ minInvest, currentPrice }, bot({}))?.toString()).toBe(missing);
});

test('what a grid holds is unknown without a price, not 0', () => {
  expect([GridAPProcessor.calcHoldInvest(bot({}), '150'), GridAPProcessor.calcHoldInvest(bot({}), '')]).toEqual([
    '325',
    '',
  ]);
});

// The new grid needs 4.0134 BTC, so a bot with 1 buys 3.0134 and one with 6.0134 sells 2. Those 2
// cost 200 each and bring 150, a loss of 100. The 4.0134 that stay sell at 175 on average, which
// loses another 100.335.
test.each([
  // For 1000 USDT at 150 the new grid sells 4 BTC at 200 and buys 4 at 100, and keeps a little for fees.
  ['buys', { base_amount: '1' }, '300', { buys: '3.0134', sells: '0', addedBase: '2', addedQuote: '0' }],
  ['sells', { base_amount: '6.0134' }, '0', { buys: '0', sells: '2', resultNow: '-100', resultInAll: '-200.335' }],
  ['has no known cost', { base_amount: '6.0134', break_even_without_grid_profit: '' }, '0', { resultNow: undefined }],
  ['is empty', { base_amount: '0', quote_amount: '0' }, '0', { shareBefore: undefined }],
])('a grid that %s for its new prices', (_name, data, addQuoteAmount, effect) => {
  const result = adjustmentEffect({ params: proposal(), addQuoteAmount }, bot(data));
  const texts = Object.entries(result ?? {}).map(([name, value]) => [name, value?.toString()]);
  expect(Object.fromEntries(texts)).toMatchObject(effect);
});

test('the advice costs what its new orders need, and at least what the exchange asks for', async () => {
  installTrader();
  // Every check gets a Subject of its own, so the test decides when the exchange answers and can
  // look at the state before that.
  const checks: Subject<GridCheckAnswer>[] = [];
  const tradeAPI = {
    queryZorvikFeeRate: () => of({ makerFeeRate: '0.001', takerFeeRate: '0.002' }),
    checkGridOrderCanCreate: () => {
      const answer = new Subject<GridCheckAnswer>();
      checks.push(answer);
      return answer;
    },
  } as unknown as TradeAPI;
  // Only the latest check is answered. A Subject doesn't repeat values for late subscribers, so
  // the hook must have asked before this is called.
  const answer = (least: string) => act(async () => checks.at(-1)?.next({ result: true, min_quote_investment: least }));
  // The bot holds 325, and its owner has agreed to add 50 for their own range.
  const params = proposal({ bottom: '75', amount: { moved: 'text', text: '375', slider: 0 } });
  const { result, rerender } = renderHook(
    ({ order }: { order: ExchangeOrder }) => GridAPProcessor.useCalcAdviseParam(params, order, tradeAPI),
    {
      initialProps: { order: bot({}) },
    },
  );
  // The range is known at once, as it needs no answer; the amount stays empty until the check is
  // back.
  expect(result.current).toMatchObject({ addQuoteAmount: '', params: { top: '290', bottom: '70', count: '23' } });
  await answer('100');
  // The minimum of 100 is far below the 325 held, so the cost of the new orders decides: 325 + 24
  // = 349.
  expect(result.current).toMatchObject({ addQuoteAmount: '24.00', params: { invest: '349.00' } });

  rerender({ order: bot({ row: 39 }) });
  await answer('400');
  // With 39 prices the steps are 5, and five new orders down to 75 cost 42.5. The minimum of 400
  // weighs more: the expected 420 is 5 percent above it, and 420 - 325 leaves 95.
  expect(result.current).toMatchObject({ addQuoteAmount: '95.00', params: { count: '44', invest: '420.00' } });

  rerender({ order: bot({}, 'grid_pro') });
  // For a kind of grid without advice the user's own parameters come back with nothing to add, and
  // no answer is awaited.
  expect(result.current).toEqual({ params, addQuoteAmount: '0' });
  expect(params.symbol).toBe(BTC_USDT);
});
