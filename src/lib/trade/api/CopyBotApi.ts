import { catchError, EMPTY, filter, map, type Observable, take } from 'rxjs';
import { hosts } from '@/lib/common/dependency';
import { poll } from '@/lib/common/polling';
import { type DecimalInput, SafeDecimal } from '@/lib/common/SafeDecimal';
import type { WirePage } from '../wireBotAnswers';
import {
  COPY_BOT_PATHS,
  OrdersEnhancedAipTransferInfoStatus,
  type WireRecurringBuyRecord,
  type WireStakingProfit,
  type WireStakingProfits,
} from '../wireCopyBots';
import { authorized } from './calls';
import { tokenPage } from './tokenPage';

/** New settings of a recurring buy. An absent one stays as it is. */
export interface RecurringBuyChange {
  qv_order_id: string;
  base: string;
  per_volume?: DecimalInput;
  /** "0" removes the price limit. */
  price_limit?: string;
}

/** A one-off buy that the service has accepted. */
export interface AcceptedBuy {
  qv_order_id: string;
  action_id: string;
}

export interface StakingProfit extends WireStakingProfit {
  coin: string;
}

interface ProfitQuery {
  qv_order_id: string;
  /** Start of the user's days, in seconds east of Greenwich. */
  tz_offset: number;
}

const PAGE = 10;
const ASK_EVERY = 1000;
const { finished, failed } = OrdersEnhancedAipTransferInfoStatus;

const service = (path: keyof typeof COPY_BOT_PATHS): string => hosts().kolTApi + COPY_BOT_PATHS[path];

/** The service takes amounts as numbers. */
const sum = (amount: DecimalInput): number => new SafeDecimal(amount).toNumber();

const readProfits = (answer?: WireStakingProfits) =>
  tokenPage(answer, ({ records, coin }) => records?.map((record): StakingProfit => ({ ...record, coin })));

/** Calls of the copy-bot service for recurring buys, copied or not. */
export const CopyBotApi = {
  cbEnhancedAipAdjustParam: ({ per_volume, ...change }: RecurringBuyChange): Observable<unknown> =>
    authorized.post(service('adjustParam'), {
      ...change,
      per_volume: per_volume === undefined ? undefined : sum(per_volume),
    }),

  /** Adds a one-off buy to a recurring buy. An accepted buy isn't carried out yet: `transferEnd` tells when it is. */
  cbOrdersEnhancedAipTransfer: (qv_order_id: string, amount: DecimalInput): Observable<AcceptedBuy> =>
    authorized
      .post<{ action_id: string }>(service('transfer'), { qv_order_id, amount: sum(amount), type: 'IN' })
      .pipe(map(({ action_id }) => ({ action_id, qv_order_id }))),

  cbOrdersEnhancedAipTransferInfo: ({ action_id, qv_order_id }: AcceptedBuy) =>
    authorized.get<{ status: OrdersEnhancedAipTransferInfoStatus }>(service('transferInfo'), {
      action_id,
      qv_order_id,
    }),

  /** Whether an accepted buy was carried out, as soon as that is known. A failed request is sent again. */
  transferEnd: (buy: AcceptedBuy): Observable<boolean> =>
    poll(ASK_EVERY, () => CopyBotApi.cbOrdersEnhancedAipTransferInfo(buy).pipe(catchError(() => EMPTY))).pipe(
      filter(({ status }) => status === finished || status === failed),
      take(1),
      map(({ status }) => status === finished),
    ),

  /** Buys that a recurring buy has made, newest first. */
  queryEnhancedAipHistory: (qv_order_id: string, page_token?: string) =>
    authorized
      .get<WirePage<WireRecurringBuyRecord>>(service('history'), { qv_order_id, page_token: page_token || undefined })
      .pipe(map((answer) => tokenPage(answer, ({ results }) => results))),

  /** Staking rewards of each day, newest first. */
  queryEnhancedAipDailyProfit: ({ page_token, ...query }: ProfitQuery & { page_token?: string }) =>
    authorized
      .get<WireStakingProfits>(service('dailyProfit'), { ...query, limit: PAGE, page_token: page_token || undefined })
      .pipe(map(readProfits)),

  /** Every payment of staking rewards on one day of `queryEnhancedAipDailyProfit`. */
  queryEnhancedAipDailyProfitDetail: (query: ProfitQuery & { day_ts: number }) =>
    authorized.get<WireStakingProfits>(service('dailyProfitDetail'), query).pipe(map(readProfits)),
};
