import { catchError, defer, forkJoin, map, type Observable, of, switchMap } from 'rxjs';
import { AssetAPILib } from '../balances/AssetAPILib';
import { BALANCE_TYPE_V2, readFullBalance } from '../balances/balanceRecords';
import { ErrorGenerate } from '../common/failure';
import { NumberCommonUtils } from '../common/NumberCommonUtils';
import type { SymbolRecord } from '../quotation/symbolRecord';
import { marketOf } from '../trade/api/gridChecks';
import type { TradeAPI } from '../trade/api/TradeAPI';
import { botData } from '../trade/orderModel/botFacts';
import type { ExchangeOrder } from '../trade/orderModel/ExchangeOrder';
import type { Translate } from '../trade/serverErrors/serviceError';
import { ExchangeOrderType } from '../trade/wireOrderTypes';
import {
  checkBalanceEnoughRequest,
  checkGridBalance,
  processCheckGridBalanceResult,
  totalBalance,
} from './grid/gridBalance';
import { SimpleTrading } from './SimpleTrading';

/** Whether a bot that the service has stopped may run again. */
export interface RestoreCheck {
  result: boolean;
  /** Why it may not, or what the user has to agree to first. */
  msg?: string;
}

interface RetryParams {
  symbol: SymbolRecord;
  latestPrice: string;
  baseBalance: string;
  quoteBalance: string;
  /** In the quote coin. */
  totalBalance: string;
}

const missing = (words: string) => ErrorGenerate.generateError(-1, words);

/** The market of a bot, and what its owner has for it now. */
function queryRetryCommonParams({ base, quote }: ExchangeOrder, tradeAPI: TradeAPI): Observable<RetryParams> {
  return forkJoin([
    marketOf({ base, quote }),
    tradeAPI.queryTickerByRest(base, quote),
    // Fresh ones: what is stored, or was pushed last, may be from before the bot gave back its coins.
    AssetAPILib.fetchFullBalance().pipe(map(readFullBalance)),
  ]).pipe(
    map(([symbol, ticker, { exchangeBalances }]) => {
      if (!symbol || !ticker) throw missing('The market is unknown');
      const available = (coin: string, decimals: number) => {
        const row = exchangeBalances.find(
          ({ balanceType, currency }) => balanceType === BALANCE_TYPE_V2.TRADE && currency.toUpperCase() === coin,
        );
        return NumberCommonUtils.formatterDecimalToStr(row?.available, decimals);
      };
      const baseBalance = available(base, symbol.amount);
      const quoteBalance = available(quote, symbol.precision);
      const latestPrice = NumberCommonUtils.formatterDecimalToStr(ticker.latest);
      const total = totalBalance(baseBalance, quoteBalance, latestPrice);
      return {
        symbol,
        latestPrice,
        baseBalance,
        quoteBalance,
        totalBalance: NumberCommonUtils.formatterDecimalToStr(total, symbol.precision),
      };
    }),
  );
}

const NOT_POSSIBLE: RestoreCheck = { result: false };

/** Looks at the first kind of grid. It never fails: what can't be checked can't be restored. */
function checkGridOrderRestore(
  order: ExchangeOrder,
  tradeAPI: TradeAPI,
  $st: Translate,
  market: string | undefined = order.exchange,
): Observable<RestoreCheck> {
  if (order.orderType !== ExchangeOrderType.grid || !market) return of(NOT_POSSIBLE);
  const bot = botData(order.originOrderData);
  if (!bot.can_retry) return of(NOT_POSSIBLE);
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
      const minAmount = SimpleTrading.getMinAmount(symbol, grid.bottom);
      const msg = checkBalanceEnoughRequest({ ...grid, stopPrice: bot.loss_stop, minAmount }, $st);
      if (msg) return of({ result: false, msg });
      return checkGridBalance(grid, { symbol, market, tradeAPI }).pipe(
        map((answer): RestoreCheck => {
          const funds = { symbol, latestPrice, baseAvailable, quoteAvailable };
          const verdict = processCheckGridBalanceResult(answer, funds, $st);
          return verdict.canCreate ? { result: true, msg: verdict.balanceMsg } : { result: false, msg: verdict.error };
        }),
      );
    }),
    catchError((failure) => of({ result: false, msg: ErrorGenerate.formatterError(failure).message })),
  );
}

/** Checks before a stopped bot runs again as it was. */
export const RetryOrderUtils = { queryRetryCommonParams, checkGridOrderRestore };
