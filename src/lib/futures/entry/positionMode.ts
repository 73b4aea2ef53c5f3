import { map, type Observable, of, switchMap, tap } from 'rxjs';
import { useCustomAssets } from '../account/accountHooks';
import { readFuturesAccount, refreshAccountDetail } from '../account/futuresAccount';
import { FuturesApi } from '../api/futuresApi';
import { forOneUser } from '../FuturesUser';
import { TRADE_CHANGED_POSITION_MODE_FAILURE } from '../futuresErrors';
import { checkActiveOrder } from '../orders/orderActions';
import type { OrderPositionMode } from '../wireFutures';

/**
 * Sets whether the account has one position for each contract, or a long and a short one. Refused while there are
 * positions or open orders.
 */
export const setPositionMode = (mode: OrderPositionMode): Observable<true> =>
  readFuturesAccount().pipe(
    switchMap(({ positionMode, positionIdMap }) => {
      if (positionMode === mode) return of(undefined);
      if (positionIdMap.size > 0) throw TRADE_CHANGED_POSITION_MODE_FAILURE;
      return checkActiveOrder().pipe(
        switchMap((hasOrders) => {
          if (hasOrders) throw TRADE_CHANGED_POSITION_MODE_FAILURE;
          return FuturesApi.setPositionModeApi(mode);
        }),
        tap(refreshAccountDetail),
      );
    }),
    map(() => true as const),
    forOneUser,
  );

/** Position mode of the account, absent until it is known, and the way to change it. */
export const usePositionMode = (isActive = true) => ({
  positionMode: useCustomAssets(isActive).data?.positionMode,
  setPositionMode,
});
