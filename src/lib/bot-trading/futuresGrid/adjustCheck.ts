import { useState } from 'react';
import { map, type Observable } from 'rxjs';
import { NumberCommonUtils } from '../../common/NumberCommonUtils';
import { SafeDecimal } from '../../common/SafeDecimal';
import { type AdjustParams, futuresGridCalls } from '../../trade/api/futuresGridCalls';
import { AdjustParamsCheckReason, AdjustParamsType, type WireAdjustCheck } from '../../trade/wireFuturesGrid';
import { isSet } from '../isSet';
import { useServerCheck } from '../useServerCheck';
import { isGridCount } from './tradeInfo';

export interface AdjustQuestion extends Omit<AdjustParams, 'open_price'> {
  orderId: string;
}

export interface AdjustCheck extends WireAdjustCheck {
  /** Price at which the exchange was asked. */
  open_price: string;
}

const { formatterDecimalToStr } = NumberCommonUtils;
const { ROUND_CEIL } = SafeDecimal;
const { NO_ADD_POSITION_QUOTA } = AdjustParamsCheckReason;

/** Whether new prices for a grid take no money, so that limits on the investment don't matter. */
function needsNoQuota({ type }: AdjustQuestion, answer: WireAdjustCheck): boolean {
  const { check_result, estimate_investment, estimate_extra_margin } = answer;
  const isFree = !isSet(estimate_investment) && !isSet(estimate_extra_margin);
  return type === AdjustParamsType.adjust_params && (!check_result || isFree);
}

/**
 * Asks the exchange what more money or other prices would do to a running grid. Amounts in the answer get `precision`
 * decimals, which the exchange is told, too.
 */
export const checkAdjustParams = (
  question: AdjustQuestion & { open_price: string },
  precision?: number,
): Observable<AdjustCheck> =>
  futuresGridCalls.adjustParamsCheckAPI({ ...question, precision }).pipe(
    map((answer) => {
      const check: AdjustCheck = {
        ...answer,
        open_price: question.open_price,
        estimate_investment: formatterDecimalToStr(answer.estimate_investment, precision, ROUND_CEIL),
        estimate_extra_margin: formatterDecimalToStr(answer.estimate_extra_margin, precision),
        min_investment: formatterDecimalToStr(answer.min_investment, precision, ROUND_CEIL),
        max_investment: formatterDecimalToStr(answer.max_investment, precision),
      };
      const hasQuota = new SafeDecimal(check.min_investment).lte(check.max_investment);
      if (hasQuota || needsNoQuota(question, check)) return check;
      return { ...check, check_result: false, reason: NO_ADD_POSITION_QUOTA };
    }),
  );

const isRange = ({ top, bottom, row }: AdjustQuestion): boolean =>
  new SafeDecimal(bottom).gt(0) && new SafeDecimal(top).gte(bottom) && isGridCount(Number(row));

const isWithinBounds = ({ min_investment, max_investment }: AdjustCheck, investment: string): boolean =>
  [investment, min_investment, max_investment].every(isSet) &&
  new SafeDecimal(investment).gte(min_investment) &&
  new SafeDecimal(investment).lte(max_investment);

/** Follows the exchange's check of a change to a running grid while the user fills it in. */
export function useAdjustParamsCheckInfo(question: AdjustQuestion, price: string | undefined, precision?: number) {
  const isNewRange = question.type === AdjustParamsType.adjust_params;
  const [firstPrice] = useState(price);
  const check = useServerCheck<AdjustQuestion, AdjustCheck>({
    params: isNewRange && !isRange(question) ? undefined : question,
    price,
    ask: (asked, open_price) => checkAdjustParams({ ...asked, open_price }, precision),
    withoutAmount: (asked) => ({ ...asked, quote_investment: '0' }),
    // The answer about new prices tells how much money they take, so the exchange is always asked again as the market
    // moves.
    refreshes: (answer, asked) => isNewRange || (answer.check_result && isWithinBounds(answer, asked.quote_investment)),
  });
  return { ...check, previousPrice: check.checkInfo?.open_price ?? firstPrice };
}
