/*
 * Tests when a campaign counts as open and who gets the invitation to it. The second part runs
 * inviteToCampaign on a stored record and a faked answer of the service, then checks both the
 * sheet and what was written to storage.
 */
import { firstValueFrom, type Observable, of, throwError } from 'rxjs';
import { LocalStorageKey } from '@/core/storage/LocalStorageKey';
import { LocalStorageManager } from '@/core/storage/LocalStorageManager';
import { HOUR } from '@/lib/common/durations';
import { authorized } from '@/lib/trade/api/calls';
import { StackSheetContextInterfaceDefault } from '@/ui/sheets/StackBottomSheet';
import { inviteToCampaign } from './campaign';
import { isCampaignOpen } from './useMasterTradeActivity';

// Both ends are exclusive: with a span from 10 to 20, the times 10 and 20 are outside. The last
// two times with a beginning but no end lie one millisecond before the default end and exactly on
// it.
it.each([
  ['while it runs', { open: true, startTime: 10, endTime: 20 }, 15, true],
  ['before it begins', { open: true, startTime: 10, endTime: 20 }, 10, false],
  ['when it is over', { open: true, startTime: 10, endTime: 20 }, 20, false],
  ['when the operators have closed it', { open: false, startTime: 10, endTime: 20 }, 15, false],
  ['without a beginning', { open: true, endTime: 20 }, 15, false],
  ['without an end, until the usual one', { open: true, startTime: 10 }, 1_727_711_998_999, true],
  ['without an end, after the usual one', { open: true, startTime: 10 }, 1_727_711_999_000, false],
  ['when there is none', undefined, 15, false],
])('a campaign %s', (_, campaign, time, isOpen) => {
  expect(isCampaignOpen(campaign, time)).toBe(isOpen);
});

// The number is the distance of the last invitation from now, in milliseconds. 50 hours exceed two
// days, so that time falls on another date whatever the time zone.
it.each<[string, number | undefined, Observable<unknown>, boolean]>([
  ['was never invited', undefined, of({ is_apply: false }), true],
  ['was invited some days ago', -50 * HOUR, of({ is_apply: false }), true],
  ['was invited just now', 0, of({ is_apply: false }), false],
  ['was invited by a clock that was wrong', 50 * HOUR, of({ is_apply: false }), true],
  ['has joined', undefined, of({ is_apply: true }), false],
  ['may have joined', undefined, throwError(() => 'down'), false],
])('whoever %s', async (_, ago, answer, isInvited) => {
  const key = LocalStorageKey.KEY_FIRST_TRADE_CAMPAIGN;
  // The record names another user than the one invited below, since the daily limit belongs to the
  // device.
  const stored = ago === undefined ? '' : JSON.stringify({ userId: 'ben', time: Date.now() + ago });
  await LocalStorageManager.set(key, stored);
  jest.spyOn(authorized, 'get').mockReturnValue(answer as Observable<never>);
  const present = jest.fn();
  inviteToCampaign({ ...StackSheetContextInterfaceDefault, present }, 'ann');
  // Lets the pending promises of storage and request settle before the sheet is checked.
  await new Promise(setImmediate);
  expect(present).toHaveBeenCalledTimes(isInvited ? 1 : 0);
  const now = await firstValueFrom(LocalStorageManager.get(key));
  // The record must change exactly when the sheet was shown, so a failed check doesn't use up the
  // day.
  expect((now || '') !== stored).toBe(isInvited);
});
