import { map, type Observable } from 'rxjs';
import { LocalStorageManager } from '@/core/storage/LocalStorageManager';
import { DAY } from '@/lib/common/durations';

/** When the user last asked for no more reminders that day, in milliseconds; "0" when they want them. */
export const FACTOR_REMINDED_KEY = 'factor_auth_remind_today';

/** Whether the user wants no reminder on the present day, by universal time. */
export const isSilentToday = (): Observable<boolean> =>
  LocalStorageManager.get(FACTOR_REMINDED_KEY, '0').pipe(
    map((stored) => stored !== '0' && Math.floor(Number(stored) / DAY) === Math.floor(Date.now() / DAY)),
  );
