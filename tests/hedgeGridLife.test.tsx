/*
 * Takes hedge grid bots, which run a long and a short grid side by side, from the form to their
 * end, and checks that the figures shown before each step match what then happens to the money,
 * the liquidation prices and the records. Forms are filled in through the app's own hooks, and
 * `open` turns them into a bot. From then on a `Life` carries its id, the last price and the last
 * reading. Hooks and forecasts work from that reading, so `move` has to refresh it after anything
 * that changes the bot.
 */
import { renderHook, waitFor } from '@testing-library/react-native/pure';
import type { Observable } from 'rxjs';
import { useAdjustRecordList } from '@/lib/bot-trading/futuresGrid/records/adjustRecordList';
import { useRenderAdjustItem } from '@/lib/bot-trading/futuresGrid/records/closingSteps';
import { type HedgeGridOrder, hedgeCloseInfo } from '@/lib/bot-trading/hedgeGrid/detailFigures';
import { useUserParams } from '@/lib/bot-trading/hedgeGrid/GridV4FuturesHedgeGridProcessor';
import { type HedgeSideForm, newSide } from '@/lib/bot-trading/hedgeGrid/hedgeForm';
import { useTrendOrderManager } from '@/lib/bot-trading/hedgeGrid/hedgeSide';
import { useConfirmSheetDataForUI, useTrendOrderForUI } from '@/lib/bot-trading/hedgeGrid/hedgeSummary';
import { useHedgeGridMarginCheckInfo } from '@/lib/bot-trading/hedgeGrid/marginTransfer';
import { modifyBotName, modifyOrderNode, modifySLTPSettingSubmit } from '@/lib/bot-trading/hedgeGrid/sideStops';
import { HEDGE_SIDES, type HedgeSide } from '@/lib/bot-trading/hedgeGrid/sides';
import { useProcessor } from '@/lib/bot-trading/hedgeGrid/withdrawProfit';
import { $st } from '@/lib/bot-trading/testing';
import type { TransferOutcome } from '@/lib/trade/followTransfer';
import type { WireHedgeCheck } from '@/lib/trade/wireFuturesGrid';
import {
  answer,
  api,
  expectSameTotals,
  hold,
  paidBy,
  readBot,
  sheet,
  tellExchange,
  wait,
  withContractBots,
} from './contractBotsApp';
import { contract } from './futuresApp';

withContractBots();

const TYPE = 'future_hedge_grid';
const PRICE = '60000';
const TAKER_FEE = '0.0006';

/**
 * Both ranges contain the opening price of 60000. Together the halves invest 1,800 USDT, the sum
 * that the records and the confirmation sheet are expected to name.
 */
const LONG = { top: '66000', bottom: '54000', row: '13', leverage: '5', quote_investment: '1000' };
const SHORT = { top: '68000', bottom: '56000', row: '13', leverage: '3', quote_investment: '800' };

type Form = ReturnType<typeof useUserParams>;

/** Fills in the editor of one grid, and hands on what it has: as its screen does. */
async function fillIn(form: () => Form, trend: HedgeSide, typed: Partial<HedgeSideForm>): Promise<void> {
  // `form` is a function because a hook's result is replaced at each render. A value kept from
  // before an update would be stale.
  const { orderData } = form();
  const editor = renderHook(() =>
    useTrendOrderManager({ symbolInfo: contract(), tradeAPI: api, trend, orderData, currentPrice: PRICE, $st }),
  );
  editor.result.current.setData(typed);
  // The errors are read only after the investment range is known. Checked sooner, they could look
  // empty just because nothing had been computed.
  await waitFor(() => expect(editor.result.current.investRange).toBeDefined());
  const { data, errors } = editor.result.current;
  expect(Object.values(errors).filter(Boolean)).toEqual([]);
  editor.unmount();
  form().updateOrderData(trend, data);
  // The next grid's editor starts from `orderData`, so this half has to be in it before the
  // function returns.
  await waitFor(() => expect(form().orderData[trend]).toEqual(data));
}

