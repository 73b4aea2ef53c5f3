import { catchError, EMPTY, map, type Observable, using } from 'rxjs';
import { hosts } from '../common/dependency';
import { poll, shareLatest } from '../common/polling';
import { listOf, type ReadBy, recordOf, text } from '../common/readers';
import { requestWithRetry } from '../common/requestWithRetry';
import { withSpotToken } from '../trade/api/calls';

const readAnswer = recordOf({ indexes: listOf(recordOf({ base: text, quote: text, index: text }, 'base', 'quote')) });
/** Current value of the index price by which a dual investment is settled. */
export type DualIndex = NonNullable<ReadBy<typeof readAnswer>['indexes']>[number];

const ASK_EVERY = 5000;

/** Index prices of some pairs, named "BASE_QUOTE". */
export const SFRequest = (pairs: readonly string[]): Observable<DualIndex[]> =>
  withSpotToken
    .get(`${hosts().FM_HOST}/dual/index/`, { base_quote: pairs.join(',') })
    .pipe(map((answer) => readAnswer(answer)?.indexes ?? []));

/** Index prices of dual investments: one request every five seconds for all pairs that screens show. */
export class SFIndexMgr {
  static readonly instance = new SFIndexMgr();
  private readonly watched = new Set<readonly string[]>();
  private readonly indexes = poll(ASK_EVERY, () =>
    requestWithRetry(() => SFRequest([...new Set([...this.watched].flat())]), {
      name: 'SFRequest',
      maxRetryCount: 2,
    }).pipe(catchError(() => EMPTY)),
  ).pipe(shareLatest());

  observerCoins(pairs: readonly string[]): Observable<DualIndex[]> {
    return using(
      () => {
        const own = [...pairs];
        this.watched.add(own);
        return { unsubscribe: () => this.watched.delete(own) };
      },
      () => this.indexes.pipe(map((list) => list.filter(({ base, quote }) => pairs.includes(`${base}_${quote}`)))),
    );
  }
}
