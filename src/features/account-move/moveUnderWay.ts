import { map, type Observable } from 'rxjs';
import { LocalStorageKey } from '@/core/storage/LocalStorageKey';
import { LocalStorageManager } from '@/core/storage/LocalStorageManager';
import { recordOf, text } from '@/lib/common/readers';

const KEY = LocalStorageKey.KEY_ACCOUNT_MOVE;
const readMove = recordOf({ userId: text }, 'userId');

/** The device remembers whose account moves: the app can be closed meanwhile, and the account arrives all the same. */
export const noteMove = (userId: string): Promise<void> => LocalStorageManager.setObject(KEY, { userId });
export const forgetMove = (): Promise<void> => LocalStorageManager.removeItem(KEY);

export const hasMoveUnderWay = (userId: string): Observable<boolean> =>
  LocalStorageManager.getObject(KEY, undefined, readMove).pipe(map((move) => move?.userId === userId));
