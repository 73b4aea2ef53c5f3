import { of, timeout } from 'rxjs';
import type { BotOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import { SymbolStatus } from '@/lib/trade/wireFunds';
import { ProgressHud } from '@/ui/overlays/ProgressHud';
import { commonAlertShow } from '@/ui/sheets/commonAlertShow';
import type { Desk } from '../BotKind';
import { isWaiting } from '../botTimes';
import { cancelSingleOrder } from './cancelSingleOrder';
import { type BotCoins, gridProCancelShow } from './gridProCancelShow';

/** Whoever wants to stop a bot doesn't wait longer to hear whether its market is under maintenance. */
const CHECK_TIME = 3000;

/** A bot that hasn't bought anything only needs a yes. */
function conditionCancel(bot: BotOrder, desk: Desk): void {
  const { $st } = desk;
  commonAlertShow({
    title: $st('grid_pro_confirm'),
    content: $st('grid_pro_condition_cancel_content', { base: bot.baseDisplay, quote: bot.quote }),
    cancelTitle: $st('trading_discard'),
    confirmTitle: $st('grid_pro_stop'),
    confirmActon: () => cancelSingleOrder(bot, desk, false),
  });
}

/** How bots that hold two coins are stopped. */
export function gridOrderCancel(bot: BotOrder, coins: BotCoins, desk: Desk): void {
  if (isWaiting(bot)) {
    conditionCancel(bot, desk);
    return;
  }
  const { base, baseDisplay, quote } = bot;
  const open = { base, baseDisplay, quote, status: SymbolStatus.normal };
  ProgressHud.during(
    desk.api.querySymbolStatus(bot).pipe(timeout({ first: CHECK_TIME, with: () => of(open) })),
  ).subscribe((market) => gridProCancelShow(bot, coins, desk, market));
}
