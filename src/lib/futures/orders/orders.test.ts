/*
 * Tests of order lists, notices, batches and trigger lists. The pure functions `withOrder`,
 * `noticeOf` and `triggersIn` get hand-made records, while the actions run against a `TestServer`
 * whose answers each test chooses and whose requests it can inspect. The trader is installed anew
 * before each test, because one of them replaces it with a trader that never gets a token.
 */
import { lastValueFrom, NEVER } from 'rxjs';
import { queryOf, TestServer } from '@/lib/common/testing';
import { installTrader } from '@/lib/trade/api/testing';
import type { WireFuturesOrder, WireTrigger } from '../wireFuturesRecords';
import { withOrder } from './openOrders';
import { cancelCustomOrders, checkActiveOrder, FutureOrdersCloseAllPositions } from './orderActions';
import { noticeOf } from './orderNotices';
import { triggersIn } from './triggerLists';

beforeEach(() => installTrader());

/**
 * An open limit order with nothing filled. `amount` equals `qty`, so it doesn't count as cut
 * unless a test changes one of them.
 */
const order = (id: string, rest: Partial<WireFuturesOrder> = {}): WireFuturesOrder => ({
  id,
  symbol: 'BTC.PERP/USDT',
  status: 'open',
  source: 'MANUAL',
  type: 'limit',
  side: 'buy',
  position_side: 'both',
  amount: '1',
  qty: '1',
  filled: '0',
  price: '100',
  timestamp: 1,
  ...rest,
});

describe('open orders', () => {
  // Both have timestamp 1, so the higher id comes first.
  const orders = [order('2'), order('1')];
  const changed = (change: Partial<WireFuturesOrder>) => {
    const [list, isEnough] = withOrder(orders, change);
    return [list.map(({ id, filled }) => `${id} ${filled}`), isEnough];
  };

  it('change by what is told of them, which may be little', () => {
    // A change without a symbol is enough here, because the order is already known and the change
    // is merged into it.
    expect(changed({ id: '1', filled: '0.5' })).toEqual([['2 0', '1 0.5'], true]);
    expect(changed({ id: '1', status: 'closed' })).toEqual([['2 0'], true]);
  });

  it('take a new one to its place, but no order for coins, nor one that takes what the market has', () => {
    // Timestamp 0 is older than 1, which puts order 4 last in spite of its higher id.
    expect(changed(order('4', { timestamp: 0 }))).toEqual([['2 0', '1 0', '4 0'], true]);
    // With equal timestamps the id decides: 3 before 2 before 1.
    expect(changed(order('3'))).toEqual([['3 0', '2 0', '1 0'], true]);
    expect(changed(order('3', { type: 'market_qty' }))).toEqual([['2 0', '1 0'], true]);
    // An unknown id without symbol and timestamp can't be listed, so the list stays as it was.
    expect(changed({ id: '3', filled: '1' })).toEqual([['2 0', '1 0'], true]);
  });
});

// Each row has the changes to the default order and the expected value of
// `OrderChangedNotifyType`. In the cut rows a sale on the long side reduces the position, and
// `qty` 0.5 differs from `amount` 1.
it.each([
  ['filled', { status: 'closed' }, 1],
  ['closing, cut and filled', { status: 'closed', side: 'sell', position_side: 'long', qty: '0.5' }, 2],
  ['closing and cut', { side: 'sell', position_side: 'long', qty: '0.5' }, 3],
  ['of the market, filled in part', { status: 'canceled', type: 'market_qty', filled: '0.5' }, 4],
  ['of the market, in vain', { status: 'canceled', type: 'market_qty' }, 5],
  ['cancelled', { status: 'canceled' }, undefined],
  ['placed', {}, undefined],
  ['of a trigger', { status: 'closed', source: 'TRIGGER' }, undefined],
] as const)('an order that is %s is told about once', (_case, changes, notice) => {
  const now = order('1', changes);
  // With no earlier state, the status counts as changed and a cut as new.
  expect(noticeOf(now)).toBe(notice);
  // The same order as its own earlier state has neither a new status nor a new cut, so nothing is
  // told again.
  expect(noticeOf(now, now)).toBeUndefined();
});

