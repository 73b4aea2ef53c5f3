import { forkJoin, map, type Observable } from 'rxjs';
import type { PairName } from '../../quotation/symbolRecord';
import type { TradeAPI } from '../../trade/api/TradeAPI';
import type { TextLookup } from '../../trade/serverErrors/serviceError';
import { CoinTransferStatus, SymbolStatus } from '../../trade/wireFunds';

/** Whether an action is possible now, with the text that says why not. */
interface CheckResult {
  result: boolean;
  message: string;
}

const FINE: CheckResult = { result: true, message: '' };
const refusal = (message: string): CheckResult => ({ result: false, message });

// The checks of this file never fail: where one has no answer, the exchange has the last word.

/** Whether the spot market of a bot is open. */
const checkSymbolStatusValid = (
  tradeAPI: Pick<TradeAPI, 'querySymbolStatus'>,
  symbol: PairName,
  $st: TextLookup,
): Observable<CheckResult> =>
  tradeAPI
    .querySymbolStatus(symbol)
    .pipe(
      map(({ status }) =>
        status === SymbolStatus.normal ? FINE : refusal($st('symbol_under_maintenance_cannot_trade')),
      ),
    );

/**
 * Whether coins can move between the spot market and the futures market. `closed` is the text for a pair that is under
 * maintenance.
 */
export const checkCoinsTransferInfo = (
  tradeAPI: Pick<TradeAPI, 'queryCoinTransferInfo'>,
  { base, quote }: PairName,
  $st: TextLookup,
  closed = $st('symbol_under_maintenance_cannot_trade'),
): Observable<CheckResult> =>
  tradeAPI.queryCoinTransferInfo().pipe(
    map(({ spotCoins, futureCoins }) => {
      if (spotCoins.some((pair) => pair.base === base && pair.quote === quote)) {
        return refusal(closed);
      }
      const isClosed = futureCoins.some(
        ({ coin, futureUsdtStatus }) => coin === quote && futureUsdtStatus === CoinTransferStatus.disabled,
      );
      return isClosed ? refusal($st('fsa_transfer_status_disabled_error')) : FINE;
    }),
  );

/** Whether a bot can be opened on a market now. */
export const verifyOrder = (
  tradeAPI: Pick<TradeAPI, 'querySymbolStatus' | 'queryCoinTransferInfo'>,
  symbol: PairName,
  $st: TextLookup,
): Observable<CheckResult> =>
  forkJoin([checkSymbolStatusValid(tradeAPI, symbol, $st), checkCoinsTransferInfo(tradeAPI, symbol, $st)]).pipe(
    map((checks) => checks.find(({ result }) => !result) ?? FINE),
  );
