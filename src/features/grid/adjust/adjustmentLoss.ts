import { type AdjustmentEffect, adjustmentEffect } from '@/lib/bot-trading/grid/adjustmentEffect';
import { type GridAdjustment, GridAPProcessor } from '@/lib/bot-trading/grid/GridAPProcessor';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { MessageKey } from '@/locales/en';
import type { AdjustedGrid } from './adjustOperation';

export interface AdjustmentLoss {
  /** The loss in the quote coin, as a figure above 0. */
  amount: SafeDecimal;
  text: MessageKey;
}

/**
 * Loss that a change of a grid would bring its owner: the whole loss of a grid that would sell below cost, else the
 * loss from coins that are sold at once.
 */
export function adjustmentLoss(
  { params }: GridAdjustment,
  { resultNow, resultInAll }: AdjustmentEffect,
  bot: AdjustedGrid['bot'],
): AdjustmentLoss | undefined {
  if (resultInAll?.lt(0) && GridAPProcessor.sellPriceLessThanCost(params, bot)) {
    return { amount: SafeDecimal.abs(resultInAll), text: 'grid_adjust_params_advise_type1_des_2' };
  }
  if (!resultNow?.lt(0)) return undefined;
  return { amount: SafeDecimal.abs(resultNow), text: 'grid_adjust_params_advise_type1_des' };
}

/**
 * Least loss, as a part of the investment, for which other prices are suggested: they can need far more money than they
 * save.
 */
const LEAST_LOSS = '0.001';

/** Whether the owner is shown other prices beside their own. */
export function isWorthAdvice(adjustInfo: GridAdjustment, bot: AdjustedGrid['bot']): boolean {
  const { params } = adjustInfo;
  if (!GridAPProcessor.calcAdviseParamExist(params, bot)) return false;
  const effect = adjustmentEffect(adjustInfo, bot);
  if (!effect) return true;
  const loss = adjustmentLoss(adjustInfo, effect, bot)?.amount;
  return !!loss?.gte(SafeDecimal.mul(params.invest, LEAST_LOSS));
}
