/*
 * Decides whether a stopped TWAP bot may start again. The order's own data can rule it out at
 * once; otherwise the symbol and balances are fetched first, then the market's limits, and
 * `TWAPTradeUtils.checkLocalError` judges the whole order against them. Its text becomes `msg`.
 */
import { map, type Observable, of, switchMap } from 'rxjs';
import type { TradeAPI } from '../../trade/api/TradeAPI';
import { botData } from '../../trade/orderModel/botFacts';
import type { OrderOf } from '../../trade/orderModel/ExchangeOrder';
import { numberOf } from '../../trade/orderModel/readWire';
import type { TextLookup } from '../../trade/serverErrors/serviceError';
import { ExchangeID } from '../../trade/wireExchangeIds';
import { queryRetryCommonParams, type RestoreCheck } from '../retryParams';
import { TWAPTradeUtils } from './TWAPTradeUtils';

/** Whether a TWAP order can run again as it was, after the service has stopped it. */
export function checkTWAPOrderRestore(
  order: OrderOf<'twap'>,
  tradeAPI: TradeAPI,
  $st: TextLookup,
  market: string = order.exchange ?? ExchangeID.VURUDUZ2,
): Observable<RestoreCheck> {
  const bot = botData(order.originOrderData);
  // Ends before any request, and without a `msg` to show.
  if (!bot.can_retry) return of({ result: false });
  return queryRetryCommonParams(order, tradeAPI).pipe(
    switchMap(({ symbol, baseBalance, quoteBalance }) =>
      tradeAPI.queryAipLimit(symbol, market).pipe(
        map((limits) => {
          // A buy is measured in the quote coin, a sale in the base coin, so these four values
          // must change together.
          const ofSide =
            bot.side === 'buy'
              ? { min: limits?.cost?.min, available: quoteBalance, precision: symbol.precision, coin: symbol.quote }
              : {
                  min: limits?.amount?.min,
                  available: baseBalance,
                  precision: symbol.amount,
                  coin: symbol.baseDisplay,
                };
          const pieces = { times: numberOf(bot.total_times), totalVolume: bot.total_volume, ...ofSide };
          // A missing side counts as a sale, just as it took the base coin's figures above.
          const msg = TWAPTradeUtils.checkLocalError({ side: bot.side ?? 'sell', ...pieces }, $st);
          return msg ? { result: false, msg } : { result: true };
        }),
      ),
    ),
  );
}
