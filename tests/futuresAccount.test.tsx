/*
 * Runs the account and order hooks of perpetual contracts against a sandbox exchange, and checks
 * that they follow what happens there. One sandbox serves all the tests; each test sets the price
 * and signs in a new user before it mounts hooks. Changes go in through the API or sandbox
 * commands and come out through the mounted hooks, which waitFor polls until they agree. Tests
 * unmount their hooks themselves, since the pure entry of the testing library doesn't clean up on
 * its own.
 */
import { renderHook, waitFor } from '@testing-library/react-native/pure';
import { firstValueFrom } from 'rxjs';
import { HOST_PATHS } from '@/lib/common/wireHosts';
import { useCustomAssets, useCustomBalance, usePositionsList } from '@/lib/futures/account/accountHooks';
import { FuturesApi } from '@/lib/futures/api/futuresApi';
import { cancelCustomOrders, FutureOrdersCloseAllPositions } from '@/lib/futures/orders/orderActions';
import { useCustomOrders, useOrderNotices, usePastOrders, useTriggerOrders } from '@/lib/futures/orders/orderHooks';
import { OrderChangedNotifyType } from '@/lib/futures/wireFutures';
import type { NewFuturesOrder } from '@/lib/futures/wireFuturesRequests';
import type { Sandbox } from '../sandbox/server';
import { command } from '../sandbox/testClient';
import { endFutures, enterTrader, startFutures } from './futuresApp';
import { callsDuring } from './sandboxApp';

const symbol = 'BTC.PERP/USDT';

let sandbox: Sandbox;
beforeAll(async () => {
  sandbox = await startFutures();
});
afterAll(() => endFutures(sandbox));

const price = (value: string) => command(sandbox, 'prices', { symbol, price: value });

const order = (rest: Partial<NewFuturesOrder> = {}) =>
  firstValueFrom(
    FuturesApi.postCustomOrder({ symbol, type: 'limit', side: 'buy', position_side: 'both', amount: '0.01', ...rest }),
  );

/** Opens what a page of contracts shows. The tests never reload it: whatever changes has to come by itself. */
async function openPage() {
  const notices: string[] = [];
  const page = renderHook(() => {
    // Looking the number up in the enum gives its name, so a test can compare with words such as
    // 'complete'.
    useOrderNotices(({ type }) => notices.push(OrderChangedNotifyType[type]));
    return {
      account: useCustomAssets().data,
      balance: useCustomBalance('USDT').data?.availableMargin,
      positions: usePositionsList().data?.positions,
      orders: useCustomOrders().data,
      triggers: useTriggerOrders().data,
    };
  });
  const shows = (check: (now: typeof page.result.current) => void) => waitFor(() => check(page.result.current));
  // Undefined means not loaded yet, while an empty list passes. Without this wait a test could
  // take missing data for an account without orders.
  await shows(({ account, orders, triggers }) => expect([account, orders, triggers]).not.toContain(undefined));
  return { ...page, notices, shows };
}

it('a page follows orders from their first moment to the position that they open', async () => {
  await price('60000');
  await enterTrader(sandbox);
  const page = await openPage();
  expect(page.result.current).toMatchObject({ balance: '1000', positions: [], orders: [] });

  // Both limits lie below the price of 60000, so these purchases stay open until the price comes
  // down to them.
  const { id } = await order({ price: '59000' });
  const cancelled = await order({ price: '50000' });
  await page.shows(({ orders }) => expect(orders?.map((each) => each.id)).toEqual([cancelled.id, id]));
  await firstValueFrom(cancelCustomOrders([cancelled]));
  await page.shows(({ orders }) => expect(orders?.map((each) => each.id)).toEqual([id]));

  // Reaches the limit of the remaining order. Its position counts as long though the order said
  // 'both', and the single notice is that of the fill: neither placing nor cancelling has added
  // one.
  await price('59000');
  await page.shows(({ orders, positions }) => {
    expect(orders).toEqual([]);
    expect(positions).toMatchObject([{ position_side: 'long', positionQuantity: '0.01', avgPrice: '59000' }]);
  });
  expect(page.notices).toEqual(['complete']);

  const held = page.result.current.positions ?? [];
  expect(await firstValueFrom(FutureOrdersCloseAllPositions(held))).toMatchObject({ success: held, errors: [] });
  await page.shows(({ positions }) => expect(positions).toEqual([]));
  page.unmount();
});

