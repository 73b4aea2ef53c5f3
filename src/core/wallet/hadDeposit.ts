import { LocalStorageKey } from '../storage/LocalStorageKey';
import { LocalStorageManager } from '../storage/LocalStorageManager';

/** Remembers on this device that a user has had money here: a user who has spent everything is no new user. */
export function rememberDeposit(userId: string): void {
  void LocalStorageManager.set(LocalStorageKey.KEY_USER_HAVE_DEPOSIT_HISTORY, '1');
  void LocalStorageManager.set(LocalStorageKey.KEY_USER_HAVE_DEPOSIT_HISTORY_NEW, `${userId}_1`);
}
