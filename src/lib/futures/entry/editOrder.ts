import { useMemo, useState } from 'react';
import { defer, type Observable, switchMap } from 'rxjs';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import { getPositionSide, isOpenCloseMode, isOrderReduceOnly, mapOrderTypeToUI } from '../account/orderRules';
import { FuturesApi } from '../api/futuresApi';
import { TRADE_QTY_HIGH_THAN_MAX } from '../futuresErrors';
import { CustomOrderType, FuturesOrderTypeUI, InvestSymbolSide } from '../wireFutures';
import type { WireFuturesOrder } from '../wireFuturesRecords';
import type { NewFuturesOrder } from '../wireFuturesRequests';
import { getPositionReverseQty, getReversePosition } from './futuresTradeUtils';
import { type FuturesFigures, type FuturesForm, type KnownOfOrder, tradeParamsOf } from './tradeParamsOf';
import { useKnownOfOrder } from './useKnownOfOrder';
import { checkFuturesOrder } from './verifyFuturesOrder';

type OpenOrder = Pick<
  WireFuturesOrder,
  'id' | 'symbol' | 'type' | 'side' | 'position_side' | 'price' | 'qty' | 'filled'
>;

/** Values that the user has typed for an open order. */
interface Edited {
  symbolInfo: SymbolRecord;
  price: string;
  /** Amount of the whole order, with the part that is filled already. */
  qty: string;
  curPrice?: string;
}

const leftOf = (order: OpenOrder, qty: string): SafeDecimal => SafeDecimal.abs(qty).sub(SafeDecimal.abs(order.filled));

/** Margin that an open order holds; none for the part that will only close. */
function heldMargin(order: OpenOrder, { account, info }: KnownOfOrder): string | undefined {
  if (!account || !info) return undefined;
  const { positionMode, positionMap } = account;
  const side = getPositionSide(positionMode, false, order.side);
  const { position } = getReversePosition(positionMap.get(order.symbol) ?? [], side, positionMode);
  const closes = getPositionReverseQty(order.side, position, isOpenCloseMode(positionMode));
  const opens = SafeDecimal.max(leftOf(order, order.qty).sub(closes), 0);
  return opens.mul(order.price).div(info.leverage).toString();
}

/**
 * Order form for the unfilled part of an open order. The changed order takes the place of the old one, so the old one's
 * margin is free for it.
 */
function editFormOf(order: OpenOrder, edited: Edited, known: KnownOfOrder): FuturesForm {
  const { symbolInfo, price, qty, curPrice } = edited;
  const reduceOnly = isOrderReduceOnly(order.side, order.position_side);
  const isLimit = mapOrderTypeToUI(order.type) === FuturesOrderTypeUI.limit;
  return {
    symbolInfo,
    orderSide: order.side,
    orderTypeUI: isLimit ? 'limit' : 'market',
    reduceOnly,
    postOnly: order.type === CustomOrderType.POST,
    investSide: InvestSymbolSide.base,
    price,
    qty: qty && leftOf(order, qty).toString(),
    curPrice,
    releaseOrderMargin: isLimit && !reduceOnly ? heldMargin(order, known) : undefined,
  };
}

/** Checks a changed order and answers it as it is sent; throws the first error. The amount includes what is filled. */
function checkEditedOrder(order: OpenOrder, { tradeParams, errorInfo }: FuturesFigures): NewFuturesOrder {
  const { request, isTwap } = checkFuturesOrder(tradeParams, errorInfo);
  if (isTwap) throw TRADE_QTY_HIGH_THAN_MAX;
  return { ...request, amount: SafeDecimal.abs(order.filled).add(request.amount).toString() };
}

interface EditFuturesOrder {
  order: OpenOrder;
  symbolInfo: SymbolRecord;
  curPrice?: string;
}

/** State of the sheet that changes an open order. */
export function useEditFuturesOrder({ order, symbolInfo, curPrice }: EditFuturesOrder, isActive = true) {
  const [orderPrice, setOrderPrice] = useState(() => (order.price ? new SafeDecimal(order.price).toString() : ''));
  const [orderQty, setOrderQty] = useState(() => SafeDecimal.abs(order.qty).toString());
  const known = useKnownOfOrder(symbolInfo, isActive);
  const figures = useMemo(() => {
    const edited = { symbolInfo, price: orderPrice, qty: orderQty, curPrice };
    return tradeParamsOf(editFormOf(order, edited, known), known);
  }, [order, symbolInfo, orderPrice, orderQty, curPrice, known]);
  const { canBuyDisplay } = figures;
  const verifyCanTrade = (): Observable<NewFuturesOrder> => defer(async () => checkEditedOrder(order, figures));
  return {
    ...figures,
    failure: known.failure,
    canBuyDisplay: canBuyDisplay && SafeDecimal.abs(order.filled).add(canBuyDisplay).toString(),
    orderPrice,
    setOrderPrice,
    orderQty,
    setOrderQty,
    checkUserModify: () =>
      !new SafeDecimal(orderPrice).eq(order.price) || !new SafeDecimal(orderQty).eq(SafeDecimal.abs(order.qty)),
    verifyCanTrade,
    /** Changes the open order; never places a second one. */
    modifyOrder: (): Observable<unknown> =>
      verifyCanTrade().pipe(switchMap((request) => FuturesApi.modifyCustomOrder({ order_id: order.id, ...request }))),
  };
}
