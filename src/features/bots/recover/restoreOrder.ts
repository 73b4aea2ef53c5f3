import { catchError, EMPTY, map, type Observable, of, switchMap } from 'rxjs';
import type { RestoreCheck } from '@/lib/bot-trading/retryParams';
import type { BotOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import { toastBottom } from '@/ui/overlays/toast';
import { commonAlertShowObserve } from '@/ui/sheets/commonAlertShow';
import type { Desk, Recovery } from '../BotKind';

const CONFIRMED = '1';

/** Whether the bot may run again, once its owner agrees to what has changed meanwhile. Nothing when they don't. */
function agreed({ result, msg }: RestoreCheck, { $st }: Desk): Observable<boolean> {
  if (!result) {
    if (msg) toastBottom(msg);
    return of(false);
  }
  if (!msg) return of(true);
  return commonAlertShowObserve({
    title: $st('waring'),
    content: msg,
    cancelTitle: $st('button_cancel'),
    confirmTitle: $st('grid_detail_recover'),
  }).pipe(switchMap((answer) => (answer === CONFIRMED ? of(true) : EMPTY)));
}

/** How it ended. `told`: its owner has read why it may not run. `unknown`: the answer was lost. */
type Restored = 'runs' | 'refused' | 'told' | 'unknown';

/** Starts a bot again that the exchange had stopped. It ends without a word when its owner cancels. */
export const restoreOrder = (bot: BotOrder, check: Recovery, desk: Desk): Observable<Restored> =>
  check(desk).pipe(
    switchMap((outcome) =>
      agreed(outcome, desk).pipe(
        switchMap((mayRun): Observable<Restored> => {
          if (!mayRun) return of(outcome.msg === undefined ? 'refused' : 'told');
          return desk.api.recoverGridOrder(bot.id).pipe(
            map((runs) => (runs ? 'runs' : 'refused')),
            catchError(() => of('unknown' as const)),
          );
        }),
      ),
    ),
  );
