import { useMemo } from 'react';
import { NumberCommonUtils } from '../../common/NumberCommonUtils';
import { type DecimalInput, SafeDecimal } from '../../common/SafeDecimal';
import type { TradeAPI } from '../../trade/api/TradeAPI';
import type { ExchangeOrder } from '../../trade/orderModel/ExchangeOrder';
import { GRID_TYPE, GridFuturesTrend } from '../../trade/wireBotSettings';
import { ExchangeID } from '../../trade/wireExchangeIds';
import { isSet } from '../isSet';
import { GridClassicProcessor, type GridForm, type GridUserParams } from './GridClassicProcessor';
import { type GridShape, getPriceInterverArr, isRange, ratioOf, SURE_DIGITS } from './ladder';
import { type RunningGrid, runningGrid } from './runningGrid';
import { calcGridLossStopPNL, calcGridProfitStopPNL } from './stopPnl';

const { max, min } = SafeDecimal;

/** New prices for a running grid, and the money that the user adds for them. */
export interface GridAdjustment {
  params: GridUserParams;
  /** Money to add, in the quote coin: "0" for nothing, empty while it isn't known. */
  addQuoteAmount: string;
}

/** Value of everything that a grid holds at a price, in its quote coin; empty while it isn't known. */
function calcHoldInvest(order: ExchangeOrder, price: DecimalInput): string {
  const grid = runningGrid(order);
  return grid && isSet(price) ? new SafeDecimal(grid.base).mul(price).add(grid.quote).toString() : '';
}

/**
 * Money that the exchange asks for beyond what a grid holds, to the last digit; undefined where the grid holds enough.
 */
function shortfallOf(
  { minInvest, currentPrice }: Pick<GridUserParams, 'minInvest' | 'currentPrice'>,
  order: ExchangeOrder,
): SafeDecimal | undefined {
  const held = calcHoldInvest(order, currentPrice);
  const missing = new SafeDecimal(minInvest).sub(held);
  return held && isSet(minInvest) && missing.gt(0) ? missing : undefined;
}

type ProposedGrid = GridShape & Pick<GridUserParams, 'currentPrice'>;

/** Average price at which a grid sells above the current price; undefined without a range or a price. */
function calcUserParamsAvgSellPrice(params: ProposedGrid): SafeDecimal | undefined {
  if (!isRange(params) || !isSet(params.currentPrice)) return undefined;
  const price = new SafeDecimal(params.currentPrice);
  const top = new SafeDecimal(params.top);
  if (price.gte(top)) return price;
  if (params.gridType === GRID_TYPE.arithmetic) return top.add(max(params.bottom, price)).div(2);
  const gaps = new SafeDecimal(params.count).sub(1);
  const ratio = ratioOf(params.bottom, top, gaps.toNumber());
  const sales = min(gaps, SafeDecimal.log(top.div(price), ratio).toSD(SURE_DIGITS).ceil());
  const down = new SafeDecimal(1).div(ratio);
  return top.mul(new SafeDecimal(1).sub(down.pow(sales))).div(new SafeDecimal(1).sub(down).mul(sales));
}

function sellPriceLessThanCost(params: ProposedGrid, order: ExchangeOrder): boolean {
  const cost = runningGrid(order)?.costPrice;
  const sellPrice = calcUserParamsAvgSellPrice(params);
  return !!cost && !!sellPrice?.lt(cost);
}

/** Whether the change sells coins now for less than they have cost. */
function calcAcceptLosses(params: GridUserParams, order: ExchangeOrder): boolean {
  const grid = runningGrid(order);
  const needs = GridClassicProcessor.calculateOpenPositionCoinValue(params);
  if (!grid?.costPrice || !needs) return false;
  return new SafeDecimal(needs.needBase).lt(grid.base) && new SafeDecimal(grid.costPrice).gt(params.currentPrice);
}

/** Whether other prices would spare the user a loss. That is only possible for a range that reaches further down. */
function calcAdviseParamExist(params: GridUserParams, order: ExchangeOrder): boolean {
  const grid = runningGrid(order);
  if (!grid || new SafeDecimal(params.bottom).gte(grid.bottom)) return false;
  const hasRoom = new SafeDecimal(grid.count).lt(params.maxGrids);
  return hasRoom && (calcAcceptLosses(params, order) || sellPriceLessThanCost(params, order));
}

