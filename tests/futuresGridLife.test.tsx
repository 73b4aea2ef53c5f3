/*
 * Runs futures grids from opening to closing and compares what a form or sheet told beforehand
 * with what then happened to the bot and the balance. openGrid gives a handle whose order is the
 * last record read: move shifts the price, change submits a processor and answers what was told
 * and paid, and reread fetches the order anew. Money is counted from the user's side, so paying in
 * is negative and getting back is positive. Expected amounts rest on a starting balance of 20000
 * USDT and 1000 put into the grid.
 */
import { GFAddPositionProcessor } from '@/lib/bot-trading/futuresGrid/addPosition';
import { useGFCloseOrderInfo } from '@/lib/bot-trading/futuresGrid/closeInfo';
import { GFLeverageSettingProcessor } from '@/lib/bot-trading/futuresGrid/leverageSetting';
import { GFMarginProcessor } from '@/lib/bot-trading/futuresGrid/marginTransfer';
import { usePauseResumeCheckInfo } from '@/lib/bot-trading/futuresGrid/pauseResume';
import { GFAdjustPriceRangeWithoutBaseProcessor } from '@/lib/bot-trading/futuresGrid/priceRange';
import { GFReducePositionProcessor } from '@/lib/bot-trading/futuresGrid/reducePosition';
import { type FuturesGridOrder, lowerLimit, upperLimit } from '@/lib/bot-trading/futuresGrid/runningGrid';
import { getCloseOrderRecommendSlippage, submitSlippage } from '@/lib/bot-trading/futuresGrid/slippage';
import { GFWithdrawnProfitProcessor } from '@/lib/bot-trading/futuresGrid/withdrawProfit';
import { $st } from '@/lib/bot-trading/testing';
import { answer, api, balanceOf, paidBy, sheet, wait, withContractBots } from './contractBotsApp';
import { GRID_TYPE, LONG, openGrid, SIDEWAYS } from './futuresGridApp';

withContractBots();

interface Limits {
  /**
   * Left unknown and optional because the processors and the opening form hand over differently
   * typed results; expectLimits turns the values into text before parsing them.
   */
  estimate_liquidation_price_up_after?: unknown;
  estimate_liquidation_price_down_after?: unknown;
}

/** Expects the position to be closed by force where the user was told, and never sooner. */
function expectLimits({ exchangeGridV4FuturesOrder: grid }: FuturesGridOrder, told: Limits): void {
  // The record is passed through the same upperLimit and lowerLimit as the told values, so both
  // sides are compared in the same form.
  const up = upperLimit(grid.estimate_liquidation_price_up).toNumber();
  const down = lowerLimit(grid.estimate_liquidation_price_down).toNumber();
  const toldUp = upperLimit(String(told.estimate_liquidation_price_up_after)).toNumber();
  const toldDown = lowerLimit(String(told.estimate_liquidation_price_down_after)).toNumber();
  // The real limit may lie slightly farther from the price than the told one, but not nearer. With
  // 70000 told above, anything from 70000 to about 70070 passes; with 50000 told below, anything
  // from 49950 to 50000.
  expect(up).toBeGreaterThanOrEqual(toldUp);
  expect(up * 0.999).toBeLessThanOrEqual(toldUp);
  expect(down).toBeLessThanOrEqual(toldDown);
  expect(down).toBeGreaterThanOrEqual(toldDown * 0.999);
}

/**
 * The form names its limits without the ending "_after" that the later sheets use, so they are
 * renamed here to fit the same check.
 */
const expectToldAtStart = ({ order, page }: Awaited<ReturnType<typeof openGrid>>) =>
  expectLimits(order, {
    estimate_liquidation_price_up_after: page.tradeInfo?.estimate_liquidation_price_up,
    estimate_liquidation_price_down_after: page.tradeInfo?.estimate_liquidation_price_down,
  });

it.each([
  ['the exchange keeps a part as a reserve', LONG, { extraMargin: true }, 1000],
  ['the exchange does so with USDT for Bitcoin', SIDEWAYS, { extraMargin: true }, 1000],
  ['a reserve is paid on top', SIDEWAYS, { extraMarginAmount: '200' }, 1200],
  ['it waits for its price', LONG, { triggerPrice: '61200' }, 1000],
])('a grid opens as its form has told, when %s', async (_name, plan, change, paid) => {
  // The second argument changes the plan's form. A reserve given as an amount comes on top, hence
  // 1000 + 200 = 1200 paid, while extraMargin: true leaves the price at 1000.
  const grid = await openGrid(plan, change);
  // A waiting grid needs the price at its trigger before it can hold a position: 60000 × 1.02 =
  // 61200. The other cases have no such key and skip the move.
  if ('triggerPrice' in change) await grid.move(1.02);
  await wait();
  await grid.reread();
  expect((await balanceOf('USDT')).toNumber()).toBe(20_000 - paid);
  const { quote_investment, extra_margin } = grid.order.exchangeGridV4FuturesOrder;
  // Investment and reserve are kept in the coin in which the grid counts, which is Bitcoin for
  // SIDEWAYS. They are converted before adding, and must make up what was paid to within half a
  // cent.
  expect(grid.inUsdt(String(quote_investment)) + grid.inUsdt(extra_margin)).toBeCloseTo(paid, 2);
  expectToldAtStart(grid);
});

