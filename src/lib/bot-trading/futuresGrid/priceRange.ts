import { AdjustParamsType } from '../../trade/wireFuturesGrid';
import { type AdjustInputs, GFAdjustParamsBase } from './adjustParams';
import { lossWarning, priceRangeWarning } from './rangeWarnings';

type NewRange = AdjustInputs & { result: ReturnType<typeof GFAdjustParamsBase> };

/**
 * State of the form that gives a running grid other prices, with the investment and the reserve that the caller names.
 */
export function GFAdjustPriceRangeWithBaseProcessor(inputs: NewRange) {
  const { result, exchangeOrder: order, symbolInfo, top, bottom, $st } = inputs;
  const { checkInfo: check } = result;
  return {
    checkInfo: check,
    checkLoading: result.checkLoading,
    invest: inputs.invest,
    extraMarginAmount: inputs.extraMarginAmount,
    priceRangeWarning: check ? priceRangeWarning({ check, order, top, bottom }, $st) : null,
    lossWarning: check ? lossWarning(check, order, symbolInfo, $st) : null,
    /** Sends the new prices with exactly the given investment and reserve, if the exchange agrees. */
    submit: () => result.submitWithInvestInfo({ ...inputs, openPrice: inputs.curPrice }, true),
  };
}

/**
 * State of the form that gives a running grid other prices, with the investment and the reserve that the exchange asks
 * for.
 */
export function GFAdjustPriceRangeWithoutBaseProcessor(inputs: AdjustInputs) {
  const result = GFAdjustParamsBase({ ...inputs, type: AdjustParamsType.adjust_params });
  const { checkInfo } = result;
  const invest = checkInfo?.estimate_investment ?? inputs.invest;
  const extraMarginAmount = checkInfo?.estimate_extra_margin ?? inputs.extraMarginAmount;
  return { ...GFAdjustPriceRangeWithBaseProcessor({ ...inputs, invest, extraMarginAmount, result }), result };
}
