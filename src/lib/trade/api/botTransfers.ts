import { map, type Observable } from 'rxjs';
import { hosts } from '@/lib/common/dependency';
import type {
  WireBotTransfer,
  WirePage,
  WireReleasableProfit,
  WireTransferAnswer,
  WireTransferRecord,
} from '../wireBotAnswers';
import type { TransferType } from '../wireBotSettings';
import type { ExchangeOrderType } from '../wireOrderTypes';
import type { WireAmount } from '../wireRecords';
import { type BotName, changeBot, readBot } from './botCalls';
import { authorizedBare } from './calls';

export interface TransferQuery extends BotName {
  type?: TransferType;
  page_token?: string;
}

export interface TransferPage {
  nextPageToken: string | null;
  orders: WireTransferRecord[];
}

/** Profit that the user can take out of a bot now. */
export interface ReleasableProfit extends BotName {
  base: string;
  quote: string;
  symbol: string;
  maxAmount: WireAmount;
  withdrawCurrency: string;
}

const readPage = (
  { type, page_token, ...bot }: TransferQuery,
  list: 'transfer' | 'transfer_history',
): Observable<TransferPage> =>
  readBot<WirePage<WireTransferRecord> | null>(bot, list, { type, page_token: page_token || undefined }).pipe(
    map((page) => ({ nextPageToken: page?.next_page_token || null, orders: page?.results ?? [] })),
  );

/** Money that is added to running bots or taken out of them. */
export const botTransfers = {
  /**
   * Adds money to a bot or takes money out. The service does so after it has answered: the transfer's record tells how
   * it ended.
   */
  transferProfit: (orderType: ExchangeOrderType, orderId: string, transfer: WireBotTransfer) =>
    changeBot<WireTransferAnswer | undefined>({ orderType, orderId }, 'transfer', transfer),

  queryTransferRecord: (
    orderType: ExchangeOrderType,
    orderId: string,
    type?: TransferType,
  ): Observable<WireTransferRecord[]> =>
    readPage({ orderType, orderId, type }, 'transfer').pipe(map(({ orders }) => orders)),

  /** Transfers of a bot, in pages. */
  queryTransferRecordV2: (query: TransferQuery) => readPage(query, 'transfer'),

  queryTransferRecordV3: (query: TransferQuery) => readPage(query, 'transfer_history'),

  /** Profits that the user can take out of all bots now. */
  getAllReleaseProfit: (): Observable<ReleasableProfit[]> =>
    authorizedBare
      .get<WireReleasableProfit[] | null>(`${hosts().TRADE_HOST}/orders/statistical/extractable_profit/`)
      .pipe(
        map((list) =>
          (list ?? []).map(({ qv_order_id, qv_order_type, max_amount, withdraw_currency, ...pair }) => ({
            ...pair,
            orderId: qv_order_id,
            orderType: qv_order_type,
            maxAmount: max_amount,
            withdrawCurrency: withdraw_currency,
          })),
        ),
      ),
};
