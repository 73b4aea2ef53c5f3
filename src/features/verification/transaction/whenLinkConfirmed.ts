import {
  catchError,
  defer,
  EMPTY,
  filter,
  map,
  mergeMap,
  type Observable,
  take,
  takeWhile,
  throwError,
  timer,
} from 'rxjs';
import { AccountService } from '@/lib/account/AccountService';
import { isUnanswered } from '@/lib/common/failure';

export const LINK_LIFE_MINUTES = 5;
const LINK_LIFE = LINK_LIFE_MINUTES * 60_000;
const PAUSE = 5000;

export interface SentLink {
  txn_id: string;
  /** The service knows links by this word alone, also those that confirm a withdrawal of dollars. */
  usage: 'withdraw';
  lang: string;
  type: 'email' | 'sms';
  code_id: string;
}

/**
 * Emits once the user has confirmed a link that was just sent, and completes without a value when the link has expired.
 * The user is in another app meanwhile, where this app's network may be paused. So a lost answer means nothing, and
 * after a long absence the service is asked once more.
 */
export const whenLinkConfirmed = (link: SentLink): Observable<void> =>
  defer(() => {
    const end = Date.now() + LINK_LIFE;
    return timer(0, PAUSE).pipe(
      takeWhile(() => Date.now() < end, true),
      mergeMap(() =>
        AccountService.verifyHyperlink({ ...link }).pipe(
          catchError((failure) => (isUnanswered(failure) ? EMPTY : throwError(() => failure))),
        ),
      ),
      filter(({ is_confirmed }) => is_confirmed),
      take(1),
      map(() => undefined),
    );
  });
