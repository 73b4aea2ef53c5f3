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

/** The exchange wants more for such a bot. */
const BELOW_LEAST = -99003;

/** The order that a new bot is made after. */
export interface FollowOrder {
  order?: ExchangeOrder;
  copyType?: OrderFollowType;
  copyFrom?: string;
}

export interface NewOrder extends FailedOrder {
  tradeAPI: TradeAPI;
  /** The order that this one is made after. */
  followOrder?: FollowOrder;
  /** In place of the usual word for what was created. */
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
    // Questions and payments take time: what one user has agreed to isn't sent for the next one.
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
