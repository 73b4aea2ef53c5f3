import { firstValueFrom } from 'rxjs';
import type { GridAdjustment } from '@/lib/bot-trading/grid/GridAPProcessor';
import { TOO_LITTLE } from '@/lib/bot-trading/grid/serviceQueries';
import { isOutcomeUnknown } from '@/lib/common/failure';
import { changeMade } from '@/lib/common/lostOutcome';
import { formatterToString } from '@/lib/trade/serverErrors/serviceError';
import { parseTradeError } from '@/lib/trade/serverErrors/tradeErrors';
import { GridAdjustPositionType } from '@/lib/trade/wireBotSettings';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import type { AdjustedGrid } from './adjustOperation';
import { checkAdjustment, reasonText } from './checkAdjustment';

export interface AdjustmentOutcome {
  /** Message for the grid's owner. */
  text: string;
  /** Whether the exchange has refused the change. Only then may it be sent again. */
  isRefused: boolean;
}

/**
 * Changes a running grid, if the exchange still agrees at the current price. The change is sent once. This fails only
 * when the exchange's answer was lost.
 */
export async function sendAdjustment(
  { params, addQuoteAmount }: GridAdjustment,
  adjusted: AdjustedGrid,
): Promise<AdjustmentOutcome> {
  const { api, $st } = adjusted.desk;
  const { id: orderId, orderType } = adjusted.bot;
  const refused = (text: string) => ({ text, isRefused: true });
  try {
    const { result, reason } = await firstValueFrom(checkAdjustment(params, adjusted));
    if (!result) {
      return refused(
        reason === TOO_LITTLE ? $st('grid_adjust_params_confirm_invest_not_enough') : reasonText(reason, $st),
      );
    }
  } catch (failure) {
    return refused(formatterToString(failure));
  }
  const range = { top: params.top, bottom: params.bottom, row: params.count, quote_invest: addQuoteAmount };
  const change =
    orderType === ExchangeOrderType.gridV3
      ? { ...range, base_invest: '0' }
      : { ...range, type: GridAdjustPositionType.adjustParams };
  try {
    await firstValueFrom(api.gridV4AdjustParams({ orderId, orderType, params: change }));
    changeMade.next();
    return { text: $st('grid_position_adjust_params_success'), isRefused: false };
  } catch (failure) {
    if (isOutcomeUnknown(failure)) throw failure;
    return refused(parseTradeError(failure, $st) || $st('service_failed'));
  }
}
