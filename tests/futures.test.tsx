/*
 * Checks the figures that the app shows for orders, such as the liquidation price and the most
 * that can be bought, against what a sandbox exchange then does. Each test enters a trader, sets
 * prices, places orders through the app's own hooks and functions, and reads orders or positions
 * back. The first block repeats its tests for both position modes and both margin types. The
 * `pure` import of the testing library does not clean up after tests, so hooks that are rendered
 * here have to be unmounted by hand.
 */
import { act, renderHook, waitFor } from '@testing-library/react-native/pure';
import { firstValueFrom, lastValueFrom, type Observable } from 'rxjs';
import { isOutcomeUnknown } from '@/lib/common/failure';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { HOST_PATHS } from '@/lib/common/wireHosts';
import { FuturesApi } from '@/lib/futures/api/futuresApi';
import { changeMarginType } from '@/lib/futures/contract/changeMarginType';
import { changeLeverage } from '@/lib/futures/contract/leverageChange';
import { useEditFuturesOrder } from '@/lib/futures/entry/editOrder';
import { useEditTriggerOrder } from '@/lib/futures/entry/editTriggerOrder';
import { createEstLiqPriceSubject } from '@/lib/futures/entry/estimatedLiquidation';
import { setPositionMode } from '@/lib/futures/entry/positionMode';
import { queryReverseRequest, reverseAction, reverseWithRequest } from '@/lib/futures/entry/reversePosition';
import type { SplitForm } from '@/lib/futures/entry/splitOrder';
import type { FuturesForm } from '@/lib/futures/entry/tradeParamsOf';
import { useFuturesTriggerParams } from '@/lib/futures/entry/triggerOrder';
import { useManualBatchTradeParams } from '@/lib/futures/entry/useManualBatchTradeParams';
import {
  POSITION_CHANGED,
  REVERSE_ONLY_CLOSED,
  TRADE_CHANGE_ISOLATE_LEVERAGE,
  TRADE_CHANGED_LEVERAGED_HAS_ACTIVE_ORDERS,
  TRADE_CHANGED_MARGIN_TYPE_FAILURE,
  TRADE_CHANGED_POSITION_MODE_FAILURE,
} from '@/lib/futures/futuresErrors';
import { useCustomOrders } from '@/lib/futures/orders/orderHooks';
import { useEditSpotOrder, useSpotTradeParams } from '@/lib/futures/spot/spotHooks';
import type { Sandbox } from '../sandbox/server';
import { command } from '../sandbox/testClient';
import {
  beginWith,
  contract,
  endFutures,
  enterTrader,
  form,
  orderForm,
  PRICE,
  place,
  positionsOf,
  startFutures,
} from './futuresApp';

const SYMBOL = 'BTC.PERP/USDT';
/**
 * The faults below are set for this path and the method POST, so that they hit the placing of
 * orders and not the reading of them.
 */
const ORDERS = `${HOST_PATHS.futureApiHost[0]}/v2/order`;

let sandbox: Sandbox;
beforeAll(async () => {
  sandbox = await startFutures();
});
afterAll(() => endFutures(sandbox));

/**
 * Prices are set by symbol: a coin pair such as BTC/USDT values the positions, while the
 * contract's own symbol has a price of its own.
 */
const price = (symbol: string, value: string) => command(sandbox, 'prices', { symbol, price: value });

/** Fills in the form of a split order, with its slider at the end. */
async function split(entered: Partial<SplitForm>) {
  // `entered` is spread last, so a test names only the fields that matter to it.
  const values: SplitForm = {
    symbolInfo: contract(SYMBOL),
    orderSide: 'buy',
    investSide: 'base',
    reduceOnly: false,
    postOnly: false,
    bottom: '58000',
    top: '59500',
    count: 4,
    gridType: 'arithmetic',
    amount: { moved: 'slider', text: '', slider: 1 },
    curPrice: PRICE,
    ...entered,
  };
  const { result, unmount } = renderHook(() => useManualBatchTradeParams(values));
  // `canBuy` is empty until the hook has its figures. Orders that were made from an earlier result
  // would lack them. The last result can still be read after unmounting.
  await waitFor(() => expect(result.current.canBuy).not.toBe(''));
  unmount();
  return result.current;
}