/** Starts a hedge grid with these grids, or gives another one to a running bot. */
async function open(
  sides: Partial<Record<HedgeSide, Partial<HedgeSideForm>>>,
  margin: string,
  qv_order_id?: string,
  stops: object = {},
) {
  const { result, unmount } = renderHook(() =>
    useUserParams({ symbolInfo: contract(), tradeAPI: api, currentPrice: PRICE, available: '20000', $st }),
  );
  // With an id, the form changes a running bot instead of starting a new one. The stops of the
  // whole bot go in at the same time.
  if (qv_order_id) result.current.setOrderData({ qv_order_id, ...stops });
  // A half that was not given is skipped, so a bot can also open with one grid.
  for (const trend of HEDGE_SIDES) {
    const typed = sides[trend];
    if (typed) await fillIn(() => result.current, trend, typed);
  }
  result.current.setExtraMarginAmount(margin);
  // Waits for an estimate made with this margin. An earlier one would carry liquidation prices for
  // another amount.
  await waitFor(() => expect(result.current.tradeInfo?.estimate_extra_margin).toBe(margin));
  expect(result.current.orderPreCheck()).toBeUndefined();
  // Kept from before the order is sent, so that a test can hold the estimate against the bot that
  // comes of it.
  const { tradeInfo } = result.current;
  const { orderId } = await answer(api.createOrderObservable(await answer(result.current.getRequestInfo())));
  unmount();
  await wait();
  return { orderId, tradeInfo };
}

/**
 * Changed in place by `move`. `order` is a snapshot and does not follow the bot by itself.
 */
interface Life {
  id: string;
  price: string;
  order: HedgeGridOrder;
}

/**
 * Assumes that the market stands at the opening price, since `price` is set and not read.
 */
const lifeOf = async (id: string): Promise<Life> => ({
  id,
  price: PRICE,
  order: await readBot<'gridV4FuturesHedgeGrid'>(id, TYPE, PRICE),
});
const figuresOf = ({ order }: Life) => order.exchangeGridV4FuturesHedgeGridOrder;

/**
 * Holds each price in turn but reads the bot once, after the last. Without prices it only
 * refreshes the reading at the current price.
 */
async function move(life: Life, ...prices: number[]): Promise<void> {
  for (const price of prices) {
    await hold('BTC/USDT', String(price));
    life.price = String(price);
  }
  life.order = await readBot<'gridV4FuturesHedgeGrid'>(life.id, TYPE, life.price);
}

/** Expects both positions to be closed by force where the user was told. */
function expectLimits(life: Life, { down, up }: { down?: unknown; up?: unknown }): void {
  const { long, short } = figuresOf(life);
  expect(long?.estimate_liquidation_price_down).toBe(down);
  // A bot without a short half gives '0' here, so its forecast has to say '0' as well. The long
  // side has no such default and must match as it is.
  expect(short?.estimate_liquidation_price_up ?? '0').toBe(up);
}

/**
 * What `press` needs of a sheet. Both the margin sheet and the profit withdrawal are handed to it.
 */
interface Shown {
  checkInfo?: WireHedgeCheck;
  submit: () => Observable<TransferOutcome>;
}

/** Presses the button of a sheet, and answers how that ended and what it has brought. */
async function press(life: Life, shown: Shown) {
  let outcome: TransferOutcome | undefined;
  const paid = await paidBy(async () => {
    // Time is let pass beside the request, not after it, so it goes on while the answer is still
    // outstanding. Only the first result, the outcome, is kept.
    [outcome] = await Promise.all([answer(shown.submit()), wait(2000)]);
    await wait();
  });
  // Reads the bot again before its limits are compared, since the forecast speaks of the state
  // after the transfer.
  await move(life);
  expectLimits(life, {
    down: shown.checkInfo?.long_estimate_liquidation_price_after,
    up: shown.checkInfo?.short_estimate_liquidation_price_after,
  });
  await expectSameTotals();
  return { outcome, paid };
}

