import { Keyboard } from 'react-native';
import { firstValueFrom } from 'rxjs';
import { noteRefusedAmount } from '@/lib/bot-trading/refusedAmounts';
import { ErrorGenerate, isOutcomeUnknown } from '@/lib/common/failure';
import { signInNumber } from '@/lib/common/signIn';
import type { OrderCreateResult } from '@/lib/trade/api/createOrder';
import type { CreateOrderRequest } from '@/lib/trade/api/orderRequest';
import type { TradeAPI } from '@/lib/trade/api/TradeAPI';
import type { ExchangeOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import type { OrderFollowType } from '@/lib/trade/wireBotSettings';
import type { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { toast } from '@/ui/overlays/toast';
import { type FailedOrder, processCreateOrderError } from './createErrors';

/** The check before the order has said no, and has told the user why. */
const PREPARE_REFUSED = -100001;

/** Code of a refusal: the exchange wants a higher investment for this bot. */
const BELOW_LEAST = -99003;

/** Order whose settings a new bot takes over. */
export interface FollowOrder {
  order?: ExchangeOrder;
  copyType?: OrderFollowType;
  copyFrom?: string;
}

export interface NewOrder extends FailedOrder {
  tradeAPI: TradeAPI;
  /** Order whose settings the new one takes over. */
  followOrder?: FollowOrder;
  /** Message after a success, in place of the usual one. */
  successText?: string;
  /** Codes of refusals that the form answers itself. */
  ownErrors?: readonly number[];
  prepareCreateOrder: (params: CreateOrderRequest, orderType: ExchangeOrderType) => Promise<boolean>;
  onCreateOrderSuccess?: (params: CreateOrderRequest, orderType: ExchangeOrderType, result: OrderCreateResult) => void;
  /** The answer to the request was lost. The order may exist: its form must not offer to send it again. */
  onOutcomeUnknown?: () => void;
}

/**
 * Creates an order from a form, and tells the user how it went. Whatever fails reaches the form too, so that it can be
 * used again. The lists of orders and bots follow the exchange by themselves.
 */
async function createOrder(order: NewOrder): Promise<OrderCreateResult> {
  const { orderType, followOrder, tradeAPI, $st, ownErrors = [] } = order;
  const params: CreateOrderRequest = {
    ...order.params,
    orderType: order.params.orderType || orderType,
    copyType: followOrder?.copyType,
    copyFrom: followOrder?.copyFrom,
  };
  let isSent = false;
  let result: OrderCreateResult;
  try {
    const signIn = signInNumber();
    // Questions and payments take time. An order that one user has agreed to isn't sent for another who has signed in
    // since.
    if (!(await order.prepareCreateOrder(params, orderType)) || signInNumber() !== signIn) {
      throw ErrorGenerate.generateError(PREPARE_REFUSED, 'prepare not success');
    }
    isSent = true;
    result = await firstValueFrom(tradeAPI.createOrderObservable(params));
  } catch (failure) {
    const { code } = ErrorGenerate.formatterError(failure);
    if (Number(code) === BELOW_LEAST) noteRefusedAmount();
    if (isSent && order.onOutcomeUnknown && isOutcomeUnknown(failure)) order.onOutcomeUnknown();
    else if (code !== PREPARE_REFUSED && !ownErrors.includes(Number(code))) processCreateOrderError(failure, order);
    throw failure;
  }
  toast(order.successText ?? $st('trade_create_order_success'));
  order.onCreateOrderSuccess?.(params, orderType, result);
  Keyboard.dismiss();
  return result;
}

/** The one way in which forms create orders and bots. */
export const OrderCreator = { createOrder, processCreateOrderError };