describe('things done together', () => {
  const done = { body: { code: 0, data: {} } };
  const refused = { body: { code: 7, message: 'no' } };

  it('tell what worked, what did not, and what was too many', async () => {
    // Only the path of order 3 is refused; ids 10 and 11 don't match it.
    new TestServer(({ url }) => (url?.includes('/order/3') ? refused : done));
    const orders = Array.from({ length: 12 }, (_, index) => order(String(index)));
    const { success, errors, left } = await lastValueFrom(cancelCustomOrders(orders));
    // Of 12 orders, ten are sent: nine succeed and order 3 fails. The last two, 10 and 11, come
    // back in `left`.
    expect([success.length, errors.map(({ item }) => item.id), left.length]).toEqual([9, ['3'], 2]);
  });

  it('close long positions by selling and short ones by buying, and count what had no answer as failed', async () => {
    jest.useFakeTimers();
    const server = new TestServer(() => done);
    // The sign tells the side: 0.5 is a long position, -2 a short one.
    const held = [
      { symbol: 'BTC.PERP/USDT', positionQuantity: '0.5' },
      { symbol: 'ETH.PERP/USDT', positionQuantity: '-2' },
    ];
    const outcome = await lastValueFrom(FutureOrdersCloseAllPositions(held));
    expect(outcome).toEqual({ success: held, errors: [], left: [] });
    // The sign goes into `side` and `position_side`, so the quantity is sent without it: -2
    // becomes '2'.
    expect(server.requests.map(({ data }) => JSON.parse(data))).toEqual([
      { symbol: 'BTC.PERP/USDT', type: 'market_qty', side: 'sell', position_side: 'long', qty: '0.5' },
      { symbol: 'ETH.PERP/USDT', type: 'market_qty', side: 'buy', position_side: 'short', qty: '2' },
    ]);
    // A token that never comes keeps the requests without an answer, so only the time limit can
    // end them.
    installTrader({ getTradingToken: () => NEVER });
    // The promise is kept and awaited after the clock has moved; awaiting it here would block,
    // since fake time doesn't pass by itself.
    const waiting = lastValueFrom(FutureOrdersCloseAllPositions(held, 5000));
    jest.advanceTimersByTime(5000);
    expect((await waiting).errors.map(({ item }) => item)).toEqual(held);
    jest.useRealTimers();
  });
});

it('asks afresh whether an order waits, or a trigger that stands alone', async () => {
  // One answer serves both requests: `checkActiveOrder` takes `triggers` from the first and
  // `orders` from the second.
  const answering = (triggers: number, orders: number) =>
    new TestServer(({ url }) => ({
      body: {
        code: 0,
        data: { triggers: Array(triggers).fill({}), orders: Array(url?.includes('active') ? orders : 0).fill({}) },
      },
    }));
  const server = answering(0, 0);
  expect(await lastValueFrom(checkActiveOrder('BTC.PERP/USDT'))).toBe(false);
  // `forkJoin` subscribes in the order of its array, so the request for triggers comes first.
  expect(queryOf(server.requests[0] ?? {})).toMatchObject({ trigger_function: 'NORMAL', symbol: 'BTC.PERP/USDT' });
  answering(0, 1);
  expect(await lastValueFrom(checkActiveOrder())).toBe(true);
});

it('every open trigger stands in one of the lists, a stop of what a trigger opens with that trigger', () => {
  // Position id '0' stands for no position, which is why 'alone' is expected in the NORMAL list.
  const trigger = (trigger_id: string, rest: Partial<WireTrigger>) =>
    ({
      trigger_id,
      trigger_type: 'LESS_EQUAL',
      trigger_position_id: '0',
      symbol: 'BTC.PERP/USDT',
      ...rest,
    }) as WireTrigger;
  // 'its stop' shows up only under 'alone', and 'stop to come' is kept out of TP_SL by its WAITING
  // order. 'following' waits too, but TRACK_BACK doesn't look at that state.
  const triggers = [
    trigger('alone', {}),
    trigger('its stop', { trigger_trigger_id: 'alone' }),
    trigger('stop', { trigger_position_id: 'p1', origin_order_state: 'SUBMITTED' }),
    trigger('stop to come', { trigger_order_id: 'o1', origin_order_state: 'WAITING' }),
    trigger('following', {
      trigger_position_id: 'p1',
      trigger_type: 'TRAILING_UP_BACK',
      origin_order_state: 'WAITING',
    }),
    trigger('elsewhere', { symbol: 'ETH.PERP/USDT' }),
  ];
  const listed = (mode: Parameters<typeof triggersIn>[0]) =>
    triggersIn(mode, triggers, 'BTC.PERP/USDT').map(({ trigger_id }) => trigger_id);
  expect([listed('NORMAL'), listed('TP_SL'), listed('TRACK_BACK')]).toEqual([['alone'], ['stop'], ['following']]);
  // Without a symbol both contracts are listed in the given order, so 'alone' is still the first
  // row and carries its stop.
  expect(triggersIn('NORMAL', triggers)[0]?.triggers).toEqual([triggers[1]]);
});
