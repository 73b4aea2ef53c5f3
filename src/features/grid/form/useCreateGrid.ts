/*
 * Carries one press of the create button through to the service: it waits for the fee answer, lets
 * the user settle the pair, then hands everything to `GridCommonActions`. The form stays live
 * meanwhile. Its later values are converted to the chosen pair and fed into `market` until the
 * action settles.
 */
import { BehaviorSubject, filter, firstValueFrom, map } from 'rxjs';
import { useStr } from '@/core/i18n/useTranslators';
import type { BotCreateFormProps } from '@/features/bots';
import type { GridUserParams } from '@/lib/bot-trading/grid/GridClassicProcessor';
import { NO_FEE_YET } from '@/lib/bot-trading/grid/serviceQueries';
import { useHandedOn } from '@/lib/common/streamHooks';
import type { OrderFollowType } from '@/lib/trade/wireBotSettings';
import { useAppSheet } from '@/ui/sheets/StackBottomSheet';
import { useOneAttempt } from '@/ui/useOneAttempt';
import { GridCommonActions, type GridCreation, STATE_REFUSALS } from './GridCommonActions';
import { choosePair, inMilliBitcoin } from './milliBitcoin';

interface Options {
  params: GridUserParams;
  copyType?: OrderFollowType;
  onSlippageChosen?: GridCreation['onSlippageChosen'];
}

/** Starts the grid of a form, once however often the button is pressed. */
export function useCreateGrid(
  { tradeAPI, createBot }: BotCreateFormProps,
  { params, copyType, onSlippageChosen }: Options,
): { create: () => void; isBusy: boolean } {
  const $st = useStr();
  const sheet = useAppSheet();
  const [isBusy, run] = useOneAttempt();
  const form = useHandedOn(params);

  const create = () =>
    run(async () => {
      // A press that comes before the answer about the fees waits for that answer.
      const ready = await firstValueFrom(form.pipe(filter(({ feeError }) => feeError !== NO_FEE_YET.error)));
      // May put a question to the user, so it comes after the wait for the fees and before
      // anything is built. No pair means that they left the question, and the attempt ends without
      // a request.
      const pair = await choosePair(ready, { $st, sheet });
      if (!pair) return;
      // `choosePair` returns the form's own symbol object when the pair is kept, so identity is
      // enough to tell. Otherwise each later value is converted too: a bottom of 60000 becomes 60.
      const onPair = (now: GridUserParams) => (pair === ready.symbol ? now : inMilliBitcoin(now, pair));
      const market = new BehaviorSubject(onPair(ready));
      // Must end with the attempt, whether it succeeds or fails. Otherwise each press would leave
      // another subscription to the form behind.
      const following = form.pipe(map(onPair)).subscribe((now) => market.next(now));
      await GridCommonActions.createOrderAction({
        params: market.value,
        market,
        tradeAPI,
        $st,
        sheet,
        create: (request, ignoresState) =>
          createBot(request, params.botType, {
            baseDisplay: pair.baseDisplay,
            quote: pair.quote,
            followOrder: copyType && { copyType },
            // The user has insisted: another refusal is the last word.
            ownErrors: ignoresState ? [] : STATE_REFUSALS,
            ignore_state: ignoresState || undefined,
          }),
        onSlippageChosen,
      }).finally(() => following.unsubscribe());
    });
  return { create, isBusy };
}
