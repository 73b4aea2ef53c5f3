import type { StakingProductItem } from '@/lib/earn/stakingFigures';

declare module '@/core/navigation/routes' {
  interface RouteParams {
    FMStakingDetailPage: { productData: Pick<StakingProductItem, 'productId' | 'coin' | 'period'> };
  }
}
