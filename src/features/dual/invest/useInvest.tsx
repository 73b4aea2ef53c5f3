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
  /** The trial fund pays. */
  activity?: DualTrial;
  /** The product can't be bought any more: lists read again. */
  onUnavailable?: () => void;
}

/** Begins every way to invest: who may, and by which terms, is asked first. */
export function useInvest(): (request: InvestRequest) => void {
  const $st = useStr();
  const sheet = useAppSheet();
  return ({ product, invest_tag = DualInvestTag.dualCoin, activity, onUnavailable }) => {
    // The sheet of the product closes now: a later "close all" would take the form with it.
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
