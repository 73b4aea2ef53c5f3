import { map, type Observable, throwError } from 'rxjs';
import { NumberCommonUtils } from '../../common/NumberCommonUtils';
import { SafeDecimal } from '../../common/SafeDecimal';
import type { SymbolRecord } from '../../quotation/symbolRecord';
import { botTransfers } from '../../trade/api/botTransfers';
import { futuresGridCalls } from '../../trade/api/futuresGridCalls';
import { type TransferOutcome, transferAndFollow } from '../../trade/followTransfer';
import type { TextLookup } from '../../trade/serverErrors/serviceError';
import { TransferType } from '../../trade/wireBotSettings';
import type { WireMarginCheck } from '../../trade/wireFuturesGrid';
import { isSet } from '../isSet';
import { useServerCheck } from '../useServerCheck';
import { type ConvertingInfo, calcMaxQuote, convertedAmount, costDecimals, plainNumber } from './conversion';
import type { FuturesGridOrder } from './runningGrid';
import { liquidationAbove, liquidationBelow } from './tradeInfo';

export interface MarginQuestion {
  orderId: string;
  type: 'in' | 'out';
  extra_margin: string;
}

export interface MarginInputs extends MarginQuestion {
  open_price: string | undefined;
  /** Decimals of prices; `precisionCost` tells those of amounts. */
  precision?: number;
  precisionCost?: number;
}

const USUAL_DECIMALS = 10;

/** Largest amount of a transfer. A text is cut to the decimals that can be typed. */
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

/** Follows the exchange's check of margin that is added or taken out: how it moves the liquidation prices. */
export function useGFDWMarginCheckInfo(inputs: MarginInputs) {
  const { orderId, type, extra_margin } = inputs;
  return useServerCheck<MarginQuestion, WireMarginCheck>({
    params: extra_margin === '' ? undefined : { orderId, type, extra_margin },
    price: inputs.open_price,
    ask: (asked, price) =>
      futuresGridCalls
        .DWMarginParamsCheckAPI({ ...asked, open_price: price })
        .pipe(map((check) => shownCheck(check, inputs))),
    refreshes: ({ check_result }, asked) => check_result && isSet(asked.extra_margin),
  });
}

export interface MarginSheet {
  exchangeOrder: FuturesGridOrder;
  symbolInfo: SymbolRecord;
  curPrice: string | undefined;
  type: 'in' | 'out';
  /** Amount as typed. */
  amount: string;
  convertingInfo?: ConvertingInfo;
  $st: TextLookup;
}

/** State of the form that adds margin to a running grid, or takes it out. */
export function GFMarginProcessor({ exchangeOrder, symbolInfo, curPrice, type, amount, ...rest }: MarginSheet) {
  const { convertingInfo, $st } = rest;
  const { id: orderId, orderType, quote } = exchangeOrder;
  const precisionCost = costDecimals(symbolInfo);
  const extra_margin = convertedAmount(amount, type, convertingInfo, precisionCost);
  const question = { orderId, type, extra_margin };
  const { precision } = symbolInfo;
  const check = useGFDWMarginCheckInfo({ ...question, open_price: curPrice, precision, precisionCost });
  const { checkInfo, loading } = check;

  const mostText = ({ max_amount: max }: WireMarginCheck): string => {
    const { unitPrice, precision: decimals, unit } = convertingInfo ?? { unit: quote };
    if (!unitPrice) return $st('gf_margin_most', { amount: `${max} ${unit}` });
    // The user's whole balance can be added. What the bot can give changes with the price, so that limit leaves some
    // room.
    const inUnit =
      type === 'in' ? SafeDecimal.mul(max, unitPrice) : calcMaxQuote(max, unitPrice, Number.POSITIVE_INFINITY);
    const most = NumberCommonUtils.formatterDecimalToStr(inUnit, decimals);
    return $st('gf_margin_most', { amount: `${most} ${unit}` });
  };
  const isTooMuch = checkInfo && new SafeDecimal(extra_margin).gt(checkInfo.max_amount);
  return {
    checkInfo,
    checkLoading: loading,
    marginError: isTooMuch ? mostText(checkInfo) : '',
    enableCommit: new SafeDecimal(extra_margin).gt(0) && !isTooMuch && !loading,
    /**
     * Sends the transfer and answers its outcome, which can be unknown. It only fails when nothing was sent: with a
     * text, or with the failure of the check before.
     */
    submit: (): Observable<TransferOutcome> => {
      if (!isSet(extra_margin)) return throwError(() => $st('gf_margin_empty'));
      if (!isSet(curPrice)) return throwError(() => $st('trade_query_ticker_error'));
      return check.submit({
        params: question,
        price: curPrice,
        send: () => {
          const coin = convertingInfo?.unit ?? quote;
          const sum = { amount: plainNumber(amount), coin };
          const transfer = { type: TransferType.margin, direction: type, ...sum } as const;
          return transferAndFollow(botTransfers, { orderId, orderType }, transfer);
        },
        refusal: mostText,
      });
    },
  };
}
