import { map, type Observable } from 'rxjs';
import { random32String } from '@/lib/common/crypto';
import { hosts } from '@/lib/common/dependency';
import { ObservableUtils } from '@/lib/common/ObservableUtils';
import type {
  WireDepositCoin,
  WireDepositPosition,
  WireDepositRecord,
  WireInterest,
  WireInterestSum,
} from '../wireDeposits';
import { DEPOSIT_PATHS } from '../wirePaths';
import { withSpotToken } from './calls';

const at = (path: keyof typeof DEPOSIT_PATHS): string => hosts().FM_HOST + DEPOSIT_PATHS[path];
const read = <T>(path: keyof typeof DEPOSIT_PATHS, query?: object): Observable<T> =>
  withSpotToken.get<T>(at(path), query);

const readCoin = (wire: WireDepositCoin) => ({
  coin: wire.coin,
  canInvest: wire.can_invest,
  canRedeem: wire.can_redeem,
  dailyInterest: wire.daily_interest,
  InvestQuota: wire.invest_quota,
  leftInvestQuota: wire.left_invest_quota,
  minInvest: wire.min_invest,
  redeemQuota: wire.redeem_quota,
  leftRedeemQuota: wire.left_redeem_quota,
  minRedeem: wire.min_redeem,
});
export type DepositCoin = ReturnType<typeof readCoin>;

const readRecord = (wire: WireDepositRecord) => ({
  clientDepositId: wire.client_deposit_id,
  coin: wire.coin,
  amount: wire.amount,
  fee: wire.fee,
  depositType: wire.deposit_type,
  status: wire.status,
  reason: wire.reason,
  createTime: wire.create_time,
  confirmTime: wire.confirm_time,
});
export type DepositRecord = ReturnType<typeof readRecord>;

interface Sum {
  coin: string;
  amount: string;
  /** Id of the operation: two requests with one id are carried out once. Absent for a new id. */
  id?: string;
}
type Operation = 'invest' | 'redeem' | 'collect';

/** Starts an operation and answers the id by which it can be followed. */
function start(path: Operation, { coin, amount, id = random32String() }: Sum): Observable<string> {
  const body = { client_deposit_id: id, coin, amount };
  return ObservableUtils.postWithAccessAndSpotAuth(at(path), undefined, body).pipe(map(() => id));
}

/** Outcome of an operation. The fund refuses an id that it never received. */
const ask = (path: Operation, id: string): Observable<DepositRecord> =>
  read<WireDepositRecord>(path, { client_deposit_id: id }).pipe(map(readRecord));

interface RecordQuery {
  /** One coin or several; absent for all coins. */
  coin?: string | readonly string[];
  [filter: string]: unknown;
}
const listQuery = ({ coin, ...query }: RecordQuery) => ({ ...query, coin: coin && String(coin) });

/** Coins that the user lends out for daily interest. */
export const coinDeposits = {
  queryFMCoins: (coin?: string): Observable<DepositCoin[]> =>
    read<{ coins?: WireDepositCoin[] } | undefined>('coins', { coin }).pipe(
      map((answer) => (answer?.coins ?? []).map(readCoin)),
    ),
  queryFMPositions: () => read<WireDepositPosition[] | undefined>('positions').pipe(map((list = []) => list)),
  queryFMInterestAggregate: () => read<WireInterestSum[] | undefined>('interestSums').pipe(map((list = []) => list)),

  investFMCoin: (sum: Sum) => start('invest', sum),
  redeemFMCoin: (sum: Sum) => start('redeem', sum),
  /** Collects interest that has been earned and not paid out yet. */
  collectFMInterest: (sum: Sum) => start('collect', sum),
  queryFMCoinInvest: (id: string) => ask('invest', id),
  queryFMCoinRedeem: (id: string) => ask('redeem', id),
  queryFMInterestCollect: (id: string) => ask('collect', id),

  queryFMTransactions: (query: RecordQuery = {}): Observable<DepositRecord[]> =>
    read<{ records?: WireDepositRecord[] } | undefined>('records', listQuery(query)).pipe(
      map((answer) => (answer?.records ?? []).map(readRecord)),
    ),
  queryFMInterestRecord: (query: RecordQuery = {}): Observable<WireInterest[]> =>
    read<{ interests?: WireInterest[] } | undefined>('interests', listQuery(query)).pipe(
      map((answer) => answer?.interests ?? []),
    ),
};
