import { forkJoin, map } from 'rxjs';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { StakingApi } from '@/lib/earn/stakingCalls';
import type { WireStakingProductDetail } from '@/lib/earn/wireStaking';

/** Current terms of a product. `max_amount` is no more than what the product and the user have left. */
export const readTerms = (productId: number) =>
  forkJoin([StakingApi.getProductDetail(productId), StakingApi.getUserQuota()]).pipe(
    map(([terms, quotas]): WireStakingProductDetail => {
      const quota = quotas.find(({ product_id }) => product_id === productId);
      const left = quota ? [quota.product_quota_available, quota.user_quota_available] : [];
      return { ...terms, max_amount: SafeDecimal.min(terms.max_amount, ...left).toString() };
    }),
  );

const PROMISED = ['apr', 'extra_apr', 'min_penalty'] as const;

const startOf = ({ profit_info }: WireStakingProductDetail): number | undefined => profit_info?.profit_effective_time;

/**
 * Whether the terms that the user has read no longer hold: a rate or fee has changed, or the rewards were to begin at a
 * time that has passed.
 */
export function haveTermsMoved(shown: WireStakingProductDetail, current: WireStakingProductDetail, now: number) {
  const start = startOf(shown);
  const isLate = start !== undefined && start <= now && start !== startOf(current);
  return isLate || PROMISED.some((field) => !new SafeDecimal(shown[field]).eq(current[field]));
}
