import { of } from 'rxjs';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { useAnswer } from '@/lib/common/streamHooks';
import type { TradeAPI } from '@/lib/trade/api/TradeAPI';
import { isMainCoin } from './rank/fundingList';

/** Amount that the user may still invest in a coin. `remain` is absent if there is no limit, and until it is known. */
export function useQuota(api: Pick<TradeAPI, 'queryRemainInvestQuota'>, base: string, quote: string) {
  const { isLoading, data } = useAnswer<{ remain?: string }>(base, () =>
    base && !isMainCoin(base) ? api.queryRemainInvestQuota(base, quote) : of({}),
  );
  const remain = data?.remain;
  return { isLoading, remain, isUsedUp: remain !== undefined && new SafeDecimal(remain).lte(0) };
}
