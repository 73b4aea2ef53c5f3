import { useApiKey } from '@/core/account/useAccount';
import { type AvailableBalance, useAvailableBalance } from '@/core/balances/balanceHooks';
import { useTicker } from '@/core/market/tickerHooks';
import { usePageFocused } from '@/core/PageFocusManager';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import type { TickerRecord } from '@/lib/quotation/ticker';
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

/** The market's price and what the user can spend on it; nothing of either until it is known. */
export function useFunds({ base, quote }: SymbolRecord): Partial<AvailableBalance> & { ticker?: TickerRecord } {
  const ticker = useTicker(base, quote);
  const balance = useAvailableBalance(usePageFocused(), base, quote, useApiKey());
  return { ...balance, ticker };
}
