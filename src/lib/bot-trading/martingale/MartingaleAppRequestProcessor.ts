/*
 * Turns the figures of a martingale form into the request for a new bot with one coin, or throws
 * the text of the first problem found. Typed percentages become fractions on the way. Range errors
 * are mostly not worked out here: they come as flags and limits from MartingaleAppProcessor, so
 * the params must belong to the fields as they stand. The form for several coins builds its own
 * request but shares the helpers for steps, profit, stops, delay and signal, so a change to those
 * affects both kinds of bot.
 */
import { SafeDecimal } from '../../common/SafeDecimal';
import type { TextLookup } from '../../trade/serverErrors/serviceError';
import { MartingalePriceScaleType, MartingaleSubType } from '../../trade/wireBotSettings';
import { ExchangeOrderType } from '../../trade/wireOrderTypes';
import { balanceError } from '../balanceError';
import { getConditionDirectionWithFormatterError, passedTriggerError, startPrice } from '../grid/createRequest';
import { isSet } from '../isSet';
import type { MartingaleDIYRow } from './customScale';
import {
  MartingaleMinTakeProfitRate,
  PriceScaleTrailingPercentageMin,
  TakeProfitTrailingPercentageMin,
} from './limits';
import {
  fractionOf,
  isTracking,
  leastText,
  type MartingaleSignal,
  type MartingaleUserParams,
  type RoundChecks,
  type RoundSettings,
} from './MartingaleAppProcessor';

/** A coin of a new martingale bot. Steps and ratios are fractions. */
export interface MartingalePortfolioEntry {
  base: string;
  price_scale_type: MartingalePriceScaleType;
  /** Distance between two buys, or JSON text for a scale laid out by hand. */
  price_scale_param: string;
  take_profit_ratio: string;
  /**
   * Buys after the first one, which isn't counted.
   */
  safety_orders: number;
  signal_type?: string;
  /**
   * Settings of an indicator or delay as JSON text; a signal whose settings are already text keeps
   * them unchanged.
   */
  signal_param?: string;
  volume_scale?: string;
  condition?: string;
  condition_direction?: '1' | '-1';
  /**
   * Upper end of the price range in which the bot buys; `stop_scaling_price_bottom` is the lower
   * end.
   */
  stop_scaling_price?: string;
  stop_scaling_price_bottom?: string;
  /**
   * This and the next field are filled for tracking bots only.
   */
  price_scale_trailing_percentage?: string;
  take_profit_trailing_percentage?: string;
}

/** Stops that count the result of the whole bot, as fractions. */
export interface MartingaleStops {
  stop_profit_percentage?: number;
  /**
   * Negative for a loss, such as -0.1 for a typed -10. At most one of the two loss stops may be
   * set.
   */
  stop_loss_percentage?: number;
  unrealized_stop_loss_percentage?: number;
}

/** Request for a new martingale bot, as the order service takes it. */
export interface MartingaleCreateRequest extends MartingaleStops {
  sub_order_type: MartingaleSubType;
  type: ExchangeOrderType;
  quote: string;
  /**
   * Holds a single entry here; the request for several coins replaces the type with one that has
   * an entry per coin.
   */
  portfolio: MartingalePortfolioEntry[];
  quote_total_investment: string;
}

/**
 * In seconds, which makes 24 hours; a delay of exactly this length is still accepted.
 */
const LONGEST_DELAY = 86_400;

/** Text of a scale laid out by hand, as the service takes it. */
export const customScaleText = (rows: readonly MartingaleDIYRow[]): string =>
  JSON.stringify({
    data: rows.map(({ price_scale, shares, tp }) => ({
      price_scale: fractionOf(price_scale).toString(),
      shares,
      ...(tp && { tp: fractionOf(tp).toString() }),
    })),
  });

/**
 * Does nothing for other bots. Signs are checked before the range flags, so that a negative
 * percentage gets its own text.
 */
function checkTracking(params: MartingaleUserParams, $st: TextLookup): void {
  if (!isTracking(params)) return;
  if (params.priceScaleType === MartingalePriceScaleType.fixed_num) throw 'Tracking bots need a price step in percent';
  if (new SafeDecimal(params.price_scale_trailing_percentage).lt(0)) {
    throw $st('error_price_scale_trailing_percentage_less_zero');
  }
  if (new SafeDecimal(params.take_profit_trailing_percentage).lt(0)) {
    throw $st('error_take_profit_trailing_percentage_less_zero');
  }
  // The flag also covers a trailing percentage that isn't below the price step: 2 with a step of 2
  // is an error. It stays false for a scale laid out by hand.
  if (params.isPriceScaleTrailingError) {
    throw $st('error_price_scale_trailing_percentage_range', { min: PriceScaleTrailingPercentageMin });
  }
  if (params.isTakeProfitTrailingError) {
    throw $st('error_take_profit_trailing_percentage_range', { min: TakeProfitTrailingPercentageMin });
  }
}

