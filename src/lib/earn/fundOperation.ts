import { catchError, defer, first, last, map, type Observable, of, repeat, switchMap, takeWhile, timer } from 'rxjs';
import { ErrorGenerate, isNotSent, isOutcomeUnknown } from '../common/failure';
import { retryWait } from '../common/requestWithRetry';
import type { coinDeposits } from '../trade/api/coinDeposits';
import { DepositStatus, FUND_REFUSALS } from '../trade/wireDeposits';

export const FMTradType = { invest: 'Invest', redeem: 'Redeem', collect: 'Collect' } as const;
export type FMTradType = (typeof FMTradType)[keyof typeof FMTradType];

/** A user's order to the fund. It stays the same operation however often it is sent. */
export interface FundOperation {
  type: FMTradType;
  id: string;
  coin: string;
  amount: string;
}

/** Outcome of an operation, as far as it is known. */
export type FundOutcome =
  | { state: 'done' }
  /** Refused: no coins have moved. */
  | { state: 'refused'; failure?: unknown }
  /** The fund has the operation, and is still at work. */
  | { state: 'pending' }
  /** The operation has never reached the fund, and can be sent again under its id. */
  | { state: 'absent' }
  /** The answer was lost, and the fund can't be asked either. */
  | { state: 'unknown' };

type FundCalls = Pick<
  typeof coinDeposits,
  | 'investFMCoin'
  | 'redeemFMCoin'
  | 'collectFMInterest'
  | 'queryFMCoinInvest'
  | 'queryFMCoinRedeem'
  | 'queryFMInterestCollect'
>;

/** Number of questions about an operation. With the growing waits between them, they go on for 55 seconds. */
const QUESTIONS = 11;
/**
 * Number of questions after a lost answer. Few are enough: an operation that reaches the fund is known there at once.
 */
const QUESTIONS_AFTER_LOSS = 4;

const CALLS = {
  [FMTradType.invest]: { send: 'investFMCoin', ask: 'queryFMCoinInvest' },
  [FMTradType.redeem]: { send: 'redeemFMCoin', ask: 'queryFMCoinRedeem' },
  [FMTradType.collect]: { send: 'collectFMInterest', ask: 'queryFMInterestCollect' },
} as const;

const STATES = { [DepositStatus.SUCCESS]: 'done', [DepositStatus.FAILED]: 'refused' } as Record<
  string,
  'done' | 'refused'
>;

const repeatedly = (count: number) => repeat<FundOutcome>({ count, delay: (asked) => timer(retryWait(asked)) });

const ask = (api: FundCalls, { type, id }: FundOperation): Observable<FundOutcome> =>
  defer(() => api[CALLS[type].ask](id)).pipe(
    map(({ status }): FundOutcome => ({ state: STATES[status] ?? 'pending' })),
    catchError((failure) => {
      const isAbsent = ErrorGenerate.formatterError(failure).code === FUND_REFUSALS.unknownRecord;
      return of<FundOutcome>({ state: isAbsent ? 'absent' : 'unknown' });
    }),
  );

/** Asks about an operation that the fund has, until the operation has ended or time is up. */
export const queryFMArbitrageRecordObservable = (api: FundCalls, operation: FundOperation): Observable<FundOutcome> =>
  ask(api, operation).pipe(
    repeatedly(QUESTIONS),
    first(({ state }) => state === 'done' || state === 'refused', { state: 'pending' }),
  );

/** Finds out what became of an operation whose answer was lost: the fund knows it by its id. */
const findOut = (api: FundCalls, operation: FundOperation): Observable<FundOutcome> =>
  ask(api, operation).pipe(
    repeatedly(QUESTIONS_AFTER_LOSS),
    takeWhile(({ state }) => state === 'absent' || state === 'unknown', true),
    last(),
    switchMap((found) => (found.state === 'pending' ? queryFMArbitrageRecordObservable(api, operation) : of(found))),
  );

/** Sends an operation, once, and answers how it ended. It never fails. */
export const operateFund = (api: FundCalls, operation: FundOperation): Observable<FundOutcome> =>
  api[CALLS[operation.type].send](operation).pipe(
    switchMap(() => queryFMArbitrageRecordObservable(api, operation)),
    catchError((failure) => {
      if (isNotSent(failure)) return of<FundOutcome>({ state: 'absent' });
      return isOutcomeUnknown(failure) ? findOut(api, operation) : of<FundOutcome>({ state: 'refused', failure });
    }),
  );
