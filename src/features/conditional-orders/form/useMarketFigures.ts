import { useSpendable } from '@/core/balances/useSpendable';
import { useTicker } from '@/core/market/tickerHooks';
import { NumberCommonUtils } from '@/lib/common/NumberCommonUtils';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';

/** What a form is measured by: balances, absent until they are known, and the price, which is empty until then. */
export function useMarketFigures(symbol: SymbolRecord) {
  const { base, quote, precision } = symbol;
  const { baseAvailable, quoteAvailable, baseTotalBalance } = useSpendable(symbol) ?? {};
  const latest = useTicker(base, quote)?.latest;
  return {
    baseAvailable,
    quoteAvailable,
    baseTotalBalance,
    latest: latest ? NumberCommonUtils.formatterDecimalToStr(latest, precision) : '',
  };
}
