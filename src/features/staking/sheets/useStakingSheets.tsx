/*
 * Puts the staking forms into bottom sheets that all share one height and gesture setting.
 * Redeeming and renewals open at once, whereas staking first has to pass a check and load its
 * terms.
 */
import type { ReactElement } from 'react';
import { filter, switchMap } from 'rxjs';
import { CreateOrderPrepare } from '@/features/trading';
import { ProgressHud } from '@/ui/overlays/ProgressHud';
import { toastError } from '@/ui/overlays/toast';
import { StackBottomSheetType, useAppSheet } from '@/ui/sheets/StackBottomSheet';
import type { Product } from '../routes';
import { FMStakingRedeemView } from './RedeemSheet';
import { FMStakingSettingView } from './RenewalSheet';
import { FMStakingView } from './StakeSheet';
import { readTerms } from './stakingTerms';

/** Opens the sheets of a product: for staking, for redeeming, and for renewals. */
export function useStakingSheets(product: Product) {
  const sheet = useAppSheet();
  // Dragging the content doesn't move the sheet, which leaves vertical gestures to the form
  // inside.
  const show = (content: ReactElement) =>
    sheet.present(StackBottomSheetType.custom, content, ['90%'], { enableContentPanningGesture: false });
  return {
    /** Checks first whether the user may stake, and reads the current terms. */
    stake(): void {
      // A falsy answer of the check ends here without a message: no terms are read and no sheet
      // opens.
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
