import type { Observable } from 'rxjs';
import { NumberCommonUtils } from '../../common/NumberCommonUtils';
import type { SymbolRecord } from '../../quotation/symbolRecord';
import { futuresGridCalls } from '../../trade/api/futuresGridCalls';
import type { TextLookup } from '../../trade/serverErrors/serviceError';
import type { AdjustParamsCheckReason, AdjustParamsType } from '../../trade/wireFuturesGrid';
import { type AdjustQuestion, useAdjustParamsCheckInfo } from './adjustCheck';
import { costDecimals, plainNumber } from './conversion';
import { type FuturesGridOrder, type ReasonTexts, reasonText } from './runningGrid';

interface Refused {
  reason?: AdjustParamsCheckReason;
  $st: TextLookup;
}

const NO_ADDITION: ReasonTexts = {
  MARGIN_NOT_ENOUGH: 'gf_add_position_error_margin_not_enough',
  EXCEED_NOTIONAL_LIMIT: 'gf_add_position_error_margin_notional_limit',
  LESS_THAN_MIN_INVESTMENT: 'gf_add_position_error_less_than_min_investment',
  GREATE_THAN_MAX_INVESTMENT: 'gf_add_position_error_greater_than_max_investment',
  NO_ADD_POSITION_QUOTA: 'gf_add_position_error_no_quota',
  LESS_THAN_MIN_INVESTMENT_RECOMMEND: 'gf_add_position_error_less_than_min_investment_recommend',
};

/** Text for the reason why money can't be added to a grid. */
export const checkInfoReasonWhenAdding = ({ reason, $st }: Refused): string => reasonText(reason, NO_ADDITION, $st);

const NO_OTHER_PRICES: ReasonTexts = {
  EXCEED_NOTIONAL_LIMIT: 'gf_adjust_error_greater_than_max_investment',
  GREATE_THAN_MAX_INVESTMENT: 'gf_adjust_error_greater_than_max_investment',
  LESS_THAN_MIN_INVESTMENT: 'gf_adjust_error_less_than_min_investment',
  PROFIT_LESS_THAN_ZERO: 'gf_adjust_error_less_than_zero_when_reinvest',
};

/** Text for the reason why a grid can't have other prices. */
export const checkInfoReasonWhenAdjusting = ({ reason, $st }: Refused): string =>
  reasonText(reason, NO_OTHER_PRICES, $st);

/** Input for a change to a running grid, as decimal texts. */
export interface AdjustInputs {
  exchangeOrder: FuturesGridOrder;
  symbolInfo: SymbolRecord;
  curPrice: string | undefined;
  /** Money to add, in the grid's quote coin. */
  invest: string;
  balance: string | undefined;
  extraMargin?: string;
  /** Upper price of a new range; `extraMarginAmount` is the reserve that is kept for that range. */
  top?: string;
  bottom?: string;
  row?: string;
  extraMarginAmount?: string;
  isRecommend?: boolean;
  isReinvest?: boolean;
  $st: TextLookup;
}

export interface InvestInfo {
  invest?: string;
  extraMarginAmount?: string;
  openPrice?: string;
  isRecommend?: boolean;
  isReinvest?: boolean;
}

const questionOf = (inputs: AdjustInputs, type: AdjustParamsType): AdjustQuestion => ({
  orderId: inputs.exchangeOrder.id,
  type,
  quote_investment: plainNumber(inputs.invest || '0'),
  extra_margin: inputs.extraMargin && plainNumber(inputs.extraMargin),
  top: inputs.top && plainNumber(inputs.top),
  bottom: inputs.bottom && plainNumber(inputs.bottom),
  row: inputs.row,
  extra_margin_amount: plainNumber(inputs.extraMarginAmount || '0'),
  is_recommend: inputs.isRecommend,
  is_reinvest: inputs.isReinvest,
});

/** State of a form that adds money to a running grid, or gives it other prices. */
export function GFAdjustParamsBase(inputs: AdjustInputs & { type: AdjustParamsType }) {
  const { type, symbolInfo, curPrice, balance, $st } = inputs;
  const decimals = costDecimals(symbolInfo);
  const question = questionOf(inputs, type);
  const { checkInfo, loading, previousPrice, submit } = useAdjustParamsCheckInfo(question, curPrice, decimals);

  const change = (params: AdjustQuestion, price: string | undefined, isAdjusting: boolean): Observable<unknown> =>
    submit({
      params,
      price,
      send: (asked, open_price) => futuresGridCalls.adjustParamsAPI({ ...asked, open_price }),
      refusal: ({ reason }) =>
        isAdjusting ? checkInfoReasonWhenAdjusting({ reason, $st }) : checkInfoReasonWhenAdding({ reason, $st }),
    });

  return {
    checkInfo,
    checkLoading: loading,
    previousPrice,
    available: balance && NumberCommonUtils.formatterDecimalToStr(balance, decimals),
    /**
     * Sends the change if the exchange agrees, and fails with a text for the user if not. `invest` can replace the
     * typed investment.
     */
    submit: (invest = question.quote_investment, isAdjusting = false) =>
      change({ ...question, quote_investment: plainNumber(invest) }, curPrice, isAdjusting),
    /** Sends the change with the investment, reserve, price and options that the caller gives. */
    submitWithInvestInfo: (info: InvestInfo, isAdjusting = false) =>
      change(
        {
          ...question,
          quote_investment: plainNumber(info.invest || '0'),
          extra_margin_amount: plainNumber(info.extraMarginAmount || '0'),
          is_recommend: info.isRecommend,
          is_reinvest: info.isReinvest,
        },
        info.openPrice,
        isAdjusting,
      ),
  };
}
