import { useEffect } from 'react';
import { BehaviorSubject, type Subscription } from 'rxjs';
import { useSubject } from '@/lib/common/streamHooks';
import { StakingApi } from '@/lib/earn/stakingCalls';
import { type BestStakingProductMap, bestProducts } from '@/lib/earn/stakingFigures';
import type { WireStakingProduct } from '@/lib/earn/wireStaking';
import { requestWithCache } from '../config/requestWithCache';
import { useAppEnvVersion } from '../host/HostConfigInitManager';

const STORAGE_KEY = 'Global-staking-products';
const FRESH_FOR = 300_000;

const best = new BehaviorSubject<BestStakingProductMap | undefined>(undefined);
let freshSince = Number.NEGATIVE_INFINITY;
let request: Subscription | undefined;

const show = (products: WireStakingProduct[]) =>
  best.next(Array.isArray(products) ? bestProducts(products) : undefined);

/** Reads the list for all screens together, unless the last answer is less than five minutes old. */
function refresh(): void {
  const start = Date.now();
  // The difference counts in both directions: after a clock was set back, the list would otherwise look fresh.
  if (Math.abs(start - freshSince) < FRESH_FOR || (request && !request.closed)) return;
  request = requestWithCache(STORAGE_KEY, show, StakingApi.getGlobalProductList()).subscribe({
    next(products) {
      freshSince = start;
      show(products);
    },
    // The next screen asks for the list again.
    error: () => {},
  });
}

/** The best staking rewards of each coin, for visitors too. Nothing until they are known. */
export function useStakingProductList(isActive: boolean): BestStakingProductMap | undefined {
  const { isV2 } = useAppEnvVersion();
  const isWanted = isActive && isV2;
  useEffect(() => {
    if (isWanted) refresh();
  }, [isWanted]);
  const products = useSubject(best);
  return isV2 ? products : undefined;
}
