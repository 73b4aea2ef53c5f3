import { EMPTY, map, type Observable, of, switchMap } from 'rxjs';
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

/** Starts a bot again that the exchange had stopped: whether it runs now. It ends without a word when its owner cancels. */
export const restoreOrder = (
  bot: BotOrder,
  check: Recovery,
  desk: Desk,
): Observable<{ runs: boolean; isTold: boolean }> =>
  check(desk).pipe(
    switchMap((outcome) =>
      agreed(outcome, desk).pipe(
        switchMap((mayRun) =>
          mayRun
            ? desk.api.recoverGridOrder(bot.id).pipe(map((runs) => ({ runs, isTold: false })))
            : of({ runs: false, isTold: outcome.msg !== undefined }),
        ),
      ),
    ),
  );
