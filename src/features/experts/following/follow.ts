/*
 * Follows and unfollows experts on the server and keeps the store's list of followed experts in
 * step. Following reads the user's trading balance first, may hold it against the expert's
 * requirement, and sends it along with the request. If the answer to a change is lost, the list of
 * followed experts is read again to learn the outcome. The store changes only after success, and
 * only if the user who asked is still signed in. Callers get a boolean and need not handle request
 * errors themselves.
 */
import { catchError, firstValueFrom, map, type Observable, of, switchMap, throwError } from 'rxjs';
import { gotoSignInOrSignUp } from '@/core/account/gotoSignIn';
import { signedInUserId } from '@/core/account/signedInUser';
import {
  addFollowedPublisher,
  removeFollowedPublisher,
  requestFollowed,
  type TradePublisher,
} from '@/core/follow/tradeFollowSlice';
import type { Translate } from '@/core/i18n/translate';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { AppState } from '@/core/store/AppState';
import { AssetAPILib } from '@/lib/balances/AssetAPILib';
import { ErrorGenerate, isOutcomeUnknown } from '@/lib/common/failure';
import { amountText } from '@/lib/common/figures';
import { requestWithRetry } from '@/lib/common/requestWithRetry';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { expertCalls } from '@/lib/trade/api/expertCalls';
import { LOW_BALANCE, TradePublisherRequirementType } from '@/lib/trade/wireExperts';
import { ProgressHud } from '@/ui/overlays/ProgressHud';
import { toast, toastError } from '@/ui/overlays/toast';
import { commonAlertShow, commonAlertShowObserve } from '@/ui/sheets/commonAlertShow';

/**
 * Only these fields are needed, so callers can pass less than a full publisher.
 */
type Expert = Pick<TradePublisher, 'user_id' | 'display_name' | 'requirements'>;

/**
 * Decimal places of the balance that is sent with a follow request.
 */
const PLACES = 8;
const TRIES = 2;

/** Least balance that followers must have in their trading account, in US dollars. */
export const requiredBalance = ({ requirements = [] }: Expert): string =>
  requirements.find(({ require_type }) => require_type === TradePublisherRequirementType.balance)?.require_value ?? '0';

/**
 * Reads the store at the moment of the call, so it is no substitute for a selector in a component
 * that has to re-render.
 */
const isFollowed = (userId: string): boolean => AppState.getState().tradeFollow.followedList.includes(userId);

/**
 * The amount stays a string from the answer up to `SafeDecimal`, which avoids the rounding of
 * floating-point numbers.
 */
const tradingBalance = (): Observable<string> =>
  requestWithRetry(AssetAPILib.fetchFullBalance, { name: 'balance to follow with', maxRetryCount: TRIES }).pipe(
    map(({ total }) => total.trade_total_in_usd),
  );

/** After a lost answer, reads the list of followed experts: only that tells whether the change went through. */
const orElseAsListed = (userId: string, isWanted: boolean) =>
  catchError((failure) =>
    isOutcomeUnknown(failure)
      ? requestFollowed().pipe(
          switchMap((list) => (list.includes(userId) === isWanted ? of(undefined) : throwError(() => failure))),
        )
      : throwError(() => failure),
  );

/**
 * Names the required amount and offers the way to the deposit page. The attempt to follow is over
 * by then and doesn't resume after a deposit.
 */
function tellLowBalance(expert: Expert, $st: Translate): void {
  commonAlertShow({
    title: $st('expert_follow_balance_title'),
    content: $st('expert_follow_balance_insufficient', {
      name: expert.display_name ?? '',
      balance: amountText(requiredBalance(expert), 'USD'),
    }),
    cancelTitle: $st('button_not_now'),
    confirmTitle: $st('go_deposit'),
    confirmActon: () => navigate(MainRouterName.Deposit),
  });
}

/** Follows an expert, and answers whether the user follows them now. If not, the user has been told why. */
export async function followExpert(expert: Expert, $st: Translate): Promise<boolean> {
  // The user id is kept from before the requests, to be compared with the signed-in user after
  // them.
  const { isInitialized, userId } = AppState.getState().accountInfo;
  const { user_id: publisher } = expert;
  // Until the account is initialized, a missing user id doesn't prove that nobody is signed in, so
  // nobody is sent to sign in yet.
  if (!isInitialized) return false;
  if (!userId) {
    gotoSignInOrSignUp(undefined, { params: { lastScreen: 'home_hint_sub' } });
    return false;
  }
  // Already following counts as success, without a request or a toast.
  if (isFollowed(publisher)) return true;
  const least = requiredBalance(expert);
  // The configuration decides whether the balance is checked here. If any part of the path is
  // missing, the check is off.
  const isChecked = Boolean(AppState.getState().globalConfig.kol?.follow?.baCheck);
  const following = tradingBalance().pipe(
    switchMap((balance) => {
      // A balance equal to the requirement is enough. With 100 required, 99.5 fails and 100
      // passes; without a requirement the least is 0. The error goes through the stream, so it
      // ends in the same catch as a failed request.
      if (isChecked && new SafeDecimal(least).gt(balance)) {
        return throwError(() => ErrorGenerate.generateError(LOW_BALANCE, 'The balance is too low'));
      }
      // Rounds down so that the amount sent never exceeds the real balance: 12.345678919 becomes
      // 12.34567891.
      const sent = new SafeDecimal(balance).toFixed(PLACES, SafeDecimal.ROUND_DOWN);
      // The look at the list covers this request only. A failure to read the balance goes straight
      // to the catch, since nothing has been changed by then.
      return expertCalls.followExpert(publisher, sent).pipe(orElseAsListed(publisher, true));
    }),
  );
  try {
    await firstValueFrom(ProgressHud.during(following));
  } catch (failure) {
    // A low balance gets a dialog with a way out, and any other failure a toast.
    if (ErrorGenerate.formatterError(failure).code === LOW_BALANCE) tellLowBalance(expert, $st);
    else toastError(failure);
    return false;
  }
  // Another user may have signed in meanwhile.
  if (signedInUserId() !== userId) return false;
  addFollowedPublisher(publisher);
  toast($st('kol_follow_success_toast'));
  return true;
}

/** Unfollows an expert without a question. Answers whether the user no longer follows them. */
export async function stopFollowing({ user_id: publisher }: Pick<Expert, 'user_id'>, $st: Translate): Promise<boolean> {
  // Remembered for the comparison after the request, as in `followExpert`.
  const user = signedInUserId();
  if (!user) return false;
  try {
    await firstValueFrom(
      ProgressHud.during(expertCalls.unfollowExpert(publisher).pipe(orElseAsListed(publisher, false))),
    );
  } catch (failure) {
    toastError(failure);
    return false;
  }
  // Without this check, the expert would be removed from the list of a user who signed in during
  // the request.
  if (signedInUserId() !== user) return false;
  removeFollowedPublisher(publisher);
  toast($st('kol_cancel_follow_success_toast'));
  return true;
}

/** Asks, then unfollows an expert. Answers whether the user no longer follows them. */
export async function unfollowExpert(expert: Expert, $st: Translate): Promise<boolean> {
  const answer = await firstValueFrom(
    commonAlertShowObserve({
      title: $st('expert_cancel_follow_dialog_title', { name: expert.display_name ?? '' }),
      content: $st('expert_cancel_follow_dialog_content'),
      cancelTitle: $st('expert_keep_following'),
      confirmTitle: $st('expert_unfollow'),
    }),
  );
  // Only the answer '1' goes on to unfollow. Any other leaves everything as it is and gives false.
  return answer === '1' && stopFollowing(expert, $st);
}
