/*
 * Drives SharedAnswer with a fake clock and hand-fed requests, so that the tests can count how
 * often it asks. `open` records each call of `ask` and lets an answer live 60 seconds; a test then
 * answers or fails the latest request and moves time on. Fake timers move `Date.now()` along,
 * while `setSystemTime` shifts the date alone, which plays a clock set back.
 */
import { Subject } from 'rxjs';
import { SharedAnswer } from './SharedAnswer';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

function open(mayBeOld = false) {
  const requests: Subject<string>[] = [];
  const ask = () => {
    const request = new Subject<string>();
    requests.push(request);
    return request;
  };
  // Completing matters as much as the value: it ends the running request, so that the next demand
  // opens a new one instead of joining it.
  const answer = (text: string) => {
    requests.at(-1)?.next(text);
    requests.at(-1)?.complete();
  };
  return { shared: new SharedAnswer({ name: 'test', ask, goodFor: 60_000, mayBeOld }), requests, answer };
}

test('whoever follows it asks once with all others, hears what somebody asked for anew, and never sees it older', () => {
  const { shared, requests, answer } = open();
  const seen: (string | undefined)[] = [];
  const following = [shared.follow().subscribe(({ data }) => seen.push(data)), shared.follow().subscribe()];
  expect(requests).toHaveLength(1);
  answer('fee 1');
  jest.advanceTimersByTime(50_000);
  shared.fresh.subscribe((fee) => expect(fee).toBe('fee 25'));
  answer('fee 25');
  expect([requests.length, seen.at(-1)]).toEqual([2, 'fee 25']);
  jest.advanceTimersByTime(59_000);
  expect(requests).toHaveLength(2);
  jest.advanceTimersByTime(1000);
  expect(requests).toHaveLength(3);
  answer('fee 2');
  expect(seen.at(-1)).toBe('fee 2');
  for (const each of following) each.unsubscribe();
  jest.advanceTimersByTime(120_000);
  expect(requests).toHaveLength(3);
});

test('one answer is good for so long, also after a failure and on a phone whose clock was set back', () => {
  const { shared, requests, answer } = open();
  const read = () => {
    const seen = { value: '', failed: false };
    shared.value.subscribe({ next: (value) => (seen.value = value), error: () => (seen.failed = true) });
    return seen;
  };
  const first = read();
  requests[0]?.error(new Error('down'));
  expect(first.failed).toBe(true);
  read();
  answer('a');
  expect(read().value).toBe('a');
  // An hour back makes the age negative, which counts as no time left: hence a third request after
  // the failed one and 'a'.
  jest.setSystemTime(Date.now() - 3_600_000);
  read();
  expect(requests).toHaveLength(3);
});

// With the date 10 seconds back, the timer at 60 seconds finds an answer aged 50 and asks nothing;
// its repeat at 120 finds it aged 110 and asks.
test('whoever follows it hears of news also after the clock was set back a little', () => {
  const { shared, requests, answer } = open();
  const following = shared.follow().subscribe();
  answer('a');
  jest.setSystemTime(Date.now() - 10_000);
  jest.advanceTimersByTime(120_000);
  expect(requests).toHaveLength(2);
  following.unsubscribe();
});

test('an answer that is too old shows until the new one is there, which is asked for once', () => {
  const { shared, requests, answer } = open(true);
  shared.value.subscribe();
  answer('old');
  jest.advanceTimersByTime(70_000);
  const seen: (string | undefined)[] = [];
  const following = shared.follow().subscribe(({ data }) => seen.push(data));
  jest.advanceTimersByTime(5000);
  expect([requests.length, seen.at(-1)]).toEqual([2, 'old']);
  answer('new');
  expect(seen.at(-1)).toBe('new');
  // 'new' came at 75 seconds and is good until 135, so at 134 there are still two requests.
  jest.advanceTimersByTime(59_000);
  expect(requests).toHaveLength(2);
  following.unsubscribe();
});
