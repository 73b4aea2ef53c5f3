/*
 * Derives what a form shows while a user adds money to a running grid, and sends the addition. The
 * typed amount is converted to the grid's quote coin for `GFAdjustParamsBase`, which asks the
 * exchange; the limits in the answer are converted back and compared with what was typed. Errors,
 * placeholder, stop-loss warning and the commit switch all follow from that one answer. `submit`
 * first tests amount and price, then leaves the second check and the sending to the base.
 */
import { throwError } from 'rxjs';
import { fromTo } from '@/lib/common/figures';
import { NumberCommonUtils } from '../../common/NumberCommonUtils';
import { SafeDecimal } from '../../common/SafeDecimal';
import { GridStopType } from '../../trade/wireBotSettings';
import { AdjustParamsCheckReason, AdjustParamsType } from '../../trade/wireFuturesGrid';
import { isSet } from '../isSet';
import type { AdjustCheck } from './adjustCheck';
import { type AdjustInputs, checkInfoReasonWhenAdding, GFAdjustParamsBase } from './adjustParams';
import { type ConvertingInfo, calcMaxQuote, calcMinQuote, convertedAmount, costDecimals } from './conversion';
import type { FuturesGridOrder } from './runningGrid';

/**
 * Unlike in `AdjustInputs`, `invest` is in the coin of `convertingInfo` where that is given.
 */
export interface AddPositionInputs extends AdjustInputs {
  convertingInfo?: ConvertingInfo;
  /** Largest amount that can be typed. */
  askMaxAva?: number;
}

const { formatterDecimalToStr } = NumberCommonUtils;
const { ROUND_CEIL } = SafeDecimal;
const USUAL_DECIMALS = 5;
/**
 * Stands in for an absent `askMaxAva`, and matters only when amounts are converted.
 */
const MOST = 100_000;
/** Factor around a stop-loss within which the user is warned. */
const NEAR = 1.05;

const { EXCEED_NOTIONAL_LIMIT, MARGIN_NOT_ENOUGH, NO_ADD_POSITION_QUOTA } = AdjustParamsCheckReason;

/** Smallest and largest amount that can be added, in the coin that the user types it in. */
function boundsOf(
  { min_investment: min, max_investment: max }: AdjustCheck,
  { convertingInfo, askMaxAva = MOST }: AddPositionInputs,
): [min: string, max: string] {
  // Without conversion the limits are already in the typed coin and were rounded by
  // `checkAdjustParams`.
  if (!convertingInfo) return [min, max];
  const { unitPrice, precision = USUAL_DECIMALS } = convertingInfo;
  // The minimum is rounded up and the maximum down, so an amount typed exactly at a shown limit
  // doesn't fall outside the real one.
  return [
    formatterDecimalToStr(calcMinQuote(min, unitPrice), precision, ROUND_CEIL),
    formatterDecimalToStr(calcMaxQuote(max, unitPrice, askMaxAva), precision),
  ];
}

/**
 * Profit of the bot as a part of its investment, now and with the larger investment. Undefined where the bot's
 * stop-loss doesn't depend on that, and until the exchange accepts the change.
 */
function stopLossInfoOf(check: AdjustCheck | undefined, { exchangeGridV4FuturesOrder: grid }: FuturesGridOrder) {
  const profit = SafeDecimal.known(grid.totalProfit);
  const hasStop = grid.loss_stop_type === GridStopType.profit_ratio && new SafeDecimal(grid.stop).gt(0);
  // `isSet` also rejects a cost of 0, which keeps the divisions below from dividing by zero.
  if (!check?.check_result || !hasStop || !profit || !isSet(grid.totalCost)) return undefined;
  // The same profit is spread over more money: 11 on 100 is 0.11, and after adding 100 it is
  // 0.055.
  return {
    profitRatioOrigin: profit.div(grid.totalCost).toString(),
    profitRatioAfterAddPosition: profit.div(new SafeDecimal(grid.totalCost).add(check.estimate_investment)).toString(),
  };
}

