import { useMemo } from 'react';
import { forkJoin, map, type Observable } from 'rxjs';
import { followByReading } from '@/lib/common/follow';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { StakingApi } from '@/lib/earn/stakingCalls';
import { calculateTotals, type StakingProductGroup, type StakingProductItem } from '@/lib/earn/stakingFigures';
import { usePageFocused } from '../PageFocusManager';
import { useOwnLive } from '../useLive';
import { stakingGaps } from './stakingChanges';
import { useStakingProductList } from './useStakingProductList';
import { useStakingProductListInfo } from './useStakingProductListInfo';

/**
 * What the user has in the staking products of a coin, with rewards that they haven't claimed: "unknown" while nobody can
 * tell, nothing for a coin that can't be staked.
 */
export type StakedOf = (coin: string) => StakingProductGroup | 'unknown' | undefined;

/** By product. */
type Rewards = ReadonlyMap<number, string>;

const readRewards = (products: readonly StakingProductItem[]): Observable<Rewards> =>
  forkJoin(products.map(({ coin, productId }) => StakingApi.getUserUnclaimedProfit(coin, productId))).pipe(
    map((answers) => new Map(products.map(({ productId }, index) => [productId, answers[index]?.amount ?? '0']))),
  );

const hasEarned = ({ profit }: StakingProductItem): boolean => new SafeDecimal(profit).gt(0);

function useRewards(groups: readonly StakingProductGroup[] | undefined): Rewards | undefined {
  const earning = groups?.flatMap(({ data }) => data.filter(hasEarned)) ?? [];
  const { data } = useOwnLive(
    ['rewards of', earning.map(({ productId }) => productId)],
    earning.length > 0
      ? (reloads) => followByReading({ name: 'rewards', read: () => readRewards(earning), gaps: stakingGaps, reloads })
      : undefined,
  );
  return data;
}

/** Nothing while it isn't known what its products have earned. */
function withRewards(group: StakingProductGroup, rewards: Rewards | undefined): StakingProductGroup | undefined {
  if (!rewards && group.data.some(hasEarned)) return undefined;
  const data = group.data.map((item) => ({
    ...item,
    amount: new SafeDecimal(item.amount).add(rewards?.get(item.productId)).toString(),
  }));
  return { ...group, data, ...calculateTotals(data) };
}

/** For sums that count what is staked. They wait for nobody but the coins that can be. */
export function useStakedCoins(): StakedOf {
  const groups = useStakingProductListInfo().data;
  const rewards = useRewards(groups);
  const offered = useStakingProductList(usePageFocused());
  return useMemo(() => {
    const byCoin = new Map(groups?.map((group) => [group.type, withRewards(group, rewards) ?? ('unknown' as const)]));
    return (coin) => (groups ? byCoin.get(coin) : offered?.has(coin) ? 'unknown' : undefined);
  }, [groups, rewards, offered]);
}
