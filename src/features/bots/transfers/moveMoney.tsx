import { map, merge, Observable, tap } from 'rxjs';
import type { BotName } from '@/lib/trade/api/botCalls';
import { type TransferOutcome, transferAndFollow, transferOutcomeText } from '@/lib/trade/followTransfer';
import type { WireBotTransfer } from '@/lib/trade/wireBotAnswers';
import { tellOutcomeUnknown } from '@/ui/alerts/tellOutcomeUnknown';
import { Level, showLayer } from '@/ui/overlays/RootLayer';
import { toast } from '@/ui/overlays/toast';
import type { Desk } from '../BotKind';
import { TransferProgress } from './TransferProgress';

export interface BotTransfer extends BotName {
  transfer: WireBotTransfer;
  /** Coin that the user was told, if the request may name another one. */
  named?: string;
}

export interface MovedMoney extends BotTransfer {
  outcome: TransferOutcome;
}

/** How long the result of a transfer is shown (ms): the user must have time to read it. */
export const READING_TIME = 4000;

/**
 * Moves money into and out of bots, all at once and each transfer once, while the user waits. Answers with the state of
 * each transfer when all have ended, when the time is up, or when the user stops waiting: transfers that are still on
 * their way then go on.
 */
export const moveMoney = (
  transfers: readonly BotTransfer[],
  api: Desk['api'],
  longest?: number,
): Observable<readonly MovedMoney[]> =>
  new Observable((asker) => {
    // Until the service has answered nobody knows whether it has heard of a transfer.
    const outcomes = transfers.map((): TransferOutcome => ({ state: 'unknown' }));
    let timer: ReturnType<typeof setTimeout> | undefined;
    const stopWaiting = () => {
      clearTimeout(timer);
      layer.destroy();
      asker.next(
        transfers.map((transfer, index) => ({ ...transfer, outcome: outcomes[index] ?? { state: 'unknown' } })),
      );
      asker.complete();
    };
    const draw = () => (
      <TransferProgress
        done={outcomes.filter(({ state }) => state === 'done').length}
        total={transfers.length}
        onLeave={stopWaiting}
      />
    );
    const layer = showLayer(draw(), { level: Level.busy });
    if (longest) timer = setTimeout(stopWaiting, longest);
    const moves = transfers.map((move, index) => {
      const settle = (outcome: TransferOutcome) => {
        outcomes[index] = outcome;
        layer.update(draw());
      };
      return transferAndFollow(api, move, move.transfer, () => settle({ state: 'pending' })).pipe(tap(settle));
    });
    // The requests go on to their end even when nobody waits for them: a sent request can't be taken back.
    merge(...moves).subscribe({ complete: stopWaiting });
  });

/** Makes a single transfer. If it isn't done, the user is told. */
export const moveOnce = (move: BotTransfer, { api, $st }: Pick<Desk, 'api' | '$st'>): Observable<TransferOutcome> =>
  moveMoney([move], api).pipe(
    map(([moved]): TransferOutcome => moved?.outcome ?? { state: 'unknown' }),
    tap((outcome) => {
      if (outcome.state === 'unknown') tellOutcomeUnknown({ text: $st('bot_transfer_unknown') });
      else if (outcome.state !== 'done') toast(transferOutcomeText(outcome, move.transfer, $st), READING_TIME);
    }),
  );
