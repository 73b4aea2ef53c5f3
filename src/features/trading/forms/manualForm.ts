import { useSpendable } from '@/core/balances/useSpendable';
import { OFTEN, useLeverageInfo } from '@/core/market/leveragedTokens';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import type { TradeAPI } from '@/lib/trade/api/TradeAPI';
import type { SpotOrder } from '@/lib/trade/orderModel/spotOrders';
import type { ExchangeOrderSide } from '@/lib/trade/wireOrderTypes';

/** Properties that all forms of the trade page have. */
export interface ManualFormProps {
  symbol: SymbolRecord;
  side: ExchangeOrderSide;
  tradeAPI: TradeAPI;
  /** The order that the form begins with. */
  first?: SpotOrder;
}

/** Data that an order needs beside the fields of its form. The balances are absent until they are known. */
export function useFunds({ symbol, side }: ManualFormProps) {
  const { baseAvailable, quoteAvailable, baseTotalBalance } = useSpendable(symbol) ?? {};
  const leverageCoinInfo = useLeverageInfo(symbol, OFTEN);
  return { symbol, side, baseAvailable, quoteAvailable, baseTotalBalance, leverageCoinInfo };
}
