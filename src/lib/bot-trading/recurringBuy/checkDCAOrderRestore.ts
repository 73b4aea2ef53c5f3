/*
 * Settles whether a stopped order may restart by narrowing it down in steps: the flag in its own
 * record, then the market and balances, then the limits on a buy, and last a local check of the
 * sums. Each step uses what the one before it found.
 */
import { map, type Observable, of, switchMap } from 'rxjs';
import type { TradeAPI } from '../../trade/api/TradeAPI';
import { botData } from '../../trade/orderModel/botFacts';
import type { OrderOf } from '../../trade/orderModel/ExchangeOrder';
import { numberOf } from '../../trade/orderModel/readWire';
import type { TextLookup } from '../../trade/serverErrors/serviceError';
import { ExchangeID } from '../../trade/wireExchangeIds';
import { queryRetryCommonParams, type RestoreCheck } from '../retryParams';
import { DCATradeUtils } from './DCATradeUtils';

/** Whether a recurring buy of the first generation can run again as it was, after the service has stopped it. */
export function checkDCAOrderRestore(
  order: OrderOf<'aip'>,
  tradeAPI: TradeAPI,
  $st: TextLookup,
  market: string = order.exchange ?? ExchangeID.VURUDUZ2,
): Observable<RestoreCheck> {
  const { can_retry, per_volume: perVolume, interval } = botData(order.originOrderData);
  // Ends here without a request and without a `msg`, so the caller has no reason to show.
  if (!can_retry) return of({ result: false });
  return queryRetryCommonParams(order, tradeAPI).pipe(
    switchMap(({ symbol, quoteBalance: balance }) =>
      tradeAPI.queryAipLimit(symbol, market).pipe(
        map((limits) => {
          const { precision } = symbol;
          // When the service names no limit, `minCost` is undefined and the check runs without
          // one.
          const buys = { perVolume, interval: numberOf(interval), minCost: limits?.cost?.min, balance, precision };
          const msg = DCATradeUtils.checkCreateOrder(buys, $st);
          // `checkCreateOrder` returns a text only when it objects.
          return msg ? { result: false, msg } : { result: true };
        }),
      ),
    ),
  );
}
