import type { Observable } from 'rxjs';
import { type Desk, type Operation, sendChange } from '@/features/bots';
import type { BotOrder, OrderOf } from '@/lib/trade/orderModel/ExchangeOrder';
import { OrderInnerStatus } from '@/lib/trade/wireOrderStates';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { commonAlertShow } from '@/ui/sheets/commonAlertShow';
import { StackBottomSheetType } from '@/ui/sheets/StackBottomSheet';
import { GridV3RestartSheet } from './GridV3RestartSheet';

type GridV3 = OrderOf<'gridV3'>;

/** The pages that follow the bot show what has become of it. */
const send = (change: Observable<unknown>, desk: Desk): void => sendChange(change, 'grid_v3_changed', desk);

export const isPaused = (bot: BotOrder): bot is GridV3 =>
  bot.orderType === ExchangeOrderType.gridV3 && bot.isRunning && bot.innerStatus === OrderInnerStatus.paused;

/** Shows where the price has gone meanwhile, and lets the bot go on. */
export function askToResume(bot: GridV3, desk: Desk): void {
  const { sheet, api } = desk;
  const resume = () => {
    sheet.dismissAll();
    send(api.setGridResume(bot.id, bot.orderType), desk);
  };
  sheet.present(StackBottomSheetType.custom, <GridV3RestartSheet bot={bot} desk={desk} onConfirm={resume} />);
}

/** Grids of the third generation can rest for a while, and go on later. */
export function pauseOperations(bot: GridV3, desk: Desk): Operation[] {
  const { $st, sheet, api } = desk;
  const { id, orderType, innerStatus } = bot;
  if (innerStatus === OrderInnerStatus.running) {
    const pause = () => {
      sheet.dismissAll();
      commonAlertShow({
        title: $st('gird_v3_suspend_title'),
        content: $st('gird_v3_suspend_content'),
        cancelTitle: $st('bot_keep_running'),
        confirmTitle: $st('gird_v3_suspend_title'),
        confirmActon: () => send(api.setGridPause(id, orderType), desk),
      });
    };
    return [{ type: 'suspend', name: 'gird_v3_suspend_title', icon: 'pause', run: pause }];
  }
  if (!isPaused(bot)) return [];
  return [{ type: 'resume', name: 'gird_v3_restart_title', icon: 'play', run: () => askToResume(bot, desk) }];
}
