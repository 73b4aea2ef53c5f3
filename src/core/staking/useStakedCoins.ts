import { useEffect, useMemo, useRef } from 'react';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { calculateTotals, type StakingProductGroup, type StakingProductItem } from '@/lib/earn/stakingFigures';
import { usePageFocused } from '../PageFocusManager';
import { stakingChanged } from './stakingChanges';
import { useStakingProductList } from './useStakingProductList';
import { useStakingProductListInfo } from './useStakingProductListInfo';
import { hasEarned, type StakingRewards, useStakingRewards } from './useStakingRewards';

/** The amount has the rewards in it that the user hasn't claimed. */
export interface StakedProduct extends StakingProductItem {
  unclaimed: string;
}

interface StakedCoin extends StakingProductGroup {
  data: readonly StakedProduct[];
}

/** What the user has in the products of a coin: "unknown" while nobody can tell, nothing for one that can't be staked. */
export type StakedOf = (coin: string) => StakedCoin | 'unknown' | undefined;

/** Nothing while it isn't known what its products have earned. */
function withRewards(group: StakingProductGroup, rewards: StakingRewards | undefined): StakedCoin | undefined {
  if (!rewards && group.data.some(hasEarned)) return undefined;
  const data = group.data.map((item) => {
    const unclaimed = rewards?.get(item.productId) ?? '0';
    return { ...item, unclaimed, amount: new SafeDecimal(item.amount).add(unclaimed).toString() };
  });
  return { ...group, data, ...calculateTotals(data) };
}

/**
 * For sums that count what is staked. They wait for nobody but the coins that can be. `balances` are those that the page
 * adds the stakes to: when one changes, a stake may have come back, which no service tells, and its coins would count
 * twice.
 */
export function useStakedCoins(balances: readonly { available: string }[] | undefined): StakedOf {
  const free = balances && JSON.stringify(balances.map(({ available }) => available).sort());
  const known = useRef(free);
  useEffect(() => {
    if (free === known.current) return;
    if (known.current !== undefined) stakingChanged.next();
    known.current = free;
  }, [free]);
  const groups = useStakingProductListInfo().data;
  const rewards = useStakingRewards(groups);
  const offered = useStakingProductList(usePageFocused());
  return useMemo(() => {
    const byCoin = new Map(groups?.map((group) => [group.type, withRewards(group, rewards) ?? ('unknown' as const)]));
    return (coin) => (groups ? byCoin.get(coin) : offered?.has(coin) ? 'unknown' : undefined);
  }, [groups, rewards, offered]);
}