type Mode = 'BUYSELL' | 'OPENCLOSE';
type Margin = 'CROSS' | 'ISOLATED';

const begin = (mode: Mode, margin: Margin, balances?: { USDT: string }) => beginWith(sandbox, mode, margin, balances);

describe.each<[Mode, Margin]>([
  ['BUYSELL', 'CROSS'],
  ['BUYSELL', 'ISOLATED'],
  ['OPENCLOSE', 'CROSS'],
  ['OPENCLOSE', 'ISOLATED'],
])('in the mode %s with %s margin', (mode, margin) => {
  it.each(['buy', 'sell'] as const)(
    'what was opened by a %s is closed at the price that was shown',
    async (orderSide) => {
      await begin(mode, margin);
      await place({ orderSide });
      // This form is filled in while a position from the first order is already open, so its
      // estimate has to be for both orders together.
      const more = await form({ orderSide });
      await firstValueFrom(more.createOrder());
      const shown = new SafeDecimal(more.estLiqPrice);
      const [position] = await positionsOf();
      expect(position).toMatchObject({ maint_price: String(shown) });

      // A long position is closed by a falling price and a short one by a rising price. One cent
      // on the near side must therefore leave it open, and the exact price must close it.
      await price('BTC/USDT', String(shown.add(orderSide === 'buy' ? '0.01' : '-0.01')));
      expect(await positionsOf()).toHaveLength(1);
      await price('BTC/USDT', String(shown));
      expect(await positionsOf()).toHaveLength(0);
    },
  );

  it('the price that was shown holds after any orders, beside another contract', async () => {
    await begin(mode, margin, { USDT: '30000' });
    await price('ETH/USDT', '3000');
    // A position in a second contract is held throughout, so that the estimate for BTC also has to
    // be right beside it.
    await place({ symbolInfo: contract('ETH.PERP/USDT'), curPrice: '3000', qty: '2' });
    // A fixed seed gives the same orders in every run, so a failure can be repeated. The first
    // step draws 49, 1 and 276: a price of 59749, a buy, and a quantity of 0.277. Adding or moving
    // a call of `random` changes all the draws after it.
    let seed = 7;
    const random = (most: number) => {
      seed = (seed * 16_807) % 2_147_483_647;
      return seed % most;
    };
    const pairs: string[][] = [];
    for (let step = 0; step < 25; step += 1) {
      const curPrice = String(59_700 + random(600));
      await price(SYMBOL, curPrice);
      const orderSide = random(2) ? 'buy' : 'sell';
      // Quantities go from 0.001 to 0.5.
      const order = await form({ orderSide, curPrice, qty: String((1 + random(500)) / 1000) });
      // Orders that the form itself rejects are left out, for instance when the margin doesn't
      // reach. The count at the end makes sure that enough comparisons remain.
      if (order.errorInfo) continue;
      await firstValueFrom(order.createOrder());
      // With OPENCLOSE a long and a short position can stand side by side, and the estimate is for
      // the one that the order opens. With BUYSELL there is one position, whichever side it is on.
      const isOwn = ({ position_side }: { position_side: string }) =>
        mode === 'BUYSELL' || position_side === (orderSide === 'buy' ? 'long' : 'short');
      const position = (await positionsOf()).find(isOwn);
      // An order may have closed the position exactly; then there is no price to compare.
      if (position)
        pairs.push([
          `${step} ${orderSide} ${order.investQty} ${position.positionQuantity}`,
          order.estLiqPrice || '0',
          position.maint_price,
        ]);
    }
    expect(pairs.length).toBeGreaterThan(15);
    // Comparing the list of mismatches with an empty one makes a failure print the step, side,
    // sizes and both prices of each.
    expect(pairs.filter(([, shown, told]) => shown !== told)).toEqual([]);
  });

  it.each<[string, Partial<FuturesForm>]>([
    ['at the market', {}],
    ['at the market, by value', { investSide: 'quote' }],
    ['with a limit', { orderTypeUI: 'limit', price: PRICE }],
    ['with a limit, by value', { orderTypeUI: 'limit', price: '61000', investSide: 'quote' }],
  ])('the most that the form allows %s is accepted, for and against a position', async (_, entered) => {
    // Every side starts anew with a bought position, so the buy adds to it and the sell goes
    // against it.
    for (const orderSide of ['buy', 'sell'] as const) {
      await begin(mode, margin);
      await place({ orderSide: 'buy' });
      // The contract costs more than the coin, which its positions are valued by.
      await price(SYMBOL, '60600');
      const curPrice = '60600';
      // The quantity is passed on exactly as it is displayed. There is no `expect` here: the test
      // fails if `place` rejects.
      const { canBuyDisplay } = await form({ ...entered, orderSide, curPrice });
      await place({ ...entered, orderSide, curPrice, qty: canBuyDisplay });
    }
  });

  it.each<[string, Partial<SplitForm>]>([
    ['a purchase in twenty orders', { count: 20 }],
    ['a sale of which a part fills at once', { orderSide: 'sell', bottom: '59000', top: '61000' }],
    ['a post-only purchase by margin', { investSide: 'cost', postOnly: true }],
  ])('%s is accepted whole, up to the most that the form allows', async (_, entered) => {
    await begin(mode, margin);
    await place({ orderSide: 'buy' });
    const { createOrders, orders: wanted } = await split(entered);
    // `createOrders` can succeed in part, so the number of missing orders is checked along with
    // the prices, which have to come back in the order they were planned.
    const { orders, missing } = await firstValueFrom(createOrders());
    expect([orders.length, missing]).toEqual([wanted.length, 0]);
    expect(orders.map((order) => order.price)).toEqual(wanted.map((order) => order.price));
    // Comparing sets checks that all orders share one type, whatever their number.
    expect(new Set(orders.map(({ type }) => type))).toEqual(new Set([entered.postOnly ? 'post' : 'limit']));
  });

  it('an order that holds all the margin is changed, up to the most that is left', async () => {
    await begin(mode, margin);
    await place({ orderSide: 'sell', qty: '0.001' });
    const entered = { orderTypeUI: 'limit', price: '59000', postOnly: true } as const;
    // The first form tells the most that can be ordered at 59000, and the order takes all of it.
    await place({ ...entered, qty: (await form(entered)).canBuyDisplay });
    const { orders: [order] = [] } = await firstValueFrom(FuturesApi.queryActiveOrders({}));
    if (!order) throw new Error('There is no order');
    const { result, unmount } = renderHook(() =>
      useEditFuturesOrder({ order, symbolInfo: contract(SYMBOL), curPrice: PRICE }),
    );
    await waitFor(() => expect(result.current.canBuyDisplay).not.toBe(''));
    act(() => result.current.setOrderPrice('58000'));
    // Read only after the price has changed, because the most depends on it: at 58000 the same
    // margin buys more than at 59000. The check at the end relies on this.
    const most = result.current.canBuyDisplay;
    act(() => result.current.setOrderQty(most));
    expect(result.current.checkUserModify()).toBe(true);
    await firstValueFrom(result.current.modifyOrder());
    unmount();
    const { orders = [] } = await firstValueFrom(FuturesApi.queryActiveOrders({}));
    // The id and the type stay the same, so the order was changed and is still post-only.
    expect(orders).toMatchObject([{ id: order.id, type: 'post', price: '58000', qty: most }]);
    expect(Number(most)).toBeGreaterThan(Number(order.qty));
  });

  it.each(['buy', 'sell'] as const)(
    'what was opened by a %s with nearly all the margin is reversed',
    async (orderSide) => {
      await begin(mode, margin);
      const { canBuyDisplay } = await form({ orderSide });
      await place({ orderSide, qty: canBuyDisplay });
      const [held] = await positionsOf();
      if (!held) throw new Error('There is no position');
      await firstValueFrom(reverseAction(held, PRICE));
      // Exactly one position may be left, on the other side. Its quantity has the opposite sign,
      // so the ratio below is negative: 0.1 that became -0.096 would give -0.96.
      const [after, ...others] = await positionsOf();
      expect(others).toEqual([]);
      expect(after?.position_side).toBe(orderSide === 'buy' ? 'short' : 'long');
      // Two fees are paid: nearly the same size is left.
      expect(Number(after?.positionQuantity) / Number(held.positionQuantity)).toBeLessThan(-0.95);
    },
  );
});

