import { map, type Observable, throwError } from 'rxjs';
import { NumberCommonUtils } from '../../common/NumberCommonUtils';
import { botTransfers } from '../../trade/api/botTransfers';
import { futuresGridCalls } from '../../trade/api/futuresGridCalls';
import { type TransferOutcome, transferAndFollow } from '../../trade/followTransfer';
import type { Translate } from '../../trade/serverErrors/serviceError';
import { TransferType } from '../../trade/wireBotSettings';
import type { WireMarginCheck } from '../../trade/wireFuturesGrid';
import { ExchangeOrderType } from '../../trade/wireOrderTypes';
import { isNumber } from '../isNumber';
import { badParams, useServerCheck } from '../useServerCheck';
import { liquidationAbove, liquidationBelow } from './tradeInfo';

export interface MarginQuestion {
  orderId: string;
  type: 'in' | 'out';
  extra_margin: string;
}

export interface MarginInputs extends MarginQuestion {
  open_price: string | undefined;
  /** Decimals of prices and amounts. */
  precision?: number;
  precisionCost?: number;
}

const USUAL_DECIMALS = 10;

/** A text is cut to what can be typed. */
const maxAmount = (amount: WireMarginCheck['max_amount'], decimals: number): string =>
  typeof amount === 'string' && amount !== '' ? NumberCommonUtils.formatterDecimalToStr(amount, decimals) : amount;

const shownCheck = (
  check: WireMarginCheck,
  { precision = USUAL_DECIMALS, precisionCost = precision }: MarginInputs,
) => ({
  ...check,
  estimate_liquidation_price_up: liquidationAbove(check.estimate_liquidation_price_up, precision),
  estimate_liquidation_price_down: liquidationBelow(check.estimate_liquidation_price_down, precision),
  estimate_liquidation_price_up_after: liquidationAbove(check.estimate_liquidation_price_up_after, precision),
  estimate_liquidation_price_down_after: liquidationBelow(check.estimate_liquidation_price_down_after, precision),
  max_amount: maxAmount(check.max_amount, precisionCost),
});

/** Adding margin to a running grid, or taking it out. */
export function useGFDWMarginCheckInfo(inputs: MarginInputs) {
  const { orderId, type, extra_margin, open_price } = inputs;
  const question = { orderId, type, extra_margin };
  const { checkInfo, queryCheckInfo, loading, submit } = useServerCheck<MarginQuestion, WireMarginCheck>({
    params: extra_margin === '' ? undefined : question,
    price: open_price,
    ask: (asked, price) =>
      futuresGridCalls
        .DWMarginParamsCheckAPI({ ...asked, open_price: price })
        .pipe(map((check) => shownCheck(check, inputs))),
    refreshes: ({ check_result }, asked) => check_result && isNumber(asked.extra_margin),
  });
  return {
    checkInfo,
    queryCheckInfo,
    loading,
    /** Tells how the transfer ended, as far as anybody can tell. It only fails when nothing was sent. */
    submit: (coin: string, $st: Translate): Observable<TransferOutcome> => {
      if (!isNumber(extra_margin)) return throwError(badParams);
      return submit({
        params: question,
        price: open_price,
        send: ({ extra_margin: amount }) =>
          transferAndFollow(
            botTransfers,
            { orderId, orderType: ExchangeOrderType.gridV4Futures },
            { type: TransferType.margin, direction: type, amount, coin },
          ),
        refusal: ({ max_amount }) => $st('gf_margin_most', { amount: `${max_amount} ${coin}` }),
      });
    },
  };
}
