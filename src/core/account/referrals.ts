import { EMPTY, map, type Observable, of, Subscription, switchMap, timer } from 'rxjs';
import { SHARE_CODE_PATHS } from '@/lib/account/wirePaths';
import { ErrorGenerate, isOutcomeUnknown } from '@/lib/common/failure';
import { ObservableUtils } from '@/lib/common/ObservableUtils';
import { expecting, number, recordOf, text } from '@/lib/common/readers';
import { getHostConfig } from '../host/HostConfig';
import { getReferralCode, resetLocalReferralCode } from '../referral/localReferralCode';
import { signedInUserId, untilSignOut } from './signedInUser';

const urlOf = (path: string): string => getHostConfig().rebateHost + path;

/** Error code for a referral code that doesn't exist, or no longer does. */
export const CODE_NOT_FOUND = 40400500;

/** Part of the fees that a referral code gives back. Fails with `CODE_NOT_FOUND` for a code that doesn't exist. */
export const zorvikReferralCodeRatioObservable = (code: string): Observable<{ ratio?: number }> =>
  ObservableUtils.getV2(urlOf(SHARE_CODE_PATHS.ratio), { share_code: code }).pipe(
    map(expecting(recordOf({ ratio: number }))),
  );

/** Records the owner of a referral code as the inviter of the signed-in user. */
export const zorvikInviteObservable = (code: string): Observable<unknown> =>
  ObservableUtils.postV2(urlOf(SHARE_CODE_PATHS.bind), { share_code: code }, undefined, true);

export const queryMyInviter = (): Observable<{ share_code?: string }> =>
  ObservableUtils.getV2(urlOf(SHARE_CODE_PATHS.inviter), undefined, undefined, true).pipe(
    map(expecting(recordOf({ share_code: text }))),
  );

/** Wait before a referral code is sent (ms): a sign-up sends it by itself first. */
const WAIT = 10_000;

let binding = Subscription.EMPTY;

/** After a short wait, records the owner of a link's referral code as the inviter of the signed-in user. */
export function delayAutoBindReferralCode(code?: string): void {
  // At the start, both the refreshed account and a link can ask to send the code. One request is enough.
  if (!binding.closed) return;
  binding = timer(WAIT)
    .pipe(
      switchMap(() => (code ? of(code) : getReferralCode())),
      switchMap((found) => (found && signedInUserId() ? zorvikInviteObservable(found) : EMPTY)),
      untilSignOut(),
    )
    .subscribe({
      next: resetLocalReferralCode,
      error: (error) => {
        // A refused code is forgotten, since it would be refused at every start. After a lost answer the next start
        // tries again.
        const isRefused = typeof ErrorGenerate.formatterError(error).code === 'number' && !isOutcomeUnknown(error);
        if (isRefused) resetLocalReferralCode();
      },
    });
}
