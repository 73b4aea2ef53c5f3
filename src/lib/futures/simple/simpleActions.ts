import { useMemo } from 'react';
import { defer, map, type Observable, throwError } from 'rxjs';
import { useTicker } from '@/lib/quotation/tickerHooks';
import { type TransferOutcome, transferAndFollow } from '@/lib/trade/followTransfer';
import type { WireBotTransfer } from '@/lib/trade/wireBotAnswers';
import { TransferType } from '@/lib/trade/wireBotSettings';
import type { FuturesTradeStops } from '@/lib/trade/wireFuturesTrade';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { useFuturesFeeRate } from '../contract/feeRate';
import { TRADE_NO_CURRENT_PRICE } from '../futuresErrors';
import { SimpleFuturesAPI } from './SimpleFuturesAPI';
import type { SimpleFuture } from './simpleOrder';
import { errorOfStops, rangesOfOpen, statesOfStops } from './simpleStops';

const { closeOrder, closeAllOrder, editTPSL, getMarginRecords, transferProfit } = SimpleFuturesAPI;

export { closeAllOrder, closeOrder };

/** Adds margin to a running order or takes some out, once, and answers the outcome: never fails. */
export const transferMargin = (orderId: string, transfer: Omit<WireBotTransfer, 'type'>): Observable<TransferOutcome> =>
  transferAndFollow(
    {
      transferProfit: (_type, id, sent) => transferProfit(id, sent),
      queryTransferRecord: (_type, id) => getMarginRecords(id).pipe(map(({ items }) => [...items])),
    },
    { orderType: ExchangeOrderType.futures_lite, orderId },
    { type: TransferType.margin, ...transfer },
  );

/** State of the form that changes the stops of an open order: the allowed ranges, and the way to save. */
export function useSimpleStopEditor(order: SimpleFuture, stops: FuturesTradeStops | undefined, isFocused = true) {
  const { base, quote } = order;
  const latestPrice = useTicker({ base, quote, isActive: isFocused })?.latest;
  const takerFeeRate = useFuturesFeeRate({ base, quote })?.takerFeeRate;
  const tpslLimit = useMemo(
    () => (takerFeeRate ? rangesOfOpen(order, takerFeeRate, latestPrice) : undefined),
    [order, takerFeeRate, latestPrice],
  );
  return {
    /** Allowed ranges of the stops; absent until the price and the fees are known. */
    tpslLimit,
    tpslState: statesOfStops(stops, tpslLimit),
    save: (): Observable<unknown> =>
      defer(() => {
        if (!tpslLimit) return throwError(() => TRADE_NO_CURRENT_PRICE);
        const error = errorOfStops(stops, tpslLimit);
        return error ? throwError(() => error) : editTPSL(order.qv_order_id, stops);
      }),
  };
}
