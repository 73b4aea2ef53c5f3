import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import type { StakingProductItem } from '@/lib/earn/stakingFigures';

/** What a page needs to find a product, and to be named. */
export type Product = Pick<StakingProductItem, 'productId' | 'coin' | 'period'>;

declare module '@/core/navigation/routes' {
  interface RouteParams {
    FMStakingDetailPage: { productData: Product };
  }
}

export const openStakingProduct = ({ productId, coin, period }: Product): void =>
  navigate(MainRouterName.FMStakingDetailPage, { productData: { productId, coin, period } });
