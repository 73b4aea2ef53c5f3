import { map, type Observable } from 'rxjs';
import { VerifyCodeType } from '../account/verifyVocabulary';
import { hosts } from '../common/dependency';
import { payload } from '../common/envelope';
import { expecting, mapOf, recordOf, text } from '../common/readers';
import { SafeDecimal } from '../common/SafeDecimal';
import { acquireKeyResolver } from '../common/Signer';
import { signed } from '../trade/api/calls';
import type { ExchangeApiKey } from '../trade/api/ExchangeApiKey';
import { readTransactions } from '../trade/api/walletCalls';
import type { DWRecord } from '../trade/walletRecords';
import { BROKER_PATHS } from '../trade/wirePaths';
import { type BalanceRow, readFullBalance } from './balanceRecords';
import type { WireBalanceGroup } from './wire';

const readAmounts = expecting(mapOf(recordOf({ total: text, frozen: text }, 'total', 'frozen')));

/** Name that the service gives to coins it doesn't know. */
const NO_COIN = 'Cointype_NA';

const call = (path: string, body: object): Observable<unknown> =>
  acquireKeyResolver()
    .requestSigner.getSignRequest('POST', path, JSON.stringify(body))
    .pipe(map((answer) => payload(answer, path)));

const spotRows = (trade: WireBalanceGroup): BalanceRow[] => readFullBalance({ trade }).exchangeBalances;

/** Calls to the first wallet service, and to the spot account alone. New withdrawals go through the current service. */
export const brokerCalls = ({ market: exchange }: ExchangeApiKey) => ({
  fetchDepositWithdrawHistory: (coin: string, type: DWRecord['type'], start_time = 0): Observable<DWRecord[]> =>
    call(BROKER_PATHS.records, { exchange, coin, type, start_time }).pipe(map(readTransactions)),

  /** Sends the user a code for a withdrawal: by call, or in the way in which the user usually gets codes. */
  fetchVerifyCode: (type: VerifyCodeType): Observable<true> =>
    call(`${BROKER_PATHS.verifyCode}${type === VerifyCodeType.voice ? '?type=voice' : ''}`, { exchange }).pipe(
      map(() => true),
    ),

  fetchMergeBalance: (): Observable<BalanceRow[]> =>
    call(BROKER_PATHS.balance, { exchange }).pipe(
      map((answer) => {
        const coins = Object.entries(readAmounts(answer)).filter(([coin]) => coin !== NO_COIN);
        const currencies = coins.map(([coin, { total, frozen }]) => [
          coin,
          { free: new SafeDecimal(total).sub(frozen).toString(), used: frozen, total },
        ]);
        return spotRows({ currencies: Object.fromEntries(currencies) });
      }),
    ),

  fetchZorvikSpotBalance: () =>
    signed<WireBalanceGroup>('GET', `${hosts().zorvikSpotApiHost}/balance/`).pipe(
      map((trade) => ({ trade: spotRows(trade), swap: [], fund: [], debt: [] })),
    ),
});
