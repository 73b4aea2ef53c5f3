import { useApiKey } from '@/core/account/useAccount';
import { useAvailableBalance } from '@/core/balances/balanceHooks';
import { useTicker } from '@/core/market/tickerHooks';
import { usePageFocused } from '@/core/PageFocusManager';
import { NumberCommonUtils } from '@/lib/common/NumberCommonUtils';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';

/**
 * What a form is measured by: balances, absent until they are known, and the price, which is empty until then. Balances
 * stand still while its order is on its way: what that sets aside isn't missing.
 */
export function useMarketFigures({ base, quote, precision }: SymbolRecord, isSending: boolean) {
  const { baseAvailable, quoteAvailable, baseTotalBalance } =
    useAvailableBalance(usePageFocused() && !isSending, base, quote, useApiKey()) ?? {};
  const latest = useTicker(base, quote)?.latest;
  return {
    baseAvailable,
    quoteAvailable,
    baseTotalBalance,
    latest: latest ? NumberCommonUtils.formatterDecimalToStr(latest, precision) : '',
  };
}
