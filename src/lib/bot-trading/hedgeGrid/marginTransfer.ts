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
  /** The grids that still run: their prices are asked about. */
  hasLong: boolean;
  hasShort: boolean;
}

export interface HedgeMargin {
  exchangeOrder: HedgeGridOrder;
  type: 'in' | 'out';
  /** In the quote coin. */
  extra_margin: string;
  currentPrice: string | undefined;
  $st: TextLookup;
}

/** Adding margin to a running hedge grid, or taking it out. */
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
    /** Tells how the transfer ended, as far as anybody can tell. It only fails, with a text, when nothing was sent. */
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