it.each([
  ['ETH.PERP/BTC', 'ETH/BTC', '0.05', { BTC: '1' }],
  ['BTC.PERP/VUJZYX', 'BTC/USDT', PRICE, { VUJZYX: '1000' }],
])('%s is traded with its own coin', async (symbol, coins, curPrice, balances) => {
  await enterTrader(sandbox, balances);
  // The coin pair and the contract get the same price, so that the estimate does not depend on a
  // gap between them.
  await price(coins, curPrice);
  await price(symbol, curPrice);
  const symbolInfo = contract(symbol);
  const { canBuyDisplay } = await form({ symbolInfo, curPrice });
  // The form is filled in a second time because the liquidation price depends on the quantity,
  // which only the first form could tell.
  const order = await form({ symbolInfo, curPrice, qty: canBuyDisplay });
  await firstValueFrom(order.createOrder());
  expect(await positionsOf(symbol)).toMatchObject([{ maint_price: order.estLiqPrice }]);
  await price(coins, order.estLiqPrice);
  expect(await positionsOf(symbol)).toEqual([]);
});

// A lost answer leaves an order behind, a service that broke before leaves none. The app sees no
// difference, so both have to be reported as an unknown outcome.
it.each([
  ['an answer that was lost on its way', 'lose', ['59000']],
  ['a service that broke before', 'status', []],
])('an order is sent once, also after %s', async (_, kind, sent) => {
  await begin('BUYSELL', 'CROSS');
  const list = renderHook(() => useCustomOrders().data?.map((order) => order.price));
  const order = await form({ orderTypeUI: 'limit', price: '59000' });
  // Waits for an empty list, not an undefined one: the orders have then been loaded once, and what
  // appears later comes from a new reading.
  await waitFor(() => expect(list.result.current).toEqual([]));
  await command(sandbox, 'faults', { kind, status: 502, times: 1, method: 'POST', path: ORDERS });
  // Turns the rejection into a value that can be looked at.
  const failure = await firstValueFrom(order.createOrder()).catch((reason) => reason);
  expect(isOutcomeUnknown(failure)).toBe(true);
  await waitFor(() => expect(list.result.current).toEqual(sent));
  const { orders: open = [] } = await firstValueFrom(FuturesApi.queryActiveOrders({}));
  // The fault works once only, so a second attempt would get through and show up here as one order
  // too many.
  expect(open).toHaveLength(sent.length);
  list.unmount();
});