/** Fraction that is sent for a typed price step. Throws for a step that the form marks as wrong. */
export function stepFraction(step: string, checks: RoundChecks, $st: TextLookup): string {
  // An empty step must be caught here, because the form's range flag ignores empty fields.
  if (!step || checks.isPriceScaleError) {
    const { priceScalePercentageMinDisplay: min, priceScalePercentageMaxDisplay: max } = checks;
    throw $st('number_input_range_error', { min, max });
  }
  return fractionOf(step).toString();
}

/**
 * The result depends on the kind of scale: JSON text for rows laid out by hand, a fraction for a
 * percentage, and the typed price difference unchanged otherwise.
 */
function priceScaleParam(params: MartingaleUserParams, $st: TextLookup): string {
  const { priceScaleType, priceScaleParams: step, symbol, safetyOrders } = params;
  if (typeof step !== 'string') {
    if (step.length === 0) throw $st('error_martingale_DIY_price_scale_length_low');
    return customScaleText(step);
  }
  if (priceScaleType === MartingalePriceScaleType.percentage) return stepFraction(step, params, $st);
  // With a step of 0, all buys would be at one price.
  if (new SafeDecimal(step).lte(0)) throw $st('trade_input_param_please', { param: $st('martingale_price_scale') });
  const price = new SafeDecimal(startPrice(params));
  // Without a minimum price from the market, 5% of the start price is the floor.
  const floor = symbol.limit?.price.min || price.mul('0.05');
  // Tests the lowest buy. From a start of 100 with five safety orders, a step of 10 ends at 50 and
  // passes a floor of 5, while a step of 20 ends at 0 and is refused.
  if (price.sub(SafeDecimal.mul(step, safetyOrders)).lt(floor)) {
    throw $st('martingale_error_price_scale_fix_num_min_price_low');
  }
  return step;
}

/** Error text for the investment; undefined for a good one. */
export function investError(
  { investState, minInvest, minInvestDisplay, availableBalance, invest, maxLimit, symbol }: MartingaleUserParams,
  $st: TextLookup,
): string | undefined {
  // The smallest investment is above the largest one, so none would do.
  if (maxLimit !== undefined && new SafeDecimal(minInvest).gt(maxLimit)) return $st('martingale_needs_too_much');
  if (investState.state === 'small')
    return $st('trade_error_low_cost', { cost: leastText(minInvestDisplay, symbol.quote) });
  if (investState.state !== 'large') return undefined;
  // The upper limit is the lower of balance and cap, so "large" can have two causes. An investment
  // of 3000 with a balance of 5000 and a cap of 2000 falls through to the cap's text; one above
  // both gets the balance's text.
  if (availableBalance !== '' && new SafeDecimal(invest).gt(availableBalance)) {
    return balanceError(availableBalance, minInvest, $st);
  }
  return $st('trade_error_high_cost', { cost: `${maxLimit} ${symbol.quote}` });
}

/**
 * Passes for an absent signal and for types other than a delay. Both ends of the range are
 * allowed.
 */
export function checkDelay(signal: MartingaleSignal | undefined, $st: TextLookup): void {
  if (signal?.type !== 'time_lapse') return;
  // The delay comes either as an object with `time` or as plain text.
  const seconds = new SafeDecimal(typeof signal.param === 'object' ? String(signal.param.time) : signal.param);
  if (seconds.lt(1) || seconds.gt(LONGEST_DELAY)) {
    throw $st('martingale_signal_param_time_lapse_time_error', { min: 1, max: LONGEST_DELAY });
  }
}

/**
 * Reads the loss stops before the profit stop, which settles whose error is thrown when several
 * are wrong.
 */
