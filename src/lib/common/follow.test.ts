/*
 * Plays the service with subjects, so that each test decides when an answer, a failure, a gap or a
 * lost answer arrives. The requests made and the states emitted are collected in arrays, and the
 * tests check both after each step. Fake timers stand in for the clock, so time passes only where
 * a test advances it.
 */
import { interval, type Observable, Subject } from 'rxjs';
import { follow, followByReading, type Live } from './follow';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

/** Follows a service whose answers come when the test gives them. */
function followSlowly(gaps: Observable<unknown>, reloads = new Subject<void>()) {
  const requests: Subject<string>[] = [];
  const read = () => {
    const answer = new Subject<string>();
    requests.push(answer);
    return answer;
  };
  const states: Live<string>[] = [];
  const following = followByReading({ name: 'test', read, gaps, reloads }).subscribe((state) => states.push(state));
  const answer = (text: string) => {
    // Held in a constant because `next` can start the following request at once: a second
    // `requests.at(-1)` would then complete that new request instead of this one.
    const request = requests.at(-1);
    request?.next(text);
    request?.complete();
  };
  return { requests, states, answer, reloads, end: () => following.unsubscribe() };
}

test('what takes longer than the time between two looks arrives all the same, and is read once more', () => {
  const { requests, states, answer, end } = followSlowly(interval(5000));
  // The gaps at 5,000 and 10,000 ms both find the first request running, so they only mark another
  // read as due.
  jest.advanceTimersByTime(12_000);
  expect(requests).toHaveLength(1);
  answer('first');
  expect(states.at(-1)).toEqual({ data: 'first', isReloading: false });
  // The data may have changed since the first request was sent.
  expect(requests).toHaveLength(2);
  answer('second');
  expect(requests).toHaveLength(2);
  // The clock goes from 12,000 to 17,000 ms and passes the gap at 15,000, which finds no request
  // running.
  jest.advanceTimersByTime(5000);
  expect(requests).toHaveLength(3);
  end();
});

test('after a failure a gap asks at once, and somebody who pulls the list is never kept waiting', () => {
  const gaps = new Subject<void>();
  const { requests, states, answer, reloads, end } = followSlowly(gaps);
  requests[0]?.error(new Error('no network'));
  expect(states.at(-1)?.failure).toBeDefined();
  gaps.next();
  expect(requests).toHaveLength(2);
  // Unlike a gap, a reload replaces the running request, which loses its subscriber.
  reloads.next();
  expect(requests).toHaveLength(3);
  expect(requests[1]?.observed).toBe(false);
  answer('there');
  expect(states.at(-1)).toEqual({ data: 'there', failure: undefined, isReloading: false });
  end();
});

test('after a lost answer to a change what is known counts as old until it has been asked for since then', () => {
  const losses = new Subject<void>();
  const answers = ['nothing', 'still nothing', 'an order'].map((data) => ({ data, arrive: new Subject<string>() }));
  const left = [...answers];
  const states: Live<string>[] = [];
  const read = () => left.shift()?.arrive ?? new Subject<string>();
  const news = { changes: new Subject<never>(), apply: (data: string): [string, boolean] => [data, true] };
  const reloads = new Subject<void>();
  const following = follow({ name: 'test', read, losses, reloads, ...news }).subscribe((state) => states.push(state));
  const answer = (place: number) => {
    const { data, arrive } = answers[place] as (typeof answers)[number];
    arrive.next(data);
    arrive.complete();
  };
  answer(0);
  reloads.next();
  // The second request is already running, so its answer can't clear the failure; only the third,
  // sent after the loss, can.
  losses.next();
  expect(states.at(-1)).toMatchObject({ data: 'nothing', failure: { code: 'ERR_NETWORK' } });
  // The first answer belongs to a request from before the lost answer.
  answer(1);
  expect(states.at(-1)).toMatchObject({ data: 'still nothing', failure: { code: 'ERR_NETWORK' } });
  answer(2);
  expect(states.at(-1)).toMatchObject({ data: 'an order', failure: undefined });
  following.unsubscribe();
});
