import { useMemo } from 'react';
import { useShowsBalances } from '@/core/balances/balanceSettings';
import { useExchangeRate } from '@/core/exchangeRate/exchangeRateSlice';
import type { DecimalInput } from '@/lib/common/SafeDecimal';
import { convertedAmount } from '@/ui/numbers/convertedAmount';
import { HIDDEN_AMOUNT } from '@/ui/text/hiddenAmount';

/**
 * Writes US dollars in the display currency, or hides them if the user hides balances. "-" while the figure isn't
 * known.
 */
export function useMoney(): (usd: DecimalInput, options?: { sign?: boolean }) => string {
  const rate = useExchangeRate();
  const isShown = useShowsBalances();
  return useMemo(
    () => (usd, options) => {
      if (usd === undefined) return '-';
      return isShown ? convertedAmount(usd, rate, options) : HIDDEN_AMOUNT;
    },
    [rate, isShown],
  );
}
