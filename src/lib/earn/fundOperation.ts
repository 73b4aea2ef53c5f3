import { catchError, defer, first, last, map, type Observable, of, repeat, switchMap, takeWhile, timer } from 'rxjs';
import { ErrorGenerate, isNotSent, isOutcomeUnknown } from '../common/failure';
import { retryWait } from '../common/requestWithRetry';
import type { coinDeposits } from '../trade/api/coinDeposits';
import { DepositStatus, FUND_REFUSALS } from '../trade/wireDeposits';

export const FMTradType = { invest: 'Invest', redeem: 'Redeem', collect: 'Collect' } as const;
export type FMTradType = (typeof FMTradType)[keyof typeof FMTradType];

/** Something that a user asks of the fund, however often it is sent. */
export interface FundOperation {
  type: FMTradType;
  id: string;
  coin: string;
  amount: string;
}

/** How an operation ended, as far as anybody can tell. */
export type FundOutcome =
  | { state: 'done' }
  /** No coins moved. */
  | { state: 'refused'; failure?: unknown }
  /** The fund has it, and is still at work. */
  | { state: 'pending' }
  /** It has never reached the fund, and can be sent again under its id. */
  | { state: 'absent' }
  /** Its answer was lost, and the fund can't be asked either. */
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

/** With the growing waits between them, the questions go on for 55 seconds. */
const QUESTIONS = 11;
/** What reaches the fund is known there at once. */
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

/** Asks about an operation that the fund has, until it has ended or time is up. */
export const queryFMArbitrageRecordObservable = (api: FundCalls, operation: FundOperation): Observable<FundOutcome> =>
  ask(api, operation).pipe(
    repeatedly(QUESTIONS),
    first(({ state }) => state === 'done' || state === 'refused', { state: 'pending' }),
  );

/** Its answer was lost: the fund tells by its id what became of it. */
const findOut = (api: FundCalls, operation: FundOperation): Observable<FundOutcome> =>
  ask(api, operation).pipe(
    repeatedly(QUESTIONS_AFTER_LOSS),
    takeWhile(({ state }) => state === 'absent' || state === 'unknown', true),
    last(),
    switchMap((found) => (found.state === 'pending' ? queryFMArbitrageRecordObservable(api, operation) : of(found))),
  );

/** Sends an operation, once, and tells how that ended. It never fails. */
export const operateFund = (api: FundCalls, operation: FundOperation): Observable<FundOutcome> =>
  api[CALLS[operation.type].send](operation).pipe(
    switchMap(() => queryFMArbitrageRecordObservable(api, operation)),
    catchError((failure) => {
      if (isNotSent(failure)) return of<FundOutcome>({ state: 'absent' });
      return isOutcomeUnknown(failure) ? findOut(api, operation) : of<FundOutcome>({ state: 'refused', failure });
    }),
  );
