import { useSpendable } from '@/core/balances/useSpendable';
import { useTicker } from '@/core/market/tickerHooks';
import { NumberCommonUtils } from '@/lib/common/NumberCommonUtils';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';

/**
 * Balances and price that a form checks its fields against. Until they are known, balances are absent and the price is
 * empty.
 */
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
