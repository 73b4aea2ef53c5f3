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

/** The web page tells meanwhile that all went well. */
const FAREWELL = 10_000;

export const isAccountMoving = new BehaviorSubject(false);

/** The web page on which people asked for the move last. */
let startedFrom: string | undefined;

interface Options {
  /** The sign-in page shall know the account again. */
  remembers: boolean;
}

const isOnItsPage = (): boolean => startedFrom !== undefined && startedFrom === pageOnTop();

/** For whoever a move has signed out, and not in again. */
export function tellOfArrival(): void {
  void forgetMove();
  toast($st('migrate_sign_in_again'));
}

/** Signs the user in where the account is now: the app restarts there. */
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
        // Who closes the app before they are signed in again is told so at the next start.
        if (token) void noteMove({ userId: signedInUserId(), isTaken: true, hasArrived: true });
        // Elsewhere the restart would come as a surprise.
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
  // Whoever opens the page anew may wait for a move whose application never arrived.
  else if (!isAskedTwice) migrateStartApply().subscribe({ error: () => {} });
}

/** Goes on with a move during which the app was closed, or which it couldn't ask about for long. */
export function resumeMove(move: AccountMove, options: Options): void {
  if (!isAccountMoving.value) follow((onResult) => resumeMigratePolling(move, onResult), options);
}

/** Signs the user in where another device has moved their account. Asks once, and says nothing unless it has moved. */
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

/** Opens the page of the web site on which people move their account, and does its part of the move. */
export function openAccountUpdate(options: Options): void {
  navigate(MainRouterName.webview, {
    url: gerAccountUpdateUrl(false),
    onMessageCallback: ({ eventName }: WebPageEvent) => {
      if (eventName === WebViewEventName.migrateApply) moveAccount(options);
    },
  });
}
