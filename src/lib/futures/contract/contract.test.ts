/*
 * Checks three things that the screens of a contract rest on: reads shared for an hour, the choice
 * of a leverage tier, and the live record of how a user trades a contract. The hourly tests drive
 * answers by hand through subjects and move a fake clock. The last test joins a stream of users, a
 * stream of socket frames and a server, and its steps build on each other, so their order matters.
 */
import { BehaviorSubject, of, Subject, throwError } from 'rxjs';
import { HOUR } from '@/lib/common/durations';
import { settled, TestServer } from '@/lib/common/testing';
import type { AccountFrame, AccountWebSocket } from '@/lib/trade/api/AccountWebSocket';
import { installTrader } from '@/lib/trade/api/testing';
import { hourly } from './hourly';
import { maxLeverageOf, rowOfLeverage } from './leverageTables';
import { refreshSymbolTradeInfo, symbolTradeInfo } from './symbolTradeInfo';

describe('what is read once an hour', () => {
  beforeEach(() => jest.useFakeTimers());
  afterEach(() => jest.useRealTimers());

  it('is one request for all, until the last of them has left', () => {
    // Holds one subject for each request: the length counts the requests, and `observed` tells
    // whether one is still being listened to.
    const answers: Subject<string>[] = [];
    const tiers = hourly(() => {
      answers.push(new Subject());
      return answers.at(-1) ?? of('');
    });
    const heard: string[] = [];
    const first = tiers('BTC').subscribe();
    const second = tiers('BTC').subscribe((value) => heard.push(value));
    // The one who started the request leaves while another waits, which must not cancel it.
    first.unsubscribe();
    expect(answers.map(({ observed }) => observed)).toEqual([true]);
    answers[0]?.next('old');
    answers[0]?.complete();
    // Comes after the request has completed and still hears old, without a second request.
    tiers('BTC').subscribe((value) => heard.push(value));
    expect(heard).toEqual(['old', 'old']);

    jest.advanceTimersByTime(HOUR);
    expect(answers).toHaveLength(2);
    // The third subscriber is still there, so the new request has to stay alive.
    second.unsubscribe();
    expect(answers[1]?.observed).toBe(true);
  });

  it('fails for all who wait, and is asked for again by the next', () => {
    const failing = new Subject<string>();
    // The first read fails, the second answers, and each later one throws.
    const reads = [failing, of('new')];
    const tiers = hourly(() => reads.shift() ?? throwError(() => 'none'));
    const heard: unknown[] = [];
    for (const _ of [1, 2]) tiers('BTC').subscribe({ error: (failure) => heard.push(failure) });
    failing.error('refused');
    tiers('BTC').subscribe((value) => heard.push(value));
    expect(heard).toEqual(['refused', 'refused', 'new']);
    // After an hour the service is down: the last answer stays.
    jest.advanceTimersByTime(HOUR);
    expect(heard).toEqual(['refused', 'refused', 'new', 'new']);
  });
});

test.each([
  [15, '20'],
  [20, '20'],
  [60, undefined],
  [0, undefined],
])('a leverage of %s falls into the tier of %s', (leverage, tier) => {
  const row = { row_num: 1, notional_limit: '1', maint_margin_ratio: '0.01', quick_deduction: '0' };
  const table = { symbol: 'BTC.PERP/USDT', rows: ['10', '20', '50'].map((max_leverage) => ({ ...row, max_leverage })) };
  // The tiers end at 10, 20 and 50. 15 is above 10 and so belongs to 20, 20 itself still fits, and
  // 60 is beyond the last tier.
  expect(rowOfLeverage(table, leverage)?.max_leverage).toBe(tier);
  expect(maxLeverageOf(table)).toBe(50);
});

it('follows how the user trades a contract, and knows nothing of the last user', async () => {
  const users = new BehaviorSubject<string | undefined>(undefined);
  const frames = new Subject<AccountFrame>();
  const socket = { getAllDataObservable: () => frames, getOpenObservable: () => new Subject() };
  installTrader({ registerUserId: () => users, getAccountWebSocket: () => of(socket as unknown as AccountWebSocket) });
  const server = new TestServer(() => ({ body: { code: 0, data: { leverage: '20', isolated_mode: 'CROSS' } } }));
  const symbol = 'BTC.PERP/USDT';
  const seen: unknown[] = [];
  const following = symbolTradeInfo(symbol).subscribe(({ data }) => {
    // Notes a leverage only when it differs from the last one, so repeated values leave no trace
    // in `seen`.
    if (seen.at(-1) !== data?.leverage) seen.push(data?.leverage);
  });
  // A second follower, so that the count of requests below also proves that both share one.
  const other = symbolTradeInfo(symbol).subscribe();
  const push = (data: object) => frames.next({ channel: 'leverage', data });

  users.next('one');
  push({ symbol, leverage: '10' });
  await settled();
  // A change that arrives while an answer is on its way is newer than that answer.
  expect(seen).toEqual([10]);
  push({ symbol: 'ETH.PERP/USDT', leverage: '3' });
  refreshSymbolTradeInfo({ symbol, leverage: 15 });
  // Repeats what the refresh has just set, so `seen` gains 15 once.
  push({ symbol, leverage: '15' });
  push({ symbol, leverage: '10' });
  expect(seen).toEqual([10, 15, 10]);
  expect(server.requests).toHaveLength(1);

  users.next(undefined);
  users.next('two');
  // The leverage of the first user is gone before the answer for the second arrives; 20 then comes
  // from the server.
  expect(seen.at(-1)).toBeUndefined();
  await settled();
  expect(seen).toEqual([10, 15, 10, undefined, 20]);
  for (const each of [following, other]) each.unsubscribe();
});
