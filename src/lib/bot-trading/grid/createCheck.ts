import { amountText, percentText } from '@/lib/common/figures';
import type { MessageKey } from '@/locales/en';
import { type DecimalInput, SafeDecimal } from '../../common/SafeDecimal';
import type { TextLookup } from '../../trade/serverErrors/serviceError';
import { GridFuturesTrend } from '../../trade/wireBotSettings';
import { ExchangeOrderType } from '../../trade/wireOrderTypes';
import { balanceError } from '../balanceError';
import { isSet } from '../isSet';
import { thrownText } from '../thrownText';
import {
  convertToGridProRequestParams,
  type GridProRequestParams,
  type GridSettings,
  passedTriggerError,
  startPrice,
} from './createRequest';
import { GIRDV3SUPPORTMAXABILITY } from './ladder';
import {
  checkNoTrendTpslForRunningOrder,
  checkProfitStopsOfNewBot,
  checkTakeProfitAndStopLostForRunningOrder,
} from './stopChecks';

/** Settings and figures that are checked before a grid is created. */
export interface CheckedGrid extends GridSettings {
  invest: string;
  /** Names of the fields that are still empty, in the form's order. */
  emptyErrors: readonly MessageKey[];
  /** Reason why there is no fee rate; empty once there is one. */
  feeError: string;
  /** Highest number of prices that the form allows; `realMaxGrids` is how many fit into the range. */
  maxGrids: number;
  realMaxGrids: number;
  /** Smallest investment; `totalAvailable` is the balance. Both are empty while they aren't known. */
  minInvest: string;
  totalAvailable: string;
  profitPerGrid?: readonly SafeDecimal[];
}

const { gridV3, gridV4, gridV5, gridV4Futures } = ExchangeOrderType;
const LARGE_GRIDS: readonly ExchangeOrderType[] = [gridV3, gridV4, gridV5, gridV4Futures];
/** Highest number of prices for the older types of grids. */
export const MOST_OF_OTHERS = 150;

/** Highest number of prices that a type of grid can have, in a form that allows `maxGrids`. */
export const mostGrids = (botType: ExchangeOrderType, maxGrids = GIRDV3SUPPORTMAXABILITY): number =>
  LARGE_GRIDS.includes(botType) ? maxGrids : MOST_OF_OTHERS;

/** A nearer trigger could be reached before the bot exists. */
const LEAST_TRIGGER_DISTANCE = '0.0005';

export function checkRequiredParamsEmpty(top: DecimalInput, bottom: DecimalInput, count: DecimalInput): MessageKey[] {
  const fields: [MessageKey, DecimalInput][] = [
    ['grid_order_low', bottom],
    ['grid_order_high', top],
    ['gird_row_count', count],
  ];
  return fields.filter(([, value]) => !isSet(value)).map(([key]) => key);
}

interface TypedRange {
  top: DecimalInput;
  bottom: DecimalInput;
  trend?: GridFuturesTrend;
}

interface RangeErrors {
  low: MessageKey;
  high: MessageKey;
}

/** Checks a price range. A grid without a direction must have the current price inside its range. */
function rangeError(
  { top, bottom, trend }: TypedRange,
  $st: TextLookup,
  price: DecimalInput,
  errors: RangeErrors,
): string | undefined {
  const low = isSet(bottom) ? new SafeDecimal(bottom) : undefined;
  const high = isSet(top) ? new SafeDecimal(top) : undefined;
  if (high && low?.gte(high)) return $st('trade_bottom_need_lower_than_high');
  if (trend !== GridFuturesTrend.no_trend || !isSet(price)) return undefined;
  const values = { initPrice: new SafeDecimal(price).toString() };
  if (low?.gt(price)) return $st(errors.low, values);
  return high?.lt(price) ? $st(errors.high, values) : undefined;
}

/** Error text for a price range while the user types it; undefined for a good one. */
export const checkPriceError = (range: TypedRange, $st: TextLookup, currentPrice?: DecimalInput): string | undefined =>
  rangeError(range, $st, currentPrice, {
    low: 'grid_futures_low_need_lt_cur_price',
    high: 'grid_futures_high_need_gt_cur_price',
  });

/** Error text for the new price range of a grid that started at a price of its own. */
export const checkPriceRangeError = (
  range: TypedRange,
  $st: TextLookup,
  initPrice?: DecimalInput,
): string | undefined =>
  rangeError(range, $st, initPrice, {
    low: 'grid_futures_low_need_lt_init_price',
    high: 'grid_futures_high_need_gt_init_price',
  });

function checkCount({ botType, count, maxGrids, realMaxGrids }: CheckedGrid, $st: TextLookup): void {
  const rows = new SafeDecimal(count).toNumber();
  const max = mostGrids(botType, maxGrids);
  if (realMaxGrids < 2) throw $st('grid_error_range_too_small');
  if (!Number.isInteger(rows) || rows < 2 || rows > max) {
    throw LARGE_GRIDS.includes(botType) ? $st('grid_count_range_wrong', { min: 2, max }) : $st('grid_row_wrong');
  }
  if (rows > realMaxGrids) throw $st('grid_error_grid_too_more', { max: realMaxGrids });
}

