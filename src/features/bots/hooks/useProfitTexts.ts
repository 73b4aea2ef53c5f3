import { useCallback } from 'react';
import { useLocale } from '@/core/i18n/useTranslators';
import { useTheme } from '@/core/theme/useTheme';
import { cutNumber } from '@/lib/common/cutNumber';
import { NumberCommonUtils, UNKNOWN_FIGURE } from '@/lib/common/NumberCommonUtils';
import { groupDigits } from '@/lib/common/NumberFormatter';
import type { ProfitFigures } from '@/lib/trade/profit/orderProfit';

/** Grids earn by the cent, so small profits in dollars are told to its hundredth. */
const DOLLAR_PLACES = 4;

const placesOf = (size: number, coin: string): number => {
  if (size >= 100) return 2;
  return size >= 1 || coin.includes('USD') ? DOLLAR_PLACES : 8;
};

export type GainTone = 'gain' | 'loss' | 'unknown';

const toneOf = (amount: number | undefined): GainTone => {
  if (amount === undefined) return 'unknown';
  return amount >= 0 ? 'gain' : 'loss';
};

/** Zeros at the end stay, so that ticking figures stand still. */
export function profitText(amount: number | undefined, coin: string, locale: string): string {
  if (amount === undefined) return UNKNOWN_FIGURE;
  const plain = amount === 0 ? '0' : cutNumber(amount, placesOf(Math.abs(amount), coin));
  return `${amount < 0 ? '' : '+'}${groupDigits(plain, locale)}`;
}

/** A bot's profit as cards write it: "--" for what isn't known. */
export function profitTexts(figures: ProfitFigures, coin: string, locale: string) {
  const { profit, unRealizedProfit, totalProfit } = figures;
  const percent = (value: number | undefined) => NumberCommonUtils.toPercent(value);
  return {
    profit: profitText(profit, coin, locale),
    profitPercent: percent(figures.profitPercent),
    profitTone: toneOf(profit),
    unRealizedProfit: profitText(unRealizedProfit, coin, locale),
    unRealizedProfitPercent: percent(figures.unRealizedProfitPercent),
    unRealizedProfitTone: toneOf(unRealizedProfit),
    totalProfit:
      totalProfit === undefined
        ? UNKNOWN_FIGURE
        : `${profitText(totalProfit, coin, locale)} (${percent(figures.totalProfitPercent)})`,
    totalProfitTone: toneOf(totalProfit),
    /** In percent, for what a year of it would bring. */
    pace: figures.profitPercent,
    totalPace: figures.totalProfitPercent,
  };
}

export type ProfitTexts = ReturnType<typeof profitTexts>;

/** Writes profits in the user's language; the same function as long as they are written the same way. */
export function useProfitWriter(coin: string): (figures: ProfitFigures) => ProfitTexts {
  const locale = useLocale();
  return useCallback((figures) => profitTexts(figures, coin, locale), [coin, locale]);
}

export function useToneColor(): (tone: GainTone) => string {
  const { increase, decrease, accentSub } = useTheme();
  return (tone) => ({ gain: increase, loss: decrease, unknown: accentSub })[tone];
}

/** For a profit that doesn't tick. */
export function useProfitTexts() {
  const locale = useLocale();
  const toneColor = useToneColor();
  return {
    amount: (value: number | undefined, coin: string) => profitText(value, coin, locale),
    colorOf: (value: number | undefined) => toneColor(toneOf(value)),
  };
}
