import { type Observable, throwError } from 'rxjs';
import { SafeDecimal } from '../../common/SafeDecimal';
import { futuresGridCalls } from '../../trade/api/futuresGridCalls';
import type { TextLookup } from '../../trade/serverErrors/serviceError';
import { GridStopType } from '../../trade/wireBotSettings';
import type { LeverageSettingCheckReason, WireLeverageCheck } from '../../trade/wireFuturesGrid';
import type { WireAmount } from '../../trade/wireRecords';
import { isSet } from '../isSet';
import { useServerCheck } from '../useServerCheck';
import { type FuturesGridOrder, liquidatedBy, type ReasonTexts, reasonText } from './runningGrid';

const NO_OTHER_LEVERAGE: ReasonTexts = {
  INVALID_LEVERAGE: 'grid_futures_leverage_setting_invalid_leverage',
  DELTA_QUOTE_INVETMENT_TOO_SMALL: 'grid_futures_leverage_position_list_error',
  INSUFFICIENT_BALANCE: 'trade_error_balance_not_enough',
};

/** Text for the reason why a grid can't have another leverage. */
export const checkInfoLeverageSettingReason = ({
  reason,
  $st,
}: {
  reason?: LeverageSettingCheckReason;
  $st: TextLookup;
}): string => reasonText(reason, NO_OTHER_LEVERAGE, $st);

export interface LeverageQuestion {
  orderId: string;
  leverage: string;
}

/**
 * Follows the exchange's check of another leverage: the money that it takes, and the prices at which the position would
 * be closed by force.
 */
export const useLeverageSettingCheckInfo = (params: LeverageQuestion, open_price: string | undefined) =>
  useServerCheck<LeverageQuestion, WireLeverageCheck>({
    params,
    price: open_price,
    ask: (asked, price) => futuresGridCalls.leverageSettingCheckAPI({ ...asked, open_price: price }),
    clearsOnFailure: true,
    clearsOnRefresh: true,
  });

type Price = WireAmount | undefined;

/** Distance by which a liquidation price moves, as a part of it; undefined where there was no such price. */
function movedBy(before: Price, after: Price): string | undefined {
  const price = new SafeDecimal(before);
  return price.gt(0) ? new SafeDecimal(after).sub(price).div(price).toString() : undefined;
}

function liqRatiosOf(check: WireLeverageCheck | undefined, trend: string | undefined) {
  if (!check) return { liqUpRatio: undefined, liqDownRatio: undefined };
  const { up, down } = liquidatedBy(trend);
  const upAfter = check.estimate_liquidation_price_up_after;
  return {
    // An upper liquidation price of 0 means that there is none: nothing comes nearer.
    liqUpRatio: up && isSet(upAfter) ? movedBy(check.estimate_liquidation_price_up, upAfter) : undefined,
    liqDownRatio: down
      ? movedBy(check.estimate_liquidation_price_down, check.estimate_liquidation_price_down_after)
      : undefined,
  };
}

/**
 * Profit of the bot as a part of its investment, now and with the other leverage. The bot's stops may depend on that.
 */
function ratiosOf(check: WireLeverageCheck | undefined, { exchangeGridV4FuturesOrder: grid }: FuturesGridOrder) {
  const profit = SafeDecimal.known(grid.totalProfit);
  const cost = new SafeDecimal(grid.totalCost).add(check?.delta_quote_investment);
  if (!check?.check_result || !profit || !isSet(grid.totalCost) || !cost.gt(0)) return undefined;
  return {
    ratioOrigin: profit.div(grid.totalCost).toString(),
    ratioAfterLeverageSetting: profit.div(cost).toString(),
  };
}

export interface LeverageInputs {
  exchangeOrder: FuturesGridOrder;
  curPrice: string | undefined;
  leverage: string;
  $st: TextLookup;
}

/** State of the form that changes the leverage of a running grid. */
export function GFLeverageSettingProcessor({ exchangeOrder, curPrice, leverage, $st }: LeverageInputs) {
  const grid = exchangeOrder.exchangeGridV4FuturesOrder;
  const question = { orderId: exchangeOrder.id, leverage };
  const { checkInfo, failure, loading, submit } = useLeverageSettingCheckInfo(question, curPrice);
  const leverageSettingInfo = ratiosOf(checkInfo, exchangeOrder);
  const after = leverageSettingInfo && new SafeDecimal(leverageSettingInfo.ratioAfterLeverageSetting);
  const countsRatio = (type: string) => type === GridStopType.profit_ratio;

  const submitWithParam = (openPrice: string | undefined): Observable<unknown> => {
    if (!isSet(openPrice)) return throwError(() => $st('trade_query_ticker_error'));
    return submit({
      params: question,
      price: openPrice,
      send: (asked) => futuresGridCalls.leverageSettingAPI(asked),
      refusal: ({ reason }) => checkInfoLeverageSettingReason({ reason, $st }),
    });
  };
  return {
    checkInfo,
    checkError: failure,
    checkLoading: loading,
    checkInfoError:
      checkInfo?.reason && !checkInfo.check_result
        ? checkInfoLeverageSettingReason({ reason: checkInfo.reason, $st })
        : '',
    leverageSettingInfo,
    stopLossRisk: countsRatio(grid.loss_stop_type) && grid.stop !== undefined && !!after?.lte(grid.stop),
    stopProfitRisk: countsRatio(grid.profit_stop_type) && grid.trailing !== undefined && !!after?.gte(grid.trailing),
    liqRatioInfo: liqRatiosOf(loading ? undefined : checkInfo, grid.trend),
    submit: () => submitWithParam(curPrice),
    submitWithParam,
  };
}
