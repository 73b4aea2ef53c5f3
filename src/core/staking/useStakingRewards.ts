import { combineLatest, map, type Observable, tap } from 'rxjs';
import { followByReading, type Live } from '@/lib/common/follow';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { StakingApi } from '@/lib/earn/stakingCalls';
import type { StakingProductGroup, StakingProductItem } from '@/lib/earn/stakingFigures';
import { signedInUserId } from '../account/signedInUser';
import { useOwnLive } from '../useLive';
import { stakingGaps } from './stakingChanges';

/** By product. Those that have never been read count as none until they can be. */
export type StakingRewards = ReadonlyMap<number, string>;

/** Rewards as last read, by user and product: they still count where a page can't read them. */
const lastRead = new Map<string, string>();
const nameOf = (productId: number) => `${signedInUserId()}/${productId}`;

/** After a claim: those rewards lie in the balance now, and would count twice until they are read again. */
export const forgetRewards = (productId: number): void => void lastRead.delete(nameOf(productId));

/** Nothing is told before each of them has answered or failed. */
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

/** What the user has earned and not claimed. It stays when a stake is taken out, until its owner claims it. */
export function useStakingRewards(groups: readonly StakingProductGroup[] | undefined): StakingRewards | undefined {
  const earning = groups?.flatMap(({ data }) => data.filter(hasEarned)) ?? [];
  const { data } = useOwnLive(
    ['rewards of', earning.map(({ productId }) => productId)],
    earning.length > 0 ? (reloads) => followRewards(earning, reloads) : undefined,
  );
  return data;
}
