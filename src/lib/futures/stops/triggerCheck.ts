import { type DecimalInput, SafeDecimal } from '@/lib/common/SafeDecimal';
import { above0 } from '../above0';
import { FuturePositionSide, TriggerPriceType } from '../wireFutures';
import type { StopMode } from './stopRules';

const CODES = [
  'LONG_TP_LT_LATEST',
  'LONG_TP_LT_LIMIT',
  'LONG_TP_LT_MARK',
  'LONG_SL_GT_LATEST',
  'LONG_SL_GT_MARK',
  'LONG_SL_LT_LIQ_PRICE',
  'SHORT_TP_GT_LATEST',
  'SHORT_TP_GT_LIMIT',
  'SHORT_TP_GT_MARK',
  'SHORT_SL_LT_LATEST',
  'SHORT_SL_LT_MARK',
  'SHORT_SL_GT_LIQ_PRICE',
  'INVALID_PRICE',
  'INVALID_PRICE_LT_ZERO',
  'INVALID_CURRENT_PRICE',
  'INVALID_MARK_PRICE',
  'INVALID_CLOSE_AMOUNT',
  'INVALID_CLOSE_AMOUNT_GT_MAX',
  'INVALID_TOP_OR_BOTTOM_PRICE',
  'LONG_SL_GTE_BOTTOM_PRICE',
  'LONG_TP_LTE_TOP_PRICE',
  'SHORT_SL_LTE_TOP_PRICE',
  'SHORT_TP_GTE_BOTTOM_PRICE',
  'LIMIT_LONG_SL_GT_LATEST',
  'LIMIT_SHORT_SL_LT_LATEST',
  'SL_LIQ_OFFSET_LIMIT',
  'INVALID_TRIGGER_LIMIT_PRICE',
  'INVALID_LIMIT_PRICE_STEP',
  'ORDER_ONLY_CLOSES',
  'STOPS_UNKNOWN',
] as const;
export type TPSLErrorCode = (typeof CODES)[number];

/** Place where a stop is entered: with a new order, or for a position. */
export type TPSLScene = 'TradeLimit' | 'TradeMarket' | 'Position';

export const ErrorFiledName = {
  OrderPriceField: 'order_price',
  CloseQtyField: 'close_qty',
  TriggerPriceField: 'trigger_price',
} as const;
export type ErrorFiledName = (typeof ErrorFiledName)[keyof typeof ErrorFiledName];

type PriceKind = 'latest' | 'mark' | 'limit' | 'estLiq';

/** Reason why a stop can't be set. */
export interface TPSLError {
  code: TPSLErrorCode;
  /** Values for the error's text: the price or amount that was passed. */
  data?: {
    side?: FuturePositionSide;
    mode?: StopMode;
    condition?: 'LT' | 'GT';
    priceType?: PriceKind;
    price?: string;
    amount?: string;
  };
  /** Input field that the error belongs to. */
  field?: ErrorFiledName;
}

export interface TriggerCheck {
  triggerPrice: string;
  /** Latest price. */
  curPrice: DecimalInput;
  markPrice: DecimalInput;
  priceType: TriggerPriceType;
  scenes: TPSLScene;
  side: FuturePositionSide;
  mode: StopMode;
  /** Price at which the exchange closes the position; 0 or nothing where no price does that. */
  liqPrice?: DecimalInput;
  compareLiquidPrice?: boolean;
  /** Limit price of the new order. */
  limitPrice?: DecimalInput;
  /** Smallest distance of a stop-loss from the liquidation price, as a part of that price. */
  limit?: number;
  field?: ErrorFiledName;
}

type Bound = readonly [code: TPSLErrorCode, priceType: PriceKind, price: SafeDecimal];

