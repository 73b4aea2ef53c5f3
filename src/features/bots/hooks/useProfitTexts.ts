import { useCallback } from 'react';
import { amountText, GAIN, gainTone, percentText } from '@/lib/common/figures';
import { UNKNOWN_FIGURE } from '@/lib/common/NumberCommonUtils';
import type { ProfitFigures } from '@/lib/trade/profit/orderProfit';
import type { MessageKey } from '@/locales/en';

/**
 * Title of a total that includes what has left the bot: profit that was taken out or, if money was taken out while the
 * bot was at a loss, a part of that loss.
 */
export const titleWithTaken = ({ totalProfit = 0, totalWithTaken = totalProfit }: ProfitFigures): MessageKey =>
  totalWithTaken < totalProfit ? 'bot_total_with_loss' : 'bot_total_with_taken';

/** A bot's profit as cards write it. */
export function profitTexts(figures: ProfitFigures, coin: string) {
  const percent = (value: number | undefined) => percentText(value, { sign: true });
  const profit = amountText(figures.profit, coin, GAIN);
  const unRealizedProfit = amountText(figures.unRealizedProfit, coin, GAIN);
  const total = amountText(figures.totalProfit, coin, GAIN);
  const whole = amountText(figures.totalWithTaken ?? figures.totalProfit, coin, GAIN);
  return {
    profit,
    profitPercent: percent(figures.profitPercent),
    profitTone: gainTone(profit),
    unRealizedProfit,
    unRealizedProfitPercent: percent(figures.unRealizedProfitPercent),
    unRealizedProfitTone: gainTone(unRealizedProfit),
    totalProfit: total === UNKNOWN_FIGURE ? total : `${total} (${percent(figures.totalProfitPercent)})`,
    totalProfitTone: gainTone(total),
    /** Undefined if no profit has left the bot. */
    totalWithTaken:
      figures.totalWithTaken === undefined
        ? undefined
        : `${amountText(figures.totalWithTaken, coin, { sign: true })} (${percent(figures.totalWithTakenPercent)})`,
    withTakenTitle: titleWithTaken(figures),
    /**
     * Profit in percent, from which the yearly return is calculated. Profit that has left the bot counts: it was earned
     * all the same.
     */
    pace: figures.profitPercent,
    totalPace: figures.totalWithTakenPercent ?? figures.totalProfitPercent,
    totalPaceTone: gainTone(whole),
    /** Profit in percent with which the bot's history ends. */
    heldTotal: figures.heldTotalPercent ?? figures.totalProfitPercent,
  };
}

export type ProfitTexts = ReturnType<typeof profitTexts>;

/** Function that writes a bot's profit as texts. It stays the same function for the same coin. */
export const useProfitWriter = (coin: string): ((figures: ProfitFigures) => ProfitTexts) =>
  useCallback((figures) => profitTexts(figures, coin), [coin]);
