/*
 * Fits one half of a hedge grid to the checks that all grids share, and keeps the state of its
 * editor. In the editor, a draft is put into the whole order, the exchange is asked about both
 * grids, and the answer becomes investment limits, error texts and liquidation prices. The
 * functions outside the hook keep no state, and hedgeRequest.ts uses the same ones before an order
 * is sent. A change to a limit or check here therefore affects both typing and sending.
 */
import { useCallback, useMemo, useState } from 'react';
import { NumberCommonUtils } from '../../common/NumberCommonUtils';
import { SafeDecimal } from '../../common/SafeDecimal';
import type { SymbolRecord } from '../../quotation/symbolRecord';
import type { TradeAPI } from '../../trade/api/TradeAPI';
import type { TextLookup } from '../../trade/serverErrors/serviceError';
import { GridStopType } from '../../trade/wireBotSettings';
import type { WireHedgeHalfInfo, WireHedgeTradeInfo } from '../../trade/wireFuturesGrid';
import { ExchangeOrderType } from '../../trade/wireOrderTypes';
import { costDecimals } from '../futuresGrid/conversion';
import { GridV4FuturesMaxGrids, GridV4FuturesMinGrids } from '../futuresGrid/tradeInfo';
import { type CheckedGrid, checkRequiredParamsEmpty, gridFieldErrors } from '../grid/createCheck';
import { rangeFigures } from '../grid/GridClassicProcessor';
import { profitPerGridDesc } from '../grid/profitPerGrid';
import { useFeeRate } from '../grid/serviceHooks';
import type { FeeState } from '../grid/serviceQueries';
import { isSet } from '../isSet';
import { changedSide, type HedgeOrderData, type HedgeSideForm, newSide, otherSide } from './hedgeForm';
import { useTradeInfo } from './hedgeTradeInfo';
import type { HedgeLiquidation, HedgeSide } from './sides';

/**
 * What the checks need besides the form. The fee brings its own error text, which checkedSide
 * hands on as feeError.
 */
export interface SideTerms {
  symbol: SymbolRecord;
  currentPrice: string;
  fee: FeeState;
}

/** One grid of a hedge grid, in the form that the checks for all types of grids take. */
export function checkedSide(
  side: HedgeSideForm,
  trend: HedgeSide,
  { symbol, currentPrice, fee }: SideTerms,
): CheckedGrid {
  const { top, bottom, row: count, grid_type: gridType } = side;
  // The half poses as a single futures grid. Stops without a type count as prices, and a missing
  // investment is listed with the other empty fields. The figures spread in from rangeFigures
  // include profitPerGrid and realMaxGrids, which the editor reads later.
  return {
    botType: ExchangeOrderType.gridV4Futures,
    symbol,
    top,
    bottom,
    count,
    gridType,
    trend,
    earnCoin: symbol.quote,
    earnCoinDisplay: symbol.quoteDisplay,
    currentPrice,
    triggerPrice: side.condition,
    triggerDirection: side.condition_direction,
    takeProfitPrice: side.profit_stop,
    tpStopType: side.profit_stop_type ?? GridStopType.price,
    stopLostPrice: side.loss_stop,
    slStopType: side.loss_stop_type ?? GridStopType.price,
    useAllCoins: false,
    invest: side.quote_investment,
    emptyErrors: [
      ...checkRequiredParamsEmpty(top, bottom, count),
      ...(isSet(side.quote_investment) ? [] : (['trade_investment'] as const)),
    ],
    feeError: fee.error,
    maxGrids: GridV4FuturesMaxGrids,
    ...rangeFigures({ top, bottom, count, gridType, maxGrids: GridV4FuturesMaxGrids }, fee.fee, symbol.precision),
    // The exchange tells the limits of the investment, for both grids together.
    minInvest: '',
    totalAvailable: '',
  };
}

const { formatterDecimalToStr } = NumberCommonUtils;

/** Limits for the investment in one grid of a hedge grid, as decimal texts. Both grids share `max`. */
export interface InvestRange {
  /**
   * Rounded up, because a minimum rounded down would invite an amount that is too small: with two
   * decimals, 100.001 becomes 100.01.
   */
  min: string;
  max: string;
  /** Part of `max` that the other grid uses; `limit` is the part that is left. */
  used: string;
  /**
   * Doesn't go below 0, even if the other grid already asks for more than max.
   */
  limit: string;
}

/**
 * Undefined without an answer from the exchange, and investError then finds nothing to report.
 * With a maximum of 2000 and 800 in the other grid, used is 800 and limit is 1200.
 */
