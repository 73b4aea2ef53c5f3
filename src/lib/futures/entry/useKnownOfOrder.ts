import { useMemo } from 'react';
import { useFuturesIndex } from '@/lib/quotation/marketHooks';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import { useCustomAssets } from '../account/accountHooks';
import { useFuturesFeeRate } from '../contract/feeRate';
import { useLeverageConfig } from '../contract/leverageTables';
import { useFuturesSymbolTradeInfo } from '../contract/symbolTradeInfo';
import type { KnownOfOrder } from './tradeParamsOf';

/** All that an order for a contract hangs on, as the exchange tells it: the same record until something changes. */
export function useKnownOfOrder(symbolInfo: SymbolRecord, isFocused: boolean, followsPrice = true): KnownOfOrder {
  const { symbol, base, quote } = symbolInfo;
  const { data: account } = useCustomAssets(isFocused);
  const { leverage, marginType } = useFuturesSymbolTradeInfo(symbol);
  const feeRate = useFuturesFeeRate(symbolInfo);
  const { data: leverageConfig } = useLeverageConfig(symbol);
  const markPrice = useFuturesIndex({ base, quote, isActive: isFocused && followsPrice })?.mark_price;
  return useMemo(() => {
    const info = leverage && marginType ? { leverage, marginType } : undefined;
    return { account, info, feeRate, leverageConfig, markPrice };
  }, [account, leverage, marginType, feeRate, leverageConfig, markPrice]);
}
