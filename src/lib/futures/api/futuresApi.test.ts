/*
 * Runs the calls for contracts against a `TestServer` and checks what goes out and how odd answers
 * are read. `installTrader` prepares the surroundings before each test; a test then makes a
 * server, subscribes to a call and looks at the requests that the server has kept. The paging test
 * needs no server, since `allPages` takes its reader as an argument.
 */
import { firstValueFrom, lastValueFrom, of } from 'rxjs';
import { queryOf, TestServer } from '@/lib/common/testing';
import { installTrader } from '@/lib/trade/api/testing';
import { batchCreateCustomOrders } from '../entry/createSplit';
import { checkActiveOrder } from '../orders/orderActions';
import type { WireFuturesOrder, WireOrderPage } from '../wireFuturesRecords';
import type { NewFuturesOrder } from '../wireFuturesRequests';
import { FuturesApi } from './futuresApi';
import { allPages } from './request';

beforeEach(() => installTrader());

/**
 * Only undefined brings in the default, so `answering(null)` does send null as the data.
 */
const answering = (data: unknown = {}) => new TestServer(() => ({ body: { code: 0, data } }));

it('acts for the account that is named, else for the one that people trade with', async () => {
  const server = answering();
  await lastValueFrom(FuturesApi.queryActiveOrders({ limit: 1, accountType: 'bot' }));
  await lastValueFrom(FuturesApi.queryActiveOrders({ limit: 1 }));
  // `requestWithSignV2` takes the spot token for the bot account alone; a missing account falls to
  // the trader token.
  expect([0, 1].map((index) => server.header('Authorization', index))).toEqual(['Bearer spot', 'Bearer trader']);
  // The token alone says whose orders are asked for.
  expect(server.urlOf(0)).not.toContain('accountType');
});

it('keeps a cursor whole on its way', async () => {
  const server = answering();
  await lastValueFrom(FuturesApi.queryActiveTriggers({ symbol: 'BTC.PERP/USDT', page_cursor: 'a&b#c+d' }));
  // Put into the address unescaped, & would start a new parameter, # would cut off the rest and +
  // could be read as a space.
  expect(queryOf(server.requests[0] ?? {})).toMatchObject({ symbol: 'BTC.PERP/USDT', page_cursor: 'a&b#c+d' });
});

it('reads a list to its end, whatever next page the service names after it', async () => {
  const order = (id: string) => ({ id }) as WireFuturesOrder;
  // Gives the number of items read and the number of requests made. Past the given pages it
  // answers an empty page, so a reader that goes on too long shows up in the second number.
  const readAll = async (...pages: WireOrderPage[]) => {
    let asked = 0;
    const read = () => {
      asked += 1;
      return of(pages[asked - 1] ?? {});
    };
    const orders = await lastValueFrom(allPages(read, ({ orders }) => orders));
    return [orders.length, asked];
  };
  const first = { orders: [order('1')], next_page_cursor: 'a' };
  // The third page has no orders, so its cursor c isn't followed: two orders, three requests.
  expect(await readAll(first, { ...first, next_page_cursor: 'b' }, { next_page_cursor: 'c' })).toEqual([2, 3]);
  // The second page was asked for with cursor a and names a again, which ends the list before the
  // third page.
  expect(await readAll(first, first, first)).toEqual([2, 2]);
  expect(await readAll({ ...first, next_page_cursor: '0' })).toEqual([1, 1]);
});

it('takes an answer without data for empty lists, and an accepted batch without a list for whole', async () => {
  answering(null);
  expect(await lastValueFrom(checkActiveOrder())).toBe(false);
  const batch = Array<NewFuturesOrder>(3).fill({
    symbol: 'BTC.PERP/USDT',
    type: 'limit',
    side: 'buy',
    position_side: 'both',
    amount: '1',
    price: '100',
  });
  expect(await lastValueFrom(batchCreateCustomOrders(batch, 'CROSS'))).toEqual({ orders: [], missing: 0 });
  answering({ orders: [{ id: '1' }] });
  // Three orders were sent and one came back in the list, so two are missing.
  expect(await lastValueFrom(batchCreateCustomOrders(batch, 'CROSS'))).toMatchObject({ missing: 2 });
});

it('leaves out past orders that a trigger placed in vain, unless others are wanted', async () => {
  const server = answering();
  await lastValueFrom(FuturesApi.queryHistoryOrders({ filter: '' }));
  await lastValueFrom(FuturesApi.queryHistoryOrders({ filter: 'NONE' }));
  expect(server.requests.map((request) => queryOf(request).filter)).toEqual(['TRIGGER_REJECT', 'NONE']);
});

it('sends an order once, whatever becomes of the answer', async () => {
  const order = {
    symbol: 'BTC.PERP/USDT',
    type: 'market_qty',
    side: 'buy',
    position_side: 'both',
    amount: '1',
  } as const;
  // Both calls are built before their servers exist. That works because a request leaves on
  // subscription, inside the loop.
  for (const send of [FuturesApi.postCustomOrder(order), FuturesApi.postTwapOrderApi({ ...order, qty: '1' })]) {
    const server = new TestServer(() => 'time out');
    await expect(firstValueFrom(send)).rejects.toMatchObject({ code: 'ECONNABORTED' });
    expect(server.requests).toHaveLength(1);
  }
});
