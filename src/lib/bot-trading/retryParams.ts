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
export function queryRetryCommonParams({ base, quote }: ExchangeOrder, tradeAPI: TradeAPI): Observable<RetryParams> {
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
