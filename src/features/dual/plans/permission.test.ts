/*
 * Checks that a stored permission gives way only to a change that carries data, and that it counts
 * for nobody but its own user.
 */
import { DualCoinMgrPermission } from '@/lib/earn/wireDualPre';
import { permissionOf } from './permission';
import { DUAL_PERMISSION_CHANGE, dualPermissionSlice } from './permissionSlice';

const kept = { userId: 'anna', status: DualCoinMgrPermission.ACCEPTED };
const { reducer } = dualPermissionSlice;

it('only a new permission takes the place of the known one', () => {
  expect(reducer(undefined, { type: 'other', data: kept })).toBeNull();
  // An empty change keeps the very same object, not a copy.
  expect(reducer(kept, { type: DUAL_PERMISSION_CHANGE, data: null })).toBe(kept);
  expect(reducer(null, { type: DUAL_PERMISSION_CHANGE, data: kept })).toBe(kept);
});

it.each([
  ['its own user', 'anna', kept],
  ['who signs in next', 'ben', undefined],
  ['nobody', undefined, undefined],
])('counts for %s', (_, userId, expected) => {
  // The stored value itself stays; it is just not handed to others.
  expect(permissionOf(kept, userId)).toBe(expected);
});
