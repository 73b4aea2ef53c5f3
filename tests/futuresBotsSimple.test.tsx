/*
 * Takes simple futures orders through their life in the sandbox: opening from the form, changing
 * stops and margin, funding, and several ways of ending. openPage signs in a user and mounts the
 * form with the lists of open and past orders; its order() and end() then wait for the two turning
 * points. end() also unmounts the page and compares the sandbox's totals with those noted before
 * the opening, so it comes after all other steps on the page. The last test looks at the stored
 * settings alone.
 */
import { act, renderHook, waitFor } from '@testing-library/react-native/pure';
import { firstValueFrom, type Observable } from 'rxjs';
import { measureServerTime } from '@/lib/common/serverTime';
import { servicePath } from '@/lib/common/wireHosts';
import { closeAllOrder, closeOrder, transferMargin, useSimpleStopEditor } from '@/lib/futures/simple/simpleActions';
import { getTotalProfit, isMaintPriceValid, type SimpleFuture } from '@/lib/futures/simple/simpleOrder';
import {
  useActiveSimpleFutures,
  usePastSimpleFutures,
  usePositionLimit,
  useSimpleFundingFees,
  useSimpleFuture,
  useSimpleFuturesChanges,
} from '@/lib/futures/simple/simpleOrderHooks';
import { stopsAt } from '@/lib/futures/simple/simpleStops';
import {
  storeSimpleSettings,
  useSimpleInvest,
  useSimpleLeverage,
  useSimpleStops,
} from '@/lib/futures/simple/storedSettings';
import { useSimpleFuturesForm } from '@/lib/futures/simple/useSimpleFuturesForm';
import type { Sandbox } from '../sandbox/server';
import { command, send } from '../sandbox/testClient';
import { contract, endFutures, enterTrader, startFutures } from './futuresApp';
import { callsDuring } from './sandboxApp';

const symbol = 'BTC.PERP/USDT';

let sandbox: Sandbox;
beforeAll(async () => {
  sandbox = await startFutures();
});
afterAll(() => endFutures(sandbox));

const answer = <T,>(call: Observable<T>): Promise<T> => firstValueFrom(call);
const totals = () => send(sandbox, '/sandbox/totals', { method: 'GET' });
async function price(value: string) {
  await command(sandbox, 'prices', { symbol: 'BTC/USDT', price: value });
  await command(sandbox, 'prices', { symbol, price: value });
}

/** Opens the form and the lists for a new user who has 1000 USDT to invest. */
async function openPage(form: { invest?: string; leverage?: number; tpslParams?: ReturnType<typeof stopsAt> } = {}) {
  await price('60000');
  const { email } = await enterTrader(sandbox);
  await command(sandbox, 'deposits', { account: email, balances: { USDT: '1000' } });
  // Noted after the deposits, as these add money. From here on, opening, fees, funding and pay-out
  // may only move money about, which end() checks.
  const before = await totals();
  const { result, unmount } = renderHook(() => ({
    form: useSimpleFuturesForm({
      symbolInfo: contract(symbol),
      invest: '600',
      leverage: 5,
      keyId: 'key',
      quoteBalance: '1000',
      ...form,
    }),
    open: useActiveSimpleFutures().data,
    past: usePastSimpleFutures(),
  }));
  act(() => result.current.past.setParams({}));
  await waitFor(() => expect(result.current.form.shortLiquiPrice).toBeDefined());
  await waitFor(() => expect(result.current.open).toEqual([]));
  return {
    email,
    result,
    /** The order, once its position stands. */
    order: async () => {
      // Only a list of exactly one order with a valid maint_price passes, so an order opened twice
      // would fail here too.
      await waitFor(() => expect(result.current.open?.map(isMaintPriceValid)).toEqual([true]));
      return result.current.open?.[0] as SimpleFuture;
    },
    /** The order that has ended, when its money is back. */
    async end() {
      await waitFor(() => expect(result.current.open).toEqual([]));
      await waitFor(() => expect(result.current.past.list).toHaveLength(1));
      unmount();
      expect(await totals()).toBe(before);
      return result.current.past.list[0] as SimpleFuture;
    },
  };
}

