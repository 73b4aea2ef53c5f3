/*
 * Checks what placing an order tells its caller when a question about it hangs or fails, or when
 * it has no id. Fake timers drive the one-second questions.
 */
import { NEVER, type Observable, of, throwError } from 'rxjs';
import { BalanceProvider } from '@/lib/balances/BalanceProvider';
import { placeAndFollow } from './followOrder';

type Answer = Observable<readonly { status: string }[]>;

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test.each<[string, Answer[]]>([
  ['is never answered', [NEVER]],
  ['fails', [throwError(() => new Error('down'))]],
])('an order that is done is told within a second when one question about it %s', async (_, first) => {
  const changed = jest.fn();
  BalanceProvider.instance.changes.subscribe(changed);
  const answers = [...first, of([{ status: 'success' }])];
  // The question at 0 ms takes the bad answer, the one at 1000 ms the success.
  const order = placeAndFollow(of('1'), () => answers.shift() ?? NEVER);
  await jest.advanceTimersByTimeAsync(1000);
  // The order stands first in the race, so 'waits' wins unless it has already settled.
  await expect(Promise.race([order, Promise.resolve('waits')])).resolves.toEqual({ status: 'success' });
  // Once after placing, once at the end.
  expect(changed).toHaveBeenCalledTimes(2);
});

test('an order without an id counts as under way, and no older order as its end', async () => {
  const read = jest.fn(() => of([{ status: 'success' }]));
  await expect(placeAndFollow(of(''), read)).resolves.toBeUndefined();
  expect(read).not.toHaveBeenCalled();
});
