/*
 * Checks which news of the account socket leads to a new read of the balances. Subjects stand in
 * for the streams of orders and bots, and a spy on `notifyRefreshBalance` counts the reads. The
 * steps build on each other, since the filter remembers the last status of each bot.
 */
import { Subject } from 'rxjs';
import { BalanceProvider } from '@/lib/balances/BalanceProvider';
import { OrderExternalStatus } from '@/lib/trade/wireOrderStates';
import type { WireBotRecord } from '@/lib/trade/wireRecords';
import { ExchangeDataProvider } from '../market/ExchangeDataProvider';
import { refreshBalancesAfterTrades } from './refreshAfterTrades';

const { open, closed } = OrderExternalStatus;

test('own orders and bots that open or close have the balance read, what bots trade does not', () => {
  jest.useFakeTimers();
  const orders = new Subject<object>();
  const bots = new Subject<Partial<WireBotRecord>>();
  const { accountWebSocket } = ExchangeDataProvider;
  jest.spyOn(accountWebSocket, 'getExchangeOrderObservable').mockReturnValue(orders);
  jest.spyOn(accountWebSocket, 'getBotOrderObservable').mockReturnValue(bots);
  const ask = jest.spyOn(BalanceProvider.instance, 'notifyRefreshBalance').mockReturnValue();
  refreshBalancesAfterTrades();
  // The throttle lets news through only at the end of its window of 1000 ms, so the clock has to
  // move that far before the calls are counted.
  const asksAfter = (happen: () => void): number => {
    ask.mockClear();
    happen();
    jest.advanceTimersByTime(1000);
    return ask.mock.calls.length;
  };
  const tell = (qv_order_id: string, news: Partial<WireBotRecord>) => () => bots.next({ qv_order_id, ...news });
  // A day is far beyond the 60 seconds up to which a running bot counts as new.
  const old = { status: open, create_time: Date.now() - 86_400_000 };

  expect(asksAfter(tell('old', old))).toBe(0);
  // News without a status is skipped and leaves the remembered one alone, so the next `open` is no
  // change either.
  expect(asksAfter(tell('old', { qv_order_data: {} }))).toBe(0);
  expect(asksAfter(tell('old', old))).toBe(0);
  expect(asksAfter(tell('old', { status: closed }))).toBe(1);
  expect(asksAfter(tell('new', { status: open, create_time: Date.now() }))).toBe(1);
  expect(asksAfter(tell('new', { status: open, create_time: Date.now() }))).toBe(0);
  expect(asksAfter(tell('heard of late', { status: closed }))).toBe(1);
  expect(asksAfter(() => orders.next({ id: 'mine' }))).toBe(1);
  jest.useRealTimers();
});
