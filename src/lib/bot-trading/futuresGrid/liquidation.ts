import { NumberCommonUtils } from '../../common/NumberCommonUtils';
import { type DecimalInput, SafeDecimal } from '../../common/SafeDecimal';
import { LiquidationCalculator, type MarginTier } from '../../futures/LiquidationCalculator';
import type { TickerRecord } from '../../quotation/ticker';
import type { ExchangeOrder } from '../../trade/orderModel/ExchangeOrder';
import type { TextLookup } from '../../trade/serverErrors/serviceError';
import { GridFuturesTrend } from '../../trade/wireBotSettings';
import { ExchangeOrderType } from '../../trade/wireOrderTypes';
import { type GridShape, getPriceInterverArr } from '../grid/ladder';
import { isSet } from '../isSet';
import { GridV4FuturesMaxGrids } from './tradeInfo';

/** Answers the price at which a position is closed by force; 0 or nothing where no price does that. */
type LiquidationRule = (
  volume: string,
  avgPrice: string,
  trend: GridFuturesTrend,
  assets: string,
  fees: string,
) => DecimalInput;

/** The exchange's own liquidation rule, for a contract with these tiers. */
export const liquidationBy =
  (tiers: readonly MarginTier[]): LiquidationRule =>
  (volume, avgPrice, trend, assets, fees) =>
    LiquidationCalculator.calcuLiquidationPrice({
      positions: [{ quantity: trend === GridFuturesTrend.long ? volume : `-${volume}`, avgPrice }],
      margin: new SafeDecimal(assets).sub(fees),
      tiers,
    });

export interface WalkedGrid {
  top: DecimalInput;
  bottom: DecimalInput;
  row: DecimalInput;
  gridType: GridShape['gridType'];
  currentPrice: DecimalInput;
  /** Base amount of one order. */
  perVolume: DecimalInput;
  trend: GridFuturesTrend;
  feeRate: DecimalInput;
  assets: string;
  /** Average price of the position that is held at the start. */
  avgPrice: DecimalInput;
  /**
   * Amount of the position; its sign doesn't matter. Without an amount, the grid holds what it opens with at the
   * current price.
   */
  baseAmount?: DecimalInput;
  calculateLiquidation: LiquidationRule;
}

/** Index of the level nearest to a price; midway between two levels, that of the later one. */
function nearest(levels: readonly SafeDecimal[], price: DecimalInput): number {
  const distances = levels.map((level) => level.sub(price).abs());
  return distances.findLastIndex((distance) => distance.eq(SafeDecimal.min(...distances)));
}

/**
 * Price at which a grid's position is closed by force. On the way there the grid's orders fill, and each makes the
 * position larger. Empty when there is no such price.
 */
export function calculateGridLiquidationPrice(grid: WalkedGrid): string {
  const { top, bottom, row, gridType, trend, perVolume, feeRate, baseAmount } = grid;
  if (new SafeDecimal(row).gt(GridV4FuturesMaxGrids) || ![perVolume, grid.currentPrice].every(isSet)) return '';
  const upwards = getPriceInterverArr({ top, bottom, count: row, gridType });
  if (!upwards) return '';
  const isLong = trend === GridFuturesTrend.long;
  const levels = isLong ? upwards.toReversed() : upwards;
  const position = SafeDecimal.known(baseAmount);
  const held = position ? position.abs().div(perVolume).toDP(0).toNumber() : nearest(levels, grid.currentPrice);

  let prices = SafeDecimal.mul(held, grid.avgPrice);
  let paid = new SafeDecimal(0);
  for (let units = held; units < levels.length; units += 1) {
    if (units > held) {
      prices = prices.add(levels[units]);
      paid = paid.add(levels[units]);
    }
    if (units === 0) continue;
    const volume = SafeDecimal.mul(units, perVolume).toString();
    const fees = paid.mul(perVolume).mul(feeRate).toString();
    const price = grid.calculateLiquidation(volume, prices.div(units).toString(), trend, grid.assets, fees);
    const next = levels[units + 1];
    const comesFirst = isSet(price) && next && (isLong ? next.lt(price) : next.gt(price));
    if (!next || comesFirst) return isSet(price) ? new SafeDecimal(price).toString() : '';
  }
  return '';
}

type Price = string | undefined;
const { formatterDecimalToStr } = NumberCommonUtils;

/** Texts of the upper and lower liquidation price, each shown a little nearer than it is. */
export const processLiquidNoTrendPriceDisplay = (up: Price, down: Price, precision: number) => ({
  upLiqui: up ? formatterDecimalToStr(up, precision, SafeDecimal.ROUND_FLOOR) : '',
  downLiqui: down ? formatterDecimalToStr(down, precision, SafeDecimal.ROUND_CEIL) : '',
});

export function processLiquiPriceDisplay(trend: GridFuturesTrend, up: Price, down: Price, precision: number): string {
  const { upLiqui, downLiqui } = processLiquidNoTrendPriceDisplay(up, down, precision);
  if (trend === GridFuturesTrend.long) return downLiqui;
  return trend === GridFuturesTrend.short ? upLiqui : '';
}

/** Text of a liquidation price: there may be none, or it may not be known. */
export function normalizeLiqPrice($st: TextLookup, price: Price, unit?: string): string {
  if (price && !new SafeDecimal(price).gt(0)) return $st('gf_safe_label');
  return [price || '--', unit].filter(Boolean).join(' ');
}

/** Values in USDT from which on closing a grid can move the price, by coin. */
export const DEFAULT_GRID_FUTURES_CLOSE_ORDER_BIG_VOLUME_CONFIG: Readonly<Record<string, number>> = {
  BTC: 1_000_000,
  ETH: 1_000_000,
  SOL: 200_000,
  DEFAULT: 100_000,
};

type Ticker = Pick<TickerRecord, 'latest'> | undefined;

/** Whether closing a futures grid trades so much that it can move the price. */
export function checkGridFuturesExceedingCloseOrderBV(
  order: ExchangeOrder,
  isQuotedInUsdt: boolean,
  thresholds: Readonly<Record<string, number>>,
  ticker: Ticker,
  quoteTicker: Ticker,
): boolean {
  if (order.orderType !== ExchangeOrderType.gridV4Futures || !ticker) return false;
  const rate = isQuotedInUsdt ? 1 : quoteTicker?.latest;
  const value = SafeDecimal.abs(order.exchangeGridV4FuturesOrder.position).mul(ticker.latest).mul(rate);
  const [coin = ''] = order.base.split('.');
  return value.gt(thresholds[coin] ?? thresholds.DEFAULT ?? Number.POSITIVE_INFINITY);
}
