import { forkJoin, map, type Observable } from 'rxjs';
import { AssetAPILib } from '../balances/AssetAPILib';
import { BALANCE_TYPE_V2, readFullBalance } from '../balances/balanceRecords';
import { ErrorGenerate } from '../common/failure';
import { NumberCommonUtils } from '../common/NumberCommonUtils';
import type { SymbolRecord } from '../quotation/symbolRecord';
import { marketOf } from '../trade/api/gridChecks';
import type { TradeAPI } from '../trade/api/TradeAPI';
import type { ExchangeOrder } from '../trade/orderModel/ExchangeOrder';
import { totalBalance } from './grid/totalBalance';

/** Whether a bot that the service has stopped may run again. */
export interface RestoreCheck {
  result: boolean;
  /** Reason why the bot may not run again, or what the user has to confirm first. */
  msg?: string;
}

interface RetryParams {
  symbol: SymbolRecord;
  latestPrice: string;
  baseBalance: string;
  quoteBalance: string;
  /** Value of both balances, in the quote coin. */
  totalBalance: string;
}

const missing = (words: string) => ErrorGenerate.generateError(-1, words);

/** Market of a bot, its latest price, and the user's balances in both coins. */
export function queryRetryCommonParams({ base, quote }: ExchangeOrder, tradeAPI: TradeAPI): Observable<RetryParams> {
  return forkJoin([
    marketOf({ base, quote }),
    tradeAPI.queryTickerByRest(base, quote),
    // Balances are read afresh: stored or pushed ones may be from before the bot gave back its coins.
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
