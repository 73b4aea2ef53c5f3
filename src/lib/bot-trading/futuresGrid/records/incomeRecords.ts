import { useCallback } from 'react';
import { of } from 'rxjs';
import { AuthType } from '../../../common/authHeaders';
import { amountText } from '../../../common/figures';
import type { ListSource } from '../../../common/listSource';
import { Network } from '../../../common/Network';
import { SafeDecimal } from '../../../common/SafeDecimal';
import { type BotName, botUrl } from '../../../trade/api/botCalls';
import type { TextLookup } from '../../../trade/serverErrors/serviceError';
import type { WirePage } from '../../../trade/wireBotAnswers';
import type { GridFuturesTrend } from '../../../trade/wireBotSettings';
import type { WireBotIncome } from '../../../trade/wireFuturesGrid';
import { ExchangeOrderType } from '../../../trade/wireOrderTypes';
import { type Keyed, useRecordPages } from './useRecordPages';

interface IncomeQuery {
  id: string;
  orderType: BotName['orderType'];
  /** Type of the records; funding fees where none is named. */
  income_type?: string;
  /** Half of a hedge grid that the records are about. */
  trend?: GridFuturesTrend;
  /** False while the list has nothing to ask for. */
  shouldFetchData?: boolean;
}

/**
 * Money that contracts have brought a bot and cost it, the latest first. Futures smart trades give times in
 * milliseconds, other bots in seconds.
 */
export function useFetchOrderIncome(query: IncomeQuery): ListSource<Keyed<WireBotIncome>> {
  const { id: orderId, orderType, income_type, trend, shouldFetchData = true } = query;
  return useRecordPages(
    useCallback(
      (page_token?: string) => {
        if (!shouldFetchData) return of(null);
        const list = orderType === ExchangeOrderType.futures_smart_trade ? 'funding_fee' : 'income';
        return Network.get<WirePage<WireBotIncome> | null>({
          url: botUrl({ orderId, orderType }, list, true),
          data: { income_type, trend, page_token },
          authType: AuthType.AccessAndSpot,
        });
      },
      [orderId, orderType, income_type, trend, shouldFetchData],
    ),
  );
}

export interface MoneyRow {
  /** True for money that the bot got, false for money that it gave. */
  direction: boolean;
  title: string;
  subTitle?: string;
  value: string;
  /** Time in milliseconds. */
  date: number;
}

/** A funding fee, as its list shows it. */
export function formatFundingRecord(
  { amount, coin, timestamp }: Pick<WireBotIncome, 'amount' | 'coin' | 'timestamp'>,
  $st: TextLookup,
  isInSeconds = true,
): MoneyRow {
  const isIncome = !new SafeDecimal(amount).lt(0);
  return {
    direction: isIncome,
    title: $st(isIncome ? 'grid_futures_funding_revenue' : 'grid_futures_funding_cost'),
    value: amountText(amount, coin, { sign: true, exact: true }),
    date: new SafeDecimal(timestamp).mul(isInSeconds ? 1000 : 1).toNumber(),
  };
}
