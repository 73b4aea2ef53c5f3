import { forkJoin, map, merge, type Observable } from 'rxjs';
import { stakingChanged, stakingNews } from '@/core/staking/stakingChanges';
import { useOwnLive } from '@/core/useLive';
import { followByReading } from '@/lib/common/follow';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { StakingApi } from '@/lib/earn/stakingCalls';
import { type ActiveStakeRecord, readProduct } from '@/lib/earn/stakingFigures';
import type { Product } from '../routes';

/** Reads one part of the page, which loads or fails by itself. After a change, the user sees that it is read again. */
const useStaking = <T>(name: string, productId: number, read: () => Observable<T>, isWanted = true) =>
  useOwnLive(
    [name, productId],
    isWanted
      ? (reloads) => followByReading({ name, read, gaps: stakingNews, reloads: merge(reloads, stakingChanged) })
      : undefined,
  );

/** A product with what the user has in it, and whether there is room for more. */
export const useStakingProduct = ({ productId }: Product) =>
  useStaking('staking product', productId, () =>
    forkJoin([StakingApi.getProductDetail(productId), StakingApi.getStakingBalanceV2(productId)]).pipe(
      map(([terms, { rows }]) => ({
        canStake: new SafeDecimal(terms.max_amount).gt(0),
        item: readProduct(
          terms,
          rows.find(({ product_id }) => product_id === productId),
        ),
      })),
    ),
  );

export const useActiveStaking = ({ productId }: Product, isWanted?: boolean) =>
  useStaking<ActiveStakeRecord[]>('active stakes', productId, () => StakingApi.getActiveStaking(productId), isWanted);

/** Stakes that have been redeemed and haven't arrived yet. */
export const useUnderRedeem = ({ productId }: Product) =>
  useStaking('stakes under way', productId, () => StakingApi.getUnderRedeem(productId));

/** Rewards that the user hasn't claimed yet. */
export const useUnclaimedProfit = ({ productId, coin }: Product) =>
  useStaking('unclaimed rewards', productId, () => StakingApi.getUserUnclaimedProfit(coin, productId));

/** Rewards that the current day will bring. */
export const usePredictedProfit = ({ productId }: Product) =>
  useStaking('predicted rewards', productId, () => StakingApi.getUserStakingPredictedProfit(productId));
