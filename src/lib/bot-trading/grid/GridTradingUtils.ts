import {
  checkCommonParamsByLocal,
  checkPriceError,
  checkPriceRangeError,
  checkRequiredParamsEmpty,
} from './createCheck';
import {
  convertToGridProRequestParams,
  getConditionDirection,
  getConditionDirectionWithFormatterError,
} from './createRequest';
import { calculateGridsMax, findPriceIndexInArr, getPriceInterverArr, realMaxGridCount } from './ladder';
import { calculateLiquidationPrice } from './liquidation';
import { getNoTrendPerGridVolume, getNoTrendTPPriceRange, getNoTrendTPProfit } from './noTrend';
import { calculateGridRequireBalance, calcuPairInvest, getPerGridValume } from './position';
import { profitPerGridDesc, shownProfitPerGrid } from './profitPerGrid';
import { useFeeRate, useGirdTradeLimit, useGridMinAddPosition, useMinInvest } from './serviceHooks';
import { checkCreateOrderByRemote, checkMinInvest, queryFeeRate } from './serviceQueries';
import {
  checkNoTrendTpslForRunningOrder,
  checkTakeProfitAndStopLost,
  checkTakeProfitAndStopLostForRunningOrder,
} from './stopChecks';

/** Rules that all types of grids share. */
export const GridTradingUtils = {
  getPriceInterverArr,
  findPriceIndexInArr,
  calculateGridsMax,
  realMaxGridCount,
  shownProfitPerGrid,
  profitPerGridDesc,
  queryFeeRate,
  useFeeRate,
  checkMinInvest,
  useMinInvest,
  checkCreateOrderByRemote,
  useGirdTradeLimit,
  useGridMinAddPosition,
  calcuPairInvest,
  getPerGridValume,
  calculateGridRequireBalance,
  getNoTrendPerGridVolume,
  getNoTrendTPPriceRange,
  getNoTrendTPProfit,
  calculateLiquidationPrice,
  checkPriceError,
  checkPriceRangeError,
  checkRequiredParamsEmpty,
  getConditionDirection,
  getConditionDirectionWithFormatterError,
  checkTakeProfitAndStopLost,
  checkTakeProfitAndStopLostForRunningOrder,
  checkNoTrendTpslForRunningOrder,
  checkCommonParamsByLocal,
  convertToGridProRequestParams,
};
