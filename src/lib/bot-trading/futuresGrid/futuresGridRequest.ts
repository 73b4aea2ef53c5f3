import { SafeDecimal } from '../../common/SafeDecimal';
import type { TextLookup } from '../../trade/serverErrors/serviceError';
import { GridFuturesTrend, GridStopType } from '../../trade/wireBotSettings';
import { balanceError } from '../balanceError';
import { checkCommonParamsByLocal } from '../grid/createCheck';
import type { GridProRequestParams } from '../grid/createRequest';
import { isSet } from '../isSet';
import { costDecimals, plainNumber, type QuoteToUInfo } from './conversion';
import { type FuturesGridForm, type FuturesGridParams, investBounds } from './futuresGridForm';
import { checkExtraMargin, checkLeverage } from './marginChecks';
import { getInvestAndExtraMarginBaseU, type TradeInfo } from './tradeInfo';

/** Request for a new futures grid, as the bot service takes it. */
export interface FuturesGridRequest extends GridProRequestParams {
  /** Coin of the investment and the reserve, where the service has to convert them into the quote coin. */
  invest_coin?: string;
  ui_invest_coin?: string;
  /** Distance by which the opening orders may move the price, as a fraction. */
  slippage?: string;
}

export interface CheckedForm {
  form: FuturesGridForm;
  params: FuturesGridParams;
  quoteToUInfo: QuoteToUInfo;
  /** The exchange's latest answer about this very grid. */
  tradeInfo: TradeInfo;
  /** Slippage that the form has shown. */
  shownSlippage?: string;
}

/**
 * Checks the investment. Errors name the limits in the coin that the investment is typed in, with the same figures as
 * the form.
 */
function checkInvestment({ form, params, quoteToUInfo, tradeInfo }: CheckedForm, $st: TextLookup): void {
  const { symbolInfo: symbol, invest, extraMargin, extraMarginAmount, quoteAvailable } = form;
  const [min, max] = investBounds(tradeInfo, symbol, quoteToUInfo);
  const coin = quoteToUInfo.needTransfer ? form.invest_coin : symbol.quoteDisplay;
  const inQuote = new SafeDecimal(params.invest);
  if (inQuote.lt(tradeInfo.min_investment)) throw $st('trade_invest_need_least', { amount: `${min} ${coin}` });
  if (inQuote.gt(tradeInfo.max_investment)) throw $st('trade_invest_need_most', { amount: `${max} ${coin}` });
  const paid = new SafeDecimal(invest).add(extraMargin ? 0 : extraMarginAmount);
  if (quoteAvailable && paid.gt(quoteAvailable)) throw balanceError(quoteAvailable, min, $st);
}

/** Sum that will trade and sum that is kept as a reserve, in the coin that the user pays with. */
function sumsOf({ form, quoteToUInfo, tradeInfo }: CheckedForm): [trade: string, margin: string] {
  if (!quoteToUInfo.needTransfer) return [tradeInfo.estimateTradeInvest, tradeInfo.estimateMarginInvest];
  return form.extraMargin
    ? getInvestAndExtraMarginBaseU(tradeInfo, plainNumber(form.invest), costDecimals(quoteToUInfo.quoToUSymbol))
    : [plainNumber(form.invest), plainNumber(form.extraMarginAmount || '0')];
}

const COUNTED: readonly (GridStopType | undefined)[] = [GridStopType.profit_ratio, GridStopType.profit_amount];

/** Checks the input except for its sums; throws the text of the first error. */
export function checkTyped({ form, params }: Pick<CheckedForm, 'form' | 'params'>, $st: TextLookup) {
  const request = checkCommonParamsByLocal({ ...params, minInvest: '', totalAvailable: '' }, $st);
  checkLeverage(form.leverage, $st);
  if (!form.extraMargin) checkExtraMargin(form.extraMarginAmount, $st);
  return request;
}

/** Checks a futures grid and answers its request; throws the text of the first error. */
export function futuresGridRequest(checked: CheckedForm, $st: TextLookup): FuturesGridRequest {
  const { form, params, quoteToUInfo, tradeInfo, shownSlippage } = checked;
  const request: FuturesGridRequest = checkTyped(checked, $st);
  checkInvestment(checked, $st);

  const [trade, margin] = sumsOf(checked);
  request.leverage = new SafeDecimal(form.leverage).toString();
  request.base_total_investment = '0';
  request.quote_total_investment = trade;
  request.extra_margin = margin;
  request.ui_invest_coin = form.ui_invest_coin;
  if (quoteToUInfo.needTransfer) request.invest_coin = form.invest_coin;

  // A stop-loss that counts the profit has no upper price.
  if (COUNTED.includes(params.slStopType)) request.loss_stop_high = undefined;
  if (isSet(form.takeProfitDelay)) request.profit_stop_delay = form.takeProfitDelay;
  if (isSet(form.stopLostDelay)) request.loss_stop_delay = form.stopLostDelay;
  if (form.trend !== GridFuturesTrend.no_trend && form.enableSlippage !== false) {
    request.slippage = form.aiSlippage || shownSlippage || tradeInfo.slippage;
  }
  const { movingInfo } = form;
  if (isSet(movingInfo?.movingTrailingUpParam)) {
    request.moving_indicator_type = movingInfo?.movingIndicatorType;
    request.moving_indicator_interval = movingInfo?.movingIndicatorInterval;
    request.moving_indicator_param = movingInfo?.movingIndicatorParam;
    request.moving_trailing_up_param = movingInfo?.movingTrailingUpParam;
  }
  return request;
}
