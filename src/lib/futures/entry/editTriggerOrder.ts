/*
 * Lets a user change an order that waits for a trigger price. The hook copies the order into
 * editable fields and builds a form from them on each render. That form goes to
 * useFuturesTriggerParams, whose figures and checks it hands on together with the fields and their
 * setters. Sending runs that hook's check first, and changeOf then turns the checked request into
 * a change of the same trigger.
 */
import { useState } from 'react';
import { type Observable, switchMap } from 'rxjs';
import { type DecimalInput, SafeDecimal } from '@/lib/common/SafeDecimal';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import { isOrderReduceOnly, mapOrderTypeToUI } from '../account/orderRules';
import { FuturesApi } from '../api/futuresApi';
import { CustomOrderType, FuturesOrderTypeUI, InvestSymbolSide, type TriggerPriceType } from '../wireFutures';
import type { WireTrigger } from '../wireFuturesRecords';
import type { ChangedTrigger } from '../wireFuturesRequests';
import { type CheckedTrigger, useFuturesTriggerParams } from './triggerOrder';

/**
 * Gives an empty field for null, undefined, an empty text and the number 0, but keeps the text
 * "0", which is truthy.
 */
const textOf = (value: DecimalInput): string => (value ? new SafeDecimal(value).toString() : '');
/**
 * Compares as numbers, so "1.50" typed over 1.5 is no change.
 */
const differs = (one: DecimalInput, other: DecimalInput): boolean => !new SafeDecimal(one).eq(other);

/**
 * Request that changes a trigger. The exchange works out from the new trigger price whether the market must rise or
 * fall to reach it.
 */
export const changeOf = (trigger_id: string, { request }: CheckedTrigger): ChangedTrigger => ({
  symbol: request.symbol,
  trigger_id,
  trigger_price: request.trigger_price,
  trigger_price_type: request.trigger_price_type,
  order_type: request.type.toUpperCase(),
  qty: request.amount,
  spending: request.spending,
  price: request.price,
});

interface EditTriggerOrder {
  order: WireTrigger;
  symbolInfo: SymbolRecord;
  curPrice?: string;
}

/** State of the sheet that changes an order that waits for a price. */
export function useEditTriggerOrder({ order, symbolInfo, curPrice }: EditTriggerOrder, isActive = true) {
  const typeBefore = mapOrderTypeToUI(order.type) === FuturesOrderTypeUI.limit ? 'limit' : 'market';
  const isByValue = order.type === CustomOrderType.MARKET_AMT;
  // The order is read into the fields on the first render only. If it changes while the sheet
  // stays mounted, the typed text remains, whereas checkUserModify compares with the newer order.
  const [orderPrice, setOrderPrice] = useState(() => textOf(order.price));
  const [investSide, setInvestSide] = useState<InvestSymbolSide>(isByValue ? 'quote' : 'base');
  const [orderQty, setOrderQty] = useState(() => textOf(isByValue ? order.spending : order.amount));
  const [orderTriggerPrice, setOrderTriggerPrice] = useState(() => textOf(order.trigger_price));
  const [priceType, setPriceType] = useState<TriggerPriceType>(order.trigger_price_type);
  const [orderType, setOrderType] = useState<'limit' | 'market'>(typeBefore);
  const form = {
    symbolInfo,
    orderSide: order.side,
    orderTypeUI: orderType,
    reduceOnly: isOrderReduceOnly(order.side, order.position_side),
    postOnly: order.type === CustomOrderType.POST,
    investSide,
    price: orderPrice,
    qty: orderQty,
    curPrice,
    triggerPrice: orderTriggerPrice,
    triggerPriceType: priceType,
  };
  // Takes createOrder out of what is handed on, because it would place a second order beside this
  // one.
  const { createOrder: _makesAnother, ...entry } = useFuturesTriggerParams(form, isActive);
  return {
    ...entry,
    orderPrice,
    setOrderPrice,
    orderQty,
    setOrderQty,
    investSide,
    setInvestSide,
    orderTriggerPrice,
    setOrderTriggerPrice,
    priceType,
    setPriceType,
    orderType,
    /** Switches between limit and market and empties the price, which was meant for the other type. */
    setOrderType(chosen: 'limit' | 'market') {
      setOrderType(chosen);
      setOrderPrice('');
    },
    // The typed amount is compared with the order's amount or its spending, depending on the unit
    // chosen now. Switching from limit to market and back still counts as a change, since the
    // price was emptied on the way.
    checkUserModify: () =>
      differs(orderQty, investSide === InvestSymbolSide.base ? order.amount : order.spending) ||
      differs(orderPrice, order.price) ||
      differs(orderTriggerPrice, order.trigger_price) ||
      priceType !== order.trigger_price_type ||
      orderType !== typeBefore,
    // Nothing is sent until verifyCanTrade emits a checked order; if it fails, the error reaches
    // the subscriber and no request goes out.
    modifyOrder: (): Observable<unknown> =>
      entry
        .verifyCanTrade()
        .pipe(switchMap((checked) => FuturesApi.modifyTriggerOrder(changeOf(order.trigger_id, checked)))),
  };
}
