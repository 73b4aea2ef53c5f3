import type { Observable } from 'rxjs';
import { AuthType } from '@/lib/common/authHeaders';
import { hosts } from '@/lib/common/dependency';
import { tellLostOutcome } from '@/lib/common/lostOutcome';
import { Network } from '@/lib/common/Network';
import { TRADER_STATISTICS_PATHS, type WireBalancesHistory, type WireBalancesStat } from '../wireFuturesStatistics';

/** In seconds since the epoch. */
export interface StatWindow {
  beginTime: number;
  endTime: number;
}

const { FullToken: authType } = AuthType;

const call = (path: keyof typeof TRADER_STATISTICS_PATHS, query?: object) => ({
  url: hosts().balanceApiHostV2 + TRADER_STATISTICS_PATHS[path],
  data: query,
  authType,
});

/** Days begin where the phone is. */
const zone = () => ({ tz_offset: hosts().commonParam.tz_offset });

/** What the balance service tells of the account for contracts. */
export const statisticsCalls = {
  getBalancesStat: (): Observable<WireBalancesStat> => Network.get(call('today', zone())),
  getBalancesHistory: ({ beginTime, endTime }: StatWindow): Observable<WireBalancesHistory> =>
    Network.get(call('days', { ...zone(), started_ts: beginTime, ended_ts: endTime })),
  applyVirtualCoin: (): Observable<unknown> => Network.post(call('applyForPlayMoney')).pipe(tellLostOutcome()),
  checkAppliedVirtualCoin: (): Observable<{ is_applied: boolean }> => Network.get(call('hasPlayMoney')),
};
