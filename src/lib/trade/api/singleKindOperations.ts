import { map, type Observable } from 'rxjs';
import type { WirePage } from '../wireBotAnswers';
import { ExchangeOrderType } from '../wireOrderTypes';
import type { WireAmount, WireTime } from '../wireRecords';
import { botUrl, changeBot, readBot } from './botCalls';
import { authorized, authorizedBare } from './calls';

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

/** What is absent stays. */
export interface AipChange extends Omit<AipAdjustment, 'create_time'> {
  qv_order_id: string;
  base: string;
  [setting: string]: unknown;
}

/** Operations that only one kind of bot has. */
export const singleKindOperations = {
  /** Ends the running round of a martingale and begins the next one. */
  renewMartingale: (orderId: string): Observable<unknown> =>
    changeBot({ orderType: ExchangeOrderType.martingale, orderId }, 'renew'),

  /** Newest first. */
  fetchOrderIncomes: (orderId: string, orderType: ExchangeOrderType, pageToken?: string) =>
    readBot<WirePage<OrderIncome>>({ orderId, orderType }, 'incomes', { page_token: pageToken || undefined }),

  queryEnhancedAipAdjustRecord: ({ qv_order_id, page_token }: { qv_order_id: string; page_token?: string }) =>
    readBot<WirePage<AipAdjustment>>(
      { orderId: qv_order_id, orderType: ExchangeOrderType.enhanced_aip },
      'adjust_record_list',
      { page_token: page_token || undefined },
    ),

  adjustEnhancedAipParams({ qv_order_id, ...change }: AipChange): Observable<unknown> {
    const { base, interval, per_volume, price_limit } = change;
    if (!base || !(interval || per_volume || price_limit)) throw new Error('At least one params must be provided.');
    return changeBot({ orderId: qv_order_id, orderType: ExchangeOrderType.enhanced_aip }, 'adjust_param', change);
  },

  /** Ends the change of an arbitrage bot's position where it is, and answers the bot's id. */
  interruptFsaAdjustPosition: (orderType: ExchangeOrderType, orderId: string): Observable<string> =>
    authorizedBare.post(botUrl({ orderType, orderId }, 'interrupt', false), {}).pipe(map(() => orderId)),

  /** Whether a coin-margined arbitrage bot settles by itself. */
  patchFSAAutoSettle: (auto_settlement: boolean, orderId: string): Observable<unknown> =>
    authorized.patch(botUrl({ orderType: ExchangeOrderType.cm_fsa, orderId }, '', false), { auto_settlement }),
};
