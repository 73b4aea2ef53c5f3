import { forkJoin, map } from 'rxjs';
import { followByReading } from '@/lib/common/follow';
import { StakingApi } from '@/lib/earn/stakingCalls';
import { groupProducts, type StakingProductGroup } from '@/lib/earn/stakingFigures';
import { useAppEnvVersion } from '../host/HostConfigInitManager';
import { type LiveData, useOwnLive } from '../useLive';
import { stakingGaps } from './stakingChanges';

const read = () =>
  forkJoin([StakingApi.getProductList(), StakingApi.getStakingBalanceV2()]).pipe(
    map(([products, balance]) => groupProducts(products, balance)),
  );

/** Coins that can be staked, with the user's stakes. Never known in the first edition, which has no staking. */
export function useStakingProductListInfo(): LiveData<StakingProductGroup[]> {
  const { isV2 } = useAppEnvVersion();
  return useOwnLive(
    'staking products',
    isV2 ? (reloads) => followByReading({ name: 'staking products', read, gaps: stakingGaps, reloads }) : undefined,
  );
}
