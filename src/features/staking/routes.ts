import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import type { StakingProductItem } from '@/lib/earn/stakingFigures';

/** Fields by which a page finds a staking product and names it in its title. */
export type Product = Pick<StakingProductItem, 'productId' | 'coin' | 'period'>;

declare module '@/core/navigation/routes' {
  interface RouteParams {
    FMStakingDetailPage: { productData: Product };
  }
}

export const openStakingProduct = ({ productId, coin, period }: Product): void =>
  navigate(MainRouterName.FMStakingDetailPage, { productData: { productId, coin, period } });