it.each([
  ['buy', 'longLiquiPrice', '63000'],
  ['sell', 'shortLiquiPrice', '57000'],
] as const)('a %s opens as the form has said, earns, and pays out what it has shown', async (side, liquidation, to) => {
  const page = await openPage();
  const promised = page.result.current.form[liquidation];
  await answer(page.result.current.form.openOrder(side));
  const order = await page.order();
  expect(Math.abs(Number(order.maint_price) / Number(promised) - 1)).toBeLessThan(0.001);

  await price(to);
  // 600 at leverage 5 is 3000, or 0.05 BTC at 60000. A move of 3000 in the right direction earns
  // 150, and the opening fee of 0.0006 takes 1.8 of it.
  const profit = getTotalProfit(order, to);
  // 5 % of 3000, less the fee of the opening.
  expect(Number(profit)).toBeCloseTo(148.2, 6);
  await answer(closeOrder(order.qv_order_id));
  const past = await page.end();
  expect(past.reason_by).toBe('MANUAL');
  // Closing costs a second fee, on the value at the closing price: 1.89 at 63000 and 1.71 at
  // 57000. So the purchase ends with 146.31 and the sale with 146.49.
  expect(Number(getTotalProfit(past, undefined))).toBeCloseTo(148.2 - 3000 * 0.0006 * (Number(to) / 60000), 6);
});

/** Changes the stops as somebody does who types them. */
async function setStops(order: SimpleFuture, ...rates: Parameters<typeof stopsAt>): Promise<void> {
  const { result, unmount } = renderHook(() => useSimpleStopEditor(order, stopsAt(...rates)));
  await waitFor(() => expect(result.current.tpslLimit).toBeDefined());
  // save() may reject, as one test expects, and the hook must be unmounted even then.
  try {
    await answer(result.current.save());
  } finally {
    unmount();
  }
}

// The fourth column lies a little past the price at which the stop should act. Before fees, a
// purchase of 0.05 BTC has won 10 % of 600 at 61200, and has lost 20 % at 57600.
it.each([
  ['buy', 'profit_stop', '0.1', '61500', 0.1],
  ['buy', 'loss_stop', '-0.2', '57500', -0.2],
  ['sell', 'profit_stop', '0.1', '58500', 0.1],
  ['sell', 'loss_stop', '-0.2', '62500', -0.2],
] as const)('a %s ends by its new %s of %s, with just that result', async (side, reason, rate, beyond, result) => {
  // These first stops are wide, 300 % and -70 % of the margin, so they don't end the order before
  // the new ones do.
  const page = await openPage({ tpslParams: stopsAt('3', '-0.7') });
  await answer(page.result.current.form.openOrder(side));
  const order = await page.order();
  expect(order.tp_sl_params).toEqual(stopsAt('3', '-0.7'));
  // A target of 0.1 % is 0.6 USDT, less than the opening fee of 1.8. The refusal must leave the
  // order open, as the same order gets its real stops next.
  await expect(setStops(order, '0.001')).rejects.toMatchObject({ code: '0025000032' });

  const stops = stopsAt(...(reason === 'profit_stop' ? [rate] : ['', rate]));
  await setStops(order, stops.data.profit_rate, stops.data.loss_rate);
  await waitFor(() => expect(page.result.current.open?.[0]?.tp_sl_params).toEqual(stops));
  // The price moves in small steps: somewhere on the way the order must end.
  const steps = Array.from({ length: 60 }, (_, index) => 60000 + ((Number(beyond) - 60000) * (index + 1)) / 60);
  // On the way to 61500 a step is 25, which changes the result by 1.25 USDT or about 0.2 % of the
  // margin; the final check allows 0.5 %. A single jump would give 12.5 % before fees, too far
  // from 10 %.
  for (const step of steps) await price(String(step));
  const past = await page.end();
  expect(past.reason_by).toBe(reason);
  expect(Number(getTotalProfit(past, undefined)) / 600).toBeCloseTo(result, 2);
});

it('is opened once when the answer is lost, and the list shows it', async () => {
  const page = await openPage();
  const path = `${servicePath('tradingBotApiHost')}/futures_lite/`;
  await command(sandbox, 'faults', { method: 'POST', path, times: 1, kind: 'lose' });
  await expect(answer(page.result.current.form.openOrder('buy'))).rejects.toBeDefined();
  await page.order();

  // Closing everything goes out as a GET, yet it must not be repeated like a plain read, so one
  // call is expected. end() then shows that the closing took effect though its answer was lost.
  await command(sandbox, 'faults', { method: 'GET', path: `${path}close_all/`, times: 1, kind: 'lose' });
  const calls = await callsDuring(sandbox, () => answer(closeAllOrder()).catch(() => {}));
  expect(calls.close_all).toBe(1);
  await page.end();
});

