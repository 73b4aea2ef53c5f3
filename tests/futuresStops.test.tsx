/*
 * Plays trades through a sandbox exchange and checks that stops close what they should, no more
 * and no less. The tests share one sandbox: they enter a trader, place orders through the API or a
 * form, and drive the stop hooks without any screen. Then they move the price step by step and
 * wait until the hooks show the result. The order of the price steps matters, because a step may
 * fill an order, fire a trigger or close a position. Prices are commands to the sandbox, so the
 * tests that trade set their own starting price.
 */
import { act, renderHook, waitFor } from '@testing-library/react-native/pure';
import { firstValueFrom } from 'rxjs';
import { usePositionsList } from '@/lib/futures/account/accountHooks';
import type { FuturesPosition } from '@/lib/futures/account/positions';
import { FuturesApi } from '@/lib/futures/api/futuresApi';
import {
  usePositionAssociateTPSLOrder,
  useTPSLByOrderId,
  useTrackOrderWithPositionId,
} from '@/lib/futures/stops/stopHooks';
import type { StopMode } from '@/lib/futures/stops/stopRules';
import { submitTrailingClose } from '@/lib/futures/stops/trailingClose';
import { usePositionTPSLParams } from '@/lib/futures/stops/usePositionTPSLParams';
import { createStops, useTradeTPSLParams } from '@/lib/futures/stops/useTradeTPSLParams';
import { useTrendsOrders } from '@/lib/futures/trend/trendHooks';
import { cancelTrendsOrder } from '@/lib/futures/trend/trendOrders';
import type { Sandbox } from '../sandbox/server';
import { command } from '../sandbox/testClient';
import { endFutures, enterTrader, startFutures, form as typeOrder } from './futuresApp';

const symbol = 'BTC.PERP/USDT';

let sandbox: Sandbox;
beforeAll(async () => {
  sandbox = await startFutures();
});
afterAll(() => endFutures(sandbox));

/**
 * Brings both symbols to the same price, one command after the other. Moving only one of them
 * would leave the other at its former price.
 */
const setPrice = async (price: string) => {
  await command(sandbox, 'prices', { symbol: 'BTC/USDT', price });
  await command(sandbox, 'prices', { symbol, price });
};

/**
 * The fields are spread last, so a caller can replace the defaults: with type 'limit' and a price,
 * the same helper places an order that waits.
 */
const buy = (fields: object) =>
  firstValueFrom(
    FuturesApi.postCustomOrder({ symbol, type: 'market_qty', side: 'buy', position_side: 'both', ...fields }),
  );

/** The page of a trader: positions, and the stops of the first one. */
const openPage = () =>
  renderHook(() => {
    // The list is undefined until it has loaded, which differs from an empty one. Tests that
    // expect [] therefore wait for a loaded list without positions, not for one that is still
    // unknown.
    const positions = usePositionsList().data?.positions;
    const [position] = positions ?? [];
    // Hooks must run on every render, so this one is called with an undefined id too while there
    // is no position. Its result is spread into the page, which is where tpOrder, slOrder and
    // trackOrder come from.
    return { positions, position, ...usePositionAssociateTPSLOrder(position?.position_id) };
  });

type StopSheet = ReturnType<typeof usePositionTPSLParams>;

/** Types a price for the stop of a position, does what else is wanted and confirms. Answers what that did. */
async function setStop(position: FuturesPosition, mode: StopMode, price: string, ...more: ((on: StopSheet) => void)[]) {
  const prices = { latestPrice: '60000', markPrice: '60000', precision: 2 };
  // Mounts a sheet of its own for one change and unmounts it at the end, so nothing typed in one
  // call is left over for the next.
  const { result, unmount } = renderHook(() =>
    usePositionTPSLParams({ position, mode, isOneWay: true, clientPairId: 'TPSL_PAIR_1', ...prices }),
  );
  // Until the present stops are known, validate can't tell a new stop from a change of an existing
  // one, so typing and confirming wait for the end of loading.
  await waitFor(() => expect(result.current.loading).toBe(false));
  // Runs each step in its own act and reads result.current anew for it. A later step thus works
  // with the callbacks of the render that the earlier one caused; in a single act it would still
  // get the old ones.
  for (const type of [(on: StopSheet) => on.changePrice(price), ...more]) act(() => type(result.current));
  // The action names what is about to happen, and its executor does it. The type is returned so
  // that tests can tell creating, updating and cancelling apart.
  const action = await firstValueFrom(result.current.validate());
  await firstValueFrom(action.executor());
  unmount();
  return action.type;
}

