import { map, type Observable, of, switchMap } from 'rxjs';
import { ACCOUNT_MOVE_PATHS } from '@/lib/account/wireAccountMove';
import { expecting, flag, number, recordOf, text } from '@/lib/common/readers';
import { authorized } from '@/lib/trade/api/calls';
import { getHostConfig } from '../host/HostConfig';
import { LocalStorageKey } from '../storage/LocalStorageKey';
import { LocalStorageManager } from '../storage/LocalStorageManager';

const readToken = recordOf({ access_token: recordOf({ token: text }, 'token') }, 'access_token');
const readOrigin = recordOf({ result: flag, migrate_time: number }, 'result');
const readStored = recordOf({ migrate_time: number, userId: text }, 'migrate_time', 'userId');

const address = (path: keyof typeof ACCOUNT_MOVE_PATHS): string =>
  getHostConfig().accountServiceHost + ACCOUNT_MOVE_PATHS[path];

/** Calls for accounts that came from the first edition. */
export const MigrateAccountApi = {
  /** Asks whether the account came from the first edition, and when. */
  getMigrateAccountInfo: () => authorized.get(address('origin')).pipe(map(expecting(readOrigin))),
  /** Asks for a token for the first edition's services. They hold all data from before the move. */
  getMigrateV1Token: (): Observable<string> =>
    authorized
      .postAgain(address('earlierToken'), {})
      .pipe(map((answer) => expecting(readToken)(answer).access_token.token)),
};

export interface AccountOrigin {
  /** Whether the account came from the first edition. */
  fromV1: boolean;
  /** When the account came from the first edition (ms). */
  migrateTime: number;
}

/** Where a user's account comes from. If it came from the first edition, the device remembers that. */
export const originOfAccount = (userId: string): Observable<AccountOrigin> =>
  LocalStorageManager.getObject(LocalStorageKey.KEY_MIGRATE_ACCOUNT_INFO, undefined, readStored).pipe(
    switchMap((stored) => {
      if (stored?.userId === userId && stored.migrate_time > 0) {
        return of({ fromV1: true, migrateTime: stored.migrate_time });
      }
      return MigrateAccountApi.getMigrateAccountInfo().pipe(
        map(({ result: fromV1, migrate_time = 0 }) => {
          if (!fromV1) return { fromV1, migrateTime: 0 };
          void LocalStorageManager.setObject(LocalStorageKey.KEY_MIGRATE_ACCOUNT_INFO, { migrate_time, userId });
          return { fromV1, migrateTime: migrate_time };
        }),
      );
    }),
  );
