import { useMemo } from 'react';
import { useTranslators } from '@/core/i18n/useTranslators';
import { useTheme } from '@/core/theme/useTheme';
import { NumberCommonUtils } from '@/lib/common/NumberCommonUtils';

/** Small profits of dollar bots are told to the hundredth of a cent: grids earn by the cent. */
const MOST_DOLLAR_PLACES = 4;

const placesOf = (amount: number, coin: string): number => {
  const size = Math.abs(amount);
  if (size >= 100) return 2;
  return size >= 1 || coin.includes('USD') ? MOST_DOLLAR_PLACES : 8;
};

/** How profits are written: with their sign, and "--" in grey while they aren't known. */
export function useProfitTexts() {
  const theme = useTheme();
  const { $num } = useTranslators();
  return useMemo(
    () => ({
      amount: (value: number | undefined, coin: string): string =>
        // Zeros at the end stay, so that ticking figures stand still.
        $num(value, { sign: 'always', precision: placesOf(value ?? 0, coin), pad: value !== 0 }),
      percent: (value: number | undefined): string => NumberCommonUtils.toPercent(value),
      colorOf(value: number | undefined): string {
        if (value === undefined) return theme.accentSub;
        return value >= 0 ? theme.increase : theme.decrease;
      },
    }),
    [theme, $num],
  );
}