it('places an order once the mark price is reached, as it was changed last', async () => {
  await begin('BUYSELL', 'CROSS');
  const symbolInfo = contract(SYMBOL);
  const entry = renderHook(() =>
    useFuturesTriggerParams({
      ...orderForm({ qty: '0.01' }),
      triggerPrice: '59000',
      triggerPriceType: 'MARK_PRICE',
    }),
  );
  // The trigger of 59000 lies below the mark price, so the order waits for a fall.
  await waitFor(() => expect(entry.result.current.triggerType).toBe('LESS_EQUAL'));
  await waitFor(() => expect(entry.result.current.canBuyDisplay).not.toBe(''));
  // While people read, the price may pass the trigger: the order must not wait for its way back.
  const markPrice = async (now: string) => {
    await price('BTC/USDT', now);
    // The form has to have seen the new price before an order is created from it.
    await waitFor(() => expect(Number(entry.result.current.markPrice)).toBe(Number(now)));
  };
  // At 58000 the trigger of 59000 has been passed already, so the order is refused. Once the price
  // is back, the same form is accepted.
  await markPrice('58000');
  await expect(firstValueFrom(entry.result.current.createOrder())).rejects.toMatchObject({ code: '0025000037' });
  await markPrice(PRICE);
  await firstValueFrom(entry.result.current.createOrder());
  entry.unmount();

  const { triggers: [order] = [] } = await firstValueFrom(FuturesApi.queryActiveTriggers({}));
  if (!order) throw new Error('There is no trigger');
  const sheet = renderHook(() => useEditTriggerOrder({ order, symbolInfo, curPrice: PRICE }));
  await waitFor(() => expect(sheet.result.current.triggerType).toBe('LESS_EQUAL'));
  await waitFor(() => expect(sheet.result.current.canBuyDisplay).not.toBe(''));
  // The new trigger lies above the mark price, so the direction has to turn as well, from waiting
  // for a fall to waiting for a rise.
  act(() => sheet.result.current.setOrderTriggerPrice('61000'));
  act(() => sheet.result.current.setOrderQty('0.02'));
  await firstValueFrom(sheet.result.current.modifyOrder());
  sheet.unmount();

  // The old trigger price must no longer do anything. Only 61000 places the order, with the
  // changed quantity of 0.02.
  await price('BTC/USDT', '59000');
  expect(await positionsOf()).toEqual([]);
  await price('BTC/USDT', '61000');
  expect(await positionsOf()).toMatchObject([{ positionQuantity: '0.02' }]);
});