it.each([
  ['long', LONG, { top: '68000', bottom: '50000', row: '20' }],
  ['without trend, quoted in Bitcoin and paid for in USDT', SIDEWAYS, { top: '0.058', bottom: '0.04', row: '19' }],
])(
  'a grid (%s) opens, earns, is changed in every way and closes, each time as was told',
  async (_name, plan, range) => {
    // The whole life of the grid runs inside paidBy, so the 1000 paid at the start and the
    // settlement at the end cancel out, leaving the net gain or loss.
    const spent = await paidBy(async () => {
      const grid = await openGrid(plan);
      expectToldAtStart(grid);
      expect((await balanceOf('USDT')).toNumber()).toBe(19_000);

      // The last factor of 1 brings the price back to where it began, so the profit checked next
      // comes from crossing grid lines and not from a position that has risen.
      await grid.move(1.03, 0.97, 1.03, 1);
      expect(grid.order.exchangeGridV4FuturesOrder.gridProfit).toBeGreaterThan(0);

      const { slippage } = await answer(getCloseOrderRecommendSlippage(grid.order));
      expect(Number(slippage)).toBeGreaterThan(0);
      // Only the slippage for closing is sent. The check after the reread makes sure that the one
      // for opening stays at 0.001.
      await answer(submitSlippage({ orderId: grid.id, isSpot: false, close_slippage: '0.02' }));
      await answer(api.modifyBotOrderNote(grid.id, 'for later', GRID_TYPE));
      await grid.reread();
      expect(grid.order.note).toBe('for later');
      expect(grid.order.exchangeGridV4FuturesOrder).toMatchObject({ slippage: '0.001', close_slippage: '0.02' });

      // A function and not an object, because change and reread replace grid.order. Inputs built
      // once would go on describing the grid as it was before the first change.
      const inputs = () => ({ ...grid, exchangeOrder: grid.order, balance: '10000', $st });
      const added = await grid.change(() => GFAddPositionProcessor({ ...inputs(), invest: '300' }));
      expectLimits(grid.order, added.told);
      expect(-added.paid).toBeLessThanOrEqual(300);
      // The estimate is in the grid's own coin and paid is in USDT, hence the conversion. The
      // bound of 300 above catches an estimate that is itself more than the user typed.
      expect(-added.paid).toBeCloseTo(grid.inUsdt(added.told.estimate_investment), 6);

      const adjusted = await grid.change(() =>
        GFAdjustPriceRangeWithoutBaseProcessor({ ...inputs(), invest: '', ...range }),
      );
      expectLimits(grid.order, adjusted.told);
      // The new range may need more money or set some free. Negating paid covers both, since the
      // estimate carries its sign too.
      expect(-adjusted.paid).toBeCloseTo(grid.inUsdt(adjusted.told.estimate_investment), 6);
      expect(grid.order.exchangeGridV4FuturesOrder).toMatchObject({
        high: Number(range.top),
        number: Number(range.row),
      });

      // Margin is changed in both directions. Putting in 100 must read as -100 and taking out 40
      // as 40, so a mixed-up direction can't pass.
      for (const [type, amount, paid] of [
        ['in', '100', -100],
        ['out', '40', 40],
      ] as const) {
        const moved = await grid.change(() => GFMarginProcessor({ ...inputs(), type, amount }));
        expectLimits(grid.order, moved.told);
        expect(moved.outcome).toMatchObject({ state: 'done' });
        expect(moved.paid).toBeCloseTo(paid, 2);
      }

      const lowered = await grid.change(() => GFLeverageSettingProcessor({ ...inputs(), leverage: '4' }));
      expectLimits(grid.order, lowered.told);
      // A lower leverage needs more of the user's own money for the same position; the told
      // difference has to be exactly what leaves the balance.
      expect(-lowered.paid).toBeCloseTo(grid.inUsdt(lowered.told.delta_quote_investment), 6);
      expect(grid.order.exchangeGridV4FuturesOrder.leverage).toBe(4);

      const reduced = await grid.change(() => GFReducePositionProcessor({ ...inputs(), reduce_num_percent: 40 }));
      expectLimits(grid.order, reduced.told);
      expect(reduced.paid).toBeCloseTo(grid.inUsdt(reduced.told.reduce_amount), 2);

      const { quote } = grid.symbolInfo;
      // Profit is paid out in the quote coin, so this balance is read directly instead of using
      // the USDT figure that change answers.
      const before = await balanceOf(quote);
      const profit = grid.order.exchangeGridV4FuturesOrder.gridProfit.toFixed(8);
      const taken = await grid.change(() =>
        GFWithdrawnProfitProcessor({ ...inputs(), profit, open_price: grid.curPrice }),
      );
      expect(taken.outcome).toMatchObject({ state: 'done' });
      // Number drops the zeros that toFixed has added, so '12.50000000' is compared as '12.5', the
      // way a decimal prints itself.
      expect((await balanceOf(quote)).sub(before).toString()).toBe(String(Number(profit)));

      for (const [type, step] of [
        ['pause', 'paused'],
        ['resume', 'running'],
      ] as const) {
        // This one is a hook with $st as a second argument, but it goes through change like the
        // processors. Resting and going on must cost nothing, which is why paid is compared with 0
        // exactly.
        const rested = await grid.change(() =>
          usePauseResumeCheckInfo({ ...inputs(), orderId: grid.id, type, open_price: grid.curPrice }, $st),
        );
        expectLimits(grid.order, rested.told);
        expect([rested.paid, grid.order.innerStatus]).toEqual([0, step]);
      }

      // The figures have to be read while the grid still runs, since closing makes them history.
      // They are undefined at first, so the sheet counts as ready only once they are there.
      const told = await sheet(
        () => useGFCloseOrderInfo({ order: grid.order, tradeAPI: api }),
        ({ figures }) => figures !== undefined,
      );
      // The wait belongs inside paidBy: the settlement may arrive after the request to close has
      // been answered, and would otherwise be missed.
      const paid = await paidBy(async () => {
        await answer(api.cancelOrderObservable(grid.order));
        await wait();
      });
      expect(paid).toBeCloseTo(Number(told.figures?.settlement), 2);
      await grid.reread();
      expect(grid.order.isRunning).toBe(false);
    });
    // Each price was crossed twice and more: what the grid has earned is worth more than all fees.
    expect(spent).toBeGreaterThan(-20);
  },
);

