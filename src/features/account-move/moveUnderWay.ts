import { type Observable, of } from 'rxjs';
import { LocalStorageKey } from '@/core/storage/LocalStorageKey';
import { LocalStorageManager } from '@/core/storage/LocalStorageManager';
import { flag, type ReadBy, recordOf, text } from '@/lib/common/readers';

const KEY = LocalStorageKey.KEY_ACCOUNT_MOVE;
const readMove = recordOf(
  {
    userId: text,
    /** The service has the application. Until then it may never have arrived. */
    isTaken: flag,
    /** The account has moved, and is being signed in again. */
    hasArrived: flag,
  },
  'userId',
);
export type AccountMove = ReadBy<typeof readMove>;

/** This run of the app signs a moved account in again. */
let isArriving = false;

/** The device remembers whose account moves: the app can be closed meanwhile, and the account arrives all the same. */
export function noteMove(move: AccountMove): Promise<void> {
  isArriving = move.hasArrived === true;
  return LocalStorageManager.setObject(KEY, move);
}
export const forgetMove = (): Promise<void> => LocalStorageManager.removeItem(KEY);

/** What an earlier run of the app has left undone, or this one couldn't follow to its end. */
export const readMoveUnderWay = (): Observable<AccountMove | undefined> =>
  isArriving ? of(undefined) : LocalStorageManager.getObject(KEY, undefined, readMove);
