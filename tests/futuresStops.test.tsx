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
import { endFutures, enterTrader, startFutures } from './futuresApp';

const symbol = 'BTC.PERP/USDT';

let sandbox: Sandbox;
beforeAll(async () => {
  sandbox = await startFutures();
});
afterAll(() => endFutures(sandbox));

const setPrice = async (price: string) => {
  await command(sandbox, 'prices', { symbol: 'BTC/USDT', price });
  await command(sandbox, 'prices', { symbol, price });
};

const buy = (fields: object) =>
  firstValueFrom(
    FuturesApi.postCustomOrder({ symbol, type: 'market_qty', side: 'buy', position_side: 'both', ...fields }),
  );

/** The page of a trader: positions, and the stops of the first one. */
const openPage = () =>
  renderHook(() => {
    const positions = usePositionsList().data?.positions;
    const [position] = positions ?? [];
    return { positions, position, ...usePositionAssociateTPSLOrder(position?.position_id) };
  });

/** Types a price for the stop of a position and confirms. Answers what that did. */
async function setStop(position: FuturesPosition, mode: StopMode, price: string) {
  const prices = { latestPrice: '60000', markPrice: '60000', precision: 2 };
  const { result, unmount } = renderHook(() =>
    usePositionTPSLParams({ position, mode, isOneWay: true, clientPairId: 'TPSL_PAIR_1', ...prices }),
  );
  await waitFor(() => expect(result.current.loading).toBe(false));
  act(() => result.current.changePrice(price));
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
  const shows = (tp: string | undefined, sl: string | undefined) =>
    waitFor(() => {
      const { tpOrder, slOrder } = page.result.current;
      expect([tpOrder?.trigger_price, slOrder?.trigger_price]).toEqual([tp, sl]);
    });

  expect(await setStop(position, 'tp', '66000')).toBe('CREATE_ORDER');
  expect(await setStop(position, 'sl', '55000')).toBe('CREATE_ORDER');
  await shows('66000', '55000');
  expect(await setStop(position, 'tp', '65000')).toBe('UPDATE_ORDER');
  await shows('65000', '55000');
  expect(await setStop(position, 'sl', '')).toBe('CANCEL_ORDER');
  await shows('65000', undefined);
  expect(await setStop(position, 'sl', '55000')).toBe('CREATE_ORDER');

  await setPrice('65000');
  await waitFor(() => expect(page.result.current.positions).toEqual([]));
  const { triggers } = await firstValueFrom(FuturesApi.queryAllTriggers({ symbol, state: 'SUBMITTED,WAITING' }));
  expect(triggers).toEqual([]);
  page.unmount();
});

it('gives an order its stops, which the position has once the order is filled', async () => {
  await setPrice('60000');
  await enterTrader(sandbox);
  const form = renderHook(() => {
    const order = { symbol, scenes: 'TradeLimit', price: '59000', qty: '0.01', leverage: 5, precision: 2 } as const;
    const prices = { latestPrice: '60000', markPrice: '60000' };
    return {
      tp: useTradeTPSLParams({ mode: 'tp', ...order, ...prices }),
      sl: useTradeTPSLParams({ mode: 'sl', ...order, ...prices }),
    };
  });
  act(() => {
    form.result.current.tp.changePercent('50');
    form.result.current.sl.changePrice('59500');
  });
  const { id } = await buy({ type: 'limit', price: '59000', amount: '0.01' });
  const { tp, sl } = form.result.current;
  const missing = await firstValueFrom(createStops([tp, sl], { side: 'buy', orderId: id }));
  // A stop-loss above the order's price would fire at once: the order stands without it, and that is told.
  expect(missing).toMatchObject([{ mode: 'sl', failure: { code: 'LIMIT_LONG_SL_GT_LATEST' } }]);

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
  await firstValueFrom(submitTrailingClose({ ...typed, position, latestPrice: '60000', order: track.result.current }));
  await waitFor(() => expect(page.result.current.trackOrder?.callback_value).toBe('0.05'));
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
  await command(sandbox, 'drawLine', {
    account,
    symbol,
    side: 'buy',
    amount: '0.01',
    from: '50000',
    to: '50000',
    minutes: 60,
  });
  await waitFor(() => expect(list.result.current.data).toHaveLength(1));
  await firstValueFrom(cancelTrendsOrder(list.result.current.data?.[0]?.qv_order_id ?? ''));
  await waitFor(() => expect(list.result.current.data).toEqual([]));
  list.unmount();
});
