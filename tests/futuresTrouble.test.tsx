/*
 * Checks futures trading when something goes wrong or changes on the way, and whether figures told
 * beforehand come true. Faults are commands that make the sandbox delay or refuse requests to one
 * path, a limited number of times. The tests sign in with a position mode and a margin mode, act
 * through the same hooks and functions as the forms, and then read the account back. Figures are
 * taken before the action and compared as exact strings afterwards.
 */
import { act, renderHook, waitFor } from '@testing-library/react-native/pure';
import { firstValueFrom, type Observable, switchMap, timer } from 'rxjs';
import { isOutcomeUnknown } from '@/lib/common/failure';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { HOST_PATHS, servicePath } from '@/lib/common/wireHosts';
import { readFuturesAccount } from '@/lib/futures/account/futuresAccount';
import { FuturesApi } from '@/lib/futures/api/futuresApi';
import { useFutureLeverageInfo } from '@/lib/futures/contract/leverageChange';
import { queryReverseRequest, reverseWithRequest } from '@/lib/futures/entry/reversePosition';
import { useFutureTradeParams } from '@/lib/futures/entry/useFutureTradeParams';
import { useManualBatchTradeParams } from '@/lib/futures/entry/useManualBatchTradeParams';
import { TRADE_NO_AVAILABLE } from '@/lib/futures/futuresErrors';
import { usePositionAssociateTPSLOrder } from '@/lib/futures/stops/stopHooks';
import { usePositionTPSLParams } from '@/lib/futures/stops/usePositionTPSLParams';
import { useTradeTPSLParams } from '@/lib/futures/stops/useTradeTPSLParams';
import type { Sandbox } from '../sandbox/server';
import { command } from '../sandbox/testClient';
import {
  beginWith,
  contract,
  endFutures,
  form,
  orderForm,
  PRICE,
  place,
  positionsOf,
  startFutures,
} from './futuresApp';

const SYMBOL = 'BTC.PERP/USDT';

let sandbox: Sandbox;
beforeAll(async () => {
  sandbox = await startFutures();
});
afterAll(() => endFutures(sandbox));

const price = async (value: string) => {
  await command(sandbox, 'prices', { symbol: 'BTC/USDT', price: value });
  await command(sandbox, 'prices', { symbol: SYMBOL, price: value });
};

/**
 * Throws when there is no position, so a test whose order wasn't filled stops here with a clear
 * reason rather than at a later comparison.
 */
const held = async () => {
  const [position] = await positionsOf();
  if (!position) throw new Error('There is no position');
  return position;
};

describe('what takes several orders ends with the sign-in:', () => {
  /** Starts the orders while the exchange is slow to answer, and lets somebody else sign in meanwhile. */
  async function leaveDuring(orders: Observable<unknown>): Promise<void> {
    const path = `${HOST_PATHS.futureApiHost[0]}/v2/order`;
    // Delays up to ten order requests by 800 ms each, which leaves time to change the user while
    // one is under way.
    await command(sandbox, 'faults', { kind: 'delay', ms: 800, times: 10, method: 'POST', path });
    // The catch is attached at once and turns a rejection into a value. The orders may fail during
    // the sign-in below, when nobody awaits them yet, and that would be an unhandled rejection.
    const failure = firstValueFrom(orders).catch((reason) => reason);
    // 200 ms are enough to send the first order and too few for its answer, which takes at least
    // 800.
    await firstValueFrom(timer(200));
    await beginWith(sandbox, 'OPENCLOSE', 'ISOLATED');
    // The request had left when the user changed, so nobody can say whether it was carried out.
    // The failure has to admit that instead of claiming that nothing happened.
    expect(isOutcomeUnknown(await failure)).toBe(true);
    // Outlasts the delay of 800 ms, so that an order sent late for the new user would show up in
    // the check that follows.
    await firstValueFrom(timer(1500));
  }

  it('the next user gets no position from a reversal', async () => {
    await beginWith(sandbox, 'OPENCLOSE', 'ISOLATED');
    await place({});
    // The request is prepared while the first user still holds the position; only carrying it out
    // falls into the change of user.
    const reversal = await firstValueFrom(queryReverseRequest(await held()));
    await leaveDuring(reverseWithRequest(reversal));
    expect(await positionsOf()).toEqual([]);
  });

  it('the next user gets no orders of a split', async () => {
    await beginWith(sandbox, 'OPENCLOSE', 'ISOLATED');
    const { result, unmount } = renderHook(() =>
      useManualBatchTradeParams({
        symbolInfo: contract(),
        orderSide: 'buy',
        investSide: 'base',
        reduceOnly: false,
        postOnly: false,
        bottom: '58000',
        top: '59500',
        count: 20,
        gridType: 'arithmetic',
        amount: { moved: 'text', text: '0.001', slider: 0 },
        curPrice: PRICE,
      }),
    );
    // canBuy is an empty string until the figures are there, and the orders can't be made before
    // that.
    await waitFor(() => expect(result.current.canBuy).not.toBe(''));
    // result.current keeps its last value after unmounting, so the orders run without the form
    // that made them.
    unmount();
    await leaveDuring(result.current.createOrders());
    expect((await firstValueFrom(FuturesApi.queryActiveOrders({}))).orders ?? []).toEqual([]);
  });
});

