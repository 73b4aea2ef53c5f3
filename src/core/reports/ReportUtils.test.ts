/*
 * Checks with the real storage that the one-time balance event goes out once for each user, while
 * `ReportManager` is replaced by spies.
 */
import { firstValueFrom } from 'rxjs';
import type { AccountInfo } from '../account/accountInfo';
import { LocalStorageManager } from '../storage/LocalStorageManager';
import { ReportManager } from './ReportManager';
import { ReportUtils } from './ReportUtils';

it('keeps that a balance was reported, not the sum, nor one that an earlier version has kept', async () => {
  jest.spyOn(ReportManager, 'updateProfile').mockResolvedValue();
  const report = jest.spyOn(ReportManager, 'report').mockResolvedValue();
  const user = (userId: string) => ({ userId }) as AccountInfo;
  const kept = (userId: string) => firstValueFrom(LocalStorageManager.get(`user_balance_2_id:${userId}`));
  LocalStorageManager.set('user_balance_2_id:old', '54321.98');
  // The second 'new' finds the mark and stops early. 'old' finds an amount, which the mark
  // replaces without an event. So three calls give one event.
  for (const userId of ['new', 'new', 'old']) await ReportUtils.updateUserBalanceLevel(user(userId), 54321.98);
  expect([await kept('new'), await kept('old')]).toEqual(['yes', 'yes']);
  expect(report.mock.calls.filter(([name]) => name === 'user_balance_2')).toHaveLength(1);
});