it('tells where a typed order would be closed also outside of components, and follows the account', async () => {
  await begin('BUYSELL', 'CROSS');
  const { next, getObservable } = createEstLiqPriceSubject();
  const told: string[] = [];
  // Collects every text in turn: an empty one first, then the estimate for the typed order.
  const following = getObservable(contract()).subscribe((text) => told.push(text));
  try {
    next({ side: 'buy', quantity: '0.05', price: PRICE });
    const first = await form({ qty: '0.05' });
    await waitFor(() => expect(told).toEqual(['', first.estLiqPrice]));
    await firstValueFrom(first.createOrder());
    // `next` is not called again. The third text comes from the change in the account, and has to
    // equal what a new form shows with the position open.
    await waitFor(() => expect(told).toHaveLength(3));
    expect(told[2]).toBe((await form({ qty: '0.05' })).estLiqPrice);
  } finally {
    // Also ends the subscription when a check fails, so that it doesn't run on into the next
    // tests.
    following.unsubscribe();
  }
});

it('buys coins with all that the account has, and changes the order', async () => {
  await begin('BUYSELL', 'CROSS');
  const symbolInfo = contract('BTC/USDT');
  const limit = { symbolInfo, orderSide: 'buy', orderType: 'limit', investSide: 'base', price: '50000' } as const;
  const entry = renderHook(
    ({ invest }: { invest: string }) => useSpotTradeParams({ ...limit, invest }, { accountType: 'trader' }),
    { initialProps: { invest: '' } },
  );
  // 0.02 at 50000 is worth 1000, as is the 0.025 at 40000 that the changed order ends with.
  await waitFor(() => expect(entry.result.current.canBuy).toBe('0.02'));
  entry.rerender({ invest: '0.02' });
  await firstValueFrom(entry.result.current.createOrder(PRICE));
  entry.unmount();

  const readOrders = () => firstValueFrom(FuturesApi.queryActiveOrders({ symbol_type: 'SPOT' }));
  const { orders: [order] = [] } = await readOrders();
  if (!order) throw new Error('There is no order');
  const sheet = renderHook(() => useEditSpotOrder({ order, symbolInfo, curPrice: PRICE }, { accountType: 'trader' }));
  await waitFor(() => expect(sheet.result.current.canBuy).toBe('0.02'));
  act(() => sheet.result.current.setOrderPrice('40000'));
  // Needs an `act` of its own: `canBuy` follows the new price only after the hook has rendered
  // again. Within the first `act` it would still be 0.02.
  act(() => sheet.result.current.setOrderQty(sheet.result.current.canBuy));
  await firstValueFrom(sheet.result.current.modifyOrder());
  sheet.unmount();
  const { orders = [] } = await readOrders();
  expect(orders).toMatchObject([{ price: '40000', qty: '0.025' }]);
});

