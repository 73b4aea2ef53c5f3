/*
 * Decides whether a stopped grid can run again, going from cheap checks to costly ones. The
 * order's own record is judged first, then fresh balances and price are loaded for a local check,
 * and only a grid that passes it is put to the balance service. Failures while loading or asking
 * become a negative verdict with a message.
 */
import { catchError, defer, map, type Observable, of, switchMap } from 'rxjs';
import { ErrorGenerate } from '../common/failure';
import type { TradeAPI } from '../trade/api/TradeAPI';
import { botData } from '../trade/orderModel/botFacts';
import type { ExchangeOrder } from '../trade/orderModel/ExchangeOrder';
import type { TextLookup } from '../trade/serverErrors/serviceError';
import { ExchangeOrderType } from '../trade/wireOrderTypes';
import { checkBalanceEnoughRequest, checkGridBalance, processCheckGridBalanceResult } from './grid/gridBalance';
import { queryRetryCommonParams, type RestoreCheck } from './retryParams';
import { SimpleTrading } from './SimpleTrading';

const NOT_POSSIBLE: RestoreCheck = { result: false };

/**
 * Checks whether a stopped grid of the first type can run again. It never fails: a grid that can't be checked can't be
 * restored.
 */
function checkGridOrderRestore(
  order: ExchangeOrder,
  tradeAPI: TradeAPI,
  $st: TextLookup,
  market: string | undefined = order.exchange,
): Observable<RestoreCheck> {
  if (order.orderType !== ExchangeOrderType.grid || !market) return of(NOT_POSSIBLE);
  const bot = botData(order.originOrderData);
  if (!bot.can_retry) return of(NOT_POSSIBLE);
  // `defer` starts the loading on subscription, so each subscriber gets fresh figures, and an
  // error thrown while starting it also reaches `catchError`.
  return defer(() => queryRetryCommonParams(order, tradeAPI)).pipe(
    switchMap(({ symbol, latestPrice, baseBalance: baseAvailable, quoteBalance: quoteAvailable }) => {
      const grid = {
        top: bot.top,
        bottom: bot.bottom,
        count: bot.row,
        perVolume: bot.per_volume,
        baseAvailable,
        quoteAvailable,
      };
      // The bottom price gives the strictest minimum: an order value of at least 5 needs 0.05
      // coins at 100 but only 0.025 at 200.
      const least = { minAmount: SimpleTrading.getMinAmount(symbol, grid.bottom), coin: symbol.baseDisplay };
      const msg = checkBalanceEnoughRequest({ ...grid, ...least, stopPrice: bot.loss_stop }, $st);
      if (msg) return of({ result: false, msg });
      return checkGridBalance(grid, { symbol, market, tradeAPI }).pipe(
        map((answer): RestoreCheck => {
          const funds = { symbol, latestPrice, baseAvailable, quoteAvailable };
          const verdict = processCheckGridBalanceResult(answer, funds, $st);
          // A positive result can carry a `msg` too, about coins that are still needed, so callers
          // must decide by `result` and not by the presence of a text.
          return verdict.canCreate ? { result: true, msg: verdict.balanceMsg } : { result: false, msg: verdict.error };
        }),
      );
    }),
    catchError((failure) => of({ result: false, msg: ErrorGenerate.formatterError(failure).message })),
  );
}

/** Checks before a stopped bot runs again as it was. */
export const RetryOrderUtils = { queryRetryCommonParams, checkGridOrderRestore };