/** Prices that the trigger must not have passed yet, in the order of the checks. */
function boundsOf(check: TriggerCheck, latest: SafeDecimal, mark: SafeDecimal | undefined): Bound[] {
  const { scenes, mode, side, priceType, limitPrice } = check;
  const isLong = side === FuturePositionSide.LONG;
  const isAbove = isLong === (mode === 'tp');
  if (scenes === 'TradeLimit') {
    const limit = above0(limitPrice);
    if (mode === 'tp') return limit ? [[isLong ? 'LONG_TP_LT_LIMIT' : 'SHORT_TP_GT_LIMIT', 'limit', limit]] : [];
    // The order may fill at once, at the latest price.
    const prices = limit ? [latest, limit] : [latest];
    const nearest = isLong ? SafeDecimal.min(...prices) : SafeDecimal.max(...prices);
    return [[isLong ? 'LIMIT_LONG_SL_GT_LATEST' : 'LIMIT_SHORT_SL_LT_LATEST', 'latest', nearest]];
  }
  const name = `${isLong ? 'LONG' : 'SHORT'}_${mode === 'tp' ? 'TP' : 'SL'}_${isAbove ? 'LT' : 'GT'}` as const;
  const byLatest: Bound = [`${name}_LATEST` as TPSLErrorCode, 'latest', latest];
  if (priceType !== TriggerPriceType.MARK_PRICE || !mark) return [byLatest];
  const byMark: Bound = [`${name}_MARK` as TPSLErrorCode, 'mark', mark];
  return scenes === 'Position' ? [byMark] : [byMark, byLatest];
}

/** Error of a trigger price that would fire at once, or only after the exchange has closed the position. */
export function checkTriggerPriceError(check: TriggerCheck): TPSLError | undefined {
  const { triggerPrice, scenes, side, mode, priceType, field, limit } = check;
  const trigger = SafeDecimal.known(triggerPrice);
  if (!trigger) return { code: 'INVALID_PRICE' };
  const latest = above0(check.curPrice);
  if (!latest) return { code: 'INVALID_CURRENT_PRICE' };
  const mark = above0(check.markPrice);
  if (scenes !== 'TradeLimit' && priceType === TriggerPriceType.MARK_PRICE && !mark) {
    return { code: 'INVALID_MARK_PRICE' };
  }
  if (trigger.lte(0)) return { code: 'INVALID_PRICE_LT_ZERO', field };

  const isLong = side === FuturePositionSide.LONG;
  const told = (code: TPSLErrorCode, condition: 'LT' | 'GT', type: PriceKind, price: SafeDecimal): TPSLError => ({
    code,
    data: { side, mode, condition, priceType: type, price: price.toString() },
    field,
  });
  const liquidation = mode === 'sl' && check.compareLiquidPrice ? above0(check.liqPrice) : undefined;
  if (liquidation && limit !== undefined && trigger.sub(liquidation).abs().div(liquidation).lte(limit)) {
    const nearest = liquidation.mul(isLong ? new SafeDecimal(1).add(limit) : new SafeDecimal(1).sub(limit).abs());
    return told('SL_LIQ_OFFSET_LIMIT', isLong ? 'LT' : 'GT', 'estLiq', nearest);
  }
  const isAbove = isLong === (mode === 'tp');
  for (const [code, type, price] of boundsOf(check, latest, mark)) {
    if (isAbove ? trigger.lte(price) : trigger.gte(price)) return told(code, isAbove ? 'LT' : 'GT', type, price);
  }
  if (liquidation && (isLong ? trigger.lte(liquidation) : trigger.gte(liquidation))) {
    return told(isLong ? 'LONG_SL_LT_LIQ_PRICE' : 'SHORT_SL_GT_LIQ_PRICE', isLong ? 'LT' : 'GT', 'estLiq', liquidation);
  }
  return undefined;
}

/** Drops the error of an empty input, which only means that no stop is wanted. */
export const filterError = (error: TPSLError | undefined): TPSLError | undefined =>
  error?.code === 'INVALID_PRICE' ? undefined : error;