/**
 * Opens the margin sheet for one transfer, and counts it as ready once its forecast is there.
 * `press` relies on that forecast.
 */
const margin = (life: Life, type: 'in' | 'out', extra_margin: string) =>
  sheet(
    () => useHedgeGridMarginCheckInfo({ exchangeOrder: life.order, type, extra_margin, currentPrice: life.price, $st }),
    ({ checkInfo }) => checkInfo !== undefined,
  );

/** The bot's changes as its page lists them, the latest first. */
async function recordsOf(life: Life) {
  const shown = await sheet(
    () => {
      const changes = useAdjustRecordList(life.id, TYPE);
      const items = useRenderAdjustItem(changes.list, { order: life.order, symbol: contract(), $st });
      return { setParams: changes.setParams, items };
    },
    ({ setParams, items }) => {
      // Asks for the list as long as it is empty. A bot without any record would thus never be
      // ready, so call this only when there is something to list.
      if (items.length === 0) setParams({});
      return items.length > 0;
    },
  );
  return shown.items;
}

const changesOf = async (life: Life): Promise<string[]> =>
  (await recordsOf(life)).map(({ typeTitle, invest, subTitle }) => `${typeTitle} ${invest} ${subTitle}`.trim());

/**
 * Closes the bot, or one of its two grids. Expects the money that comes back to be what was announced, and what the
 * records tell. Answers the margin that stays for the other grid.
 */
async function close(life: Life, trend?: HedgeSide): Promise<number> {
  // Computed before the order to close, from the last reading and price. A stale `life` would
  // announce the wrong sum. Without `trend` it covers the whole bot.
  const info = hedgeCloseInfo({ exchangeOrder: life.order, trend, curPrice: life.price, takerFeeRate: TAKER_FEE });
  const paid = await paidBy(async () => {
    await answer(api.cancelStrategyOrder(life.id, TYPE, { trend }));
    await wait();
  });
  // A missing forecast becomes NaN and fails here. Six digits allow a difference of less than
  // 0.0000005 USDT.
  expect(paid).toBeCloseTo(Number(info?.settlement), 6);
  await expectSameTotals();
  await move(life);
  expect(Number((await recordsOf(life))[0]?.invest_amount)).toBeCloseTo(paid, 6);
  return Number(info?.keptMargin);
}

/** Expects the page of the bot and its chart to tell the same profit. */
async function expectOneProfit(life: Life, profit: unknown): Promise<void> {
  // The last point of the chart, whose balance less its investment has to be the profit on the
  // page.
  const chart = (await answer(api.queryGridProBalanceSequence(TYPE, life.id))).sequence.at(-1);
  const { totalProfit } = figuresOf(life);
  // `profit` may be a number or a matcher such as `expect.closeTo`, and `toEqual` takes both.
  expect(totalProfit).toEqual(profit);
  expect(Number(chart?.balance) - Number(chart?.investment)).toBeCloseTo(totalProfit, 6);
}