export function investRangeOf(
  info: WireHedgeHalfInfo | undefined,
  other: HedgeSideForm | undefined,
  symbol: SymbolRecord,
): InvestRange | undefined {
  if (!info) return undefined;
  const decimals = costDecimals(symbol);
  // An investment that is still an empty text counts as 0, just like a missing grid.
  const used = other?.quote_investment || '0';
  const limit = SafeDecimal.max(0, new SafeDecimal(info.max_investment).sub(used));
  return {
    min: formatterDecimalToStr(info.min_investment, decimals, SafeDecimal.ROUND_CEIL),
    max: formatterDecimalToStr(info.max_investment, decimals),
    used: formatterDecimalToStr(used, decimals),
    limit: formatterDecimalToStr(limit, decimals),
  };
}

/**
 * Both ends of the range are allowed. The amount is compared with the same rounded texts that the
 * message shows, so a user who types the named amount passes that check.
 */
export function investError(
  investment: string,
  range: InvestRange | undefined,
  { quoteDisplay }: SymbolRecord,
  $st: TextLookup,
): string | undefined {
  if (!range || !isSet(investment)) return undefined;
  const { min, limit } = range;
  // The minimum goes first. If the other grid leaves less than the minimum, no amount fits: with a
  // minimum of 100.01 and a limit of 0, 50 is too little and 200 is too much.
  if (new SafeDecimal(investment).lt(min)) return $st('trade_invest_need_least', { amount: `${min} ${quoteDisplay}` });
  if (!new SafeDecimal(investment).gt(limit)) return undefined;
  return $st('trade_invest_need_most', { amount: `${limit} ${quoteDisplay}` });
}

/**
 * A short position is liquidated by a rising price and a long one by a falling price, so each grid
 * supplies one end. An end stays undefined while its grid or the answer is missing.
 */
export const hedgeLiquidation = (info: WireHedgeTradeInfo | undefined): HedgeLiquidation => ({
  up: info?.short?.estimate_liquidation_price,
  down: info?.long?.estimate_liquidation_price,
});

export interface SideOptions {
  symbolInfo: SymbolRecord;
  tradeAPI: TradeAPI;
  /** Grid that is edited. */
  trend: HedgeSide;
  /**
   * Both grids as they are outside the editor. The edited one is read only for the first state,
   * the other one on each render.
   */
  orderData: HedgeOrderData;
  currentPrice: string;
  isFocused?: boolean;
  /** Whether the other grid runs already: the exchange then counts its investment by itself. */
  isAppendMode?: boolean;
  $st: TextLookup;
}

/** State of the editor for one grid. The editor changes nothing in the order: its screen hands `data` on. */
export function useTrendOrderManager(options: SideOptions) {
  const { symbolInfo: symbol, tradeAPI, trend, orderData, currentPrice, isFocused, isAppendMode, $st } = options;
  const other = orderData[otherSide(trend)];
  // Runs once, when the editor opens; later changes to this grid in orderData don't reach the
  // draft. A new grid starts with the leverage of the other one, or the usual one if there is
  // none, and saved input overrides both.
  const [data, setDataBase] = useState<HedgeSideForm>(() => ({
    ...newSide(symbol, other?.leverage),
    ...orderData[trend],
  }));
  // Goes through changedSide, so a new trigger price gets its direction from the price at the time
  // of typing; that is why currentPrice is a dependency. setDataBase skips this step.
  const setData = useCallback(
    (patch: Partial<HedgeSideForm>) => setDataBase((before) => changedSide(before, patch, currentPrice)),
    [currentPrice],
  );
  // The draft replaces the saved grid, so that the exchange judges what is on the screen together
  // with the other grid.
  const edited = { ...orderData, [trend]: data };
  const { tradeInfo: whole, loading, failure } = useTradeInfo({ orderData: edited, currentPrice, isFocused });
  const fee = useFeeRate(symbol, tradeAPI);
  const grid = useMemo(
    () => checkedSide(data, trend, { symbol, currentPrice, fee }),
    [data, trend, symbol, currentPrice, fee],
  );
  // In append mode the other investment is left out here, or it would be subtracted twice.
  const investRange = investRangeOf(whole?.[trend], isAppendMode ? undefined : other, symbol);
  // The shared error for the investment is dropped, since errors.investRange tells about the
  // amount by the exchange's limits.
  const { range: price, count: row, invest: _, ...stops } = gridFieldErrors(grid, $st);
  return {
    data,
    setData,
    setDataBase,
    errors: { row, price, ...stops, investRange: investError(data.quote_investment, investRange, symbol, $st) },
    tradeInfo: whole?.[trend],
    tradeInfoLoading: loading,
    /** Reason why the exchange won't take such a grid. */
    tradeInfoError: failure,
    profitPerGrid: grid.profitPerGrid,
    profitPerGridDesc: $st('grid_futures_es_profit_per_grid_with_fee', {
      profit: profitPerGridDesc(grid.profitPerGrid) || '--',
    }),
    rowRange: { min: GridV4FuturesMinGrids, max: grid.realMaxGrids },
    investRange,
    liquidPrice: hedgeLiquidation(whole),
  };
}
