import { GridAPProcessor } from '@/lib/bot-trading/grid/GridAPProcessor';
import type { GridUserParams } from '@/lib/bot-trading/grid/GridClassicProcessor';
import { INVEST_MARGIN, TOO_LITTLE } from '@/lib/bot-trading/grid/serviceQueries';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { formatterToString } from '@/lib/trade/serverErrors/serviceError';
import { ProgressHud } from '@/ui/overlays/ProgressHud';
import { toast } from '@/ui/overlays/toast';
import { StackBottomSheetType } from '@/ui/sheets/StackBottomSheet';
import type { AdjustedGrid } from './adjustOperation';
import { checkAdjustment, reasonText } from './checkAdjustment';
import { GridAdjustAddInvestSheet } from './GridAdjustAddInvestSheet';
import { presentAdjustment } from './GridAdjustAdviseSheet';

/**
 * Asks the exchange whether a grid can run with other prices on the money that it holds. If so, shows the change to the
 * owner; if the money is too little, asks the owner to add some.
 */
export function verifyAdjustment(params: GridUserParams, adjusted: AdjustedGrid): void {
  const { bot, desk } = adjusted;
  ProgressHud.during(checkAdjustment(params, adjusted)).subscribe({
    next: ({ result, reason, min_quote_investment }) => {
      if (!result && reason !== TOO_LITTLE) {
        toast(reasonText(reason, desk.$st));
        return;
      }
      const minInvest = SafeDecimal.mul(min_quote_investment, INVEST_MARGIN);
      const checked = { ...params, minInvest: minInvest.toString() };
      if (minInvest.lte(GridAPProcessor.calcHoldInvest(bot, params.currentPrice))) {
        presentAdjustment({ params: checked, addQuoteAmount: '0' }, adjusted);
      } else if (params.quoteAvailable === undefined) toast(desk.$st('grid_adjust_balance_unknown'));
      else {
        const addition = <GridAdjustAddInvestSheet {...adjusted} requestParams={checked} />;
        desk.sheet.present(StackBottomSheetType.custom, addition);
      }
    },
    error: (failure) => toast(formatterToString(failure)),
  });
}