it('says how many orders of a split are missing', async () => {
  await begin('BUYSELL', 'ISOLATED');
  const { createOrders } = await split({ count: 5 });
  const refusal = { kind: 'refuse', code: 4, message: 'too busy', method: 'POST', path: ORDERS };
  await command(sandbox, 'faults', { ...refusal, times: 2 });
  const outcome = await firstValueFrom(createOrders());
  // Two of five are refused, so three orders are placed. That counts as an outcome with a failure
  // in it, not as a rejection.
  expect(outcome).toMatchObject({ missing: 2, failure: { code: 4 } });
  const { orders: open = [] } = await firstValueFrom(FuturesApi.queryActiveOrders({}));
  // Sorted, because the open orders may be listed in another order than they were placed in.
  expect(open.map(({ id }) => id).sort()).toEqual(outcome.orders.map(({ id }) => id).sort());
  // With all five refused there is nothing to report as placed, and the call rejects with the
  // refusal itself.
  await command(sandbox, 'faults', { ...refusal, times: 5 });
  await expect(firstValueFrom((await split({ count: 5 })).createOrders())).rejects.toMatchObject({ code: 4 });
});

it('does not reverse a position that a stop has closed since the screen was drawn', async () => {
  await begin('BUYSELL', 'CROSS');
  await place({ orderSide: 'buy' });
  const [held] = await positionsOf();
  if (!held) throw new Error('There is no position');
  // The requests are prepared while the position is open, and sent after the sale has closed it.
  // Sending them anyway would open a position that nobody holds a counterpart to, so the end
  // result must be empty.
  const reversal = await firstValueFrom(queryReverseRequest(held));
  await place({ orderSide: 'sell' });
  await expect(firstValueFrom(reverseWithRequest(reversal))).rejects.toMatchObject({ code: POSITION_CHANGED.code });
  expect(await positionsOf()).toEqual([]);
});

it.each([
  // A position may be worth 50,000 at a leverage of 20: after this rise, the opposite one must be smaller.
  ['what its leverage allows', '20', '100000', '0.815', '62000', 0.97],
  // 568 of the 1000 are lost by then.
  ['what is left once its loss is paid', '10', '1000', '0.142', '64000', 0.45],
])('a position is reversed up to %s', async (_, leverage, USDT, qty, now, part) => {
  for (const [mode, margin] of [
    ['BUYSELL', 'ISOLATED'],
    ['OPENCLOSE', 'ISOLATED'],
    ['BUYSELL', 'CROSS'],
    ['OPENCLOSE', 'CROSS'],
  ] as const) {
    await begin(mode, margin, { USDT });
    // Set before the position is opened, so that both it and the opposite one use this leverage.
    await firstValueFrom(FuturesApi.setFuturesLeverage({ symbol: SYMBOL, leverage }));
    await place({ orderSide: 'sell', qty });
    await price('BTC/USDT', now);
    // The contract is kept 60 above the coin, so that the price that is paid differs from the one
    // that values the position.
    await price(SYMBOL, String(Number(now) + 60));
    const [held] = await positionsOf();
    if (!held) throw new Error('There is no position');
    await firstValueFrom(reverseAction(held));
    const [after, ...others] = await positionsOf();
    expect([after?.position_side, others]).toEqual(['long', []]);
    // One digit allows a gap of less than 0.05. In the second case 432 is left; ten times that
    // buys about 0.067 at 64060, which is 0.47 of 0.142 before fees.
    expect(Number(after?.positionQuantity) / Number(qty)).toBeCloseTo(part, 1);
  }
});

