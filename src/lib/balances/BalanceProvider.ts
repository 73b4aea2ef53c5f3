import {
  concatMap,
  defer,
  distinctUntilChanged,
  EMPTY,
  exhaustMap,
  filter,
  map,
  merge,
  type Observable,
  of,
  repeat,
  Subject,
  switchMap,
  take,
  tap,
  timer,
} from 'rxjs';
import { outcomeLost } from '@/lib/common/lostOutcome';
import { getTradeDependencyInstance } from '../common/dependency';
import { getDataWithCache } from '../common/localStorage';
import { shareLatest } from '../common/polling';
import { requestWithRetry } from '../common/requestWithRetry';
import type { ExchangeApiKey } from '../trade/api/ExchangeApiKey';
import { AssetAPILib } from './AssetAPILib';
import {
  BALANCE_TYPE_V2,
  type BalanceRow,
  type BalanceTotals,
  type FullBalance,
  readFullBalance,
} from './balanceRecords';
import type { WireFullBalance } from './wire';

const ASK_EVERY = 5000;

/** The one source of the user's balances. It asks for them while anybody listens, once for all listeners. */
export class BalanceProvider {
  static readonly instance = new BalanceProvider();

  private readonly refreshes = new Subject<void>();
  private readonly answers = new Subject<void>();
  private followed: { keyId: string; balances: Observable<FullBalance> } | undefined;

  /** Asks at once: an order or a bot has just changed what the user has. */
  notifyRefreshBalance(): void {
    this.refreshes.next();
  }

  /** The same for somebody who waits for the answer. It comes only while anybody listens to the balances. */
  refreshed(): Observable<void> {
    return defer(() => {
      this.refreshes.next();
      return this.answers.pipe(take(1));
    });
  }

  /** Those of the last time at once, then the fresh ones again and again. */
  getAllBalanceObservable({ cloudKeyId }: ExchangeApiKey): Observable<FullBalance> {
    if (this.followed?.keyId !== cloudKeyId) this.followed = { keyId: cloudKeyId, balances: this.follow(cloudKeyId) };
    return this.followed.balances;
  }

  getTradeBalanceObservable(key: ExchangeApiKey): Observable<BalanceRow[]> {
    return this.rowsOf(key, BALANCE_TYPE_V2.TRADE);
  }

  getDebtBalanceObservable(key: ExchangeApiKey): Observable<BalanceRow[]> {
    return this.rowsOf(key, BALANCE_TYPE_V2.DEBT);
  }

  getTotalBalanceOverview(key: ExchangeApiKey): Observable<BalanceTotals> {
    return this.getAllBalanceObservable(key).pipe(map(({ total }) => total));
  }

  /** What lies outside bots. */
  getTotalAssetExcludeBot(key: ExchangeApiKey): Observable<BalanceRow[]> {
    return this.getAllBalanceObservable(key).pipe(map(({ assetExcludeBot }) => assetExcludeBot));
  }

  /** Those of the last time at once, then the fresh ones, and no more. */
  getBalanceOnce({ cloudKeyId }: ExchangeApiKey): Observable<FullBalance> {
    return balances(cloudKeyId, fetchBalance);
  }

  private rowsOf(key: ExchangeApiKey, type: BALANCE_TYPE_V2): Observable<BalanceRow[]> {
    return this.getAllBalanceObservable(key).pipe(
      map(({ exchangeBalances }) => exchangeBalances.filter(({ balanceType }) => balanceType === type)),
    );
  }

  private follow(keyId: string): Observable<FullBalance> {
    const changes = merge(this.refreshes, outcomeLost);
    const fetch = () => fetchAgain(changes).pipe(tap(() => this.answers.next()));
    return balances(keyId, fetch).pipe(shareLatest());
  }
}

const fetchBalance = () => requestWithRetry(AssetAPILib.fetchFullBalance, { name: 'fetch_full_balance' });

/** At regular times and after each change. An answer that a change has overtaken is followed by another at once. */
const fetchAgain = (changes: Observable<void>): Observable<WireFullBalance> =>
  defer(() => {
    let isOvertaken = false;
    const fetch = defer(() => {
      isOvertaken = false;
      return fetchBalance();
    }).pipe(repeat({ delay: () => (isOvertaken ? of(true) : EMPTY) }));
    const overtaking = changes.pipe(tap(() => (isOvertaken = true)));
    return merge(timer(0, ASK_EVERY), overtaking).pipe(exhaustMap(() => fetch));
  });

const signedInUser = () => getTradeDependencyInstance().getUserId().pipe(take(1));

/**
 * Who still listens after a change of user, or listens again, must not hear the next one's balances, nor may those be
 * stored for them: the answers belong to whoever was signed in when they were first asked for.
 */
function ofOneUser<T>(answers: Observable<T>): Observable<T> {
  let owner: string | undefined;
  const whileOwner = () =>
    signedInUser().pipe(
      filter((user) => {
        owner ??= user;
        return user === owner;
      }),
    );
  return whileOwner().pipe(switchMap(() => answers.pipe(concatMap((answer) => whileOwner().pipe(map(() => answer))))));
}

const isSame = (one: WireFullBalance, other: WireFullBalance) => JSON.stringify(one) === JSON.stringify(other);

function balances(keyId: string, fetch: () => Observable<WireFullBalance>): Observable<FullBalance> {
  const own = ofOneUser(defer(fetch));
  const refresh = () => own.pipe(distinctUntilChanged(isSame));
  return getDataWithCache({ keyId, dataKey: 'full_balance', refresh }).pipe(map(readFullBalance));
}
