import { LocalStorageKey } from '../storage/LocalStorageKey';
import { LocalStorageManager } from '../storage/LocalStorageManager';

/** The device remembers who has had money here: whoever has spent everything is no new user. */
export function rememberDeposit(userId: string): void {
  void LocalStorageManager.set(LocalStorageKey.KEY_USER_HAVE_DEPOSIT_HISTORY, '1');
  void LocalStorageManager.set(LocalStorageKey.KEY_USER_HAVE_DEPOSIT_HISTORY_NEW, `${userId}_1`);
}
