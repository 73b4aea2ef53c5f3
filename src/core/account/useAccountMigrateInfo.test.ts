/*
 * Drives the hook with a mocked origin request, to check its loading state, the change from one
 * user to another, and when a request is made at all.
 */
import { act, renderHook } from '@testing-library/react-native';
import { type Observable, Subject, throwError } from 'rxjs';
import { LocalStorageKey } from '../storage/LocalStorageKey';
import { LocalStorageManager } from '../storage/LocalStorageManager';
import { MigrateAccountApi } from './migrateAccount';
import { useAccountMigrateInfo } from './useAccountMigrateInfo';

type Origin = { result: boolean; migrate_time?: number };
const ask = jest.spyOn(MigrateAccountApi, 'getMigrateAccountInfo');
const UNMOVED = { fromV1: false, migrateTime: 0, loading: false };
const MOVED = { fromV1: true, migrateTime: 1700, loading: false };
/**
 * An empty async `act` lets waiting promise callbacks run and applies the state updates they
 * cause.
 */
const settle = () => act(async () => {});

it('forgets one user when another signs in, and remembers each who has moved', async () => {
  const [ann, bob] = [new Subject<Origin>(), new Subject<Origin>()];
  ask.mockReturnValueOnce(ann).mockReturnValueOnce(bob);
  const { result, rerender } = renderHook(useAccountMigrateInfo, { initialProps: { userId: 'ann', app: 'v2' } });
  await settle();
  expect(result.current).toEqual({ ...UNMOVED, loading: true });
  act(() => ann.next({ result: true, migrate_time: 1700 }));
  expect(result.current).toEqual(MOVED);

  rerender({ userId: 'bob', app: 'v2' });
  // Checked before settling: bob must not see ann's answer even for a moment.
  expect(result.current).toEqual({ ...UNMOVED, loading: true });
  await settle();
  act(() => bob.next({ result: false }));
  expect(result.current).toEqual(UNMOVED);

  rerender({ userId: 'ann', app: 'v2' });
  await settle();
  expect(result.current).toEqual(MOVED);
  // One request for ann and one for bob; ann's second turn is answered without a third.
  expect(ask).toHaveBeenCalledTimes(2);
});

// The last column counts requests. Both rows end as unmoved, so only the count shows that a `v1`
// account is never asked about.
it.each<[string, 'v1' | 'v2', Observable<Origin>, number]>([
  ['is still in the first edition', 'v1', throwError(() => 'asked'), 0],
  ['nobody can tell about', 'v2', throwError(() => 'down'), 1],
])('an account that %s came from nowhere', async (_, app, answer, asked) => {
  await LocalStorageManager.removeItem(LocalStorageKey.KEY_MIGRATE_ACCOUNT_INFO);
  // The reset also clears earlier calls, which would otherwise add to the count.
  ask.mockReset().mockReturnValue(answer);
  const { result } = renderHook(() => useAccountMigrateInfo({ userId: 'cleo', app }));
  await settle();
  expect(result.current).toEqual(UNMOVED);
  expect(ask).toHaveBeenCalledTimes(asked);
});