it('a hedge grid opens, earns, is changed in every way and closes, each time as was told', async () => {
  const { orderId, tradeInfo } = await open({ long: LONG, short: SHORT }, '200');
  const life = await lifeOf(orderId);
  expectLimits(life, {
    down: tradeInfo?.long?.estimate_liquidation_price,
    up: tradeInfo?.short?.estimate_liquidation_price,
  });
  // Swings 1,800 to either side and comes back to 60000, so that both grids complete trades and
  // have profit to withdraw.
  await move(life, 61_800, 58_200, 61_800, 60_000);
  const { long, short } = figuresOf(life);
  expect([long?.gridProfit, short?.gridProfit].every((profit) => Number(profit) > 0)).toBe(true);

  const { result, unmount } = renderHook(() => useProcessor({ exchangeOrder: life.order, $st }));
  result.current.setProfit('5');
  // Taking money out leaves less behind the long position, so its liquidation price rises. Waiting
  // for that also makes sure the forecast for the 5 USDT has arrived.
  await waitFor(() => {
    const { currentLiquidPrice, afterLiquidPrice } = result.current;
    expect(Number(afterLiquidPrice.down)).toBeGreaterThan(Number(currentLiquidPrice.down));
  });
  expect(result.current).toMatchObject({ enableCommit: true, profitError: '', warningText: '' });
  expect(await press(life, result.current)).toMatchObject({ outcome: { state: 'done' }, paid: 5 });
  unmount();
  expect(figuresOf(life).profitWithdrawn).toBe(5);

  // `paid` is seen from the user's side: margin put in counts as -100, and margin taken out as 40.
  expect(await press(life, await margin(life, 'in', '100'))).toMatchObject({ outcome: { state: 'done' }, paid: -100 });
  expect(await press(life, await margin(life, 'out', '40'))).toMatchObject({ outcome: { state: 'done' }, paid: 40 });
  // Far more than the bot was ever given: 1,800 invested and 200 + 100 - 40 = 260 of extra margin.
  // The request fails outright instead of answering with a state.
  await expect(answer((await margin(life, 'out', '5000')).submit())).rejects.toContain('gf_margin_most');

  // Names one half, so the stop belongs to the short grid alone. At 70000 it lies above that
  // grid's top of 68000, where a short position loses.
  await answer(
    modifySLTPSettingSubmit(life.id, {
      priceType: 'stop-loss',
      triggerPrices: '70000',
      trend: 'short',
      stopType: 'price',
    }),
  );
  await answer(modifyBotName(life.id, 'Both ways'));
  await answer(modifyOrderNode(life.id, 'a note'));
  // The stop and the note show only in a fresh reading.
  await move(life);
  expect(figuresOf(life).short).toMatchObject({ loss_stop: '70000' });
  expect(life.order).toMatchObject({ note: 'a note' });

  await close(life, 'short');
  expect(figuresOf(life)).toMatchObject({ long: { isRunning: true }, short: { isRunning: false } });
  // The same id has to come back: the running bot gets a new short half, and no second bot is
  // started.
  expect((await open({ short: SHORT }, '0', life.id)).orderId).toBe(life.id);
  await move(life, 59_100);
  await close(life);
  expect(life.order.isRunning).toBe(false);

  // The latest comes first, and the list must match entry for entry: the final close, the new
  // short half, the closed one and the opening. Withdrawals, margin, stops, name and note are not
  // among these records.
  expect(await changesOf(life)).toEqual([
    expect.stringMatching(/^hedge_grid_long_short_close_title/),
    'hedge_grid_postion_record_open_short_title 800 USDT',
    expect.stringMatching(/^hedge_grid_postion_record_close_short_title/),
    'hedge_grid_long_short_open_title 1,800 USDT',
  ]);
});

it.each<[string, number, HedgeSide, kept: RegExp | undefined]>([
  ['keeps its own money, and what the winner has earned is paid whole', 67_000, 'long', undefined],
  ['keeps what it needs to live on, and its owner is told', 76_000, 'long', /[\d.]+ USDT$/],
  ['pays what the loser owes', 76_000, 'short', undefined],
])('the half that stays alone %s', async (_, price, first, kept) => {
  const { orderId } = await open({ long: LONG, short: SHORT }, '100');
  const life = await lifeOf(orderId);
  // At 67000 the price is above the long range but still inside the short one, and at 76000 it is
  // above both. The long half wins in each case and the short half loses.
  await move(life, 64_000, price);
  const second = first === 'long' ? 'short' : 'long';
  const stays = await close(life, first);
  // Margin stays back in the second case alone, where the winner is closed first at 76000. Then
  // the latest record has to mention it, and in the other cases it must not.
  expect([stays > 0, (await changesOf(life))[0]]).toEqual([
    kept !== undefined,
    kept ? expect.stringMatching(/hedge_grid_kept_margin/) : expect.not.stringMatching(/hedge_grid_kept_margin/),
  ]);
  expect(figuresOf(life)[second]?.isRunning).toBe(true);
  await expectOneProfit(life, figuresOf(life)[second]?.totalProfit);
  await close(life);
  // While one half runs, the bot's total is that half's profit. Once both are closed it is the sum
  // of the two.
  await expectOneProfit(
    life,
    expect.closeTo(Number(figuresOf(life).long?.totalProfit) + Number(figuresOf(life).short?.totalProfit), 8),
  );
});

