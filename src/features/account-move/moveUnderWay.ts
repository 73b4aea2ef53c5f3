import { type Observable, of } from 'rxjs';
import { LocalStorageKey } from '@/core/storage/LocalStorageKey';
import { LocalStorageManager } from '@/core/storage/LocalStorageManager';
import { flag, type ReadBy, recordOf, text } from '@/lib/common/readers';

const KEY = LocalStorageKey.KEY_ACCOUNT_MOVE;
const readMove = recordOf(
  {
    userId: text,
    /**
     * The service has received the request for the move. As long as this isn't set, the request may never have arrived.
     */
    isTaken: flag,
    /** The account has moved, and the app is signing the user in again. */
    hasArrived: flag,
  },
  'userId',
);
export type AccountMove = ReadBy<typeof readMove>;

/** Whether this run of the app is signing the user of a moved account in again. */
let isArriving = false;

/** Notes on the device whose account is moving: the app can be closed before the move ends. */
export function noteMove(move: AccountMove): Promise<void> {
  isArriving = move.hasArrived === true;
  return LocalStorageManager.setObject(KEY, move);
}
export const forgetMove = (): Promise<void> => LocalStorageManager.removeItem(KEY);

/** Move that an earlier run of the app has left unfinished, or that this run couldn't follow to its end. */
export const readMoveUnderWay = (): Observable<AccountMove | undefined> =>
  isArriving ? of(undefined) : LocalStorageManager.getObject(KEY, undefined, readMove);
