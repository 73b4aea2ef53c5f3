import { useCallback, useState } from 'react';
import { defer, map, type Observable, throwError } from 'rxjs';
import type { SymbolRecord } from '../../quotation/symbolRecord';
import type { CreateOrderRequest } from '../../trade/api/orderRequest';
import type { TradeAPI } from '../../trade/api/TradeAPI';
import type { TextLookup } from '../../trade/serverErrors/serviceError';
import { useFeeRate } from '../grid/serviceHooks';
import { changedSide, type HedgeOrderData, type HedgeSideForm, investedIn, newSide } from './hedgeForm';
import { hedgeMistake, hedgeRequest } from './hedgeRequest';
import { queryHedgeTradeInfo, useTradeInfo } from './hedgeTradeInfo';
import type { HedgeSide } from './sides';

export interface HedgeOptions {
  symbolInfo: SymbolRecord;
  tradeAPI: TradeAPI;
  /** Latest price in plain digits; empty until it is known. */
  currentPrice: string;
  /** Balance that is free to be invested, in the quote coin; absent until it is known. */
  available?: string;
  isFocused?: boolean;
  $st: TextLookup;
}

interface Wanted {
  /** Id of a running hedge grid that gets a missing grid; `trend` names that grid. */
  qv_order_id?: string;
  trend?: HedgeSide;
}

/** State of the forms for a new hedge grid, and the request that they make. */
export function useUserParams({ symbolInfo, tradeAPI, currentPrice, available, isFocused, $st }: HedgeOptions) {
  const [orderData, setOrderData] = useState<HedgeOrderData>({});
  const fee = useFeeRate(symbolInfo, tradeAPI);
  const { tradeInfo, loading, failure } = useTradeInfo({ orderData, currentPrice, isFocused });
  /** Changes one of the two grids. Without a patch the grid is removed, or added when there is none. */
  const updateOrderData = useCallback(
    (side: HedgeSide, patch?: Partial<HedgeSideForm>) =>
      setOrderData((before) => {
        const old = before[side];
        const grid = patch || !old ? changedSide(old ?? newSide(symbolInfo), patch ?? {}, currentPrice) : undefined;
        return { ...before, [side]: grid };
      }),
    [symbolInfo, currentPrice],
  );
  const setExtraMarginAmount = useCallback(
    (extra_margin_amount: string) => setOrderData((before) => ({ ...before, extra_margin_amount })),
    [],
  );

  const terms = { symbol: symbolInfo, currentPrice, fee, available };
  /** Part of the forms that is sent. */
  const wantedOf = ({ qv_order_id = orderData.qv_order_id, trend }: Wanted): HedgeOrderData => {
    const { long, short } = orderData;
    const isWanted = (side: HedgeSide) => !trend || trend === side;
    return {
      ...orderData,
      qv_order_id,
      long: isWanted('long') ? long : undefined,
      short: isWanted('short') ? short : undefined,
    };
  };
  /** Text of the first error in the forms, as far as it is known. */
  const orderPreCheck = (wanted: Wanted = {}) => hedgeMistake({ ...terms, data: wantedOf(wanted), tradeInfo }, $st);

  /**
   * Checks the forms as they are now and answers the request for `createOrder`. Fails with the text of the first error.
   */
  const getRequestInfo = (wanted: Wanted = {}): Observable<CreateOrderRequest> =>
    defer(() => {
      const data = wantedOf(wanted);
      const mistake = hedgeMistake({ ...terms, data }, $st);
      if (mistake) return throwError(() => mistake);
      return queryHedgeTradeInfo(data, currentPrice).pipe(
        map((fresh) => {
          const refusal = hedgeMistake({ ...terms, data, tradeInfo: fresh }, $st);
          if (refusal) throw refusal;
          return hedgeRequest(data, symbolInfo, currentPrice);
        }),
      );
    });

  return {
    orderData,
    setOrderData,
    updateOrderData,
    setExtraMarginAmount,
    ...investedIn(orderData),
    tradeInfo,
    tradeInfoLoading: loading,
    tradeInfoError: failure,
    orderPreCheck,
    getRequestInfo,
  };
}