it('the most that the form allows is accepted near the end of a tier, also above the mark price', async () => {
  await begin('BUYSELL', 'CROSS', { USDT: '30000' });
  await firstValueFrom(FuturesApi.setFuturesLeverage({ symbol: SYMBOL, leverage: '20' }));
  // Only the contract rises, which puts it above the price that its positions are valued by.
  await price(SYMBOL, '61500');
  const entered = { curPrice: '61500' };
  const { canBuyDisplay } = await form(entered);
  await place({ ...entered, qty: canBuyDisplay });
  // Makes sure that the case is really near the limit of 50,000: the quantity has to be above
  // 0.78.
  expect(Number(canBuyDisplay) * 61_500).toBeGreaterThan(48_000);
});

it('tells that a position was closed and not reversed', async () => {
  await begin('OPENCLOSE', 'CROSS');
  await place({ orderSide: 'buy' });
  const [held] = await positionsOf();
  if (!held) throw new Error('There is no position');
  const { requests, position } = await firstValueFrom(queryReverseRequest(held));
  const [close, open] = requests;
  // The closing request stays as it is, and the opening one gets a tiny amount so that it fails
  // alone. The position is then gone without an opposite one.
  const reversal = { position, requests: [close, open && { ...open, amount: '0.000001' }] } as const;
  await expect(firstValueFrom(reverseWithRequest(reversal))).rejects.toMatchObject({ code: REVERSE_ONLY_CLOSED.code });
  expect(await positionsOf()).toEqual([]);
});

it('changes the position mode, and the leverage and margin of a contract, only where nothing stands in the way', async () => {
  await begin('BUYSELL', 'ISOLATED');
  // Turns each change into one word or code, so that a refusal doesn't end `Promise.all` early and
  // all three results can be compared at once.
  const tell = (change: Observable<unknown>) =>
    lastValueFrom(change).then(
      () => 'done',
      ({ code }) => code,
    );
  const all = () =>
    Promise.all([
      tell(setPositionMode('OPENCLOSE')),
      tell(changeMarginType(SYMBOL, 'CROSS', 'BTC')),
      tell(changeLeverage(contract(), 5)),
    ]);
  await place({ orderSide: 'buy' });
  expect(await all()).toEqual([
    TRADE_CHANGED_POSITION_MODE_FAILURE.code,
    TRADE_CHANGED_MARGIN_TYPE_FAILURE.code,
    TRADE_CHANGE_ISOLATE_LEVERAGE.code,
  ]);
  // The same open position that prevents a leverage of 5 does not prevent 20.
  expect(await tell(changeLeverage(contract(), 20))).toBe('done');
  // The sale closes the position, so that the limit order alone stands in the way of the next
  // change.
  await place({ orderSide: 'sell' });
  await place({ orderSide: 'buy', orderTypeUI: 'limit', price: '59000' });
  expect(await tell(changeLeverage(contract(), 5))).toBe(TRADE_CHANGED_LEVERAGED_HAS_ACTIVE_ORDERS.code);
  await enterTrader(sandbox);
  expect(await all()).toEqual(['done', 'done', 'done']);
  const { info, account } = await form({});
  // Reads the settings back through a new form, to see that the changes were really made.
  expect([info, account?.positionMode]).toEqual([{ leverage: 5, marginType: 'CROSS' }, 'OPENCLOSE']);
});
