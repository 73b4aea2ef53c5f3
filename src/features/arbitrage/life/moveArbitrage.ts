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

/** Texts that say the change has begun. It isn't done yet, since the bot may wait for its price gap. */
const BEGUN = { in: 'fsa_adding_begun', out: 'fsa_reducing_begun' } as const;

interface Move {
  direction: 'in' | 'out';
  amount: string;
  coin: string;
  /** Price gap in percent at which the bot may trade for this change. Without it, the bot keeps its own limit. */
  limit?: string;
}

/**
 * Adds money to a running bot, or takes some out. The limit for the price gap is set first: if that fails, no money is
 * moved.
 */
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