it.each([
  ['buy', '58000', 'CROSS'],
  ['sell', '62000', 'ISOLATED'],
] as const)('a %s that waits for %s is liquidated where its form has told', async (orderSide, limit, margin) => {
  await beginWith(sandbox, 'BUYSELL', margin);
  const order = await form({ orderSide, orderTypeUI: 'limit', price: limit, qty: '0.05' });
  await firstValueFrom(order.createOrder());
  // Brings the price to the limit and thereby fills the order. The estimate was made before there
  // was a position and has to match the liquidation price that the exchange then reports.
  await price(limit);
  expect(await held()).toMatchObject({ maint_price: order.estLiqPrice });
});

it('an order form says why it tells nothing yet, and goes on by itself', async () => {
  await beginWith(sandbox, 'BUYSELL', 'CROSS');
  const path = `${HOST_PATHS.futureApiHost[0]}/v2/trade/account_detail`;
  // Refuses the account's details once. The next attempt succeeds, which lets the form recover.
  await command(sandbox, 'faults', { kind: 'refuse', code: 7, message: 'busy', times: 1, method: 'GET', path });
  const values = orderForm({});
  const { result, unmount } = renderHook(() => useFutureTradeParams(values));
  await waitFor(() => expect(result.current.failure).toMatchObject({ code: 7 }));
  // Unknown figures are empty strings, not zeros, which would read as an account without money.
  expect([result.current.available, result.current.canBuyDisplay, result.current.estLiqPrice]).toEqual(['', '', '']);
  await expect(firstValueFrom(result.current.createOrder())).rejects.toMatchObject({ code: TRADE_NO_AVAILABLE.code });
  // The test does nothing between the failure and this point: the form has to ask again on its own
  // and clear the failure.
  await waitFor(() => expect(result.current).toMatchObject({ failure: undefined, available: '1000' }));
  unmount();
});

it('a service that is down fails a reversal, and nobody waits without an end', async () => {
  await beginWith(sandbox, 'BUYSELL', 'CROSS');
  await place({});
  const path = `${servicePath('tradeServiceHost')}/order/user_fee`;
  await command(sandbox, 'faults', { kind: 'refuse', code: 7, message: 'busy', times: 1, method: 'GET', path });
  // The refused fee has to reach the caller as a rejection with its code. A reversal that waited
  // for the fee would run into the time limit of the test.
  await expect(firstValueFrom(queryReverseRequest(await held()))).rejects.toMatchObject({ code: 7 });
});

