import { firstValueFrom, lastValueFrom } from 'rxjs';
import { queryOf, TestServer } from '@/lib/common/testing';
import { installTrader } from '@/lib/trade/api/testing';
import { FuturesApi } from './futuresApi';

beforeEach(() => installTrader());

const answering = (data: unknown = {}) => new TestServer(() => ({ body: { code: 0, data } }));

it('acts for the account that is named, else for the one that people trade with', async () => {
  const server = answering();
  await lastValueFrom(FuturesApi.queryActiveOrders({ limit: 1, accountType: 'bot' }));
  await lastValueFrom(FuturesApi.queryActiveOrders({ limit: 1 }));
  expect([0, 1].map((index) => server.header('Authorization', index))).toEqual(['Bearer spot', 'Bearer trader']);
  // The token alone says whose orders are asked for.
  expect(server.urlOf(0)).not.toContain('accountType');
});

it('keeps a cursor whole on its way', async () => {
  const server = answering();
  await lastValueFrom(FuturesApi.queryActiveTriggers({ symbol: 'BTC.PERP/USDT', page_cursor: 'a&b#c+d' }));
  expect(queryOf(server.requests[0] ?? {})).toMatchObject({ symbol: 'BTC.PERP/USDT', page_cursor: 'a&b#c+d' });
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
  for (const send of [FuturesApi.postCustomOrder(order), FuturesApi.postTwapOrderApi({ ...order, qty: '1' })]) {
    const server = new TestServer(() => 'time out');
    await expect(firstValueFrom(send)).rejects.toMatchObject({ code: 'ECONNABORTED' });
    expect(server.requests).toHaveLength(1);
  }
});
