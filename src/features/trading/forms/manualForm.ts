import { useSpendable } from '@/core/balances/useSpendable';
import { OFTEN, useLeverageInfo } from '@/core/market/leveragedTokens';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import type { TradeAPI } from '@/lib/trade/api/TradeAPI';
import type { SpotOrder } from '@/lib/trade/orderModel/spotOrders';
import type { ExchangeOrderSide } from '@/lib/trade/wireOrderTypes';

/** What every form of the trade page is given. */
export interface ManualFormProps {
  symbol: SymbolRecord;
  side: ExchangeOrderSide;
  tradeAPI: TradeAPI;
  /** The order that the form begins with. */
  first?: SpotOrder;
}

/** What an order is made of beside its form. The balances are absent until they are known. */
export function useFunds({ symbol, side }: ManualFormProps) {
  const { baseAvailable, quoteAvailable, baseTotalBalance } = useSpendable(symbol) ?? {};
  const leverageCoinInfo = useLeverageInfo(symbol, OFTEN);
  return { symbol, side, baseAvailable, quoteAvailable, baseTotalBalance, leverageCoinInfo };
}