it('sets the stops of a position, changes and cancels them, and both end with the one that fires', async () => {
  await setPrice('60000');
  await enterTrader(sandbox);
  await buy({ amount: '0.01' });
  const page = openPage();
  await waitFor(() => expect(page.result.current.position).toBeDefined());
  const position = page.result.current.position as FuturesPosition;
  // Compares both trigger prices at once, where undefined stands for no such stop. A change of one
  // stop that disturbed the other would fail here as well.
  const shows = (tp: string | undefined, sl: string | undefined) =>
    waitFor(() => {
      const { tpOrder, slOrder } = page.result.current;
      expect([tpOrder?.trigger_price, slOrder?.trigger_price]).toEqual([tp, sl]);
    });

  expect(await setStop(position, 'tp', '66000')).toBe('CREATE_ORDER');
  expect(await setStop(position, 'sl', '55000')).toBe('CREATE_ORDER');
  await shows('66000', '55000');
  // The take-profit exists already, so another price changes it instead of adding a second one.
  expect(await setStop(position, 'tp', '65000')).toBe('UPDATE_ORDER');
  await shows('65000', '55000');
  // An empty price for a stop that exists means cancelling it. The next call for the same side has
  // nothing to change any more and creates again.
  expect(await setStop(position, 'sl', '')).toBe('CANCEL_ORDER');
  await shows('65000', undefined);
  expect(await setStop(position, 'sl', '55000')).toBe('CREATE_ORDER');

  // Reaches the changed take-profit of 65000, but not the 66000 it had first, so the position
  // closes only if the update took effect.
  await setPrice('65000');
  await waitFor(() => expect(page.result.current.positions).toEqual([]));
  // The stop-loss at 55000 was never reached. It must be gone nevertheless, or it would outlive
  // the position it belonged to.
  const { triggers } = await firstValueFrom(FuturesApi.queryAllTriggers({ symbol, state: 'SUBMITTED,WAITING' }));
  expect(triggers ?? []).toEqual([]);
  page.unmount();
});

it('a take-profit for a part leaves the rest its stop-loss, which closes all once it has no limit price any more', async () => {
  await setPrice('60000');
  await enterTrader(sandbox);
  await buy({ amount: '0.03' });
  const page = openPage();
  await waitFor(() => expect(page.result.current.position).toBeDefined());
  const position = page.result.current.position as FuturesPosition;
  const ofPart = (on: StopSheet) => on.setCloseQty('0.01');
  // Takes profit for 0.01 of the 0.03 held. The mode is set before the quantity, each in its own
  // step.
  await setStop(position, 'tp', '62000', (on) => on.setCloseMode('CloseAmount'), ofPart);
  const withLimit = [
    (on: StopSheet) => on.toggleCheckLimit(true),
    (on: StopSheet) => on.changeTriggerLimitPrice('55000'),
  ];
  // With a limit price, the stop-loss is an order of type 'limit' that carries an amount, here the
  // whole 0.03.
  await setStop(position, 'sl', '56000', ...withLimit);
  await waitFor(() => expect(page.result.current.slOrder).toMatchObject({ type: 'limit', amount: '0.03' }));
  // The trigger price stays at 56000 and only the mode differs, which still counts as an update.
  // Afterwards the stop has the type 'close'.
  expect(await setStop(position, 'sl', '56000', (on) => on.setCloseMode('CloseAll'))).toBe('UPDATE_ORDER');

  // Fires the take-profit: 0.03 less 0.01 leaves 0.02, and the stop-loss has to survive that.
  await setPrice('62000');
  await waitFor(() => expect(page.result.current.position?.positionQuantity).toBe('0.02'));
  expect(page.result.current).toMatchObject({ tpOrder: undefined, slOrder: { trigger_price: '56000', type: 'close' } });
  // The stop-loss was set when 0.03 were held, and now closes the 0.02 that are left.
  await setPrice('56000');
  await waitFor(() => expect(page.result.current.positions).toEqual([]));
  page.unmount();
});

/** The stops below a form that buys 0.01 at 59000. */
const openStops = () =>
  renderHook(() => {
    const order = { symbol, scenes: 'TradeLimit', price: '59000', qty: '0.01', leverage: 5, precision: 2 } as const;
    const prices = { latestPrice: '60000', markPrice: '60000' };
    return {
      tp: useTradeTPSLParams({ mode: 'tp', ...order, ...prices }),
      sl: useTradeTPSLParams({ mode: 'sl', ...order, ...prices }),
    };
  });

