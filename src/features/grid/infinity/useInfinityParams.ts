/*
 * Defines the fields of the infinity form and derives the grid's parameters from them.
 * followedInfinity gives the starting fields, either empty or taken from another infinity order.
 * On each render useInfinityParams then joins the current fields with the ticker and the spendable
 * balance and hands them to GridInfinityProcessor. The fields hold the profit in percent while
 * orders and the processor use a fraction, so both functions convert by 100.
 */
import { useSpendable } from '@/core/balances/useSpendable';
import { useTicker } from '@/core/market/tickerHooks';
import { firstAmount } from '@/features/bots';
import type { FollowOrder } from '@/features/trading';
import {
  GridInfinityProcessor,
  type InfinityForm,
  type InfinityUserParams,
} from '@/lib/bot-trading/grid/GridInfinityProcessor';
import { InvestCoinType } from '@/lib/bot-trading/grid/infinityQueries';
import { NO_AMOUNT } from '@/lib/bot-trading/TextAndSliderSyncTool';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import type { TradeAPI } from '@/lib/trade/api/TradeAPI';
import { ExchangeID } from '@/lib/trade/wireExchangeIds';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { written } from '../form/followedFields';

/** Fields of the form, as the user typed them. */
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

/** First values of a form for a grid with the settings of another one. */
export function followedInfinity({ order, copyType }: FollowOrder = {}): InfinityFields {
  // Without an order, or with one of another type, there is nothing to take over and the form
  // starts empty.
  if (order?.orderType !== ExchangeOrderType.ig) return EMPTY_INFINITY;
  // The order names its prices differently from the form: stop fills the stop-loss price and
  // trailing the take-profit price.
  const { low, rate, stop, trailing, totalInvest } = order.exchangeIGOrder;
  return {
    ...EMPTY_INFINITY,
    low: written(low),
    profit: SafeDecimal.mul(rate, 100).toString(),
    amount: firstAmount(copyType, totalInvest),
    stopLostPrice: written(stop),
    takeProfitPrice: written(trailing),
  };
}

/** The fields with everything that follows from them, from the market and from the user's balance. */
export function useInfinityParams(
  { profit, ...fields }: InfinityFields,
  symbol: SymbolRecord,
  tradeAPI: TradeAPI,
): InfinityUserParams {
  const { base, quote } = symbol;
  const latest = useTicker(base, quote)?.latest;
  const balance = useSpendable(symbol);
  // The profit is kept out of the copied fields and returns as a rate: 0.7 percent becomes 0.007.
  // An empty profit stays an empty string and isn't divided, and a missing price becomes an empty
  // string too.
  const form: InfinityForm = {
    ...fields,
    symbol,
    rate: profit && new SafeDecimal(profit).div(100).toString(),
    currentPrice: latest ? new SafeDecimal(latest).toString() : '',
    baseAvailable: balance?.baseAvailable,
    quoteAvailable: balance?.quoteAvailable,
  };
  // This is a hook as well, so no early return may come before it.
  return GridInfinityProcessor.useUserParams(form, { market: ExchangeID.VURUDUZ2, tradeAPI });
}
