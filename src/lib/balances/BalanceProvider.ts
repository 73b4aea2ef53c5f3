import { map, merge, type Observable, Subject } from 'rxjs';
import { outcomeLost } from '@/lib/common/lostOutcome';
import type { ExchangeApiKey } from '../trade/api/ExchangeApiKey';
import { AssetAPILib } from './AssetAPILib';
import {
  BALANCE_TYPE_V2,
  type BalanceRow,
  type BalanceTotals,
  type FullBalance,
  readFullBalance,
} from './balanceRecords';
import { type Holdings, readHoldings } from './holdings';
import { OwnSource } from './OwnSource';

/** The user's balances, by coin and by place, kept up to date for all screens. */
export class BalanceProvider {
  static readonly instance = new BalanceProvider();

  private readonly refreshes = new Subject<void>();
  /** Emits when the user's balances may have changed. */
  readonly changes = merge(this.refreshes, outcomeLost);
  private readonly balances = new OwnSource({
    dataKey: 'full_balance',
    ask: () => AssetAPILib.fetchFullBalance(),
    read: readFullBalance,
    changes: this.changes,
  });
  private readonly places = new OwnSource({
    dataKey: 'get_v2_balances_full',
    ask: () => AssetAPILib.getBalancesFull(),
    read: readHoldings,
    changes: this.changes,
  });

  /** Reads the balances again at once: an order or a bot has just changed them. */
  notifyRefreshBalance(): void {
    this.refreshes.next();
  }

  /** Reads the balances at once and emits after the answer, which comes only while the balances are in use. */
  refreshed(): Observable<void> {
    return this.balances.refreshed();
  }

  /** Balances: the stored ones at once, then fresh ones again and again. */
  getAllBalanceObservable(key: ExchangeApiKey): Observable<FullBalance> {
    return this.balances.follow(key);
  }

  /** Balances by place: the stored ones at once, then fresh ones again and again. */
  getHoldingsObservable(key: ExchangeApiKey): Observable<Holdings> {
    return this.places.follow(key);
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

  /** Balances outside bots. */
  getTotalAssetExcludeBot(key: ExchangeApiKey): Observable<BalanceRow[]> {
    return this.getAllBalanceObservable(key).pipe(map(({ assetExcludeBot }) => assetExcludeBot));
  }

  /** Balances: the stored ones at once, then the fresh ones, once. */
  getBalanceOnce(key: ExchangeApiKey): Observable<FullBalance> {
    return this.balances.once(key);
  }

  private rowsOf(key: ExchangeApiKey, type: BALANCE_TYPE_V2): Observable<BalanceRow[]> {
    return this.getAllBalanceObservable(key).pipe(
      map(({ exchangeBalances }) => exchangeBalances.filter(({ balanceType }) => balanceType === type)),
    );
  }
}
