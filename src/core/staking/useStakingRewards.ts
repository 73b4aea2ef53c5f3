import { combineLatest, map, type Observable } from 'rxjs';
import { followByReading, type Live } from '@/lib/common/follow';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { StakingApi } from '@/lib/earn/stakingCalls';
import type { StakingProductGroup, StakingProductItem } from '@/lib/earn/stakingFigures';
import { useOwnLive } from '../useLive';
import { stakingGaps } from './stakingChanges';

/** By product. Those that can't be read count as none until they can. */
export type StakingRewards = ReadonlyMap<number, string>;

/** Nothing is told before each of them has answered or failed. */
const followRewards = (
  products: readonly StakingProductItem[],
  reloads: Observable<void>,
): Observable<Live<StakingRewards>> =>
  combineLatest(
    products.map(({ coin, productId }) => {
      const read = () => StakingApi.getUserUnclaimedProfit(coin, productId);
      return followByReading({ name: 'rewards', read, gaps: stakingGaps, reloads }).pipe(
        map(({ data }) => [productId, data?.amount ?? '0'] as const),
      );
    }),
  ).pipe(map((answers) => ({ data: new Map(answers), isReloading: false })));

export const hasEarned = ({ profit }: StakingProductItem): boolean => new SafeDecimal(profit).gt(0);

/** What the user has earned and not claimed. It stays when a stake is taken out, until its owner claims it. */
export function useStakingRewards(groups: readonly StakingProductGroup[] | undefined): StakingRewards | undefined {
  const earning = groups?.flatMap(({ data }) => data.filter(hasEarned)) ?? [];
  const { data } = useOwnLive(
    ['rewards of', earning.map(({ productId }) => productId)],
    earning.length > 0 ? (reloads) => followRewards(earning, reloads) : undefined,
  );
  return data;
}
