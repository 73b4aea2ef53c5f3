import { amountText, priceWithCoin } from '@/lib/common/figures';
import { type DecimalInput, SafeDecimal } from '../../common/SafeDecimal';
import type { SymbolRecord } from '../../quotation/symbolRecord';
import type { TextLookup } from '../../trade/serverErrors/serviceError';
import { GridFuturesTrend, GridStopType } from '../../trade/wireBotSettings';
import type { WireAdjustCheck } from '../../trade/wireFuturesGrid';
import { isSet } from '../isSet';
import { type FuturesGridOrder, liquidatedBy, lowerLimit, type Sides, upperLimit } from './runningGrid';

/*
 * This file warns the user before a running grid gets other prices: where the position would be closed by force, and
 * what the change costs now.
 */

type Grid = FuturesGridOrder['exchangeGridV4FuturesOrder'];

interface NewRange {
  check: WireAdjustCheck;
  order: FuturesGridOrder;
  top?: DecimalInput;
  bottom?: DecimalInput;
}

/** Keeps only the directions of the price that can liquidate a grid of this trend. */
const ofTrend = ({ trend }: Grid, { up, down }: Sides): Sides => {
  const counts = liquidatedBy(trend);
  return { up: up && counts.up, down: down && counts.down };
};

/**
 * Picks the text for the sides that are concerned. A grid without a direction has a text for both sides together, and
 * one for each side.
 */
function textOf<K>({ up, down }: Sides, { trend }: Grid, texts: Record<'long' | 'short' | 'both' | 'up' | 'down', K>) {
  if (!up && !down) return undefined;
  if (trend === GridFuturesTrend.long) return texts.long;
  if (trend === GridFuturesTrend.short) return texts.short;
  if (up && down) return texts.both;
  return up ? texts.up : texts.down;
}

const AT_PRICE: readonly string[] = [GridStopType.price, GridStopType.price_limit];

/** Sides on which a stop-loss price comes to nothing, because the position is closed by force before. */
function lateStops({ check, order }: NewRange): Sides {
  const { exchangeGridV4FuturesOrder: grid } = order;
  if (!AT_PRICE.includes(grid.loss_stop_type)) return { up: false, down: false };
  const above = grid.trend === GridFuturesTrend.short ? grid.stop : grid.stopHigh;
  return ofTrend(grid, {
    up: isSet(above) && upperLimit(check.estimate_liquidation_price_up_after).lte(above),
    down: isSet(grid.stop) && lowerLimit(check.estimate_liquidation_price_down_after).gte(grid.stop),
  });
}

/** Text key for the stops that depend on the bot's profit, which changes with its position. */
function profitStops({ stop, loss_stop_type, trailing, profit_stop_type }: Grid) {
  const hasLoss = isSet(stop) && !AT_PRICE.includes(loss_stop_type);
  const hasProfit = isSet(trailing) && !AT_PRICE.includes(profit_stop_type);
  if (hasLoss) return hasProfit ? 'title_tp_sl' : 'label_sl';
  return hasProfit ? 'label_tp' : undefined;
}

/** The most important warning about the new prices. */
export function priceRangeWarning(range: NewRange, $st: TextLookup): string | null {
  const { check, order, top, bottom } = range;
  const { exchangeGridV4FuturesOrder: grid } = order;
  const late = textOf(lateStops(range), grid, {
    long: 'grid_futures_adjust_warn_stop1_v3',
    short: 'grid_futures_adjust_warn_stop2_v3',
    both: 'grid_futures_adjust_warn_stop3_v3',
    down: 'grid_futures_adjust_warn_stop4_v3',
    up: 'grid_futures_adjust_warn_stop5_v3',
  } as const);
  const stops = profitStops(grid);
  if (stops) {
    const info = $st(stops);
    return late
      ? $st('grid_futures_adjust_params_tpsl_trigger_warn2', { info })
      : $st('grid_futures_adjust_params_tpsl_trigger_warn1', { info });
  }
  if (late) return $st(late);

  const up = upperLimit(check.estimate_liquidation_price_up_after);
  const down = lowerLimit(check.estimate_liquidation_price_down_after);
  const isInside = (price: SafeDecimal) => isSet(top) && isSet(bottom) && price.gt(bottom) && price.lt(top);
  const inside = textOf(ofTrend(grid, { up: isInside(up), down: isInside(down) }), grid, {
    long: 'grid_futures_adjust_warn_price_range1',
    short: 'grid_futures_adjust_warn_price_range1',
    both: 'grid_futures_adjust_warn_price_range1',
    up: 'grid_futures_adjust_warn_price_range2',
    down: 'grid_futures_adjust_warn_price_range3',
  } as const);
  if (inside) return $st(inside);

  const isNearer = {
    up: up.lt(upperLimit(check.estimate_liquidation_price_up)),
    down: down.gt(lowerLimit(check.estimate_liquidation_price_down)),
  };
  const nearer = textOf(ofTrend(grid, isNearer), grid, {
    long: 'grid_futures_adjust_warn_liquid1',
    short: 'grid_futures_adjust_warn_liquid2',
    both: 'grid_futures_adjust_warn_liquid3',
    down: 'grid_futures_adjust_warn_liquid4',
    up: 'grid_futures_adjust_warn_liquid5',
  } as const);
  return nearer ? $st(nearer) : null;
}

/** Warning about a loss that the change makes now, or else about a worse average price, which makes a gain harder. */
export function lossWarning(check: WireAdjustCheck, order: FuturesGridOrder, symbol: SymbolRecord, $st: TextLookup) {
  const { estimate_delta_position: givenUp, estimate_delta_profit: profit } = check;
  const { baseDisplay: base, quoteDisplay: quote } = symbol;
  if (isSet(givenUp) && new SafeDecimal(profit).lt(0)) {
    const baseAmount = amountText(SafeDecimal.abs(givenUp), '', { exact: true });
    const quoteAmount = amountText(SafeDecimal.abs(profit), quote, { unit: false, rounding: SafeDecimal.ROUND_CEIL });
    const values = { baseAmount, base, quoteAmount, quote };
    return new SafeDecimal(givenUp).lt(0)
      ? $st('grid_futures_adjust_warn_price_loss_long', values)
      : $st('grid_futures_adjust_warn_price_loss_short', values);
  }
  const { avgOpenPrice, position } = order.exchangeGridV4FuturesOrder;
  const after = new SafeDecimal(check.estimate_position_open_price_after).toDP(symbol.precision);
  const before = new SafeDecimal(avgOpenPrice).toDP(symbol.precision);
  if (!isSet(after) || !isSet(before)) return null;
  const values = {
    avgAfter: priceWithCoin(after, quote, symbol),
    avgCurrent: priceWithCoin(before, quote, symbol),
  };
  const isLong = new SafeDecimal(position).gt(0);
  if (isLong && after.gt(before)) return $st('grid_futures_adjust_warn_avg_loss_up', values);
  return !isLong && after.lt(before) ? $st('grid_futures_adjust_warn_avg_loss_down', values) : null;
}
