import { catchError, type Observable, of } from 'rxjs';
import { whilePageIsSeen } from '@/core/navigation/navigate';
import type { BotOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import { SymbolStatus } from '@/lib/trade/wireFunds';
import { ProgressHud } from '@/ui/overlays/ProgressHud';
import { toast } from '@/ui/overlays/toast';
import { commonAlertShow } from '@/ui/sheets/commonAlertShow';
import type { Desk } from '../BotKind';
import { isWaiting } from '../botTimes';
import { cancelSingleOrder } from './cancelSingleOrder';
import type { BotCoins, Debt } from './coinsAfterDebt';
import { gridProCancelShow } from './gridProCancelShow';
import { marketOfBot } from './marketOfBot';

/** Stops a bot that hasn't bought anything: it only needs a yes. */
export function conditionCancel(bot: BotOrder, desk: Desk): void {
  const { $st } = desk;
  commonAlertShow({
    title: $st('grid_pro_confirm'),
    content: $st('grid_pro_condition_cancel_content', { base: bot.baseDisplay, quote: bot.quote }),
    cancelTitle: $st('bot_keep_running'),
    confirmTitle: $st('grid_pro_stop'),
    confirmActon: () => cancelSingleOrder(bot, desk, false),
  });
}

interface Options {
  /** The bot has debts, and can end only where it can trade. */
  needsMarket?: boolean;
  /** Debt of the bot. */
  debt?: Observable<Debt>;
}

/** Stops a bot that holds two coins. */
export function gridOrderCancel(
  bot: BotOrder,
  coins: BotCoins,
  desk: Desk,
  { needsMarket = false, debt }: Options = {},
): void {
  if (isWaiting(bot)) {
    conditionCancel(bot, desk);
    return;
  }
  marketOfBot(bot, desk).subscribe((market) => {
    if (needsMarket && market.status === SymbolStatus.MaintainedAndForbidden) {
      toast(desk.$st('bot_cancel_error_50', { symbol: `${bot.baseDisplay}/${bot.quote}` }));
    } else if (debt) {
      // Without an answer about its debt the bot can be stopped all the same, but nobody can say what comes back.
      const known = debt.pipe(catchError(() => of('unknown' as const)));
      ProgressHud.during(known)
        .pipe(whilePageIsSeen())
        .subscribe((owed) => gridProCancelShow(bot, coins, desk, market, owed));
    } else gridProCancelShow(bot, coins, desk, market, undefined);
  });
}
