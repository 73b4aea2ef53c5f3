import { useMemo } from 'react';
import type { RequestFailure } from '@/lib/common/failure';
import { useFuturesIndex } from '@/lib/quotation/marketHooks';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import { useCustomAssets } from '../account/accountHooks';
import { useFuturesFeeRate } from '../contract/feeRate';
import { useLeverageConfig } from '../contract/leverageTables';
import { useFuturesSymbolTradeInfo } from '../contract/symbolTradeInfo';
import type { KnownOfOrder } from './tradeParamsOf';

export interface FollowedTerms extends KnownOfOrder {
  /** Reason why some of the data is missing or may be old. It is read again all the same. */
  failure?: RequestFailure;
}

/**
 * Everything that an order for a contract depends on, as the exchange sends it. The record stays the same until
 * something changes.
 */
export function useKnownOfOrder(symbolInfo: SymbolRecord, isFocused: boolean, followsPrice = true): FollowedTerms {
  const { symbol, base, quote } = symbolInfo;
  const { data: account, failure: noAccount } = useCustomAssets(isFocused);
  const { leverage, marginType, failure: noInfo } = useFuturesSymbolTradeInfo(symbol);
  const feeRate = useFuturesFeeRate(symbolInfo);
  const { data: leverageConfig, failure: noTiers } = useLeverageConfig(symbol);
  const markPrice = useFuturesIndex({ base, quote, isActive: isFocused && followsPrice })?.mark_price;
  const failure = noAccount ?? noInfo ?? noTiers;
  return useMemo(() => {
    const info = leverage && marginType ? { leverage, marginType } : undefined;
    return { account, info, feeRate, leverageConfig, markPrice, failure };
  }, [account, leverage, marginType, feeRate, leverageConfig, markPrice, failure]);
}
