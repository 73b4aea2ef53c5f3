import { useEffect, useMemo, useRef } from 'react';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { calculateTotals, type StakingProductGroup, type StakingProductItem } from '@/lib/earn/stakingFigures';
import { usePageFocused } from '../PageFocusManager';
import { balanceChanged } from './stakingChanges';
import { useStakingProductList } from './useStakingProductList';
import { useStakingProductListInfo } from './useStakingProductListInfo';
import { hasEarned, type StakingRewards, useStakingRewards } from './useStakingRewards';

/** A staked amount, which includes the rewards that the user hasn't claimed. */
export interface StakedProduct extends StakingProductItem {
  unclaimed: string;
}

interface StakedCoin extends StakingProductGroup {
  data: readonly StakedProduct[];
}

/**
 * Answers the user's stakes in a coin: "unknown" while they aren't known, nothing unless the coin is known to allow
 * staking.
 */
export type StakedOf = (coin: string) => StakedCoin | 'unknown' | undefined;

/** Adds unclaimed rewards to a coin's stakes. Nothing while the user has earned rewards that aren't known yet. */
function withRewards(group: StakingProductGroup, rewards: StakingRewards | undefined): StakedCoin | undefined {
  if (!rewards && group.data.some(hasEarned)) return undefined;
  const data = group.data.map((item) => {
    const unclaimed = rewards?.get(item.productId) ?? '0';
    return { ...item, unclaimed, amount: new SafeDecimal(item.amount).add(unclaimed).toString() };
  });
  return { ...group, data, ...calculateTotals(data) };
}

/**
 * The user's stakes, for totals that include them. A total only waits for them if the coin can be staked. `balances`
 * are those that the page adds the stakes to. When one of them changes, the stakes are read again: coins may have come
 * back from a stake, which no service tells, and would count twice.
 */
export function useStakedCoins(balances: readonly { available: string }[] | undefined): StakedOf {
  const free = balances && JSON.stringify(balances.map(({ available }) => available).sort());
  const known = useRef(free);
  useEffect(() => {
    if (free === known.current) return;
    if (known.current !== undefined) balanceChanged.next();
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
