import type { Observable } from 'rxjs';
import { AuthType } from '@/lib/common/authHeaders';
import { hosts } from '@/lib/common/dependency';
import { tellLostOutcome } from '@/lib/common/lostOutcome';
import { Network } from '@/lib/common/Network';
import { TRADER_STATISTICS_PATHS, type WireBalancesHistory, type WireBalancesStat } from '../wireFuturesStatistics';

/** Time span in seconds since the epoch. */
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

/** Time zone of the phone: it decides when a day begins. */
const zone = () => ({ tz_offset: hosts().commonParam.tz_offset });

/** Calls of the balance service about the account for contracts. */
export const statisticsCalls = {
  getBalancesStat: (): Observable<WireBalancesStat> => Network.get(call('today', zone())),
  getBalancesHistory: ({ beginTime, endTime }: StatWindow): Observable<WireBalancesHistory> =>
    Network.get(call('days', { ...zone(), started_ts: beginTime, ended_ts: endTime })),
  applyVirtualCoin: (): Observable<unknown> => Network.post(call('applyForPlayMoney')).pipe(tellLostOutcome()),
  checkAppliedVirtualCoin: (): Observable<{ is_applied: boolean }> => Network.get(call('hasPlayMoney')),
};
