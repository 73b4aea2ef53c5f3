/*
 * Builds the usual operations of an order, with the cancel dialog as their callback.
 */
import { type Desk, type Operation, showCancelAlertDialog, usualOperations } from '@/features/bots';
import type { TwapOrder } from './twapOrder';

export const twapMore = (bot: TwapOrder, desk: Desk): readonly Operation[] =>
  usualOperations(bot, desk, () => showCancelAlertDialog(bot, desk));
