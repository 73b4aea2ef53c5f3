/*
 * Words a grid's start condition with the text shared by the bots, and appends a second sentence
 * if the grid has a loan.
 */
import type { Translate } from '@/core/i18n/translate';
import { conditionText } from '@/features/bots';
import { gridFacts, hasLoan, type PairGrid } from './pairGrid';

/** Tells which price the grid waits for. */
export function triggerText(bot: PairGrid, $st: Translate): string {
  const { condition, conditionDirection } = gridFacts(bot);
  const text = conditionText(bot, { condition, conditionDirection }, $st);
  return hasLoan(bot) ? `${text}. ${$st('condition_grid_tip_fee')}` : text;
}
