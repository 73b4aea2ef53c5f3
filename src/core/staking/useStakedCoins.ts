import { useMemo } from 'react';
import type { StakingProductGroup } from '@/lib/earn/stakingFigures';
import { usePageFocused } from '../PageFocusManager';
import { useStakingProductList } from './useStakingProductList';
import { useStakingProductListInfo } from './useStakingProductListInfo';

/** What the user has staked of a coin: "unknown" while nobody can tell, nothing for a coin that can't be staked. */
export type StakedOf = (coin: string) => StakingProductGroup | 'unknown' | undefined;

/** For sums that count what is staked. They wait for nobody but the coins that can be. */
export function useStakedCoins(): StakedOf {
  const groups = useStakingProductListInfo().data;
  const offered = useStakingProductList(usePageFocused());
  return useMemo(
    () => (coin) => (groups ? groups.find(({ type }) => type === coin) : offered?.has(coin) ? 'unknown' : undefined),
    [groups, offered],
  );
}
