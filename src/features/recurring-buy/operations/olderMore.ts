import { type Desk, type Operation, showCancelAlertDialog, usualOperations } from '@/features/bots';
import type { OlderRecurringBuy } from '../recurringBot';

/** Operations for bots of the older kind. Their settings can't change, and their cards offer the pause. */
export const olderMore = (bot: OlderRecurringBuy, desk: Desk): readonly Operation[] =>
  usualOperations(bot, desk, () => showCancelAlertDialog(bot, desk));