it('gets margin and gives it back, pays funding, and is taken over where its margin ends', async () => {
  const page = await openPage();
  const limit = renderHook(() => usePositionLimit({ base: 'BTC.PERP', quote: 'USDT', leverage: 5 }).data);
  await answer(page.result.current.form.openOrder('buy'));
  const { qv_order_id: id, maint_price: first } = await page.order();
  // The used part of the limit counts the position with its leverage, 600 times 5, and not just
  // the margin.
  await waitFor(() => expect(Number(limit.result.current?.limit) - Number(limit.result.current?.remain)).toBe(3000));
  limit.unmount();
  const ends: (string | undefined | null)[] = [];
  const detail = renderHook(() => {
    useSimpleFuturesChanges({ status: ['canceled'], onChange: ({ reason_by }) => ends.push(reason_by) });
    return { order: useSimpleFuture(id).data, fundings: useSimpleFundingFees(id) };
  });
  const move = (direction: 'in' | 'out', amount: string) =>
    answer(transferMargin(id, { direction, amount, coin: 'USDT' }));
  expect(await move('in', '300')).toMatchObject({ state: 'done' });
  await waitFor(() => expect(detail.result.current.order?.transfer_in).toBe('300'));
  // Another 300 of margin, spread over 0.05 BTC, moves this price down by about 6000; 5900 leaves
  // some room.
  expect(Number(detail.result.current.order?.maint_price)).toBeLessThan(Number(first) - 5900);
  expect(await move('out', '400')).toMatchObject({ state: 'refused' });
  expect(await move('out', '100')).toMatchObject({ state: 'done' });
  await command(sandbox, 'transfers', { account: page.email, end: 'error' });
  expect(await move('in', '50')).toMatchObject({ state: 'refused' });
  await waitFor(() => expect(detail.result.current.order?.transfer_out).toBe('100'));

  // A long position pays when the rate is positive: 0.001 of 3000 is 3. Moving the clock by eight
  // hours makes the payment due, and the server time is measured again because the app's own would
  // lag behind by as much.
  await command(sandbox, 'funding', { symbol: 'BTC/USDT', rate: '0.001' });
  await command(sandbox, 'clock', { advanceMs: 8 * 3_600_000 });
  await answer(measureServerTime());
  await waitFor(() => expect(detail.result.current.order?.funding_fee).toBe('-3'));
  act(() => detail.result.current.fundings.setParams({}));
  await waitFor(() => expect(detail.result.current.fundings.list.map(({ amount }) => amount)).toEqual(['-3']));

  // Read only now, since transfers have moved this price since the opening. The margin is 600 +
  // 300 - 100 = 800, and the takeover must cost more than 700 of it.
  const { maint_price: last } = detail.result.current.order as SimpleFuture;
  await price(String(last));
  await waitFor(() => expect(ends).toEqual(['TAKEOVER']));
  detail.unmount();
  const past = await page.end();
  expect(past.takeover_mark_price).toBe(last);
  expect(Number(getTotalProfit(past, undefined))).toBeLessThan(-700);
});

it('the form begins with what was opened last, as far as the contract offers it', async () => {
  await enterTrader(sandbox);
  const symbolInfo = await waitFor(() => contract(symbol));
  // The stored leverage of 75 is more than the contract offers, so the hook gives 20 and says that
  // it was lowered. A choice by hand clears that mark.
  storeSimpleSettings({ leverage: 75, invest: '600', tpslParams: stopsAt('0.5') });
  const { result, unmount } = renderHook(() => ({
    leverage: useSimpleLeverage(symbolInfo),
    invest: useSimpleInvest()[0],
    stops: useSimpleStops()[0],
  }));
  await waitFor(() =>
    expect(result.current).toMatchObject({
      leverage: { leverage: 20, isLowered: true },
      invest: '600',
      stops: stopsAt('0.5'),
    }),
  );
  act(() => result.current.leverage.choose(3));
  expect(result.current.leverage).toMatchObject({ leverage: 3, isLowered: false });
  unmount();
});
