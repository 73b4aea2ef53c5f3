import {
  catchError,
  defer,
  EMPTY,
  firstValueFrom,
  map,
  type Observable,
  of,
  repeat,
  switchMap,
  takeWhile,
  tap,
  throwError,
} from 'rxjs';
import { sandboxOrigin, USE_BETA } from '@/core/settings';
import { AccountService } from '@/lib/account/AccountService';
import { TEST_VENDOR_PATH } from '@/lib/account/wireIdentity';
import type { FACE_RESULTS } from '@/lib/account/wireTransactions';
import { isUnanswered } from '@/lib/common/failure';
import { checkFace } from '@/platform/identityCheck';

const PAUSE = 2000;

type FaceResult = (typeof FACE_RESULTS)[number];

const isOpen = (result: FaceResult): boolean => result === 'PENDING' || result === 'NOT_STARTED';

interface Transaction {
  txn_id: string;
  usage: string;
}

/**
 * Opens the vendor's check of the user's face for a transaction, then emits the service's results until one is final.
 * Completes without a result if the user has left the vendor's screens.
 */
export const faceResults = (transaction: Transaction, locale: string): Observable<FaceResult> =>
  defer(() => {
    let request_id = '';
    const admit = () =>
      AccountService.requestFaceParams({ ...transaction }).pipe(
        tap((params) => {
          request_id = params.request_id;
        }),
        map(({ token }) => token),
      );
    const ask = defer(() => AccountService.verifyFaceResult({ ...transaction, request_id })).pipe(
      map(({ result }) => result),
      // The service has the picture already, so a lost answer counts as "still checking".
      catchError((failure) => (isUnanswered(failure) ? of<FaceResult>('PENDING') : throwError(() => failure))),
    );
    return admit().pipe(
      switchMap((token) =>
        checkFace({
          token,
          renewToken: () => firstValueFrom(admit()),
          locale,
          debug: USE_BETA,
          testHost: USE_BETA ? sandboxOrigin() + TEST_VENDOR_PATH : undefined,
        }),
      ),
      switchMap((isDone) => (isDone ? ask.pipe(repeat({ delay: PAUSE }), takeWhile(isOpen, true)) : EMPTY)),
    );
  });
