/*
 * Turns the inner status of a gridV3 bot into the one action that it offers: suspend while
 * running, resume while paused. Suspending asks in an alert first and sends the change once
 * confirmed; resuming is left to askToResume.
 */
import { type Desk, type Operation, sendChange } from '@/features/bots';
import type { BotOrder, OrderOf } from '@/lib/trade/orderModel/ExchangeOrder';
import { OrderInnerStatus } from '@/lib/trade/wireOrderStates';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { commonAlertShow } from '@/ui/sheets/commonAlertShow';
import { askToResume } from './askToResume';

type GridV3 = OrderOf<'gridV3'>;

/**
 * The inner status alone isn't enough: a bot that no longer runs doesn't count as paused, even if
 * its inner status still says so.
 */
export const isPaused = (bot: BotOrder): bot is GridV3 =>
  bot.orderType === ExchangeOrderType.gridV3 && bot.isRunning && bot.innerStatus === OrderInnerStatus.paused;

/** Actions that pause and resume a grid. Only those of the third generation have them. */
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
        confirmActon: () => sendChange(api.setGridPause(id, orderType), 'grid_v3_changed', desk),
      });
    };
    return [{ type: 'suspend', name: 'gird_v3_suspend_title', icon: 'pause', run: pause }];
  }
  // Any other inner status offers neither action, so callers must cope with an empty list.
  if (!isPaused(bot)) return [];
  return [{ type: 'resume', name: 'gird_v3_restart_title', icon: 'play', run: () => askToResume(bot, desk) }];
}
