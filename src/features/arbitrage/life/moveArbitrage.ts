import { of, switchMap } from 'rxjs';
import { type Desk, moveInvestment, tellFailure } from '@/features/bots';
import { gapLimitError, wireLimit } from '@/lib/bot-trading/arbitrage/gapLimit';
import { getTransferErrorMessage } from '@/lib/trade/serverErrors/transferErrors';
import { GapLimitType } from '@/lib/trade/wireArbitrage';
import { TransferType } from '@/lib/trade/wireBotSettings';
import { ProgressHud } from '@/ui/overlays/ProgressHud';
import { toastBottom } from '@/ui/overlays/toast';
import type { ArbitrageBot } from '../arbitrageBot';
import { whenCoinsMove } from './endWork';

/** The bot may wait for its gap before it trades. */
const BEGUN = { in: 'fsa_adding_begun', out: 'fsa_reducing_begun' } as const;

interface Move {
  direction: 'in' | 'out';
  amount: string;
  coin: string;
  /** The gap in percent at which the bot may trade for it. Without it the bot keeps its own. */
  limit?: string;
}

/** Adds to a running bot or takes from it. It is first told at which gap it may do so: without that nothing is moved. */
export function moveArbitrage(bot: ArbitrageBot, { direction, amount, coin, limit }: Move, desk: Desk): void {
  const { api, $st } = desk;
  const isClosing = direction === 'out';
  const error = limit === undefined ? undefined : gapLimitError(limit, $st);
  if (error) {
    toastBottom(error);
    return;
  }
  const setLimit = (percent: string) =>
    api.changeOrderTriggerPrices({
      orderId: bot.id,
      orderType: bot.orderType,
      triggerPrices: wireLimit(percent, isClosing),
      priceType: isClosing ? GapLimitType.close : GapLimitType.open,
      direction: 1,
    });
  whenCoinsMove(bot, desk)
    .pipe(switchMap(() => (limit === undefined ? of(undefined) : ProgressHud.during(setLimit(limit)))))
    .subscribe({
      next: () => moveInvestment(bot, direction, amount, desk, { coin, done: BEGUN[direction] }),
      error: (failure) =>
        tellFailure(failure, desk, {
          textOf: (refusal) => getTransferErrorMessage(TransferType.investment, refusal, $st, direction),
        }),
    });
}
