/** @jest-environment node */
import { act, renderHook, waitFor } from '@testing-library/react-native/pure';
import { firstValueFrom, type Observable } from 'rxjs';
import { closeOrder } from '@/lib/futures/simple/simpleActions';
import { getTotalProfit, isMaintPriceValid, type SimpleFuture } from '@/lib/futures/simple/simpleOrder';
import { useActiveSimpleFutures, usePastSimpleFutures } from '@/lib/futures/simple/simpleOrderHooks';
import type { stopsAt } from '@/lib/futures/simple/simpleStops';
import { useSimpleFuturesForm } from '@/lib/futures/simple/useSimpleFuturesForm';
import type { Sandbox } from '../sandbox/server';
import { command, send } from '../sandbox/testClient';
import { contract, endFutures, enterTrader, startFutures } from './futuresApp';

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

/** Somebody who has 1000 USDT to invest, with the form and the lists in front. */
async function openPage(form: { invest?: string; leverage?: number; tpslParams?: ReturnType<typeof stopsAt> } = {}) {
  await price('60000');
  const { email } = await enterTrader(sandbox);
  await command(sandbox, 'deposits', { account: email, balances: { USDT: '1000' } });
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
  }));
  await waitFor(() => expect(result.current.form.shortLiquiPrice).toBeDefined());
  await waitFor(() => expect(result.current.open).toEqual([]));
  return {
    result,
    /** Once its position stands. */
    order: async () => {
      await waitFor(() => expect(result.current.open?.map(isMaintPriceValid)).toEqual([true]));
      return result.current.open?.[0] as SimpleFuture;
    },
    /** The order that has ended, when its money is back. */
    async end() {
      await waitFor(() => expect(result.current.open).toEqual([]));
      unmount();
      const past = renderHook(() => usePastSimpleFutures());
      act(() => past.result.current.setParams({}));
      await waitFor(() => expect(past.result.current.list).toHaveLength(1));
      past.unmount();
      expect(await totals()).toBe(before);
      return past.result.current.list[0] as SimpleFuture;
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
  const profit = getTotalProfit(order, to);
  // 5 % of 3000, less the fee of the opening.
  expect(Number(profit)).toBeCloseTo(148.2, 6);
  await answer(closeOrder(order.qv_order_id));
  const past = await page.end();
  expect(past.reason_by).toBe('MANUAL');
  expect(Number(getTotalProfit(past, undefined))).toBeCloseTo(148.2 - 3000 * 0.0006 * (Number(to) / 60000), 6);
});