it.each([
  ['BUYSELL', 'CROSS', 5],
  ['OPENCLOSE', 'ISOLATED', 20],
] as const)(
  'in the mode %s, %s margin changes with the leverage as its sheet has told',
  async (mode, margin, leverage) => {
    await beginWith(sandbox, mode, margin);
    await place({ qty: '0.05' });
    const { result, unmount } = renderHook(() => useFutureLeverageInfo(contract(), leverage));
    await waitFor(() => expect(result.current.needMargin).toBeDefined());
    // Takes the figures before the change, because the hook may work out new ones once the
    // leverage is different.
    const { needMargin, marginChanged, changeLeverage } = result.current;
    const available = async () =>
      (await firstValueFrom(readFuturesAccount())).balanceMap.get('USDT')?.availableMargin ?? '';
    const before = await available();
    await firstValueFrom(changeLeverage(leverage));
    unmount();
    expect(await held()).toMatchObject({ initialMargin: needMargin });
    // The margin that is added leaves the available balance, and a negative change gives some
    // back: 100 less -30 would be 130.
    expect(await available()).toBe(new SafeDecimal(before).sub(marginChanged).toString());
  },
);

// 3000 for 0.05 means 60000 per coin, and 300 is a tenth of that as margin.
it.each([
  ['value', 'quote', 'market', '3000'],
  ['margin', 'cost', 'market', '300'],
  ['value with a limit', 'quote', 'limit', '3000'],
] as const)('who closes all of a position by its %s has nothing left', async (_, investSide, orderTypeUI, qty) => {
  await beginWith(sandbox, 'BUYSELL', 'CROSS');
  await place({ qty: '0.05' });
  // Orders are filled at another price than the one by which positions are valued.
  await command(sandbox, 'prices', { symbol: SYMBOL, price: '60600' });
  const closing = { orderSide: 'sell', reduceOnly: true, curPrice: '60600', price: '60300' } as const;
  await place({ ...closing, investSide, orderTypeUI, qty });
  expect(await positionsOf()).toEqual([]);
});

it('the sheet of a stop can stay open: it goes by what the stop is now, and sets no second one before that is known', async () => {
  await beginWith(sandbox, 'BUYSELL', 'CROSS');
  await place({});
  const position = await held();
  // Keeps the sheet and the position's stops in one component, so the test can see what the sheet
  // did while it stays open.
  const sheet = renderHook(() => {
    const { tpOrder } = usePositionAssociateTPSLOrder(position.position_id);
    const prices = { latestPrice: PRICE, markPrice: PRICE, precision: 2 };
    const stop = { position, isOneWay: true, clientPairId: 'TPSL_PAIR_1' };
    return { ...usePositionTPSLParams({ mode: 'tp', ...stop, ...prices }), tpOrder };
  });
  act(() => sheet.result.current.changePrice('66000'));
  // Confirming before the present stops are known is refused, since it could add a second
  // take-profit beside one that exists.
  await expect(firstValueFrom(sheet.result.current.validate())).rejects.toEqual({ code: 'STOPS_UNKNOWN' });
  await waitFor(() => expect(sheet.result.current.loading).toBe(false));
  // Creates, changes, changes back, cancels and creates again. Returning to 66000 shows that the
  // sheet compares with the present stop and not with the one it opened with.
  for (const wanted of ['66000', '65000', '66000', '', '64000']) {
    act(() => sheet.result.current.changePrice(wanted));
    await firstValueFrom(sheet.result.current.validate().pipe(switchMap(({ executor }) => executor())));
    // Waits until the stop shows the wanted price before the next round; an empty string matches
    // when there is no stop.
    await waitFor(() => expect(sheet.result.current.tpOrder?.trigger_price ?? '').toBe(wanted));
  }
  sheet.unmount();
});

it('the profit of a stop that comes with an order is told in the decimals of its coin', () => {
  const prices = { price: '0.05', latestPrice: '0.05', markPrice: '0.05' };
  const order = { symbol: 'ETH.PERP/BTC', scenes: 'TradeMarket', qty: '0.1', leverage: 10, precision: 5 } as const;
  const { result, unmount } = renderHook(() => useTradeTPSLParams({ mode: 'tp', ...order, ...prices }));
  act(() => result.current.changePrice('0.055'));
  // 0.1 * (0.055 - 0.05) is 0.0005 BTC. With the two decimals usual for USDT, this would be shown
  // as nothing.
  expect(result.current.valuesOf('buy').profit).toBe('0.0005');
  unmount();
});
