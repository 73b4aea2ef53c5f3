import { BehaviorSubject, delayWhen, finalize, Observable, take, tap, timer } from 'rxjs';
import { signedInUserId, untilSignOut } from '@/core/account/signedInUser';
import { updateSuccessCallback } from '@/core/account/signInByToken';
import { $st } from '@/core/i18n/translate';
import { navigate, navigationRef, pageOnTop } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { AppState } from '@/core/store/AppState';
import { type WebPageEvent, WebViewEventName } from '@/features/web-page';
import { MoveEnd } from '@/lib/account/wireAccountMove';
import { toast } from '@/ui/overlays/toast';
import { gerAccountUpdateUrl } from './addresses';
import { type AccountMove, forgetMove, noteMove } from './moveUnderWay';
import { checkMigrateState, migrateStartApply, resumeMigratePolling, startMigratePolling } from './startMigratePolling';

/** Time until the app restarts after a move (ms). Meanwhile the web page tells the user that all went well. */
const FAREWELL = 10_000;

export const isAccountMoving = new BehaviorSubject(false);

/** Web page on which the user last asked for the move. */
let startedFrom: string | undefined;

interface Options {
  /** Whether the app remembers the account for its sign-in page. */
  remembers: boolean;
}

const isOnItsPage = (): boolean => startedFrom !== undefined && startedFrom === pageOnTop();

/** Asks the user to sign in, after the move has signed them out and couldn't sign them in again. */
export function tellOfArrival(): void {
  void forgetMove();
  toast($st('migrate_sign_in_again'));
}

/** Signs the user in to the second edition, where their account is now. The app restarts there. */
function signInAgain(token: string, { remembers }: Options): void {
  updateSuccessCallback(token, remembers).catch(() => {
    tellOfArrival();
    navigate(MainRouterName.SignIn);
  });
}

function follow(watch: typeof startMigratePolling, options: Options): void {
  isAccountMoving.next(true);
  new Observable<string | undefined>((result) => watch((token) => result.next(token)))
    .pipe(
      take(1),
      tap((token) => {
        // If the app closes before the user is signed in again, its next start finds this note and finishes the move.
        if (token) void noteMove({ userId: signedInUserId(), isTaken: true, hasArrived: true });
        // On any page but that of the move, the restart would come as a surprise, so a message announces it.
        if (token && !isOnItsPage()) toast($st('migrate_done'));
      }),
      delayWhen((token) => timer(token ? FAREWELL : 0)),
      untilSignOut(),
      finalize(() => {
        startedFrom = undefined;
        isAccountMoving.next(false);
      }),
    )
    .subscribe((token) => {
      if (isOnItsPage() && navigationRef.canGoBack()) navigationRef.goBack();
      if (token) signInAgain(token, options);
      else toast($st(token === undefined ? 'migrate_unknown' : 'migrate_failed'));
    });
}

function moveAccount(options: Options): void {
  const isAskedTwice = isOnItsPage();
  startedFrom = pageOnTop();
  if (!isAccountMoving.value) follow(startMigratePolling, options);
  // The user has opened the page again during the move. The first request for the move may never have arrived, so it is
  // sent again.
  else if (!isAskedTwice) migrateStartApply().subscribe({ error: () => {} });
}

/** Continues to watch a move during which the app was closed, or couldn't reach the service for long. */
export function resumeMove(move: AccountMove, options: Options): void {
  if (!isAccountMoving.value) follow((onResult) => resumeMigratePolling(move, onResult), options);
}

/**
 * Signs the user in to the second edition if another device has moved their account there. Asks the service once, and
 * says nothing unless the account has moved.
 */
export function followMovedAccount(userId: string): void {
  checkMigrateState()
    .pipe(untilSignOut())
    .subscribe({
      next: ({ status }) => {
        const { isSavedPrevious: remembers = false } = AppState.getState().accountInfo;
        if (status === MoveEnd.completed) resumeMove({ userId, isTaken: true }, { remembers });
      },
      error: () => {},
    });
}

/** Opens the web page on which the user moves their account, and starts the move when the page asks for it. */
export function openAccountUpdate(options: Options): void {
  navigate(MainRouterName.webview, {
    url: gerAccountUpdateUrl(false),
    onMessageCallback: ({ eventName }: WebPageEvent) => {
      if (eventName === WebViewEventName.migrateApply) moveAccount(options);
    },
  });
}
