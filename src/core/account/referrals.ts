import { EMPTY, map, type Observable, of, retry, Subscription, switchMap, tap, timer } from 'rxjs';
import { SHARE_CODE_PATHS } from '@/lib/account/wirePaths';
import { MINUTE } from '@/lib/common/durations';
import { ErrorGenerate, isOutcomeUnknown } from '@/lib/common/failure';
import { ObservableUtils } from '@/lib/common/ObservableUtils';
import { expecting, number, recordOf, text } from '@/lib/common/readers';
import { ACCESS_REFUSED } from '@/lib/common/wireRefusals';
import { getHostConfig } from '../host/HostConfig';
import { forgetReferralCode, getReferralCode } from '../referral/localReferralCode';
import { signedInUserId, untilSignOut } from './signedInUser';

const urlOf = (path: string): string => getHostConfig().rebateHost + path;

/** Error code for a referral code that doesn't exist, or no longer does. */
export const CODE_NOT_FOUND = 40400500;

/** Part of the fees that a referral code gives back. Fails with `CODE_NOT_FOUND` for a code that doesn't exist. */
export const zorvikReferralCodeRatioObservable = (code: string): Observable<{ ratio?: number }> =>
  ObservableUtils.getV2(urlOf(SHARE_CODE_PATHS.ratio), { share_code: code }).pipe(
    map((answer) => expecting(recordOf({ ratio: number }))(answer ?? {})),
  );

/**
 * Whether the exchange has refused a referral code. After any other failure the same code can still be taken: the
 * answer was lost, a server on the way refused the request, or its token was no longer valid.
 */
export function isCodeRefused(failure: unknown): boolean {
  const { code, path } = ErrorGenerate.formatterError(failure);
  const isRefusal = typeof code === 'number' && Math.abs(code) >= 1000 && code !== ACCESS_REFUSED;
  return isRefusal && path.endsWith(SHARE_CODE_PATHS.bind) && !isOutcomeUnknown(failure);
}

/**
 * Records the owner of a referral code as the inviter of the signed-in user. A code that the device keeps is forgotten
 * once the exchange has taken or refused it.
 */
export const zorvikInviteObservable = (code: string): Observable<unknown> =>
  ObservableUtils.postV2(urlOf(SHARE_CODE_PATHS.bind), { share_code: code }, undefined, true).pipe(
    tap({
      next: () => forgetReferralCode(code),
      error: (failure) => {
        if (isCodeRefused(failure)) forgetReferralCode(code);
      },
    }),
  );

/** Code of the user's inviter; absent or empty for a user without one. */
export const queryMyInviter = (): Observable<{ share_code?: string }> =>
  ObservableUtils.getV2(urlOf(SHARE_CODE_PATHS.inviter), undefined, undefined, true).pipe(
    map((answer) => expecting(recordOf({ share_code: text }))(answer ?? {})),
  );

/** Wait before a referral code is sent (ms): a sign-up sends it by itself first. */
const WAIT = 10_000;

let binding = Subscription.EMPTY;

/**
 * After a short wait, records the owner of the referral code that the device keeps as the inviter of the signed-in user.
 */
export function delayAutoBindReferralCode(code?: string): void {
  // At the start, both the refreshed account and a link can ask to send the code. One request is enough.
  if (!binding.closed) return;
  binding = timer(WAIT)
    .pipe(
      switchMap(() => (code ? of(code) : getReferralCode())),
      switchMap((found) => (found && signedInUserId() ? zorvikInviteObservable(found) : EMPTY)),
      // The next start may be too late: the exchange takes no code after the user's first trade.
      retry({ delay: (failure) => (isCodeRefused(failure) ? EMPTY : timer(MINUTE)) }),
      untilSignOut(),
    )
    .subscribe();
}
