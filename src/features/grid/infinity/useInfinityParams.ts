import { useApiKey } from '@/core/account/useAccount';
import { useAvailableBalance } from '@/core/balances/balanceHooks';
import { useTicker } from '@/core/market/tickerHooks';
import { usePageFocused } from '@/core/PageFocusManager';
import {
  GridInfinityProcessor,
  type InfinityForm,
  type InfinityUserParams,
} from '@/lib/bot-trading/grid/GridInfinityProcessor';
import { InvestCoinType } from '@/lib/bot-trading/grid/infinityQueries';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import type { TradeAPI } from '@/lib/trade/api/TradeAPI';
import { ExchangeID } from '@/lib/trade/wireExchangeIds';
import { NO_AMOUNT } from '../form/useGridParams';

/** What the user has filled in: texts as typed. */
export interface InfinityFields
  extends Required<Pick<InfinityForm, 'low' | 'amount' | 'investCoinType' | 'takeProfitPrice' | 'stopLostPrice'>> {
  /** Profit per grid in percent. */
  profit: string;
}

export const EMPTY_INFINITY: InfinityFields = {
  low: '',
  profit: '',
  amount: NO_AMOUNT,
  investCoinType: InvestCoinType.quote,
  takeProfitPrice: '',
  stopLostPrice: '',
};

/** The fields with everything that follows from them, from the market and from the user's balance. */
export function useInfinityParams(
  { profit, ...fields }: InfinityFields,
  symbol: SymbolRecord,
  tradeAPI: TradeAPI,
): InfinityUserParams {
  const { base, quote } = symbol;
  const latest = useTicker(base, quote)?.latest;
  const balance = useAvailableBalance(usePageFocused(), base, quote, useApiKey());
  const form: InfinityForm = {
    ...fields,
    symbol,
    rate: profit && new SafeDecimal(profit).div(100).toString(),
    currentPrice: latest ? new SafeDecimal(latest).toString() : '',
    baseAvailable: balance?.baseAvailable,
    quoteAvailable: balance?.quoteAvailable,
  };
  return GridInfinityProcessor.useUserParams(form, { market: ExchangeID.VURUDUZ2, tradeAPI });
}