export function stopsOf(params: RoundSettings, $st: TextLookup): MartingaleStops {
  const read = (percent: string | undefined, key: Parameters<TextLookup>[0]): number | undefined => {
    // Only an empty or absent text means "no stop". A typed "0" gives 0 and counts as set in the
    // check for two loss stops below.
    if (!percent) return undefined;
    const fraction = fractionOf(percent);
    // -100 gives exactly -1 and passes; -101 is refused, since more than everything can't be lost.
    if (fraction.lt(-1)) throw $st(key, { min: '-100%' });
    return fraction.toNumber();
  };
  const loss = read(params.stop_loss_percentage, 'martingale_error_stop_loss_percentage_min');
  const unrealized = read(
    params.unrealized_stop_loss_percentage,
    'martingale_error_unrealized_stop_loss_percentage_min',
  );
  const profit = read(params.stop_profit_percentage, 'martingale_error_stop_profit_percentage_min');
  if (loss !== undefined && unrealized !== undefined) throw $st('martingale_error_stop_loss_only_active_one');
  return {
    stop_profit_percentage: profit,
    stop_loss_percentage: loss,
    unrealized_stop_loss_percentage: unrealized,
  };
}

/**
 * An empty ratio has no error flag, so it is tested separately and ends in the same error as one
 * that is too small. A typed "1" gives "0.01".
 */
export function profitFraction({ takeProfitRatio, isTakeProfitError }: RoundSettings & RoundChecks, $st: TextLookup) {
  if (takeProfitRatio && !isTakeProfitError) return fractionOf(takeProfitRatio).toString();
  throw $st('martingale_take_profit_ratip_min_error', { min: MartingaleMinTakeProfitRate });
}

/**
 * Settings such as {time: 60} become the text {"time":60}. Without a signal, both fields are
 * undefined.
 */
export const signalFields = (signal: MartingaleSignal | undefined) => ({
  signal_type: signal?.type,
  signal_param: typeof signal?.param === 'object' ? JSON.stringify(signal.param) : signal?.param,
});

/** Checks the form and answers the request for a new bot; throws the text of the first error. */
export function MartingaleAppRequestProcessor(params: MartingaleUserParams, $st: TextLookup): MartingaleCreateRequest {
  const { symbol, safetyOrderError, triggerPrice, currentPrice, stopPrice, downStopPrice, signal } = params;
  // The order of the checks decides which text the user sees when several fields are wrong.
  checkTracking(params, $st);
  const price_scale_param = priceScaleParam(params, $st);
  const take_profit_ratio = profitFraction(params, $st);
  // `investError` returns its text instead of throwing it, so the throw has to happen here.
  const wrongInvest = investError(params, $st);
  if (wrongInvest) throw wrongInvest;
  // With this error, MartingaleAppProcessor leaves `minInvest` empty, so the investment check
  // above had no smallest sum to go by.
  if (safetyOrderError) {
    throw $st('number_input_range_error', { min: safetyOrderError.min, max: safetyOrderError.max });
  }
  const condition_direction = getConditionDirectionWithFormatterError(triggerPrice, currentPrice, $st);
  const passed = passedTriggerError(params, $st);
  if (passed) throw passed;
  checkDelay(signal, $st);
  const stops = stopsOf(params, $st);
  // Compared only when both ends are given; a single end is sent as it is. Equal ends are refused,
  // too.
  if (stopPrice && downStopPrice && isSet(stopPrice) && new SafeDecimal(stopPrice).lte(downStopPrice)) {
    throw $st('martingale_error_stop_price_upper_need_more_than_lower');
  }
  // Judged by the shape of the value, not by `priceScaleType`. Four rows laid out by hand give
  // three safety orders, whatever the field for their number says.
  const isCustom = typeof params.priceScaleParams !== 'string';
  return {
    sub_order_type: params.sub_order_type ?? MartingaleSubType.normal,
    type: ExchangeOrderType.martingale,
    quote: symbol.quote,
    portfolio: [
      {
        base: symbol.base,
        price_scale_type: params.priceScaleType,
        price_scale_param,
        take_profit_ratio,
        // The first row is the first buy, not a safety order.
        safety_orders: isCustom ? params.priceScaleParams.length - 1 : new SafeDecimal(params.safetyOrders).toNumber(),
        ...signalFields(signal),
        volume_scale: params.volume_scale || undefined,
        condition: isSet(triggerPrice) ? triggerPrice : undefined,
        condition_direction,
        stop_scaling_price: stopPrice || undefined,
        stop_scaling_price_bottom: downStopPrice || undefined,
        ...(isTracking(params) && {
          price_scale_trailing_percentage: fractionOf(params.price_scale_trailing_percentage).toString(),
          take_profit_trailing_percentage: fractionOf(params.take_profit_trailing_percentage).toString(),
        }),
      },
    ],
    quote_total_investment: params.invest,
    ...stops,
  };
}
