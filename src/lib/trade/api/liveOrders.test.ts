import type { Subscription } from 'rxjs';
import { TestServer } from '@/lib/common/testing';
import { TestSocket } from '@/lib/common/testSockets';
import { serverBot } from '../fixtures';
import { DataType } from '../wireAccountChannels';
import { AccountWebSocket } from './AccountWebSocket';
import { outcomeLost } from './calls';
import { liveBots, liveOpenOrders } from './liveOrders';
import { createTradeAPI } from './TradeAPI';
import { installTrader } from './testing';

const order = (id: string, filled = '0', status = 'open', symbol = 'BTC/USDT') => ({
  id,
  symbol,
  type: 'limit',
  side: 'buy',
  price: '1',
  amount: '5',
  filled,
  status,
});

let account: AccountWebSocket;
const states = jest.fn();

beforeEach(() => {
  jest.useFakeTimers();
  installTrader();
  TestSocket.install();
  account = new AccountWebSocket({ stateCallback: states });
  account.open('zorvik.v2');
  TestSocket.latest.accept();
});
afterEach(() => {
  account.close();
  jest.useRealTimers();
});

describe('the connection', () => {
  it('is one at a time, names the user and the market, and stays closed once it is', () => {
    account.open('zorvik.v2', 'balance');
    const open = () => TestSocket.all.filter(({ readyState }) => readyState !== TestSocket.CLOSED);
    expect(open().map(({ url }) => url)).toEqual([
      'https://api/accountWebSocketHost/user?tk=access&exchange=zorvik.v2&channel=balance',
    ]);
    TestSocket.latest.accept();
    TestSocket.latest.end(1000);
    jest.advanceTimersByTime(1000);
    expect(open()).toHaveLength(1);
    expect(TestSocket.latest.url).toContain('exchange=zorvik.v2&channel=balance');
    account.close();
    jest.advanceTimersByTime(60_000);
    expect(open()).toHaveLength(0);
    expect(states.mock.calls.every(([, message]) => !String(message).includes('access'))).toBe(true);
  });

  it('hands on what it understands, and skips what nobody does', () => {
    const heard: unknown[] = [];
    const listening = [
      account.getBotOrderObservable().subscribe(({ orderType }) => heard.push(orderType)),
      account.getDWObservable().subscribe((record) => heard.push(record)),
      account.getLeverageChangeObservable().subscribe((change) => heard.push(change)),
    ];
    const push = (channel: string, data: unknown) => TestSocket.latest.push(channel, data);
    push(DataType.botOrder, null);
    push(DataType.botOrder, { qv_order_type: 'draw_line_order' });
    push(DataType.zorvik_wallet, null);
    push(DataType.botOrder, serverBot('grid_v4', {}));
    push(DataType.zorvik_wallet, {
      tx_id: '1',
      tx_hash: 'zorvik-1',
      coin: 'BTC',
      tx_type: 'WITHDRAW',
      tx_status: 'APPLIED',
    });
    push(DataType.leverage, { symbol: 'BTC', leverage: '3' });
    expect(heard).toEqual([
      'grid_v4',
      expect.objectContaining({ id: '1', type: 'withdraw', status: 'reviewing', internal: true, canCancel: true }),
      { symbol: 'BTC', leverage: '3' },
    ]);
    for (const each of listening) each.unsubscribe();
  });
});

describe('a list of open orders', () => {
  let seen: string[][];
  let watching: Subscription;

  /** The exchange answers each read with the next list. */
  const watch = (...lists: ReturnType<typeof order>[][]) => {
    const server = new TestServer((_, index) => ({ body: { code: 0, data: lists[index] } }));
    seen = [];
    watching = liveOpenOrders(account, { base: 'BTC', quote: 'USDT' }).subscribe((list) =>
      seen.push(list.map(({ id, exchangeCustomOrder }) => `${id}:${exchangeCustomOrder.filled_amount}`)),
    );
    return server;
  };
  const answered = () => jest.advanceTimersByTimeAsync(1);
  const push = (...args: Parameters<typeof order>) => TestSocket.latest.push(DataType.exchangeOrder, order(...args));
  afterEach(() => watching.unsubscribe());

  it('follows each change: a new one comes first, a changed one keeps its place, a closed one leaves', async () => {
    watch([order('2'), order('1')]);
    await answered();
    push('3');
    push('1', '4');
    push('2', '5', 'closed');
    push('4', '0', 'open', 'ETH/USDT');
    expect(seen.at(-1)).toEqual(['3:0', '1:4']);
  });

  it('what is told while the list is read counts for more than the answer', async () => {
    watch([order('2'), order('1')]);
    push('1', '5', 'closed');
    push('3');
    expect(seen).toEqual([]);
    await answered();
    expect(seen).toEqual([['3:0', '2:0']]);
  });

  it('is read again after a lost connection and after a lost answer, and stands until then', async () => {
    const server = watch([order('1')], [order('2')], [order('3')]);
    await answered();
    TestSocket.latest.end();
    jest.advanceTimersByTime(1000);
    expect(seen.at(-1)).toEqual(['1:0']);
    TestSocket.latest.accept();
    await answered();
    expect(seen.at(-1)).toEqual(['2:0']);
    outcomeLost.next();
    await answered();
    expect(seen.at(-1)).toEqual(['3:0']);
    expect(server.requests).toHaveLength(3);
  });
});

it('running bots are read page by page', async () => {
  const page = (id: string, next_page_token: string) => ({
    next_page_token,
    results: [serverBot('grid_v4', {}, { qv_order_id: id })],
  });
  const server = new TestServer((_, index) => ({
    body: { code: 0, data: index === 0 ? page('2', '1') : page('1', '') },
  }));
  const seen: string[][] = [];
  const watching = liveBots(account, createTradeAPI({ market: 'zorvik.v2', cloudKeyId: '' })).subscribe((bots) =>
    seen.push(bots.map(({ id }) => id)),
  );
  await jest.advanceTimersByTimeAsync(1);
  expect(seen).toEqual([['2', '1']]);
  expect(server.urlOf()).toContain('page_token=1');
  watching.unsubscribe();
});
