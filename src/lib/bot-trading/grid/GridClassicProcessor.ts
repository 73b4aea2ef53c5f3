import { useMemo } from 'react';
import type { MessageKey } from '@/locales/en';
import { NumberCommonUtils } from '../../common/NumberCommonUtils';
import { type DecimalInput, SafeDecimal } from '../../common/SafeDecimal';
import type { PairName } from '../../quotation/symbolRecord';
import type { TradeLimit } from '../../trade/api/gridChecks';
import type { TradeAPI } from '../../trade/api/TradeAPI';
import type { TextLookup } from '../../trade/serverErrors/serviceError';
import { BotOrderCloseModel, GridStopType } from '../../trade/wireBotSettings';
import { ExchangeOrderType } from '../../trade/wireOrderTypes';
import { useCloseOrderRecommendSlippage } from '../futuresGrid/slippage';
import { type InvestState, investState } from '../investState';
import { isSet } from '../isSet';
import { type AmountInput, TextAndSliderSyncTool } from '../TextAndSliderSyncTool';
import {
  type CheckedGrid,
  checkCommonParamsByLocal,
  checkRequiredParamsEmpty,
  type FieldErrors,
  gridFieldErrors,
} from './createCheck';
import { type GridProRequestParams, type GridSettings, sentNumber, startPrice } from './createRequest';
import { GIRDV3SUPPORTMAXABILITY, realMaxGridCount } from './ladder';
import { calculateGridRequireBalance, getPerGridValume, type RequiredBalance } from './position';
import { shownProfitPerGrid } from './profitPerGrid';
import { useFeeRate, useGirdTradeLimit, useMinInvest } from './serviceHooks';
import type { FeeState } from './serviceQueries';

/** Input in the form of a grid. */
export interface GridForm extends GridSettings {
  /** Investment, or the amount of one order when the grid takes both coins as they are. */
  amount: AmountInput;
  /**
   * Balance in the base coin; `quoteAvailable` is that in the quote coin. Both are decimal texts, absent until they are
   * known.
   */
  baseAvailable?: string;
  quoteAvailable?: string;
  maxGrids: number;
  /** Sum that the slider takes its part from, where that isn't the balance. */
  investReference?: DecimalInput;
}

/** Figures that the form of a grid shows, and that its request is made of. */
export interface GridUserParams extends CheckedGrid {
  baseAvailable?: string;
  quoteAvailable?: string;
  /** Position of the slider, from 0 to 1; absent while it stays where the user has left it. */
  investPercent?: number;
  investState: InvestState;
  /** Decimals of the amount field. */
  earnPrecision: number;
  /** Fee of an order, as a fraction; empty until it is known. */
  fee: string;
  /** Balances that the grid needs in both coins, when it takes them as they are. Absent while they aren't known. */
  required?: RequiredBalance;
}

/** Answers of the services about a grid. */
export interface GridAnswers {
  fee: FeeState;
  /** Smallest investment; empty while it isn't known. */
  minInvest: string;
  /** Limits of one order; only asked for when the grid takes both coins as they are. */
  limit?: TradeLimit;
}

type RangeFigures = Pick<GridUserParams, 'profitPerGrid' | 'realMaxGrids'>;

/**
 * Figures that follow from the price range alone. They take the longest to work out, and a moving price doesn't change
 * them.
 */
export function rangeFigures(
  { top, bottom, count, gridType, maxGrids }: Pick<GridForm, 'top' | 'bottom' | 'count' | 'gridType' | 'maxGrids'>,
  fee: string,
  precision: number,
): RangeFigures {
  const grid = { top, bottom, count: allowedCount(count, maxGrids), gridType };
  return {
    profitPerGrid: fee === '' ? undefined : shownProfitPerGrid(grid, fee, precision),
    realMaxGrids: realMaxGridCount(grid, fee, precision, maxGrids),
  };
}

/** The typed number of prices; empty where the form refuses it, since there are no figures for it. */
const allowedCount = (count: string, maxGrids: number): string => (new SafeDecimal(count).gt(maxGrids) ? '' : count);

