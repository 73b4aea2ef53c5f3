import { AdjustParamsType } from '../../trade/wireFuturesGrid';
import { type AdjustInputs, GFAdjustParamsBase } from './adjustParams';
import { lossWarning, priceRangeWarning } from './rangeWarnings';

type NewRange = AdjustInputs & { result: ReturnType<typeof GFAdjustParamsBase> };

/** Other prices for a running grid, for what `invest` and `extraMarginAmount` say. */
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
    /** Sends just these amounts, if the exchange consents. */
    submit: () => result.submitWithInvestInfo({ ...inputs, openPrice: inputs.curPrice }, true),
  };
}

/** The same for what the exchange says that the new prices take. */
export function GFAdjustPriceRangeWithoutBaseProcessor(inputs: AdjustInputs) {
  const result = GFAdjustParamsBase({ ...inputs, type: AdjustParamsType.adjust_params });
  const { checkInfo } = result;
  const invest = checkInfo?.estimate_investment ?? inputs.invest;
  const extraMarginAmount = checkInfo?.estimate_extra_margin ?? inputs.extraMarginAmount;
  return { ...GFAdjustPriceRangeWithBaseProcessor({ ...inputs, invest, extraMarginAmount, result }), result };
}