it('after a lost answer there is one order, and the page shows it', async () => {
  await price('60000');
  await enterTrader(sandbox);
  const page = await openPage();
  await command(sandbox, 'faults', {
    method: 'POST',
    path: `${HOST_PATHS.futureApiHost[0]}/v2/order`,
    kind: 'lose',
    times: 1,
  });
  // The fault loses the answer and not the order: the caller sees a network error while the order
  // stands. A count of 1 shows that the client doesn't send the POST again, which could buy twice.
  const sending = () => expect(order({ price: '50000' })).rejects.toMatchObject({ code: 'ERR_NETWORK' });
  expect(await callsDuring(sandbox, sending)).toMatchObject({ order: 1 });
  await page.shows(({ orders }) => expect(orders).toHaveLength(1));
  page.unmount();
});

it('keeps showing positions while the exchange does not answer, and says so', async () => {
  await price('60000');
  await enterTrader(sandbox);
  await order({ type: 'market_qty' });
  const { result, unmount } = renderHook(() => useCustomAssets());
  await waitFor(() => expect(result.current.data?.positions).toHaveLength(1));
  const path = `${HOST_PATHS.futureApiHost[0]}/v2/trade/account_detail`;
  // Refuses one read only. The old position must stay beside the failure, and the failure must
  // then go without another reload from the test, so the hook has to read again by itself.
  await command(sandbox, 'faults', { method: 'GET', path, kind: 'refuse', code: 7, message: 'busy', times: 1 });
  result.current.reload();
  await waitFor(() => expect(result.current.failure).toMatchObject({ code: 7 }));
  expect(result.current.data?.positions).toHaveLength(1);
  await waitFor(() => expect(result.current.failure).toBeUndefined());
  unmount();
});

it('nobody sees what belongs to the user before', async () => {
  await price('60000');
  await enterTrader(sandbox);
  await order({ type: 'market_qty' });
  await order({ price: '50000' });
  const page = await openPage();
  await page.shows(({ positions, orders }) => expect([positions?.length, orders?.length]).toEqual([1, 1]));
  const seen = new Set<string>();
  await enterTrader(sandbox, { USDT: '7' });
  await page.shows(({ balance, positions, orders }) => {
    // Keeps each state that a poll meets, not just the last one. The blank before the 1 matters:
    // '1000 1 1' is caught by its counts, while a balance of 1000 at the start of an entry isn't.
    seen.add(`${balance} ${positions?.length} ${orders?.length}`);
    expect([balance, positions, orders]).toEqual(['7', [], []]);
  });
  expect([...seen].join()).not.toContain(' 1');
  page.unmount();
});

it('past orders come in pages', async () => {
  await price('60000');
  await enterTrader(sandbox);
  for (const side of ['buy', 'sell', 'buy'] as const) await order({ type: 'market_qty', side });
  const { result, unmount } = renderHook(() => usePastOrders({ limit: 2 }));
  result.current.setParams({});
  await waitFor(() => expect(result.current.list.map(({ side }) => side)).toEqual(['buy', 'sell']));
  // The next page is added to the list and doesn't replace it: the two newest orders and then the
  // oldest make three.
  result.current.setParams({ next_page_token: result.current.next_page_token });
  await waitFor(() => expect(result.current).toMatchObject({ list: { length: 3 }, hasMore: false }));
  await enterTrader(sandbox);
  await waitFor(() => expect(result.current.list).toEqual([]));
  unmount();
});