it('a grid ends at a stop-loss that it has got later', async () => {
  const grid = await openGrid(LONG);
  const stop = {
    orderId: grid.id,
    orderType: GRID_TYPE,
    priceType: 'stop-loss',
    trend: 'long',
    stopType: 'price',
  } as const;
  await answer(api.changeOrderTriggerPrices({ ...stop, triggerPrices: '57000' }));
  // With the stop at 57000, 60000 × 0.96 = 57600 is still above it and the grid must go on. The
  // next move, 60000 × 0.95, lands exactly on 57000 and must end it.
  await grid.move(0.96);
  expect(grid.order).toMatchObject({ isRunning: true, exchangeGridV4FuturesOrder: { stop: 57_000 } });
  await grid.move(0.95);
  await wait();
  await grid.reread();
  expect([grid.order.isRunning, grid.order.msg]).toEqual([false, 'loss_stop']);
});

it('the close sheet promises nothing by a price that is merely remembered', async () => {
  const grid = await openGrid(LONG);
  const settlement = async () => {
    const { figures } = await sheet(
      () => useGFCloseOrderInfo({ order: grid.order, tradeAPI: api }),
      (shown) => shown.figures !== undefined,
    );
    return Number(figures?.settlement);
  };
  // The result is dropped on purpose. Showing the sheet once leaves a price behind that is
  // outdated after the move, and the second sheet must not count with it.
  await settlement();
  await grid.move(1.05);
  const told = await settlement();
  const paid = await paidBy(async () => {
    await answer(api.cancelOrderObservable(grid.order));
    await wait();
  });
  expect(paid).toBeCloseTo(told, 2);
});

it.each([
  ['8', false],
  ['14', true],
])(
  'taking out %s tells whether the stop-loss ends the grid then, also after its investment has grown',
  async (profit, ends) => {
    const grid = await openGrid(LONG);
    await grid.move(1.03, 0.97, 1.03, 1);
    const inputs = () => ({ ...grid, exchangeOrder: grid.order, balance: '10000', $st });
    // The stop-loss below is a ratio of profit to cost. Doubling the investment first shows up a
    // forecast that still divides by the original 1000.
    await grid.change(() => GFAddPositionProcessor({ ...inputs(), invest: '1000' }));
    const { totalProfit, totalCost } = grid.order.exchangeGridV4FuturesOrder;
    const stop = { orderId: grid.id, orderType: GRID_TYPE, priceType: 'stop-loss', trend: 'long' } as const;
    // The stop sits 11 USDT below the present profit. Taking out 8 leaves the grid 3 above it,
    // taking out 14 puts it 3 below. On a cost of 2000, rounding to six decimals shifts this by
    // 0.001 USDT at most.
    const triggerPrices = ((totalProfit - 11) / totalCost).toFixed(6);
    await answer(api.changeOrderTriggerPrices({ ...stop, stopType: 'profit_ratio', triggerPrices }));
    await grid.reread();
    const hook = () => GFWithdrawnProfitProcessor({ ...inputs(), profit, open_price: grid.curPrice });
    // The hook is shown once just to read its forecast, without submitting. Then change runs the
    // same hook for real, and forecast and fate are compared together.
    const { stopLossTriggerArrived } = await sheet(hook, ({ checkInfo }) => checkInfo !== undefined);
    await grid.change(hook);
    expect([stopLossTriggerArrived, grid.order.isRunning]).toEqual([ends, !ends]);
  },
);
