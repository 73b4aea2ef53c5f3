import type { Observable } from 'rxjs';
import { isNotSent, isOutcomeUnknown } from '@/lib/common/failure';
import { changeMade } from '@/lib/common/lostOutcome';
import type { TextLookup } from '@/lib/trade/serverErrors/serviceError';
import { parseTradeError } from '@/lib/trade/serverErrors/tradeErrors';
import type { MessageKey } from '@/locales/en';
import { tellOutcomeUnknown } from '@/ui/alerts/tellOutcomeUnknown';
import { ProgressHud } from '@/ui/overlays/ProgressHud';
import { toast } from '@/ui/overlays/toast';
import type { Desk } from '../BotKind';

/** How long a failure is shown (ms): the user must have time to read why. */
const FAILURE_TIME = 4000;

interface Options {
  /** Text of a failure, for a kind of bot with refusals of its own. */
  textOf?: (failure: unknown, $st: TextLookup) => string;
  /**
   * Leaves the page on which the change was made. Called after a success, and when nobody knows whether the change was
   * made.
   */
  leave?: () => void;
}

/**
 * Tells the user that a change has failed. A refused change can be corrected. A change that may have worked isn't
 * offered again: the bot's page shows whether it was made.
 */
export function tellFailure(
  failure: unknown,
  { sheet, $st }: Pick<Desk, 'sheet' | '$st'>,
  { textOf = parseTradeError, leave }: Options = {},
): void {
  if (isOutcomeUnknown(failure)) {
    sheet.dismissAll();
    leave?.();
    tellOutcomeUnknown({ text: $st('bot_change_unknown') });
  } else {
    const text = isNotSent(failure) ? parseTradeError(failure, $st) : textOf(failure, $st);
    toast(text || $st('service_failed'), FAILURE_TIME);
  }
}

/**
 * Sends a change of a bot once, and tells the user the result. Pages that follow the bot show the change by themselves;
 * `done` is a message for all other places. Answers, as `confirmMoney` expects, whether the question is settled.
 */
export const makeChange = (
  change: Observable<unknown>,
  done: MessageKey | undefined,
  desk: Desk,
  options: Options = {},
): Promise<boolean> =>
  new Promise((resolve) => {
    change.subscribe({
      next() {
        changeMade.next();
        desk.sheet.dismissAll();
        options.leave?.();
        if (done) toast(desk.$st(done));
        resolve(true);
      },
      error(failure) {
        tellFailure(failure, desk, options);
        resolve(isOutcomeUnknown(failure));
      },
    });
  });

/** Sends a change of a bot as `makeChange` does, where no question stays open meanwhile. */
export const sendChange = (change: Observable<unknown>, ...how: [MessageKey | undefined, Desk, Options?]): void =>
  void makeChange(ProgressHud.during(change), ...how);
