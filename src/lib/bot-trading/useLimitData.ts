import { useMemo } from 'react';
import { useLatest } from '../common/streamHooks';
import type { SymbolRecord } from '../quotation/symbolRecord';
import type { AipLimit } from '../trade/api/gridChecks';
import type { TradeAPI } from '../trade/api/TradeAPI';

/** The least sums of recurring buys and TWAP orders of a market; nothing while they aren't known. */
export function useLimitData(tradeAPI: TradeAPI, symbol: SymbolRecord): Partial<AipLimit> | undefined {
  const { market } = tradeAPI.getInnerApiKeyInfo();
  // biome-ignore lint/correctness/useExhaustiveDependencies: the market's name tells when it is another one
  const limits = useMemo(() => tradeAPI.queryAipLimit(symbol, market), [tradeAPI, market, symbol.symbol]);
  return useLatest(limits, symbol.symbol);
}
