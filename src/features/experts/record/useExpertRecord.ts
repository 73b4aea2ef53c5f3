import { type LiveData, useLive } from '@/core/useLive';
import { followByReading } from '@/lib/common/follow';
import { getDataWithCache } from '@/lib/common/localStorage';
import { expertCalls } from '@/lib/trade/api/expertCalls';
import type { WireExpertBalance, WireExpertRecord } from '@/lib/trade/wireExperts';

/** Record of an expert's bots. The last known record shows at once. */
export const useExpertGameData = (userId: string, isWanted: boolean): LiveData<WireExpertRecord> => {
  const refresh = () => expertCalls.queryExpertRecord(userId);
  const read = () => getDataWithCache({ dataKey: `expert_record_${userId}`, refresh });
  return useLive(
    ['record', userId],
    isWanted ? (reloads) => followByReading({ name: 'expert record', read, reloads }) : undefined,
  );
};

/** Record of an expert's bots day by day. The last known record shows at once. */
export const useExpertBalanceChange = (userId: string, isWanted: boolean): LiveData<readonly WireExpertBalance[]> => {
  const refresh = () => expertCalls.queryExpertBalances(userId);
  const read = () => getDataWithCache({ dataKey: `expert_balances_${userId}`, refresh });
  return useLive(
    ['balances', userId],
    isWanted ? (reloads) => followByReading({ name: 'expert balances', read, reloads }) : undefined,
  );
};
