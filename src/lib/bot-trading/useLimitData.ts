import { useMemo } from 'react';
import { useLatest } from '../common/streamHooks';
import type { SymbolRecord } from '../quotation/symbolRecord';
import type { AipLimit } from '../trade/api/gridChecks';
import type { TradeAPI } from '../trade/api/TradeAPI';

/** Smallest sums for recurring buys and TWAP orders on a market; undefined while they aren't known. */
export function useLimitData(tradeAPI: TradeAPI, symbol: SymbolRecord | undefined): Partial<AipLimit> | undefined {
  const { market } = tradeAPI.getInnerApiKeyInfo();
  const name = symbol?.symbol;
  // biome-ignore lint/correctness/useExhaustiveDependencies: the market's name tells when it is another one
  const limits = useMemo(() => symbol && tradeAPI.queryAipLimit(symbol, market), [tradeAPI, market, name]);
  return useLatest(limits, name ?? '');
}