it.each([
  ['both halves', []],
  ['one half, after the other', ['long']],
] as const)('after a leap of the price, nobody has lost more than there was: %s', async (_, closed) => {
  let told = 0;
  // Encloses the whole life, opening included, so `paid` is the net result. If 1,900 USDT went in
  // and 1,500 came back, it would be -400, and the bot's total profit has to say the same.
  const paid = await paidBy(async () => {
    const { orderId } = await open({ long: LONG, short: SHORT }, '100');
    const life = await lifeOf(orderId);
    for (const half of closed) await close(life, half);
    // From 60000 to 150000 in one move, with no price in between at which a position could be
    // closed.
    await move(life, 150_000);
    await wait();
    // Read again after a wait, because the forced end may not be in the first reading.
    await move(life);
    expect(life.order).toMatchObject({ isRunning: false, msg: 'force_liquidation' });
    await expectOneProfit(life, figuresOf(life).totalProfit);
    told = figuresOf(life).totalProfit;
  });
  expect(told).toBeCloseTo(paid, 6);
});

it.each([
  ['stop-loss', '-50', 'long'],
  ['stop-profit', '0.03', 'short'],
] as const)(
  'whoever closes one half is told that a %s then ends the other',
  async (priceType, triggerPrices, trend) => {
    const { orderId } = await open({ long: LONG, short: SHORT }, '100');
    const life = await lifeOf(orderId);
    // The loss stop is an amount of -50 USDT, and the profit stop a ratio, where 0.03 is 3
    // percent. Neither names a half, so both apply to the whole bot.
    const stopType = priceType === 'stop-loss' ? 'profit_amount' : 'profit_ratio';
    await answer(modifySLTPSettingSubmit(life.id, { priceType, triggerPrices, stopType }));
    // Above the opening price the long half gains and the short half loses. Closing the long one
    // leaves a loss behind, and closing the short one leaves a gain, which is what sets off the
    // respective stop.
    await move(life, 66_000);
    const told = hedgeCloseInfo({ exchangeOrder: life.order, trend, curPrice: life.price, takerFeeRate: TAKER_FEE });
    const paid = await paidBy(async () => {
      await answer(api.cancelStrategyOrder(life.id, TYPE, { trend }));
      await wait();
    });
    await move(life);
    expect([told?.endsOther, life.order.isRunning]).toEqual([true, false]);
    // The announced sum has to cover the other half too, since it ends along with the one that was
    // closed.
    expect(paid).toBeCloseTo(Number(told?.settlement), 6);
  },
);

it('stops of the whole bot count what runs, come with another half, and are refused once they are reached', async () => {
  const { orderId } = await open({ long: LONG, short: SHORT }, '100');
  const life = await lifeOf(orderId);
  await move(life, 61_000);
  await close(life, 'long');
  const again = (profit_stop: string) =>
    open({ long: LONG }, '0', life.id, { profit_stop, profit_stop_type: 'profit_amount' });
  // A profit stop of -500 is already passed by what still runs, so the exchange refuses it. The
  // stop of 12 below is still ahead.
  await expect(again('-500')).rejects.toMatchObject({ code: -30_004 });
  expect((await again('12')).orderId).toBe(life.id);
  // The long half is the larger one.
  for (let price = 61_000; life.order.isRunning && price < 66_000; price += 100) {
    await move(life, price);
    // Checked before time goes on: steps of 100 may carry the profit a little past 12, but not as
    // far as 12.5.
    expect(figuresOf(life).totalProfit).toBeLessThan(12.5);
    await wait();
    await move(life);
  }
  expect(life.order).toMatchObject({ isRunning: false, msg: 'profit_stop' });
  // Closing may bring the total below the 12 at which the stop was set, but it has to stay above
  // 5.
  expect(figuresOf(life).totalProfit).toBeGreaterThan(5);
});