it('gives an order its stops, which the position has once the order is filled', async () => {
  await setPrice('60000');
  await enterTrader(sandbox);
  const form = openStops();
  act(() => {
    // The percentage is the profit on the margin, not the move of the price. At leverage 5, 50
    // percent needs a move of 10 percent, and 59000 * 1.1 is the 64900 expected below.
    form.result.current.tp.changePercent('50');
    form.result.current.sl.changePrice('59500');
  });
  // The price is at 60000, so a limit of 59000 leaves the order waiting and there is no position
  // yet that could have stops.
  const { id } = await buy({ type: 'limit', price: '59000', amount: '0.01' });
  const { tp, sl } = form.result.current;
  // Answers the stops that could not be set, each with its failure, instead of failing as a whole.
  // The take-profit is set although the stop-loss is refused.
  const missing = await firstValueFrom(createStops([tp, sl], { side: 'buy', sideChanged: 'KEEP_ORIGIN', orderId: id }));
  // A stop-loss above the order's price would fire at once: the order stands without it, and that is told.
  expect(missing).toMatchObject([{ mode: 'sl', failure: { code: 'LIMIT_LONG_SL_GT_LATEST' } }]);

  // Before the order is filled, its stops are found by the order's id. Once it is filled, the page
  // finds the same trigger price by the position's id.
  const ofOrder = renderHook(() => useTPSLByOrderId(id));
  await waitFor(() => expect(ofOrder.result.current.tpOrder?.trigger_price).toBe('64900'));
  ofOrder.unmount();
  form.unmount();

  const page = openPage();
  await setPrice('59000');
  await waitFor(() => expect(page.result.current.tpOrder?.trigger_price).toBe('64900'));
  await setPrice('64900');
  await waitFor(() => expect(page.result.current.positions).toEqual([]));
  page.unmount();
});

const wish = { symbol, type: 'limit', side: 'buy', position_side: 'both', price: '59000' } as const;
/**
 * Five times the 0.01 for which the stops are created, so a stop that kept its first amount would
 * leave 0.04 open.
 */
const GROWN = '0.05';

/** Each case places an order. It answers the order's id, for the stops, and the request that makes the order larger. */
it.each([
  [
    'an order',
    async () => {
      const { createOrder } = await typeOrder({ orderTypeUI: 'limit', price: '59000', qty: '0.01' });
      const { id = '' } = (await firstValueFrom(createOrder())) ?? {};
      // The change is handed over as an Observable, and the test subscribes to it only after the
      // stops have been created.
      return [{ orderId: id }, FuturesApi.modifyCustomOrder({ ...wish, order_id: id, amount: GROWN })] as const;
    },
  ],
  [
    'an order that waits for a trigger',
    async () => {
      // Needs two steps of the price: 59500 fires the trigger, which places the limit order, and
      // 59000 fills that.
      const trigger = { trigger_type: 'LESS_EQUAL', trigger_price: '59500', trigger_price_type: 'LAST_PRICE' } as const;
      const order = { ...wish, amount: '0.01' };
      const { trigger_id } = await firstValueFrom(FuturesApi.createTriggerOrder({ ...order, ...trigger }));
      const change = { symbol, trigger_id, order_type: 'LIMIT', qty: GROWN, price: '59000' };
      return [{ triggerId: trigger_id }, FuturesApi.modifyTriggerOrder(change)] as const;
    },
  ],
])('the stops of %s that grows close all of it, also with a limit price', async (_, place) => {
  await setPrice('60000');
  await enterTrader(sandbox);
  const form = openStops();
  act(() => form.result.current.tp.changePrice('62000'));
  // Each step has its own act, so that the limit price is typed into a form that has rendered with
  // the limit switched on.
  act(() => form.result.current.tp.toggleCheckLimit(true));
  act(() => form.result.current.tp.changeTriggerLimitPrice('61000'));
  act(() => form.result.current.sl.changePrice('58000'));
  const { tp, sl } = form.result.current;
  const [parent, grow] = await place();
  const stops = createStops([tp, sl], { side: 'buy', sideChanged: 'KEEP_ORIGIN', ...parent });
  // An empty list means that neither stop was refused, so both are there before the order grows.
  expect(await firstValueFrom(stops)).toEqual([]);
  form.unmount();
  await firstValueFrom<unknown>(grow);
  const page = openPage();
  // Goes through 59500 for the order with a trigger. The plain order, with its limit of 59000,
  // still waits at that price and is filled by the second step.
  for (const price of ['59500', '59000']) await setPrice(price);
  const amounts = { tpOrder: { amount: GROWN }, slOrder: { amount: GROWN } };
  await waitFor(() => expect(page.result.current).toMatchObject({ position: { positionQuantity: GROWN }, ...amounts }));
  // One stop-loss has to close all 0.05, including the 0.04 that were added after it was set.
  await setPrice('58000');
  await waitFor(() => expect(page.result.current.positions).toEqual([]));
  page.unmount();
});

