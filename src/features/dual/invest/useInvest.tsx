import { filter, switchMap } from 'rxjs';
import { useStr } from '@/core/i18n/useTranslators';
import { CreateOrderPrepare } from '@/features/trading';
import type { DualProduct } from '@/lib/earn/dualFigures';
import { DualInvestTag } from '@/lib/earn/wireDual';
import { ProgressHud } from '@/ui/overlays/ProgressHud';
import { toast } from '@/ui/overlays/toast';
import { StackBottomSheetType, useAppSheet } from '@/ui/sheets/StackBottomSheet';
import { DCFMTrading, type DualTrial } from './InvestSheet';
import { unreadText } from './investErrors';
import { askOffer } from './offer';

export interface InvestRequest {
  product: DualProduct;
  invest_tag?: DualInvestTag;
  /** Offer of the trial fund, which then pays. */
  activity?: DualTrial;
  /** Called when the product can't be bought any more, so that lists are read again. */
  onUnavailable?: () => void;
}

/**
 * Opens the form that invests in a product. Every way to invest begins here: whether the user may, and the current
 * terms, are asked first.
 */
export function useInvest(): (request: InvestRequest) => void {
  const $st = useStr();
  const sheet = useAppSheet();
  return ({ product, invest_tag = DualInvestTag.dualCoin, activity, onUnavailable }) => {
    // The product's sheet closes now: closing it later would close the form too.
    sheet.dismissAll();
    const isGone = () => {
      toast($st('dual_v2_coin_product_info_change'));
      onUnavailable?.();
    };
    ProgressHud.during(
      CreateOrderPrepare().pipe(
        filter(Boolean),
        switchMap(() => askOffer(product)),
      ),
    ).subscribe({
      next(offer) {
        if (!offer) return isGone();
        sheet.present(
          StackBottomSheetType.custom,
          <DCFMTrading offer={offer} invest_tag={invest_tag} activity={activity} onUnavailable={onUnavailable} />,
          ['90%'],
          { enableContentPanningGesture: false },
        );
      },
      error: (failure) => toast(unreadText(failure, $st)),
    });
  };
}