/** Prices of the grid, and as many more below them as it takes to reach `lowest`, up to `most` prices in all. */
export function extendedRange(
  grid: RunningGrid,
  lowest: DecimalInput,
  precision: number,
  most: number,
): GridShape | undefined {
  if (!isRange(grid) || !new SafeDecimal(lowest).gt(0)) return undefined;
  const { top, bottom, gridType } = grid;
  const high = new SafeDecimal(top);
  const gaps = new SafeDecimal(grid.count).toNumber() - 1;
  const isEven = gridType === GRID_TYPE.arithmetic;
  const step = isEven ? high.sub(bottom).div(gaps) : ratioOf(bottom, top, gaps);
  const below = isEven ? high.sub(lowest).div(step) : SafeDecimal.log(high.div(lowest), step);
  const lowestOf = (prices: number) =>
    (isEven ? high.sub(step.mul(prices - 1)) : high.div(step.pow(prices - 1))).toDP(precision);
  let count = min(below.toSD(SURE_DIGITS).ceil().add(1), most).toNumber();
  while (lowestOf(count).lte(0)) count -= 1;
  return { top, bottom: lowestOf(count).toString(), count: String(count), gridType };
}

/** Cost of the orders at the added prices. */
export function costOfExtension(grid: RunningGrid, extended: GridShape): SafeDecimal {
  const added = new SafeDecimal(extended.count).sub(grid.count).toNumber();
  return SafeDecimal.sum(getPriceInterverArr(extended)?.slice(0, Math.max(added, 0)) ?? []).mul(grid.perVolume);
}

const asText = (value: DecimalInput): string => (isSet(value) ? new SafeDecimal(value).toString() : '');

const NO_RANGE = { top: '', bottom: '', count: '', gridType: GRID_TYPE.arithmetic };

/** Suggested grid, as a form would have it; without prices for bots other than grids. */
export function adviceForm(params: GridUserParams, order: ExchangeOrder): GridForm {
  const { symbol } = params;
  const grid = runningGrid(order);
  const range = (grid && extendedRange(grid, params.bottom, symbol.precision, params.maxGrids)) ?? NO_RANGE;
  return {
    botType: order.orderType,
    symbol,
    top: asText(range.top),
    bottom: asText(range.bottom),
    count: asText(range.count),
    gridType: range.gridType,
    trend: grid?.trend ?? GridFuturesTrend.long,
    earnCoin: order.quote,
    earnCoinDisplay: order.quote,
    currentPrice: params.currentPrice,
    useAllCoins: false,
    amount: { moved: 'text', text: params.invest, slider: 0 },
    baseAvailable: params.baseAvailable,
    quoteAvailable: params.quoteAvailable,
    maxGrids: params.maxGrids,
    takeProfitDelay: params.takeProfitDelay,
    stopLostDelay: params.stopLostDelay,
  };
}

/**
 * Suggested grid with its cost: its new orders, and at least the money that the exchange asks for beyond what the grid
 * holds.
 */
export function adviceOf(advised: GridUserParams, order: ExchangeOrder): GridAdjustment {
  const grid = runningGrid(order);
  const held = calcHoldInvest(order, advised.currentPrice);
  if (!grid || !held || !advised.minInvest) return { params: advised, addQuoteAmount: '' };
  const extra = max(costOfExtension(grid, advised), new SafeDecimal(advised.minInvest).sub(held));
  const inQuote = (amount: SafeDecimal) => NumberCommonUtils.toFix(amount, advised.symbol.precision);
  return { params: { ...advised, invest: inQuote(extra.add(held)) }, addQuoteAmount: inQuote(extra) };
}

/**
 * Suggests prices that spare the user a loss: the grid keeps its own prices and adds more below them. For bots other
 * than grids, the user's own prices come back.
 */
function useCalcAdviseParam(params: GridUserParams, order: ExchangeOrder, tradeAPI: TradeAPI): GridAdjustment {
  const form = useMemo(() => adviceForm(params, order), [params, order]);
  const advised = GridClassicProcessor.useUserParams(form, { market: order.exchange ?? ExchangeID.VURUDUZ2, tradeAPI });
  return form.count ? adviceOf(advised, order) : { params, addQuoteAmount: '0' };
}

/** Tells what a change of a running grid's prices means for the user. */
export const GridAPProcessor = {
  calcHoldInvest,
  shortfallOf,
  calcUserParamsAvgSellPrice,
  sellPriceLessThanCost,
  calcAcceptLosses,
  calcAdviseParamExist,
  useCalcAdviseParam,
  calcGridProfitStopPNL,
  calcGridLossStopPNL,
};
