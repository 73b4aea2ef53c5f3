import { map, type Observable, of, switchMap, tap } from 'rxjs';
import { useCustomAssets } from '../account/accountHooks';
import { readFuturesAccount, refreshAccountDetail } from '../account/futuresAccount';
import { FuturesApi } from '../api/futuresApi';
import { forOneUser } from '../FuturesUser';
import { TRADE_CHANGED_POSITION_MODE_FAILURE } from '../futuresErrors';
import { checkActiveOrder } from '../orders/orderActions';
import type { OrderPositionMode } from '../wireFutures';

/** Lets the account have one position for each contract, or two. There may be none, nor open orders. */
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

/** Absent until it is known. */
export const usePositionMode = (isActive = true) => ({
  positionMode: useCustomAssets(isActive).data?.positionMode,
  setPositionMode,
});
