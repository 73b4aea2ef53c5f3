import { combineLatest, map, type Observable, tap } from 'rxjs';
import { followByReading, type Live } from '@/lib/common/follow';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { StakingApi } from '@/lib/earn/stakingCalls';
import type { StakingProductGroup, StakingProductItem } from '@/lib/earn/stakingFigures';
import { signedInUserId } from '../account/signedInUser';
import { useOwnLive } from '../useLive';
import { stakingGaps } from './stakingChanges';

/** Unclaimed rewards, by product. Rewards that could never be read count as 0 until they can be. */
export type StakingRewards = ReadonlyMap<number, string>;

/** Rewards as last read, by user and product. They still count while a page can't read them again. */
const lastRead = new Map<string, string>();
const nameOf = (productId: number) => `${signedInUserId()}/${productId}`;

/**
 * Forgets the rewards of a product after a claim: they are in the balance now, and would count twice until they are
 * read again.
 */
export const forgetRewards = (productId: number): void => void lastRead.delete(nameOf(productId));

/** Follows the rewards of some products. There is no answer until each request has succeeded or failed. */
const followRewards = (
  products: readonly StakingProductItem[],
  reloads: Observable<void>,
): Observable<Live<StakingRewards>> =>
  combineLatest(
    products.map(({ coin, productId }) => {
      const name = nameOf(productId);
      const read = () => StakingApi.getUserUnclaimedProfit(coin, productId);
      return followByReading({ name: 'rewards', read, gaps: stakingGaps, reloads }).pipe(
        tap(({ data }) => data && lastRead.set(name, data.amount ?? '0')),
        map(() => [productId, lastRead.get(name) ?? '0'] as const),
      );
    }),
  ).pipe(map((answers) => ({ data: new Map(answers), isReloading: false })));

export const hasEarned = ({ profit }: StakingProductItem): boolean => new SafeDecimal(profit).gt(0);

/**
 * Rewards that the user has earned and not claimed. They stay after the stake is taken out, until the user claims them.
 */
export function useStakingRewards(groups: readonly StakingProductGroup[] | undefined): StakingRewards | undefined {
  const earning = groups?.flatMap(({ data }) => data.filter(hasEarned)) ?? [];
  const { data } = useOwnLive(
    ['rewards of', earning.map(({ productId }) => productId)],
    earning.length > 0 ? (reloads) => followRewards(earning, reloads) : undefined,
  );
  return data;
}
