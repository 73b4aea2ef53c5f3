import { map, type Observable } from 'rxjs';
import type { WirePage } from '../wireBotAnswers';
import { ExchangeOrderType } from '../wireOrderTypes';
import type { WireAmount, WireTime } from '../wireRecords';
import { changeBot, readBot } from './botCalls';

/** What a coin of a portfolio should come to, and the price at which it is bought. */
export interface PortfolioShare {
  base: string;
  /** A fraction. */
  percent: WireAmount;
  condition?: WireAmount;
  condition_direction?: WireAmount;
}

/** Fractions; null takes the price away. What is absent stays. */
export interface PortfolioStops {
  profit_stop_percentage?: string | null;
  loss_stop_percentage?: string | null;
}

/** Something that an arbitrage bot was paid or has paid. */
export interface OrderIncome {
  qv_order_id: string;
  incomeId: string;
  /** Seconds since the epoch. */
  timestamp: number;
  income_type: string;
  coin: string;
  amount: WireAmount;
  rate?: WireAmount;
  principal?: WireAmount;
  external_id?: string;
}

/** A change of a recurring buy: its interval in seconds, its amount or its highest price. */
export interface AipAdjustment {
  create_time: WireTime;
  interval?: number;
  per_volume?: WireAmount;
  price_limit?: WireAmount;
}

const portfolio = (orderId: string) => ({ orderType: ExchangeOrderType.SR, orderId });

/** Operations that only one kind of bot has. */
export const singleKindOperations = {
  /** Ends the running round of a martingale and begins the next one. */
  renewMartingale: (orderId: string): Observable<unknown> =>
    changeBot({ orderType: ExchangeOrderType.martingale, orderId }, 'renew'),

  smartRebalanceUpdatePortfolio: (
    orderId: string,
    shares: readonly PortfolioShare[],
    returnsSmallRests: boolean,
  ): Observable<unknown> =>
    changeBot(portfolio(orderId), 'portfolio', { portfolio: shares, return_small_coins: returnsSmallRests }),

  modifySRPriceInfo: (stops: PortfolioStops, orderId: string): Observable<true> =>
    changeBot(portfolio(orderId), 'stop_percentages', stops).pipe(map(() => true)),

  /** Newest first. */
  fetchOrderIncomes: (orderId: string, orderType: ExchangeOrderType, pageToken?: string) =>
    readBot<WirePage<OrderIncome>>({ orderId, orderType }, 'incomes', { page_token: pageToken || undefined }),

  queryEnhancedAipAdjustRecord: ({ qv_order_id, page_token }: { qv_order_id: string; page_token?: string }) =>
    readBot<WirePage<AipAdjustment>>(
      { orderId: qv_order_id, orderType: ExchangeOrderType.enhanced_aip },
      'adjust_record_list',
      { page_token: page_token || undefined },
    ),
};
