import { map, type Observable } from 'rxjs';
import { MINUTE } from '@/lib/common/durations';
import { ObservableUtils } from '@/lib/common/ObservableUtils';
import { expectingList, number, recordOf, text } from '@/lib/common/readers';
import { requestWithRetry } from '@/lib/common/requestWithRetry';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { SharedAnswer } from '@/lib/common/SharedAnswer';
import type { PairName } from '@/lib/quotation/symbolRecord';
import { LEVERAGED_TOKEN_PATHS, MERGE_BEFORE } from '@/lib/trade/wireLeveragedTokens';
import { getHostConfig } from '../host/HostConfig';
import { useLive } from '../useLive';

const readMerge = recordOf({ merge_time: number, multiplier: number, type: text }, 'merge_time', 'multiplier');

/** A merge of a leveraged token: `multiplier` tokens become one. */
export interface TokenMerge {
  merge_time: number;
  multiplier: number;
  type?: string;
}

/** Asks for the merges of a token, the oldest first. */
export const queryMerges = ({ base, quote }: PairName): Observable<readonly TokenMerge[]> =>
  requestWithRetry(
    () =>
      ObservableUtils.get<unknown>(getHostConfig().publicApiHost + LEVERAGED_TOKEN_PATHS.merges, {
        symbol: `${base}_${quote}`,
      }).pipe(map(expectingList(readMerge))),
    { name: '/merge', maxRetryCount: 3 },
  );

const answers = new Map<string, SharedAnswer<readonly TokenMerge[]>>();

/**
 * The merges of a token. All cards of its orders share one answer. It is renewed, since a page can be open while a
 * merge takes place.
 */
function mergesOf(pair: PairName): SharedAnswer<readonly TokenMerge[]> {
  const name = `${pair.base}_${pair.quote}`;
  const known =
    answers.get(name) ?? new SharedAnswer({ name: '/merge', ask: () => queryMerges(pair), goodFor: MINUTE });
  answers.set(name, known);
  return known;
}

const NONE: readonly TokenMerge[] = [];

/**
 * The merges of a leveraged token, with announced ones, the oldest first; nothing until they are known. `goodFor` is
 * the longest age of the answer (ms).
 */
export function useTokenMerges(
  pair: PairName & { isLeverage: boolean },
  goodFor = MINUTE,
): readonly TokenMerge[] | undefined {
  const { base, quote, isLeverage } = pair;
  const { data } = useLive(
    ['merges', base, quote, goodFor],
    isLeverage ? (reloads) => mergesOf(pair).follow(reloads, goodFor) : undefined,
  );
  return isLeverage ? data : NONE;
}

const isDone = ({ type }: TokenMerge): boolean => type !== MERGE_BEFORE;

/** Merges that have taken place since a time. */
export const mergesSince = (merges: readonly TokenMerge[], time: number): readonly TokenMerge[] =>
  merges.filter((merge) => isDone(merge) && merge.merge_time > time);

/** Number of tokens at that time that make up one token now, after all merges since. */
export const mergedSince = (merges: readonly TokenMerge[], time: number): SafeDecimal =>
  mergesSince(merges, time).reduce((factor, { multiplier }) => factor.mul(multiplier), new SafeDecimal(1));

/**
 * The merge that ended an order or a bot: the exchange ends all orders and bots of a token shortly before its merge.
 * `endedAt` is the time when this order or bot ended, if it is known.
 */
export const mergeThatEnded = (
  merges: readonly TokenMerge[],
  { openedAt, endedAt }: { openedAt: number; endedAt?: number },
): TokenMerge | undefined => {
  const first = merges.find((merge) => isDone(merge) && merge.merge_time > openedAt);
  return first && (!endedAt || endedAt > first.merge_time - MINUTE) ? first : undefined;
};
