import type { Observable } from 'rxjs';
import { getTradeDependencyInstance } from '../common/dependency';
import { ObservableUtils } from '../common/ObservableUtils';
import type { WireBalanceStat, WireFullBalance } from './wire';

const read = <T>(path: string): Observable<T> =>
  ObservableUtils.getV2(
    getTradeDependencyInstance().getRunTimeHost().balanceApiHost + path,
    undefined,
    undefined,
    true,
  );

/** The signed-in user's balances, as the balance service tells them. */
export const AssetAPILib = {
  fetchFullBalance: () => read<WireFullBalance>('/full_balance/'),
  getBalancesStat: () => read<WireBalanceStat>('/balance_stat/'),
};
