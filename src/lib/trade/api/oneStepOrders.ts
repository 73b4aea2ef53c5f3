import { map, type Observable } from 'rxjs';
import { hosts } from '@/lib/common/dependency';
import { tellLostOutcome } from '@/lib/common/lostOutcome';
import { ObservableUtils } from '@/lib/common/ObservableUtils';
import { expecting, expectingList, listOf, number, oneOf, type ReadBy, recordOf, text } from '@/lib/common/readers';
import {
  type ConvertOrderMode,
  type ConvertOrderRequest,
  ONE_STEP_PATHS,
  SMALL_BALANCE_PATHS,
  TBuyCryptoOrderStatus,
} from '../wireOneStep';
import { signed } from './calls';

const readPlaced = recordOf({ order_id: text }, 'order_id');

const readOrder = recordOf(
  {
    order_id: text,
    side: oneOf(['buy', 'sell'] as const),
    base_coin: text,
    quote_coin: text,
    base_amount: text,
    quote_amount: text,
    status: oneOf(Object.values(TBuyCryptoOrderStatus)),
    fail_reason: text,
    create_time: number,
    update_time: number,
  },
  'order_id',
  'side',
  'base_coin',
  'quote_coin',
  'status',
);
/** A sale or conversion of a coin. */
export type ConvertOrderRecord = ReadBy<typeof readOrder>;

const readSwap = recordOf(
  { timestamp: number, source_coin: text, source_amount: text, target_coin: text, target_amount: text },
  'timestamp',
  'source_coin',
  'source_amount',
  'target_coin',
  'target_amount',
);

/** One coin that was converted together with other small balances. */
export interface SwapRecordCoin {
  timestamp: number;
  sourceCoin: string;
  sourceAmount: string;
  targetCoin: string;
  targetAmount: string;
}

const toSwapCoin = (wire: ReadBy<typeof readSwap>): SwapRecordCoin => ({
  timestamp: wire.timestamp,
  sourceCoin: wire.source_coin,
  sourceAmount: wire.source_amount,
  targetCoin: wire.target_coin,
  targetAmount: wire.target_amount,
});

const conversions = (): string => hosts().walletApiHost + ONE_STEP_PATHS.conversions;

/** Conversions of coins in one step, without an order on a market. */
export const oneStepOrders = {
  /** Starts a conversion and answers its id. The outcome comes later. */
  createConvertOrder: (request: ConvertOrderRequest): Observable<string> =>
    ObservableUtils.postWithTradeAuthV3(conversions(), undefined, request).pipe(
      map((answer) => expecting(readPlaced)(answer).order_id),
      tellLostOutcome(),
    ),

  /** Conversions or sales, newest first, or the single order with an `order_id`. */
  queryConvertOrders: (query: { mode: ConvertOrderMode } | { order_id: string }): Observable<ConvertOrderRecord[]> =>
    ObservableUtils.getWithTradeAuthV3(conversions(), undefined, query).pipe(map(expectingList(readOrder, 'records'))),

  /** Converts the whole balance of some coins into USDT, unless that brings clearly less than `expected`. */
  convertSmallBalances: (coins: readonly string[], expected: string): Observable<SwapRecordCoin[]> =>
    signed('POST', hosts().zorvikSpotApiHost + SMALL_BALANCE_PATHS.convert, { body: { coins, expected } }).pipe(
      map((answer) => expecting(listOf(readSwap))(answer).map(toSwapCoin)),
    ),

  /** Small balances that were converted between two times, in milliseconds. */
  querySwapRecords: (start_time: number, end_time: number): Observable<SwapRecordCoin[]> =>
    signed('GET', hosts().zorvikSpotApiHost + SMALL_BALANCE_PATHS.records, { query: { start_time, end_time } }).pipe(
      map((answer) => expectingList(readSwap)(answer).map(toSwapCoin)),
    ),
};
