import { type DecimalInput, SafeDecimal } from '../../common/SafeDecimal';
import type { TextLookup } from '../../trade/serverErrors/serviceError';
import { GridFuturesTrend, GridStopType } from '../../trade/wireBotSettings';
import { isSet } from '../isSet';

// The checks of this file throw the text that the user reads.

/** Price that stops are compared with, which the error texts name. */
export type PriceKind = 'currentPrice' | 'conditionPrice';

interface Stops {
  trend: GridFuturesTrend;
  takeProfit?: DecimalInput;
  stopLoss?: DecimalInput;
  /** Type of the take-profit. Only stops that are prices can be compared with prices. */
  tpStopType?: GridStopType;
  slStopType?: GridStopType;
}

const priceOf = (stop: DecimalInput, type: GridStopType = GridStopType.price): DecimalInput =>
  type === GridStopType.price && isSet(stop) ? stop : undefined;

const ERRORS = {
  long: {
    takeProfit: {
      currentPrice: 'grid_bullish_take_profit_error_2',
      conditionPrice: 'grid_bullish_take_profit_error_3',
      other: 'grid_bullish_take_profit_error_current_price',
    },
    stopLoss: {
      currentPrice: 'grid_bullish_stop_loss_error_2',
      conditionPrice: 'grid_bullish_stop_loss_error_3',
      other: 'grid_bullish_stop_loss_error_current_price',
    },
  },
  short: {
    takeProfit: {
      currentPrice: 'grid_bullish_take_profit_error_4',
      conditionPrice: 'grid_bullish_take_profit_error_5',
      other: 'grid_bealish_take_profit_error_current_price',
    },
    stopLoss: {
      currentPrice: 'grid_bullish_stop_loss_error_4',
      conditionPrice: 'grid_bullish_stop_loss_error_5',
      other: 'grid_bealish_stop_loss_error_current_price',
    },
  },
} as const;

/** Checks the stops of a running bot: the price must not have reached them yet, or they would end the bot at once. */
export function checkTakeProfitAndStopLostForRunningOrder(
  { trend, takeProfit, stopLoss, tpStopType, slStopType }: Stops,
  price: DecimalInput,
  $st: TextLookup,
  priceKind: PriceKind | 'other' = 'other',
): void {
  if (trend === GridFuturesTrend.no_trend) return;
  const errors = ERRORS[trend];
  const isBeyond = (one: DecimalInput, other: DecimalInput) =>
    trend === GridFuturesTrend.long ? new SafeDecimal(one).gt(other) : new SafeDecimal(one).lt(other);
  const profitPrice = priceOf(takeProfit, tpStopType);
  if (profitPrice && !isBeyond(profitPrice, price)) throw $st(errors.takeProfit[priceKind]);
  const lossPrice = priceOf(stopLoss, slStopType);
  if (lossPrice && !isBeyond(price, lossPrice)) throw $st(errors.stopLoss[priceKind]);
}

/** Checks the stops of a new grid. Its take-profit, or else its stop-loss, must also suit the price range. */
export function checkTakeProfitAndStopLost(
  stops: Stops,
  range: { top: DecimalInput; bottom: DecimalInput },
  price: DecimalInput,
  $st: TextLookup,
  priceKind: PriceKind,
): void {
  const profitPrice = priceOf(stops.takeProfit, stops.tpStopType);
  const lossPrice = priceOf(stops.stopLoss, stops.slStopType);
  const isLong = stops.trend === GridFuturesTrend.long;
  const mustExceedBottom = isLong ? profitPrice : !profitPrice && lossPrice;
  const mustStayBelowTop = isLong ? !profitPrice && lossPrice : profitPrice;
  if (mustExceedBottom && new SafeDecimal(mustExceedBottom).lte(range.bottom)) {
    throw $st(isLong ? 'grid_bullish_take_profit_error' : 'grid_bealish_stop_loss_error');
  }
  if (mustStayBelowTop && new SafeDecimal(mustStayBelowTop).gte(range.top)) {
    throw $st(isLong ? 'grid_bullish_stop_loss_error' : 'grid_bealish_take_profit_error');
  }
  checkTakeProfitAndStopLostForRunningOrder(stops, price, $st, priceKind);
}

interface ProfitStops extends Pick<Stops, 'takeProfit' | 'stopLoss'> {
  /** Type of the take-profit. Records have an empty text where there is none. */
  tpStopType?: string;
  slStopType?: string;
}

/** Profit that a stop names; undefined for a stop that names a price. */
function profitOf(stop: DecimalInput, type: string | undefined, invested: DecimalInput): SafeDecimal | undefined {
  if (type === GridStopType.profit_ratio) return SafeDecimal.known(stop)?.mul(invested);
  return type === GridStopType.profit_amount ? SafeDecimal.known(stop) : undefined;
}

/** Whether a bot with this profit has reached its take-profit or stop-loss, where these count profit. */
export const reachedStops = (
  { takeProfit, stopLoss, tpStopType, slStopType }: ProfitStops,
  profit: DecimalInput,
  invested: DecimalInput,
) => ({
  takeProfit: profitOf(takeProfit, tpStopType, invested)?.lte(profit) ?? false,
  stopLoss: profitOf(stopLoss, slStopType, invested)?.gte(profit) ?? false,
});

/** Whether the stops would end a new bot at once, which has no profit or loss yet. */
export const reachedByNewBot = (stops: ProfitStops) => reachedStops(stops, 0, 1);

export function checkProfitStopsOfNewBot(stops: ProfitStops, $st: TextLookup): void {
  const isReached = reachedByNewBot(stops);
  if (isReached.takeProfit) throw $st('grid_take_profit_above_0');
  if (isReached.stopLoss) throw $st('grid_stop_loss_below_0');
}

interface NoTrendStops extends Omit<Stops, 'stopLoss'> {
  stopLost?: DecimalInput;
  stopLostHigh?: DecimalInput;
  top: DecimalInput;
  bottom: DecimalInput;
  currentPrice: DecimalInput;
}

/**
 * Checks the stops of a grid without a direction. Such a grid has a stop-loss on both sides, and takes its profit after
 * a number of sales.
 */
export function checkNoTrendTpslForRunningOrder(grid: NoTrendStops, $st: TextLookup): void {
  if (grid.trend !== GridFuturesTrend.no_trend) return;
  const { top, bottom, currentPrice, takeProfit } = grid;
  const lower = priceOf(grid.stopLost, grid.slStopType);
  const upper = priceOf(grid.stopLostHigh, grid.slStopType);
  if (lower) {
    if (new SafeDecimal(lower).gt(bottom)) throw $st('grid_futures_no_trend_sl_down_error');
    if (new SafeDecimal(lower).gt(currentPrice)) throw $st('grid_futures_no_trend_sl_down_price_toast');
  }
  if (upper) {
    if (new SafeDecimal(upper).lt(top)) throw $st('grid_futures_no_trend_sl_up_error');
    if (new SafeDecimal(upper).lt(currentPrice)) throw $st('grid_futures_no_trend_sl_up_price_toast');
  }
  const isPrice = (grid.tpStopType ?? GridStopType.price) === GridStopType.price;
  if (isPrice && takeProfit && new SafeDecimal(takeProfit).lte(0)) {
    throw $st('trade_no_trend_tp_price_error', { trx: '≥1' });
  }
}