function checkStops(params: CheckedGrid, $st: TextLookup): void {
  const price = startPrice(params);
  const { trend, takeProfitPrice, stopLostPrice, stopLostHighPrice, tpStopType, slStopType } = params;
  checkProfitStopsOfNewBot({ takeProfit: takeProfitPrice, stopLoss: stopLostPrice, tpStopType, slStopType }, $st);
  if (trend === GridFuturesTrend.no_trend) {
    const { top, bottom } = params;
    const stops = { stopLost: stopLostPrice, stopLostHigh: stopLostHighPrice, tpStopType, slStopType };
    checkNoTrendTpslForRunningOrder({ trend, ...stops, top, bottom, currentPrice: price }, $st);
  } else {
    const stops = { takeProfit: takeProfitPrice, stopLoss: stopLostPrice, tpStopType, slStopType };
    const priceKind = isSet(params.triggerPrice) ? 'conditionPrice' : 'currentPrice';
    checkTakeProfitAndStopLostForRunningOrder({ trend, ...stops }, price, $st, priceKind);
  }
}

function checkTrigger(params: CheckedGrid, $st: TextLookup): void {
  const { triggerPrice, currentPrice } = params;
  if (!isSet(triggerPrice)) return;
  const passed = passedTriggerError(params, $st);
  if (passed) throw passed;
  const trigger = new SafeDecimal(triggerPrice);
  const nearest = new SafeDecimal(currentPrice).mul(LEAST_TRIGGER_DISTANCE);
  const rate = percentText(new SafeDecimal(LEAST_TRIGGER_DISTANCE).mul(100));
  const distance = trigger.sub(currentPrice);
  if (distance.abs().gt(nearest)) return;
  throw distance.gte(0)
    ? $st('trade_error_condition_need_greater_than', { rate })
    : $st('trade_error_condition_need_less_than', { rate });
}

function checkInvestment(params: CheckedGrid, $st: TextLookup): void {
  const { minInvest, totalAvailable, earnCoin, earnCoinDisplay, symbol, useAllCoins } = params;
  const invest = new SafeDecimal(params.invest);
  if (invest.lt(minInvest)) {
    // For a grid that takes both coins as they are, the investment is the amount of one order.
    const least = amountText(minInvest, useAllCoins ? symbol.baseDisplay : earnCoinDisplay, { exact: true });
    throw useAllCoins || earnCoin === symbol.base
      ? $st('trade_error_low_amount', { amount: least })
      : $st('trade_error_low_cost', { cost: least });
  }
  if (totalAvailable !== '' && invest.gt(totalAvailable)) throw balanceError(totalAvailable, minInvest, $st);
}

/** Checks a grid and answers its request; throws the text of the first error. */
export function checkCommonParamsByLocal(params: CheckedGrid, $st: TextLookup): GridProRequestParams {
  const { emptyErrors, currentPrice, feeError, top, bottom, count, invest, profitPerGrid } = params;
  if (emptyErrors.length > 0) throw $st('trade_params_not_fill_enough');
  if (!isSet(currentPrice)) throw $st('trade_query_ticker_error');
  if (feeError) throw $st('trade_error_query_fee', { error: feeError });
  checkCount(params, $st);
  if (new SafeDecimal(bottom).gte(top)) throw $st('gird_price_range_error');
  if ([bottom, top, count, invest].some((value) => new SafeDecimal(value).lte(0))) {
    throw $st('gird_params_need_great_than_zero');
  }
  checkStops(params, $st);
  checkTrigger(params, $st);
  checkInvestment(params, $st);
  if (profitPerGrid?.some((profit) => profit.lte(0))) throw $st('grid_error_profit_per_grid_is_zero');
  return convertToGridProRequestParams(params);
}

/** Error texts, by the field of a grid form that they are about. */
export type FieldErrors = Partial<Record<'range' | 'count' | 'trigger' | 'takeProfit' | 'stopLoss' | 'invest', string>>;

/**
 * Error texts for a grid form while the user fills it in, by field. An empty field isn't an error yet, and a check that
 * needs a price waits for one.
 */
export function gridFieldErrors(params: CheckedGrid, $st: TextLookup): FieldErrors {
  const { top, bottom, count, invest, currentPrice, profitPerGrid, takeProfitPrice, stopLostPrice } = params;
  const hasPrice = isSet(currentPrice);
  const range = checkPriceError(params, $st, currentPrice);
  const hasRange = !range && isSet(top) && isSet(bottom);
  const isTooSmall = hasRange && params.realMaxGrids < 2;
  const countError = () => {
    checkCount(params, $st);
    if (profitPerGrid?.some((profit) => profit.lte(0))) throw $st('grid_error_profit_per_grid_is_zero');
  };
  const stopError = (stops: Pick<CheckedGrid, 'takeProfitPrice' | 'stopLostPrice'>) =>
    hasPrice ? thrownText(() => checkStops({ ...params, ...stops }, $st)) : undefined;
  return {
    range: range ?? (isTooSmall ? $st('grid_error_range_too_small') : undefined),
    count: isSet(count) && !isTooSmall ? thrownText(countError) : undefined,
    trigger: hasPrice ? thrownText(() => checkTrigger(params, $st)) : undefined,
    takeProfit: stopError({ takeProfitPrice, stopLostPrice: undefined }),
    stopLoss: stopError({ takeProfitPrice: undefined, stopLostPrice }),
    invest: isSet(invest) ? thrownText(() => checkInvestment(params, $st)) : undefined,
  };
}
