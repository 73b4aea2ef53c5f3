import { type Observable, throwError } from 'rxjs';
import { amountText } from '../../common/figures';
import { botTransfers } from '../../trade/api/botTransfers';
import { futuresGridCalls } from '../../trade/api/futuresGridCalls';
import { type TransferOutcome, transferAndFollow } from '../../trade/followTransfer';
import type { TextLookup } from '../../trade/serverErrors/serviceError';
import { TransferType } from '../../trade/wireBotSettings';
import type { WireHedgeCheck } from '../../trade/wireFuturesGrid';
import { isSet } from '../isSet';
import { useServerCheck } from '../useServerCheck';
import type { HedgeGridOrder } from './detailFigures';

interface MarginQuestion {
  orderId: string;
  type: 'in' | 'out';
  extra_margin: string;
  /**
   * Whether the long grid still runs; `hasShort` is about the short one. The question names a price for each running
   * grid.
   */
  hasLong: boolean;
  hasShort: boolean;
}

export interface HedgeMargin {
  exchangeOrder: HedgeGridOrder;
  type: 'in' | 'out';
  /** Margin to add or take out, in the quote coin. */
  extra_margin: string;
  currentPrice: string | undefined;
  $st: TextLookup;
}

/** State of the form that adds margin to a running hedge grid, or takes it out. */
export function useHedgeGridMarginCheckInfo({ exchangeOrder, type, extra_margin, currentPrice, $st }: HedgeMargin) {
  const { id: orderId, orderType, quote, exchangeGridV4FuturesHedgeGridOrder: hedge } = exchangeOrder;
  const hasLong = hedge.long?.isRunning ?? false;
  const hasShort = hedge.short?.isRunning ?? false;
  const question = { orderId, type, extra_margin, hasLong, hasShort };
  const { checkInfo, loading, failure, submit } = useServerCheck<MarginQuestion, WireHedgeCheck>({
    params: extra_margin !== '' && (hasLong || hasShort) ? question : undefined,
    price: currentPrice,
    ask: ({ hasLong, hasShort, ...asked }, price) =>
      futuresGridCalls.hedgeGridMarginSettingCheckAPI({
        ...asked,
        ...(hasLong && { long_open_price: price }),
        ...(hasShort && { short_open_price: price }),
      }),
    refreshes: () => true,
    clearsOnFailure: true,
  });
  return {
    checkInfo,
    loading,
    error: failure,
    /**
     * Sends the transfer and answers its outcome, which can be unknown. It only fails when nothing was sent: with a
     * text, or with the failure of the check before.
     */
    submit: (): Observable<TransferOutcome> => {
      if (!isSet(extra_margin)) return throwError(() => $st('trade_error_input_invest'));
      if (!isSet(currentPrice)) return throwError(() => $st('trade_query_ticker_error'));
      return submit({
        params: question,
        price: currentPrice,
        send: ({ extra_margin: amount }) =>
          transferAndFollow(
            botTransfers,
            { orderId, orderType },
            { type: TransferType.margin, direction: type, amount, coin: quote },
          ),
        refusal: ({ max_amount }) => $st('gf_margin_most', { amount: amountText(max_amount, quote, { exact: true }) }),
      });
    },
  };
}
