import type { ReactNode } from 'react';
import { type Desk, type Operation, sendChange } from '@/features/bots';
import { now } from '@/lib/common/serverTime';
import type { MessageKey } from '@/locales/en';
import { commonAlertShow } from '@/ui/sheets/commonAlertShow';
import { nextBuyOf } from '../nextBuyOf';
import { LiveNote } from '../parts/LiveNote';
import { type AnyRecurringBuy, isPaused, isRecurringBuy } from '../recurringBot';

function contentOf(bot: AnyRecurringBuy, { $st }: Desk): ReactNode {
  if (isPaused(bot)) {
    const read = () => $st('enhancedAip_resume_sheet_content', { nextStr: nextBuyOf(bot, now(), $st) });
    return <LiveNote read={read} />;
  }
  const stakes = isRecurringBuy(bot) && bot.exchangeEnhancedAipOrder.enableStaking;
  return $st(stakes ? 'enhancedAip_pause_sheet_content' : 'enhancedAip_pause_sheet_content_1');
}

/** Asks whether to pause the bot's buys, or to resume them. */
export function askToPauseOrResume(bot: AnyRecurringBuy, desk: Desk): void {
  const { api, $st } = desk;
  const { id, orderType } = bot;
  const [title, confirm, done]: [MessageKey, MessageKey, MessageKey] = isPaused(bot)
    ? ['enhancedAip_resume_sheet_title', 'gird_v3_restart_title', 'enhanced_aip_resume_success']
    : ['enhancedAip_pause_sheet_title', 'gird_v3_suspend_title', 'enhanced_aip_pause_success'];
  const change = () => (isPaused(bot) ? api.setGridResume(id, orderType) : api.setGridPause(id, orderType));
  commonAlertShow({
    title: $st(title),
    content: contentOf(bot, desk),
    cancelTitle: $st(isPaused(bot) ? 'recurring_stay_paused' : 'recurring_keep_buying'),
    confirmTitle: $st(confirm),
    confirmActon: () => sendChange(change(), done, desk),
  });
}

export function pauseOperation(bot: AnyRecurringBuy, desk: Desk): Operation {
  const run = () => {
    desk.sheet.dismissAll();
    askToPauseOrResume(bot, desk);
  };
  return isPaused(bot)
    ? { type: 'resume', name: 'enhancedAip_resume', icon: 'play', run }
    : { type: 'suspend', name: 'enhancedAip_pause', icon: 'pause', run };
}