/** All figures that the form of a grid shows beside its fields. */
export function gridUserParams(form: GridForm, answers: GridAnswers, figures: RangeFigures): GridUserParams {
  const { amount, investReference, ...settings } = form;
  const { symbol, top, bottom, useAllCoins } = form;
  const { fee, error: feeError } = answers.fee;

  const inBase = useAllCoins || form.earnCoin === symbol.base;
  const earnPrecision = inBase ? symbol.amount : symbol.precision;
  const available = inBase ? form.baseAvailable : form.quoteAvailable;
  const totalAvailable = available ? NumberCommonUtils.formatterDecimalToStr(available, earnPrecision) : '';
  const [invest, investPercent] = TextAndSliderSyncTool.gridInvestAndInvestPercent(
    amount,
    totalAvailable,
    earnPrecision,
    investReference,
  );

  const { limit } = answers;
  const leastOrder = isSet(limit?.amount.min)
    ? NumberCommonUtils.formatterDecimalToStr(limit?.amount.min, symbol.amount, SafeDecimal.ROUND_CEIL)
    : '';
  const minInvest = useAllCoins ? leastOrder : answers.minInvest;
  const orders = {
    ...settings,
    count: allowedCount(form.count, form.maxGrids),
    price: startPrice(settings),
    perVolume: invest,
    fee,
  };
  const missingAmount: MessageKey = useAllCoins ? 'trade_grid_per_volume' : 'trading_total_investment';
  return {
    closeSellModelProfitStop: BotOrderCloseModel.TO_QUOTE,
    closeSellModelLossStop: BotOrderCloseModel.TO_QUOTE,
    tpStopType: GridStopType.price,
    slStopType: GridStopType.price,
    ...settings,
    ...figures,
    invest,
    investPercent,
    fee,
    feeError,
    totalAvailable,
    earnPrecision,
    minInvest,
    investState: investState(invest, minInvest, totalAvailable),
    required: limit && fee !== '' ? calculateGridRequireBalance(orders, limit) : undefined,
    emptyErrors: [...checkRequiredParamsEmpty(top, bottom, form.count), ...(isSet(invest) ? [] : [missingAmount])],
  };
}

interface GridServices {
  market: string;
  tradeAPI: TradeAPI;
}

/** State of the form of a grid, with the answers of the services. */
function useUserParams(form: GridForm, { market, tradeAPI }: GridServices): GridUserParams {
  const { symbol, top, bottom, count, gridType, maxGrids, useAllCoins } = form;
  const feeState = useFeeRate(symbol, tradeAPI);
  const { fee } = feeState;
  const options = { market, tradeAPI, enabled: !useAllCoins, maxGrids };
  const minInvest = useMinInvest({ ...form, fee }, options);
  const limit = useGirdTradeLimit(form, tradeAPI, useAllCoins);
  const figures = useMemo(
    () => rangeFigures({ top, bottom, count, gridType, maxGrids }, fee, symbol.precision),
    [top, bottom, count, gridType, maxGrids, fee, symbol.precision],
  );
  return gridUserParams(form, { fee: feeState, minInvest, limit }, figures);
}

/** Whether a balance is too low; false while it isn't known. */
const exceeds = (needed: DecimalInput, available: string | undefined): boolean =>
  !!available && new SafeDecimal(needed).gt(available);

/** Whether a balance is too low for a grid that takes both coins as they are. */
const isShort = ({ required, baseAvailable, quoteAvailable }: GridUserParams): boolean =>
  required !== undefined && (exceeds(required.needBase, baseAvailable) || exceeds(required.needQuote, quoteAvailable));

function shortError(params: GridUserParams, $st: TextLookup): string {
  const { required, invest, minInvest } = params;
  const part = new SafeDecimal(minInvest).div(invest);
  const least = required && { needBase: part.mul(required.needBase), needQuote: part.mul(required.needQuote) };
  const isBelow = exceeds(least?.needBase, params.baseAvailable) || exceeds(least?.needQuote, params.quoteAvailable);
  return $st(isBelow ? 'trade_error_balance_below_least' : 'trade_error_balance_not_enough');
}

