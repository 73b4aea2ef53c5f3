import { delayWhen, finalize, Observable, take, tap, timer } from 'rxjs';
import { untilSignOut } from '@/core/account/signedInUser';
import { updateSuccessCallback } from '@/core/account/signInByToken';
import { $st } from '@/core/i18n/translate';
import { navigate, navigationRef, pageOnTop } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { type WebPageEvent, WebViewEventName } from '@/features/web-page';
import { toast } from '@/ui/overlays/toast';
import { gerAccountUpdateUrl } from './addresses';
import { startMigratePolling } from './startMigratePolling';

/** The web page tells meanwhile that all went well. */
const FAREWELL = 10_000;

/** Pages can ask twice, and people can open them again while their account moves. */
let isMoving = false;

interface Options {
  /** The sign-in page shall know the account again. */
  remembers: boolean;
}

/** The web page from which the move was started, if people are still there. */
function leave(page: string | undefined): void {
  if (page && page === pageOnTop() && navigationRef.canGoBack()) navigationRef.goBack();
}

/** Signs the user in where the account is now: the app restarts there. */
function signInAgain(token: string, { remembers }: Options): void {
  updateSuccessCallback(token, remembers).catch(() => {
    toast($st('migrate_sign_in_again'));
    navigate(MainRouterName.SignIn);
  });
}

function moveAccount(options: Options): void {
  if (isMoving) return;
  isMoving = true;
  const page = pageOnTop();
  new Observable<string>((result) => startMigratePolling((token) => result.next(token)))
    .pipe(
      take(1),
      tap((token) => {
        // Elsewhere the restart would come as a surprise.
        if (token && page !== pageOnTop()) toast($st('migrate_done'));
      }),
      delayWhen((token) => timer(token ? FAREWELL : 0)),
      untilSignOut(),
      finalize(() => {
        isMoving = false;
      }),
    )
    .subscribe((token) => {
      leave(page);
      if (token) signInAgain(token, options);
      else toast($st('migrate_failed'));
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
