import { forkJoin, map, type Observable, of } from 'rxjs';
import { AssetAPILib } from '@/lib/balances/AssetAPILib';
import { followByReading } from '@/lib/common/follow';
import type { TradeAPI } from '@/lib/trade/api/TradeAPI';
import { DWRecordStatus, WithdrawRecordStatus } from '@/lib/trade/wireFunds';
import { ExchangeDataProvider } from '../market/ExchangeDataProvider';
import { useTradeAPI } from '../market/providerHooks';
import { type LiveData, useOwnLive } from '../useLive';

/** Coins that the exchange gave to the user. */
export interface Reward {
  currency: string;
  amount: string;
  timestamp: number;
  status: DWRecordStatus;
}

/** A list in the history of rewards, as the configuration describes it. */
export interface RewardKind {
  type: string;
  /** Whether the list also holds coins that came from other accounts of the exchange. */
  mixMoves?: boolean;
}

const GRANT_STATES: Readonly<Record<string, DWRecordStatus>> = {
  COMPLETED: DWRecordStatus.complete,
  REJECTED: DWRecordStatus.failed,
};

const readGrants = (api: TradeAPI, type: string): Observable<Reward[]> =>
  AssetAPILib.getGrants(type, api.getInnerApiKeyInfo()).pipe(
    map((grants) =>
      grants.map(({ coin, amount = '', create_time, status = '' }) => ({
        currency: coin,
        amount,
        timestamp: create_time,
        status: GRANT_STATES[status] ?? DWRecordStatus.processing,
      })),
    ),
  );

/** Tag of transfers that only count as rewards if they come from `REWARD_ACCOUNT`. */
const TAGGED = 1;
const REWARD_ACCOUNT = 117_512_461;

const readMoves = (api: TradeAPI): Observable<Reward[]> =>
  api.requestMoveRecords().pipe(
    map((moves) =>
      moves
        .filter(({ status, direction }) => status === WithdrawRecordStatus.FINISHED && direction === 'IN')
        .filter(({ tag, subAccountId }) => tag !== TAGGED || subAccountId === REWARD_ACCOUNT)
        .map(({ currency, amount, timestamp }) => ({ currency, amount, timestamp, status: DWRecordStatus.complete })),
    ),
  );

/** Rewards of one type that the user got, the newest first. */
export function useRewards({ type, mixMoves = false }: RewardKind): LiveData<readonly Reward[]> {
  const api = useTradeAPI();
  return useOwnLive(['rewards', type, mixMoves], (reloads) =>
    followByReading({
      name: 'rewards',
      read: () =>
        forkJoin([readGrants(api, type), mixMoves ? readMoves(api) : of([])]).pipe(
          map((lists) => lists.flat().sort((one, other) => other.timestamp - one.timestamp)),
        ),
      gaps: ExchangeDataProvider.accountWebSocket.getOpenObservable(),
      reloads,
    }),
  );
}
