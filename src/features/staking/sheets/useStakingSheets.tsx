import type { ReactElement } from 'react';
import { filter, forkJoin, map, switchMap } from 'rxjs';
import { CreateOrderPrepare } from '@/features/trading';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { StakingApi } from '@/lib/earn/stakingCalls';
import { ProgressHud } from '@/ui/overlays/ProgressHud';
import { toastError } from '@/ui/overlays/toast';
import { StackBottomSheetType, useAppSheet } from '@/ui/sheets/StackBottomSheet';
import type { Product } from '../routes';
import { FMStakingRedeemView } from './RedeemSheet';
import { FMStakingSettingView } from './RenewalSheet';
import { FMStakingView } from './StakeSheet';

/** The terms of this moment, with no more room than anybody and the user have left. */
const readTerms = (productId: number) =>
  forkJoin([StakingApi.getProductDetail(productId), StakingApi.getUserQuota()]).pipe(
    map(([terms, quotas]) => {
      const quota = quotas.find(({ product_id }) => product_id === productId);
      const left = quota ? [quota.product_quota_available, quota.user_quota_available] : [];
      return { ...terms, max_amount: SafeDecimal.min(terms.max_amount, ...left).toString() };
    }),
  );

/** What people do with a product, each in a sheet of its own. */
export function useStakingSheets(product: Product) {
  const sheet = useAppSheet();
  const show = (content: ReactElement) =>
    sheet.present(StackBottomSheetType.custom, content, ['90%'], { enableContentPanningGesture: false });
  return {
    /** Who may, and by which terms, is asked first. */
    stake(): void {
      const terms = CreateOrderPrepare().pipe(
        filter(Boolean),
        switchMap(() => readTerms(product.productId)),
      );
      ProgressHud.during(terms).subscribe({
        next: (known) => show(<FMStakingView terms={known} />),
        error: toastError,
      });
    },
    redeem: () => show(<FMStakingRedeemView product={product} />),
    renewals: () => show(<FMStakingSettingView product={product} />),
  };
}