it('a take-profit whose limit price is not reached leaves the stop-loss, and one of them closes', async () => {
  // Runs the story twice with a trader entered anew: first the limit price of the take-profit is
  // reached, then the stop-loss.
  for (const last of ['63000', '58000']) {
    await setPrice('60000');
    await enterTrader(sandbox);
    // These 0.02 have no stops. Only the 0.01 of the limit order below may be closed, so this part
    // shows whether a stop takes too much.
    await buy({ amount: '0.02' });
    const { id } = await buy({ type: 'limit', price: '59000', amount: '0.01' });
    const form = openStops();
    act(() => form.result.current.tp.changePrice('62000'));
    act(() => form.result.current.tp.toggleCheckLimit(true));
    // The limit lies above the trigger of 62000. At 62000 the take-profit fires, but its sell
    // order has to wait for 63000.
    act(() => form.result.current.tp.changeTriggerLimitPrice('63000'));
    act(() => form.result.current.sl.changePrice('58000'));
    const { tp, sl } = form.result.current;
    await firstValueFrom(createStops([tp, sl], { side: 'buy', sideChanged: 'KEEP_ORIGIN', orderId: id }));
    form.unmount();
    const page = openPage();
    for (const price of ['59000', '62000']) await setPrice(price);
    await waitFor(() => expect(page.result.current).toMatchObject({ tpOrder: undefined, slOrder: { amount: '0.01' } }));
    // After one side has closed its 0.01, the price visits the other side too. In the second run
    // that is 58000, 63000, 58000. If the other order were still alive, less than 0.02 would
    // remain.
    for (const price of [last, '63000', '58000']) await setPrice(price);
    await waitFor(() => expect(page.result.current).toMatchObject({ position: { positionQuantity: '0.02' } }));
    expect(page.result.current.slOrder).toBeUndefined();
    page.unmount();
  }
});

it('tells that an order which only makes a position smaller has no stops', async () => {
  await setPrice('60000');
  await enterTrader(sandbox);
  // Opens a short position of 0.02, so that the buy of 0.01 further down can only reduce it.
  await firstValueFrom(
    FuturesApi.postCustomOrder({ symbol, type: 'market_qty', side: 'sell', position_side: 'both', amount: '0.02' }),
  );
  const form = openStops();
  act(() => form.result.current.sl.changePrice('58000'));
  const { tp, sl } = form.result.current;
  // The order form works out what the order does to the position, and the stops are validated with
  // its answer.
  const { sideChanged } = (await typeOrder({ orderTypeUI: 'limit', price: '59000', qty: '0.01' })).tradeConformParams;
  // Nothing was typed for the take-profit, so it has nothing to complain about. Only the stop-loss
  // with a price is refused.
  expect([tp, sl].map(({ validate }) => validate({ side: 'buy', sideChanged })?.code)).toEqual([
    undefined,
    'ORDER_ONLY_CLOSES',
  ]);
  form.unmount();
});

it('closes a position once the price has turned by what was typed', async () => {
  await setPrice('60000');
  await enterTrader(sandbox);
  await buy({ amount: '0.01' });
  const page = openPage();
  await waitFor(() => expect(page.result.current.position).toBeDefined());
  const position = page.result.current.position as FuturesPosition;
  const track = renderHook(() => useTrackOrderWithPositionId(position.position_id, true));
  await waitFor(() => expect(track.result.current).toBeUndefined());
  const typed = { callbackType: 'CALLBACK_RATE', callbackValue: '5' } as const;
  // The rate is typed in percent and sent as a fraction, so '5' comes back as 0.05.
  await firstValueFrom(submitTrailingClose({ ...typed, position, latestPrice: '60000', order: track.result.current }));
  await waitFor(() => expect(page.result.current.trackOrder?.callback_value).toBe('0.05'));
  // Sets the peak from which the turn is measured: 70000 less 5 percent is 66500. At 66600 the
  // position is still open, and at 66500 it closes.
  await setPrice('70000');
  await setPrice('66600');
  expect(page.result.current.positions).toHaveLength(1);
  await setPrice('66500');
  await waitFor(() => expect(page.result.current.positions).toEqual([]));
  page.unmount();
});

it('lists the orders that wait for a line on the chart, and takes them back', async () => {
  const { email: account } = await enterTrader(sandbox);
  const list = renderHook(() => useTrendsOrders({ symbol }));
  await waitFor(() => expect(list.result.current.data).toEqual([]));
  // Draws the line by a command to the sandbox, for the account just entered. From and to are
  // equal, so the line is flat at 50000 for its 60 minutes.
  await command(sandbox, 'drawLine', {
    account,
    symbol,
    side: 'buy',
    amount: '0.01',
    from: '50000',
    to: '50000',
    minutes: 60,
  });
  // The list was empty before the line was drawn and has to notice the new order by itself, as it
  // must notice the cancelling below.
  await waitFor(() => expect(list.result.current.data).toHaveLength(1));
  await firstValueFrom(cancelTrendsOrder(list.result.current.data?.[0]?.qv_order_id ?? ''));
  await waitFor(() => expect(list.result.current.data).toEqual([]));
  list.unmount();
});
