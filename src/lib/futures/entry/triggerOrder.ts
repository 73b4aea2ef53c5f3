import { defer, type Observable, switchMap } from 'rxjs';
import { useTriggerDirection } from '@/lib/bot-trading/useTriggerDirection';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { useFuturesIndex } from '@/lib/quotation/marketHooks';
import { above0 } from '../above0';
import { FuturesApi } from '../api/futuresApi';
import {
  cloneError,
  type FuturesError,
  TRADE_LIMIT_GT_TRIGGER,
  TRADE_LIMIT_LT_TRIGGER,
  TRADE_NO_CURRENT_PRICE,
  TRADE_QTY_HIGH_THAN_MAX,
  TRADE_TRIGGER_PASSED,
  TRADE_TRIGGER_PRICE_NONE,
} from '../futuresErrors';
import {
  CustomOrderSide,
  type FuturesRequestStatus,
  InvestSymbolSide,
  TriggerPriceType,
  TriggerType,
} from '../wireFutures';
import type { WireTrigger } from '../wireFuturesRecords';
import type { NewTrigger } from '../wireFuturesRequests';
import { TradeValidator } from './TradeValidator';
import type { FuturesFigures, FuturesForm, TradeConformParams } from './tradeParamsOf';
import { useFutureTradeParams } from './useFutureTradeParams';
import { checkFuturesOrder } from './verifyFuturesOrder';

const { ROUND_CEIL, ROUND_FLOOR } = SafeDecimal;

/** An order that the exchange places once a price is reached. */
export interface TriggerForm extends FuturesForm {
  triggerPrice: string;
  triggerPriceType: TriggerPriceType;
}

export interface CheckedTrigger {
  request: NewTrigger;
  status: FuturesRequestStatus;
}

/** Price that the trigger watches; none while it isn't known. */
const watchedPrice = ({ triggerPriceType, curPrice }: TriggerForm, markPrice: string | undefined) =>
  above0(triggerPriceType === TriggerPriceType.LAST_PRICE ? curPrice : markPrice);

/**
 * Whether the price must rise or fall to the trigger price. Undefined without the current price: a wrong guess would
 * place the order at once.
 */
function triggerTypeOf(form: TriggerForm, markPrice: string | undefined): TriggerType | undefined {
  const now = watchedPrice(form, markPrice);
  if (!now) return undefined;
  return now.lte(form.triggerPrice) ? TriggerType.GREATER_EQUAL : TriggerType.LESS_EQUAL;
}

/** Whether the price had to rise or fall to the trigger price at the moment when the user typed it. */
function useTypedTriggerType(form: TriggerForm, markPrice: string | undefined): TriggerType | undefined {
  const { symbolInfo, triggerPrice, triggerPriceType } = form;
  const watched = { symbol: `${symbolInfo.symbol} ${triggerPriceType}` };
  const direction = useTriggerDirection(watched, triggerPrice, watchedPrice(form, markPrice)?.toString() ?? '');
  return direction && (direction === '1' ? TriggerType.GREATER_EQUAL : TriggerType.LESS_EQUAL);
}

/** Refuses a limit on the far side of the trigger: the order could fill at a worse price than the trigger. */
function limitError({
  symbolInfo,
  orderTypeUI,
  orderSide,
  price,
  triggerPrice,
}: TriggerForm): FuturesError | undefined {
  const limit = orderTypeUI === 'limit' ? above0(price) : undefined;
  if (!limit) return undefined;
  const isBuy = orderSide === CustomOrderSide.BUY;
  if (isBuy ? limit.lte(triggerPrice) : limit.gte(triggerPrice)) return undefined;
  const rounding = isBuy ? ROUND_FLOOR : ROUND_CEIL;
  const nearest = TradeValidator.formatValue(triggerPrice, symbolInfo, InvestSymbolSide.quote, rounding);
  return cloneError(isBuy ? TRADE_LIMIT_GT_TRIGGER : TRADE_LIMIT_LT_TRIGGER, { price: nearest });
}

/**
 * Checks a trigger and answers it as it is sent; throws the first error. `typedType` is the direction from the moment
 * of typing: once the price has passed the trigger, the order would wait until the price comes back, which the user
 * didn't ask for.
 */
export function checkTriggerOrder(
  form: TriggerForm,
  { tradeParams, errorInfo }: Pick<FuturesFigures, 'tradeParams' | 'errorInfo'>,
  markPrice: string | undefined,
  typedType?: TriggerType,
): CheckedTrigger {
  const { triggerPrice, triggerPriceType } = form;
  if (!above0(form.curPrice)) throw TRADE_NO_CURRENT_PRICE;
  if (!above0(triggerPrice)) throw TRADE_TRIGGER_PRICE_NONE;
  const trigger_type = triggerTypeOf(form, markPrice);
  if (!trigger_type) throw TRADE_NO_CURRENT_PRICE;
  if (typedType && typedType !== trigger_type) throw cloneError(TRADE_TRIGGER_PASSED, { price: triggerPrice });
  const error = limitError(form);
  if (error) throw error;
  const { request, status, isTwap } = checkFuturesOrder(tradeParams, errorInfo);
  // An order that a trigger places can't go out in pieces.
  if (isTwap) throw TRADE_QTY_HIGH_THAN_MAX;
  const trigger_price = new SafeDecimal(triggerPrice).toString();
  return { request: { ...request, trigger_price, trigger_price_type: triggerPriceType, trigger_type }, status };
}

interface TriggerConformParams extends TradeConformParams, Pick<TriggerForm, 'triggerPrice' | 'triggerPriceType'> {}

/** State of the form for orders that wait for a price. */
export function useFuturesTriggerParams(form: TriggerForm, isFocused = true) {
  const { symbolInfo, triggerPrice, triggerPriceType } = form;
  const { base, quote } = symbolInfo;
  const entry = useFutureTradeParams(form, isFocused);
  const markPrice = useFuturesIndex({ base, quote, isActive: isFocused })?.mark_price;
  const triggerType = useTypedTriggerType(form, markPrice);
  const verifyCanTrade = (): Observable<CheckedTrigger> =>
    defer(async () => checkTriggerOrder(form, entry, markPrice, triggerType));
  const tradeConformParams: TriggerConformParams = { ...entry.tradeConformParams, triggerPrice, triggerPriceType };
  return {
    ...entry,
    markPrice,
    tradeConformParams,
    triggerType,
    verifyCanTrade,
    createOrder: (): Observable<WireTrigger> =>
      verifyCanTrade().pipe(switchMap(({ request }) => FuturesApi.createTriggerOrder(request))),
  };
}