it('margin whose answer was lost has moved once, and what the exchange refuses moves nothing', async () => {
  const { orderId } = await open({ long: LONG }, '100');
  const life = await lifeOf(orderId);
  const path = `/trading_bot_api/v1/${TYPE}/${orderId}/transfer/`;
  // Drops the answer to one transfer request of this bot. Later requests are answered again.
  await tellExchange('faults', { method: 'POST', path, kind: 'lose', times: 1 });
  // The outcome is unknown, yet the money has moved. -50 and not -100 shows that it was not sent
  // twice.
  expect(await press(life, await margin(life, 'in', '50'))).toMatchObject({ outcome: { state: 'unknown' }, paid: -50 });

  await tellExchange('transfers', { end: 'error' });
  const shown = await margin(life, 'in', '50');
  // Not done with `press`, which would expect the liquidation prices to move to the forecast, and
  // a refused transfer leaves them where they are.
  const paid = await paidBy(async () => {
    const [outcome] = await Promise.all([answer(shown.submit()), wait(2000)]);
    expect(outcome.state).toBe('refused');
  });
  // 150 is the 100 from the opening and the 50 whose answer was lost.
  expect([paid, figuresOf(life).extra_margin]).toEqual([0, '150']);
});

it('before it starts, people see what it takes and where it would be liquidated', async () => {
  const symbol = contract();
  // The wide long range and the leverage of 20 put its liquidation price inside the range, which
  // is what calls up the warning below.
  const orderData = {
    long: { ...newSide(symbol), ...LONG, bottom: '45000', leverage: '20' },
    short: { ...newSide(symbol), ...SHORT },
    extra_margin_amount: '200',
  };
  const confirm = await sheet(
    () => useConfirmSheetDataForUI({ orderData, symbol, currentPrice: PRICE, $st }),
    ({ liquidPrice }) => liquidPrice.down !== undefined,
  );
  // 22,400 is the size of both positions with leverage: 1,000 * 20 + 800 * 3. 1,800 is what is
  // invested without it.
  expect(confirm.createOrderParams.map(({ value }) => value)).toEqual(['20x', '1,800 USDT', '22,400 USDT', '200 USDT']);
  expect(confirm.percent.reduce((sum, share) => sum + Number.parseFloat(share), 0)).toBeCloseTo(100);
  expect(confirm.liquidPriceInRangeTips).toBe('hedge_grid_liquid_tips_down');
  const { down } = confirm.liquidPrice;
  // Hands the liquidation price of the first sheet on to the rows of the long half, as `down` is
  // the side on which a long position is closed by force.
  const rows = await sheet(
    () => useTrendOrderForUI({ data: orderData.long, liquidPrice: down, symbolInfo: symbol, tradeAPI: api, $st }),
    (shown) => shown !== undefined,
  );
  // The steps of an arithmetic grid are equal in price, so each earns a smaller share near the top
  // than near the bottom. Hence a span from 2 to 3 percent and not one figure.
  expect(rows?.map(({ value }) => value)).toEqual([
    'BTCUSDT futures_perpetual_short',
    '45,000.00 – 66,000.00',
    '13 grid_arithmetic_short',
    expect.stringMatching(/^2\.\d+%-3\.\d+%$/),
    '1,000 USDT (20x)',
    expect.stringMatching(/^\d\d,\d{3}\.\d\d$/),
  ]);
});
