import { type Observable, switchMap, tap } from 'rxjs';
import { readFuturesAccount } from '../account/futuresAccount';
import { FuturesApi } from '../api/futuresApi';
import { forOneUser } from '../FuturesUser';
import { cloneError, TRADE_CHANGED_MARGIN_TYPE_FAILURE } from '../futuresErrors';
import { checkActiveOrder } from '../orders/orderActions';
import type { FutureMarginType } from '../wireFutures';
import { refreshSymbolTradeInfo } from './symbolTradeInfo';

/**
 * Sets whether the positions of a contract share the account's margin or have their own. Refused while the contract has
 * positions or open orders.
 */
export function changeMarginType(
  symbol: string,
  marginType: FutureMarginType,
  symbolName: string,
): Observable<unknown> {
  const refusal = cloneError(TRADE_CHANGED_MARGIN_TYPE_FAILURE, { symbolName });
  return readFuturesAccount().pipe(
    switchMap(({ positionMap }) => {
      if (positionMap.get(symbol)?.length) throw refusal;
      return checkActiveOrder(symbol);
    }),
    switchMap((hasOrders) => {
      if (hasOrders) throw refusal;
      return FuturesApi.updateMarginType(symbol, marginType);
    }),
    tap(() => refreshSymbolTradeInfo({ symbol, marginType })),
    forOneUser,
  );
}