/** Error texts to show beside the fields while the user fills in the form. */
function fieldErrors(params: GridUserParams, $st: TextLookup): FieldErrors {
  const errors = gridFieldErrors(params, $st);
  if (errors.invest || !params.useAllCoins || !isShort(params)) return errors;
  return { ...errors, invest: shortError(params, $st) };
}

/** Checks the form and answers the request for a new grid; throws the text of the first error. */
function getCreateOrderRequest(params: GridUserParams, $st: TextLookup): GridProRequestParams {
  const request = checkCommonParamsByLocal(params, $st);
  const { required, takeProfitDelay, stopLostDelay } = params;
  if (params.useAllCoins) {
    if (!required) throw $st('grid_required_balance_unknown');
    if (isShort(params)) throw shortError(params, $st);
    request.per_volume = sentNumber(params.invest);
    request.base_total_investment = required.needBase;
    request.quote_total_investment = required.needQuote;
  }
  if (isSet(takeProfitDelay)) request.profit_stop_delay = takeProfitDelay;
  if (isSet(stopLostDelay)) request.loss_stop_delay = stopLostDelay;
  if (isSet(params.movingTrailingUpParam)) {
    request.moving_indicator_type = params.movingIndicatorType;
    request.moving_indicator_interval = params.movingIndicatorInterval;
    request.moving_indicator_param = params.movingIndicatorParam;
    request.moving_trailing_up_param = params.movingTrailingUpParam;
  }
  return request;
}

type OpenedGrid = GridSettings & Pick<GridUserParams, 'invest' | 'fee' | 'required'>;

/** Amounts of both coins with which a grid opens. A grid that takes the coins as they are keeps a reserve of each. */
function calculateOpenPositionCoinValue(params: OpenedGrid): RequiredBalance | undefined {
  const { invest, earnCoin, symbol, useAllCoins, fee, top, bottom, count, gridType } = params;
  if (useAllCoins) return params.required;
  const price = startPrice(params);
  const grid = { top, bottom, count, gridType };
  const coins = earnCoin === symbol.base ? { base: invest, quote: 0 } : { base: 0, quote: invest };
  const perVolume = getPerGridValume(grid, coins, price);
  return calculateGridRequireBalance({ ...grid, price, perVolume, symbol, fee });
}

/** Part of the base coin in what a grid opens with, as a fraction with 4 decimals; undefined while it isn't known. */
function calculateBasePercentage(params: OpenedGrid): string | undefined {
  const coins = calculateOpenPositionCoinValue(params);
  if (!coins) return undefined;
  const base = SafeDecimal.mul(coins.needBase, startPrice(params));
  return base.div(base.add(coins.needQuote)).toFixed(4);
}

/** Slippage that the exchange suggests for the closing orders of a new grid on the pair. */
const useAiSlippage = ({ base, quote }: PairName): string | undefined =>
  useCloseOrderRecommendSlippage({ base, quote, orderType: ExchangeOrderType.gridV5 }).aiSlippage;

interface GridCountConfig {
  /** Highest number of prices for single pairs, by "BASE/QUOTE". */
  trade_grid_max_count_config?: Readonly<Record<string, number | string>>;
}

/** Highest number of prices that a user's grid may have. */
function queryGridV3MaxCount(
  membershipLevel: string,
  symbolKey: string | undefined,
  config: GridCountConfig | undefined,
  orderType?: ExchangeOrderType,
): number {
  const ofSymbol = symbolKey ? config?.trade_grid_max_count_config?.[symbolKey] : undefined;
  if (ofSymbol) return Number(ofSymbol);
  if (membershipLevel === 'mm') return GIRDV3SUPPORTMAXABILITY;
  const isBeginner = membershipLevel === 'none' || membershipLevel === 'vip0';
  return isBeginner && orderType !== ExchangeOrderType.gridV5 ? 250 : 500;
}

/** Form of a grid that trades on the spot market. */
export const GridClassicProcessor = {
  useUserParams,
  useAiSlippage,
  fieldErrors,
  getCreateOrderRequest,
  calculateOpenPositionCoinValue,
  calculateBasePercentage,
  queryGridV3MaxCount,
};
