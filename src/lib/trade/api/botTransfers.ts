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

/** Profit that a bot would give out now. */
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

/** Money that goes into running bots and comes out of them. */
export const botTransfers = {
  /** The service carries it out after it has answered: the transfer's record tells how it ended. */
  transferProfit: (orderType: ExchangeOrderType, orderId: string, transfer: WireBotTransfer) =>
    changeBot<WireTransferAnswer>({ orderType, orderId }, 'transfer', transfer),

  queryTransferRecord: (
    orderType: ExchangeOrderType,
    orderId: string,
    type?: TransferType,
  ): Observable<WireTransferRecord[]> =>
    readPage({ orderType, orderId, type }, 'transfer').pipe(map(({ orders }) => orders)),

  /** The same in pages. */
  queryTransferRecordV2: (query: TransferQuery) => readPage(query, 'transfer'),

  queryTransferRecordV3: (query: TransferQuery) => readPage(query, 'transfer_history'),

  /** What all bots together would give out now. */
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
