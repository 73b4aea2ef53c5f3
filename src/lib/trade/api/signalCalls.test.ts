/*
 * Checks the signal calls against a fake server: what they ask, which token they send and how they
 * convert the answer. The trader is installed anew before each test, and `answerTo` then runs one
 * call and reports the answer together with the request's token and URL.
 */
import { firstValueFrom, type Observable } from 'rxjs';
import { HOUR } from '@/lib/common/durations';
import { TestServer } from '@/lib/common/testing';
import { signalCalls } from './signalCalls';
import { installTrader } from './testing';

beforeEach(() => installTrader());

/**
 * The call is built before the server exists, so this relies on the request leaving only on
 * subscription. The answer is awaited first in the result, because the header and URL can be read
 * only after the request.
 */
async function answerTo<T>(call: Observable<T>, data: unknown) {
  const server = new TestServer(() => ({ body: { code: 0, data } }));
  return { answer: await firstValueFrom(call), token: server.header('Authorization'), url: server.urlOf() };
}

it('only somebody’s own signals need a token, and their properties are texts', async () => {
  const data = { page_token: 'more', signals: [{ id: 1, properties: { a: 1 } }] };
  const all = await answerTo(signalCalls.queryKolStrategy({ lang: 'en' }), data);
  expect(all.answer).toEqual({ page_token: 'more', signals: [{ id: 1, properties: '{"a":1}' }] });
  expect([all.token, all.url]).toEqual([undefined, expect.stringMatching(/\/signal\/kol_signal\/\?.*lang=en$/)]);
  const own = await answerTo(signalCalls.queryKolStrategy({}, true), {});
  expect([own.token, own.answer.signals]).toEqual(['access', []]);
});

it('an alert is old after 24 hours', async () => {
  // An hour of margin on either side of the limit keeps the time that the test itself takes from
  // mattering.
  const ago = (hours: number) => ({ time: Date.now() - hours * HOUR });
  const { answer, token } = await answerTo(signalCalls.queryKolStrategySignals('7'), { alerts: [ago(25), ago(23)] });
  expect(answer.alerts.map(({ is24HourAgo }) => is24HourAgo)).toEqual([true, false]);
  expect(token).toBe('Bearer access');
});

it('what a bot placed for alerts are orders like all others', async () => {
  const order = {
    qv_order_id: '5',
    base: 'BTC',
    symbol: 'BTC/USDT',
    side: 'buy',
    alert_price: '9',
    amount: '1',
    trigger_source: 'alert',
  };
  // There is no `traded_cost` here, which is why `filled_value` is expected to be 0.
  const round = { round: 1, base: 'BTC', quote: 'USDT', alert_orders: [{ ...order, traded_amount: '0.5' }] };
  const rounds = signalCalls.querySmartCopyRounds({ orderId: '3', pageToken: 'next' });
  const { answer, url } = await answerTo(rounds, { results: [round] });
  expect(url).toMatch(/\/orders\/smart_copy\/3\/rounds\/\?.*page_token=next$/);
  expect(answer).toMatchObject({
    nextPageToken: null,
    pairedOrderList: [
      {
        baseDisplay: 'BTC',
        exchangeOrders: [
          {
            id: '5',
            state: 'closed',
            exchangeCustomOrder: { price: 9, filled_amount: 0.5, filled_value: 0, triggerSource: 'alert' },
          },
        ],
      },
    ],
  });
});
