import { type DecimalInput, SafeDecimal } from '@/lib/common/SafeDecimal';
import { above0 } from '../above0';
import { CustomOrderType, FuturePositionSide, TriggerPriceType } from '../wireFutures';
import type { WireTrigger } from '../wireFuturesRecords';
import { type StopMode, type StopPosition, TPSLCloseMode, TPSLUtils } from './stopRules';
import { checkTriggerPriceError, type TPSLError, type TPSLScene } from './triggerCheck';

/**
 * Input of the user for a stop. Of price, percent and profit only the one typed last counts: the others follow from it.
 */
export interface StopDraft {
  typed: { what: 'price' | 'percent' | 'profit'; value: string };
  priceType: TriggerPriceType;
  closeMode: TPSLCloseMode;
  closeQty: string;
  /** Whether the order that closes the position has a limit price. */
  checkLimit: boolean;
  triggerLimitPrice: string;
}

export const EMPTY_STOP: StopDraft = {
  typed: { what: 'price', value: '' },
  priceType: TriggerPriceType.LAST_PRICE,
  closeMode: TPSLCloseMode.CloseAll,
  closeQty: '',
  checkLimit: false,
  triggerLimitPrice: '',
};

/** Writes a number plainly: services may use notations such as "1e-7" for small ones. */
const plainText = (value: string | undefined): string => (value ? new SafeDecimal(value).toString() : '');

const sameNumber = (one: string, other: string): boolean => one === other || new SafeDecimal(one).eq(other);

/** Input that stands for an existing stop, to be changed. */
export const draftOf = ({ type, amount, price, trigger_price, trigger_price_type }: WireTrigger): StopDraft => {
  const closesAll = type === CustomOrderType.CLOSE;
  const checkLimit = type === CustomOrderType.LIMIT;
  return {
    typed: { what: 'price', value: plainText(trigger_price) },
    priceType: trigger_price_type,
    closeMode: closesAll ? TPSLCloseMode.CloseAll : TPSLCloseMode.CloseAmount,
    closeQty: closesAll ? '' : plainText(amount),
    checkLimit,
    triggerLimitPrice: checkLimit ? plainText(price) : '',
  };
};

export const isSameStop = (one: StopDraft, other: StopDraft): boolean =>
  one.typed.what === other.typed.what &&
  sameNumber(one.typed.value, other.typed.value) &&
  one.priceType === other.priceType &&
  one.closeMode === other.closeMode &&
  sameNumber(one.closeQty, other.closeQty) &&
  one.checkLimit === other.checkLimit &&
  sameNumber(one.triggerLimitPrice, other.triggerLimitPrice);

/** Changes that each input makes to the draft. */
export const stopChanges = {
  price: (value: string) => ({ typed: { what: 'price', value } }) as const,
  percent: (value: string) => ({ typed: { what: 'percent', value } }) as const,
  profit: (value: string) => ({ typed: { what: 'profit', value } }) as const,
  /** Closing everything happens at the market price, so that choice removes the limit price. */
  closeMode: (closeMode: TPSLCloseMode) => ({
    closeMode,
    closeQty: '',
    ...(closeMode === TPSLCloseMode.CloseAll && { checkLimit: false, triggerLimitPrice: '' }),
  }),
  /** An order with a limit price needs an amount: the whole position until the user types another amount. */
  checkLimit: (checkLimit: boolean) => ({
    checkLimit,
    triggerLimitPrice: '',
    closeMode: checkLimit ? TPSLCloseMode.CloseAmount : TPSLCloseMode.CloseAll,
    closeQty: checkLimit ? undefined : '',
  }),
} satisfies Record<string, (...input: never[]) => Partial<StopDraft>>;

/** Position or order that a stop is for, and the prices around it. */
export interface StopSubject {
  mode: StopMode;
  position: StopPosition;
  scenes: TPSLScene;
  latestPrice: DecimalInput;
  markPrice: DecimalInput;
  /** Limit price of the order that the stop comes with. */
  limitPrice?: DecimalInput;
  liqPrice?: DecimalInput;
  compareLiquidPrice?: boolean;
  /** Decimals of a price. */
  precision: number;
  /** Smallest distance of a stop-loss from the liquidation price, and the distance below which the user is warned. */
  offsets?: { offsetLimit?: number; warningOffsetLimit?: number };
  /** Prices between which the orders of a split lie: a stop must lie beyond them. */
  range?: { topPrice: string; bottomPrice: string };
}

export interface StopValues {
  triggerPrice: string;
  percent: string;
  profit: string;
  /** Distance of the trigger from the latest price, in percent. */
  latestPricePercent: string;
  error?: TPSLError;
  /** Error in the amount or the limit price. */
  closeError?: TPSLError;
  /** Whether the exchange would close the position soon after the stop. */
  isNearLiquidation: boolean;
}

