import { catchError, defer, first, map, type Observable, of, repeat, switchMap, tap, timer } from 'rxjs';
import { isOutcomeUnknown } from '@/lib/common/failure';
import { changeMade } from '@/lib/common/lostOutcome';
import { retryWait } from '@/lib/common/requestWithRetry';
import type { BotName } from './api/botCalls';
import type { TradeAPI } from './api/TradeAPI';
import type { TextLookup } from './serverErrors/serviceError';
import { getTransferErrorMessage, queryFsaOperationError } from './serverErrors/transferErrors';
import type { WireBotTransfer, WireTransferAnswer, WireTransferRecord } from './wireBotAnswers';

/**
 * Outcome of a transfer into or out of a bot, as far as the app can tell. Only a refused transfer may be sent again.
 */
export type TransferOutcome =
  | { state: 'done'; record: WireTransferRecord }
  /** The transfer was refused: no money moved. */
  | { state: 'refused'; failure?: unknown; reason?: string }
  /** The service has accepted the transfer and is still at work. */
  | { state: 'pending' }
  /** The answer was lost: nobody knows whether the service accepted the transfer. */
  | { state: 'unknown' };

/** Number of questions about a transfer. With growing waits between them they go on for 105 seconds. */
const QUESTIONS = 16;

/** Asks about a transfer until it has ended or time is up. A question without an answer is asked again. */
export const queryOrderTransferRecordObservable = (
  tradeAPI: Pick<TradeAPI, 'queryTransferRecord'>,
  { orderType, orderId }: BotName,
  { transfer_id: transferId }: WireTransferAnswer,
): Observable<TransferOutcome> =>
  defer(() => tradeAPI.queryTransferRecord(orderType, orderId)).pipe(
    catchError(() => of([])),
    map((records): TransferOutcome => {
      const record = records.find(({ transfer_id }) => transfer_id === transferId);
      if (record?.status === 'success') return { state: 'done', record };
      return record?.status === 'error' ? { state: 'refused', reason: record.error } : { state: 'pending' };
    }),
    repeat({ count: QUESTIONS, delay: (asked) => timer(retryWait(asked)) }),
    first(({ state }) => state !== 'pending', { state: 'pending' }),
  );

/**
 * Moves money into or out of a bot, once, and answers the outcome. Never fails. `onTaken` is called when the service
 * has accepted the transfer.
 */
export const transferAndFollow = (
  tradeAPI: Pick<TradeAPI, 'transferProfit' | 'queryTransferRecord'>,
  bot: BotName,
  transfer: WireBotTransfer,
  onTaken?: () => void,
): Observable<TransferOutcome> =>
  tradeAPI.transferProfit(bot.orderType, bot.orderId, transfer).pipe(
    switchMap((answer) => {
      if (answer?.status === 'error') return of<TransferOutcome>({ state: 'refused', reason: answer.error });
      onTaken?.();
      // A transfer without an id can't be found among the records.
      if (!answer?.transfer_id) return of<TransferOutcome>({ state: 'pending' });
      return queryOrderTransferRecordObservable(tradeAPI, bot, answer);
    }),
    catchError((failure) =>
      of<TransferOutcome>(isOutcomeUnknown(failure) ? { state: 'unknown' } : { state: 'refused', failure }),
    ),
    tap(({ state }) => {
      if (state === 'done' || state === 'pending') changeMade.next();
    }),
  );

/** Text for a transfer that isn't done. Lost answers are told by `tellOutcomeUnknown`. */
export function transferOutcomeText(
  outcome: Exclude<TransferOutcome, { state: 'done' | 'unknown' }>,
  { type, direction }: Pick<WireBotTransfer, 'type' | 'direction'>,
  $st: TextLookup,
): string {
  if (outcome.state === 'pending') return $st('transfer_still_pending');
  if (outcome.failure) return getTransferErrorMessage(type, outcome.failure, $st, direction);
  return outcome.reason ? queryFsaOperationError(type, outcome.reason, $st) : $st('transfer_refused');
}
