import { map, type Observable, of } from 'rxjs';
import { requestWithRetry } from '@/lib/common/requestWithRetry';
import type { PairName } from '@/lib/quotation/symbolRecord';
import { TransferToSymbol } from '@/lib/trade/symbolNames';
import { FuturesApi } from '../api/futuresApi';
import { type FuturesUser, ofFuturesUser } from '../FuturesUser';
import { useOfFuturesUser } from '../useOfFuturesUser';
import { hourly } from './hourly';

/**
 * The user's fees, as a part of the traded value: maker for orders that wait in the book, taker for those that don't.
 */
export interface FuturesFeeRate {
  makerFeeRate: string;
  takerFeeRate: string;
}

/** Reads the fees once, for an action now. It fails rather than let the user wait without an end. */
export const readFeeRate = ({ base, quote }: PairName): Observable<FuturesFeeRate> =>
  FuturesApi.queryFutureFeeRate(base, quote).pipe(
    map(({ maker_fee_rate, taker_fee_rate }) => ({ makerFeeRate: maker_fee_rate, takerFeeRate: taker_fee_rate })),
  );

const ratesOf = (_user: FuturesUser) =>
  hourly((pair) => requestWithRetry(() => readFeeRate(TransferToSymbol(pair)), { name: 'queryFutureFeeRate' }));

/** The signed-in user's own fees; nothing until they are known, never the usual fees in their place. */
export const futuresFeeRate = ({ base, quote }: PairName): Observable<FuturesFeeRate | undefined> =>
  ofFuturesUser<FuturesFeeRate | undefined>((user) => user.part(ratesOf)(`${base}/${quote}`), of(undefined));

export const useFuturesFeeRate = ({ base, quote }: PairName): FuturesFeeRate | undefined =>
  useOfFuturesUser(`fee of ${base}/${quote}`, (user) => user.part(ratesOf)(`${base}/${quote}`));