/** State of the form that adds money to the position of a running grid. */
export function GFAddPositionProcessor(inputs: AddPositionInputs) {
  const { invest, balance, convertingInfo, symbolInfo, exchangeOrder, curPrice, $st } = inputs;
  // Amount in the quote coin, for the question, the commit switch and `submit`. The balance and
  // the limits are compared with `invest` as typed.
  const effective = convertedAmount(invest, 'in', convertingInfo, costDecimals(symbolInfo));
  const base = GFAdjustParamsBase({ ...inputs, invest: effective, type: AdjustParamsType.invest_in });
  const { checkInfo } = base;
  const unit = convertingInfo?.unit ?? symbolInfo.quoteDisplay;
  // Until an answer is there, both limits are '0'. That counts as having quota, so no error
  // appears early, while `hasRange` stays false and the placeholder shows no range.
  const [min, max] = checkInfo ? boundsOf(checkInfo, inputs) : ['0', '0'];
  // Compared after conversion, which raises the minimum and lowers the maximum, so a narrow range
  // can end up without room.
  const hasQuota = new SafeDecimal(min).lte(max);

  const investErrorOf = (): string => {
    if (!isSet(invest)) return '';
    // Needs no answer from the exchange, so it comes first. It compares directly, so the balance
    // has to be in the coin that is typed.
    if (balance && new SafeDecimal(invest).gt(balance)) return $st('not_enough_balance');
    if (!checkInfo) return '';
    if (new SafeDecimal(invest).gt(max)) return $st('trade_invest_need_most', { amount: `${max} ${unit}` });
    if (new SafeDecimal(invest).lt(min)) return $st('trade_invest_need_least', { amount: `${min} ${unit}` });
    return checkInfo.reason === EXCEED_NOTIONAL_LIMIT ? $st('gf_add_position_error_margin_notional_limit') : '';
  };
  const outsideErrorOf = () => {
    if (!checkInfo) return undefined;
    const textOf = (reason: AdjustParamsCheckReason) => checkInfoReasonWhenAdding({ reason, $st });
    // Missing room takes precedence over the reason in the answer. Neither case looks at the typed
    // amount, so both can appear beside an empty field.
    if (!hasQuota) return { errorType: 'no_quota', errorText: textOf(NO_ADD_POSITION_QUOTA) } as const;
    if (checkInfo.reason !== MARGIN_NOT_ENOUGH) return undefined;
    return { errorType: 'margin_not_enough', errorText: textOf(MARGIN_NOT_ENOUGH) } as const;
  };
  const investError = investErrorOf();
  const investErrorOutside = outsideErrorOf();
  const stopLossInfo = stopLossInfoOf(checkInfo, exchangeOrder);
  const stop = SafeDecimal.mul(exchangeOrder.exchangeGridV4FuturesOrder.stop, NEAR);
  const hasRange = isSet(min) && isSet(max) && hasQuota;

  return {
    ...base,
    investError,
    investErrorOutside,
    inputPlaceHolder: hasRange ? `${$st('trade_investment')} (${fromTo(min, max)} ${unit})` : $st('trade_investment'),
    enableCommit: new SafeDecimal(effective).gt(0) && !investError && !investErrorOutside && !base.checkLoading,
    stopLossInfo,
    stopLossRisk: !!stopLossInfo && stop.gte(stopLossInfo.profitRatioAfterAddPosition),
    // Replaces the `submit` of the base spread above. A given `amount` isn't converted, so it must
    // be in the quote coin; `isAdjusting` stays false, which selects the refusal texts for adding
    // money.
    submit: (amount = effective) => {
      if (!isSet(amount)) return throwError(() => $st('trade_error_input_invest'));
      if (!isSet(curPrice)) return throwError(() => $st('trade_query_ticker_error'));
      return base.submit(amount);
    },
  };
}