function priceOf({ typed: { what, value } }: StopDraft, position: StopPosition, subject: StopSubject): string {
  if (what === 'price' || !value) return value;
  const price =
    what === 'percent'
      ? TPSLUtils.getTriggerPrice(position, value, subject.mode)
      : TPSLUtils.getTPSLTriggerPriceWithPnl(position, TPSLUtils.roundPnlFlagWithMode(value, subject.mode));
  return TPSLUtils.formatTriggerPrice(price, subject.precision);
}

function rangeError(triggerPrice: string, { mode, position, limitPrice, range }: StopSubject): TPSLError | undefined {
  const trigger = above0(triggerPrice);
  if (!range || !trigger || !above0(limitPrice)) return undefined;
  const [top, bottom] = [above0(range.topPrice), above0(range.bottomPrice)];
  if (!top || !bottom) return { code: 'INVALID_TOP_OR_BOTTOM_PRICE' };
  const isLong = position.position_side === FuturePositionSide.LONG;
  const isAbove = isLong === (mode === 'tp');
  const price = isAbove ? top : bottom;
  if (isAbove ? trigger.gt(price) : trigger.lt(price)) return undefined;
  const codes = {
    long: { tp: 'LONG_TP_LTE_TOP_PRICE', sl: 'LONG_SL_GTE_BOTTOM_PRICE' },
    short: { tp: 'SHORT_TP_GTE_BOTTOM_PRICE', sl: 'SHORT_SL_LTE_TOP_PRICE' },
  } as const;
  return { code: codes[isLong ? 'long' : 'short'][mode], data: { price: price.toString() } };
}

const amountText = (amount: DecimalInput): string => new SafeDecimal(amount).abs().toString();

function closeErrorOf(draft: StopDraft, subject: StopSubject, triggerPrice: string): TPSLError | undefined {
  const { closeMode, closeQty, checkLimit, triggerLimitPrice } = draft;
  if (subject.scenes === 'Position' && closeMode === TPSLCloseMode.CloseAmount) {
    const amount = above0(closeQty);
    if (!amount) return { code: 'INVALID_CLOSE_AMOUNT', field: 'close_qty' };
    const most = amountText(subject.position.positionQuantity);
    if (amount.gt(most)) return { code: 'INVALID_CLOSE_AMOUNT_GT_MAX', data: { amount: most }, field: 'close_qty' };
  }
  if (!checkLimit) return undefined;
  if (!above0(triggerLimitPrice)) {
    // Without a trigger price, the form asks for that price first.
    return above0(triggerPrice) ? { code: 'INVALID_TRIGGER_LIMIT_PRICE', field: 'order_price' } : undefined;
  }
  const nearest = new SafeDecimal(triggerLimitPrice).toDecimalPlaces(subject.precision);
  if (!nearest.eq(triggerLimitPrice)) {
    return { code: 'INVALID_LIMIT_PRICE_STEP', data: { price: nearest.toString() }, field: 'order_price' };
  }
  return checkTriggerPriceError({ ...checkOf(draft, subject, triggerLimitPrice), field: 'order_price' });
}

const checkOf = ({ priceType }: StopDraft, subject: StopSubject, triggerPrice: string) => ({
  ...subject,
  triggerPrice,
  priceType,
  curPrice: subject.latestPrice,
  side: subject.position.position_side,
  limit: subject.offsets?.offsetLimit,
});

function isNearLiquidation(triggerPrice: string, { mode, liqPrice, compareLiquidPrice, offsets }: StopSubject) {
  const [trigger, liquidation] = [above0(triggerPrice), above0(liqPrice)];
  const warnAt = offsets?.warningOffsetLimit;
  if (mode !== 'sl' || !compareLiquidPrice || !trigger || !liquidation || warnAt === undefined) return false;
  return trigger.sub(liquidation).abs().div(liquidation).lte(warnAt);
}

/** All figures that a form shows about a stop. */
export function stopValues(draft: StopDraft, subject: StopSubject): StopValues {
  const closeQty = draft.closeMode === TPSLCloseMode.CloseAmount ? draft.closeQty : undefined;
  const position = { ...subject.position, closeQty };
  const { typed } = draft;
  const triggerPrice = priceOf(draft, position, subject);
  const latest = above0(subject.latestPrice);
  const trigger = above0(triggerPrice);
  return {
    triggerPrice,
    percent: typed.what === 'percent' ? typed.value : TPSLUtils.getPercent(position, triggerPrice, subject.mode),
    profit: typed.what === 'profit' ? typed.value : TPSLUtils.getEstPnl(position, triggerPrice),
    latestPricePercent: trigger && latest ? trigger.sub(latest).div(latest).mul(100).toDecimalPlaces(2).toString() : '',
    error: rangeError(triggerPrice, subject) ?? checkTriggerPriceError(checkOf(draft, subject, triggerPrice)),
    closeError: closeErrorOf(draft, subject, triggerPrice),
    isNearLiquidation: isNearLiquidation(triggerPrice, subject),
  };
}
