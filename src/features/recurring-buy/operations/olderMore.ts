import { type Desk, type Operation, showCancelAlertDialog, usualOperations } from '@/features/bots';
import type { OlderRecurringBuy } from '../recurringBot';

/** The older bots can only be paused, which their cards offer. */
export const olderMore = (bot: OlderRecurringBuy, desk: Desk): readonly Operation[] =>
  usualOperations(bot, desk, () => showCancelAlertDialog(bot, desk));
