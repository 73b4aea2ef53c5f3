/*
 * Turns the error flags of the params into messages, with one key for each field that can show
 * one. No checking of figures happens here: the params carry the outcome, and the investment is
 * judged by `investError`. The limits in the texts come partly from constants and partly from the
 * params.
 */
import {
  MartingaleMinTakeProfitRate,
  PriceScaleTrailingPercentageMin,
  TakeProfitTrailingPercentageMin,
} from '@/lib/bot-trading/martingale/limits';
import type { MartingaleUserParams } from '@/lib/bot-trading/martingale/MartingaleAppProcessor';
import { investError } from '@/lib/bot-trading/martingale/MartingaleAppRequestProcessor';
import type { TextLookup } from '@/lib/trade/serverErrors/serviceError';

export function fieldErrors(params: MartingaleUserParams, $st: TextLookup) {
  // Unlike the flags below, this error is an object that carries the bounds it was checked
  // against, as they aren't constant.
  const { safetyOrderError } = params;
  return {
    step: params.isPriceScaleError
      ? $st('number_input_range_error', {
          min: params.priceScalePercentageMinDisplay,
          max: params.priceScalePercentageMaxDisplay,
        })
      : undefined,
    stepTrailing: params.isPriceScaleTrailingError
      ? $st('error_price_scale_trailing_percentage_range', { min: PriceScaleTrailingPercentageMin })
      : undefined,
    takeProfit: params.isTakeProfitError
      ? $st('martingale_take_profit_ratip_min_error', { min: MartingaleMinTakeProfitRate })
      : undefined,
    profitTrailing: params.isTakeProfitTrailingError
      ? $st('error_take_profit_trailing_percentage_range', { min: TakeProfitTrailingPercentageMin })
      : undefined,
    safetyOrders:
      safetyOrderError && $st('number_input_range_error', { min: safetyOrderError.min, max: safetyOrderError.max }),
    invest: investError(params, $st),
  };
}

/**
 * Derived from the function, so a message added there is known to the form fields without a second
 * declaration.
 */
export type FieldErrors = ReturnType<typeof fieldErrors>;
