import { EMPTY, map, type Observable, of, Subscription, switchMap, timer } from 'rxjs';
import { SHARE_CODE_PATHS } from '@/lib/account/wirePaths';
import { ErrorGenerate, isOutcomeUnknown } from '@/lib/common/failure';
import { ObservableUtils } from '@/lib/common/ObservableUtils';
import { expecting, number, recordOf, text } from '@/lib/common/readers';
import { getHostConfig } from '../host/HostConfig';
import { getReferralCode, resetLocalReferralCode } from '../referral/localReferralCode';
import { signedInUserId, untilSignOut } from './signedInUser';

const urlOf = (path: string): string => getHostConfig().rebateHost + path;

/** No referral code is like this, or it has just stopped being one. */
export const CODE_NOT_FOUND = 40400500;

/** The share of fees that a referral code gives back; fails with `CODE_NOT_FOUND` for one that doesn't exist. */
export const zorvikReferralCodeRatioObservable = (code: string): Observable<{ ratio?: number }> =>
  ObservableUtils.getV2(urlOf(SHARE_CODE_PATHS.ratio), { share_code: code }).pipe(
    map(expecting(recordOf({ ratio: number }))),
  );

/** Makes the owner of a code the inviter of the signed-in user. */
export const zorvikInviteObservable = (code: string): Observable<unknown> =>
  ObservableUtils.postV2(urlOf(SHARE_CODE_PATHS.bind), { share_code: code }, undefined, true);

export const queryMyInviter = (): Observable<{ share_code?: string }> =>
  ObservableUtils.getV2(urlOf(SHARE_CODE_PATHS.inviter), undefined, undefined, true).pipe(
    map(expecting(recordOf({ share_code: text }))),
  );

/** Sign-up binds the code by itself first. */
const WAIT = 10_000;

let binding = Subscription.EMPTY;

/** Binds a referral code that came with a link to the user who is signed in some time later. */
export function delayAutoBindReferralCode(code?: string): void {
  // A start refreshes the account and may follow a link: one of them is enough.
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
        // A refused code would be refused at every start; after a lost answer the next start tries again.
        const isRefused = typeof ErrorGenerate.formatterError(error).code === 'number' && !isOutcomeUnknown(error);
        if (isRefused) resetLocalReferralCode();
      },
    });
}
