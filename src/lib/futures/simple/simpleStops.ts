import { type DecimalInput, SafeDecimal } from '@/lib/common/SafeDecimal';
import { FuturesTradeStopMode, type FuturesTradeStops } from '@/lib/trade/wireFuturesTrade';
import {
  cloneError,
  type FuturesError,
  TRADE_SL_RATE_TOO_HIGH,
  TRADE_SL_RATE_TOO_LOW,
  TRADE_TP_RATE_TOO_HIGH,
  TRADE_TP_RATE_TOO_LOW,
} from '../futuresErrors';
import { getTotalProfit, type SimpleFuture } from './simpleOrder';

/** Smallest distance between the price and a stop, as a fraction of the price. */
const LEAST_MOVE = '0.001';
const MOST_PROFIT = '1000';
const MOST_LOSS = '-0.8';

interface Range {
  min: SafeDecimal;
  max: SafeDecimal;
}

/** Ranges in which the stops may be, as fractions of the margin. */
export interface StopRanges {
  tp: Range;
  sl: Range;
}

export type StopState = 'not_set' | 'normal' | 'too_high' | 'too_low';

export interface StopStates {
  tp: StopState;
  sl: StopState;
}

interface Terms {
  leverage: DecimalInput;
  takerFeeRate: DecimalInput;
}

/** Ranges for the stops of a new position, which first has to earn the cost of opening and closing. */
export function rangesOfNew({ leverage, takerFeeRate }: Terms): StopRanges {
  const move = SafeDecimal.mul(leverage, LEAST_MOVE);
  const fees = SafeDecimal.mul(takerFeeRate, 2).mul(leverage);
  return {
    tp: { min: move, max: new SafeDecimal(MOST_PROFIT) },
    sl: { min: new SafeDecimal(MOST_LOSS), max: new SafeDecimal(0).sub(fees).sub(move) },
  };
}

/** Ranges for the stops of an open position. They begin at `rate`, its profit now as a part of its margin. */
export function rangesFrom(rate: SafeDecimal, { leverage, takerFeeRate }: Terms): StopRanges {
  const move = SafeDecimal.mul(leverage, LEAST_MOVE);
  return {
    tp: { min: rate.add(move), max: new SafeDecimal(MOST_PROFIT) },
    sl: { min: new SafeDecimal(MOST_LOSS), max: rate.sub(move).sub(SafeDecimal.mul(leverage, takerFeeRate)) },
  };
}

/** Ranges for the stops of an open order; none while the price isn't known. */
export function rangesOfOpen(
  order: SimpleFuture,
  takerFeeRate: DecimalInput,
  latestPrice: DecimalInput,
): StopRanges | undefined {
  const rate = getTotalProfit(order, latestPrice)?.div(order.quote_invest);
  return rate?.isFinite() ? rangesFrom(rate, { leverage: order.leverage, takerFeeRate }) : undefined;
}

function stateOf(rate: string | undefined, { min, max }: Range): StopState {
  if (!rate) return 'not_set';
  if (max.lt(rate)) return 'too_high';
  return min.gt(rate) ? 'too_low' : 'normal';
}

export function statesOfStops(stops: FuturesTradeStops | undefined, ranges: StopRanges | undefined): StopStates {
  if (!stops?.mode || !ranges) return { tp: 'not_set', sl: 'not_set' };
  const { profit_rate, loss_rate } = stops.data;
  return { tp: stateOf(profit_rate, ranges.tp), sl: stateOf(loss_rate, ranges.sl) };
}

const percent = (rate: SafeDecimal) => ({ value: `${rate.mul(100).toFixed(2)}%` });

/** Error in the stops, with a text for the user; none when they can be set. */
export function errorOfStops(
  stops: FuturesTradeStops | undefined,
  ranges: StopRanges,
): FuturesError<{ value: string | number }> | undefined {
  const { tp, sl } = statesOfStops(stops, ranges);
  if (tp === 'too_high') return cloneError(TRADE_TP_RATE_TOO_HIGH, percent(ranges.tp.max));
  if (tp === 'too_low') return cloneError(TRADE_TP_RATE_TOO_LOW, percent(ranges.tp.min));
  if (sl === 'too_high') return cloneError(TRADE_SL_RATE_TOO_HIGH, percent(ranges.sl.max));
  if (sl === 'too_low') return cloneError(TRADE_SL_RATE_TOO_LOW, percent(ranges.sl.min));
  return undefined;
}

export const stopsAt = (profit_rate = '', loss_rate = ''): FuturesTradeStops => ({
  mode: FuturesTradeStopMode.simple_rate,
  data: { profit_rate, loss_rate },
});
