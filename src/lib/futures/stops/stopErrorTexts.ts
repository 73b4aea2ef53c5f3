/*
 * Turns the error of a stop into the key of a translated text. The same code can need different
 * words, depending on whether the limit price is at fault and whether the stop comes with a limit
 * order. Small tables hold the special wordings, and a general table answers for codes that they
 * leave out.
 */
import type { MessageKey } from '@/locales/en';
import type { TPSLError, TPSLErrorCode } from './triggerCheck';

/**
 * Being partial, a table may lack a code without a compile error, so a lookup can end in
 * `undefined`.
 */
type Texts = Partial<Record<TPSLErrorCode, MessageKey>>;

/**
 * Fallback for the other tables, and the only one used for a trigger price without a limit order.
 */
const TRIGGER: Texts = {
  LONG_TP_LT_LATEST: 'tp_error_lt_latest',
  LONG_TP_LT_MARK: 'tp_error_lt_mark',
  LONG_SL_GT_LATEST: 'sl_error_gt_latest',
  LONG_SL_GT_MARK: 'sl_error_gt_mark',
  LONG_SL_LT_LIQ_PRICE: 'sl_error_lt_liq_price',
  SHORT_TP_GT_LATEST: 'tp_error_gt_latest',
  SHORT_TP_GT_MARK: 'tp_error_gt_mark',
  SHORT_SL_LT_LATEST: 'sl_error_lt_latest',
  SHORT_SL_LT_MARK: 'sl_error_lt_mark',
  SHORT_SL_GT_LIQ_PRICE: 'sl_error_gt_liq_price',
  INVALID_CURRENT_PRICE: 'tp_sl_error_invalid_current_price',
  INVALID_PRICE: 'tp_sl_error_invalid_trigger_price',
  INVALID_PRICE_LT_ZERO: 'tp_sl_error_trigger_price_lt_zero',
  INVALID_MARK_PRICE: 'tp_sl_invalid_mark_price',
  INVALID_CLOSE_AMOUNT: 'error_setting_close_amount',
  INVALID_CLOSE_AMOUNT_GT_MAX: 'error_setting_close_max_amount',
  INVALID_TOP_OR_BOTTOM_PRICE: 'invalid_top_or_bottom_price',
  LONG_SL_GTE_BOTTOM_PRICE: 'long_sl_gte_bottom_price',
  LONG_TP_LTE_TOP_PRICE: 'long_tp_lte_top_price',
  SHORT_SL_LTE_TOP_PRICE: 'short_sl_lte_top_price',
  SHORT_TP_GTE_BOTTOM_PRICE: 'short_tp_gte_bottom_price',
  SL_LIQ_OFFSET_LIMIT: 'sl_liq_offset_limit',
  INVALID_TRIGGER_LIMIT_PRICE: 'invalid_trigger_limit_price',
  INVALID_LIMIT_PRICE_STEP: 'invalid_limit_price_step',
  ORDER_ONLY_CLOSES: 'tp_sl_error_order_only_closes',
  STOPS_UNKNOWN: 'tp_sl_error_stops_unknown',
};

/** Texts for errors in the limit price of the order that a stop places. */
const ORDER_PRICE: Texts = {
  LONG_TP_LT_LATEST: 'order_tp_error_lt_latest',
  LONG_TP_LT_MARK: 'order_tp_error_lt_mark',
  LONG_SL_GT_LATEST: 'order_sl_error_gt_latest',
  LONG_SL_GT_MARK: 'order_sl_error_gt_mark',
  LONG_SL_LT_LIQ_PRICE: 'order_sl_error_lt_liq_price',
  SHORT_TP_GT_LATEST: 'order_tp_error_gt_latest',
  SHORT_TP_GT_MARK: 'order_tp_error_gt_mark',
  SHORT_SL_LT_LATEST: 'order_sl_error_lt_latest',
  SHORT_SL_LT_MARK: 'order_sl_error_lt_mark',
  SHORT_SL_GT_LIQ_PRICE: 'order_sl_error_gt_liq_price',
};

/**
 * Spread into both tables for limit orders; its `INVALID_CURRENT_PRICE` takes precedence over the
 * general text, so the message is about the limit price.
 */
const LIMIT_SL: Texts = {
  LIMIT_LONG_SL_GT_LATEST: 'limit_sl_error_gt_cur_price',
  LIMIT_SHORT_SL_LT_LATEST: 'limit_sl_error_lt_cur_price',
  INVALID_CURRENT_PRICE: 'tp_sl_error_invalid_limit_price',
};

/** Texts for errors in a stop that comes with a limit order. */
const WITH_LIMIT: Texts = {
  LONG_TP_LT_LATEST: 'tp_error_lt_limit',
  LONG_TP_LT_LIMIT: 'tp_error_lt_limit',
  LONG_SL_GT_LATEST: 'sl_error_gt_limit',
  SHORT_TP_GT_LATEST: 'tp_error_gt_limit',
  SHORT_TP_GT_LIMIT: 'tp_error_gt_limit',
  SHORT_SL_LT_LATEST: 'sl_error_lt_limit',
  ...LIMIT_SL,
};

/**
 * Covers the same codes as `WITH_LIMIT`. The `_LIMIT` codes have no general text, so one dropped
 * here would yield no key.
 */
const ORDER_PRICE_WITH_LIMIT: Texts = {
  LONG_TP_LT_LATEST: 'order_price_error_lt_limit',
  LONG_TP_LT_LIMIT: 'order_price_error_lt_limit',
  LONG_SL_GT_LATEST: 'order_price_error_gt_limit',
  SHORT_TP_GT_LATEST: 'order_price_error_gt_limit',
  SHORT_TP_GT_LIMIT: 'order_price_error_gt_limit',
  SHORT_SL_LT_LATEST: 'order_price_error_lt_limit',
  ...LIMIT_SL,
};

/**
 * Text key for an error in a stop; the error's `data` fills the text. `isLimit` is for a stop that comes with a limit
 * order.
 */
export function getTPSLErrorStringId({ code, field }: TPSLError, isLimit = false): MessageKey | undefined {
  const ofOrder = isLimit ? ORDER_PRICE_WITH_LIMIT : ORDER_PRICE;
  // `LONG_TP_LT_LATEST` shows the four cases: `tp_error_lt_latest` plainly, `tp_error_lt_limit`
  // with a limit order, `order_tp_error_lt_latest` for the order's price, and
  // `order_price_error_lt_limit` for both.
  const special = field === 'order_price' ? ofOrder : isLimit ? WITH_LIMIT : {};
  // `INVALID_LIMIT_PRICE_STEP` has the field `order_price` but no special wording, so its text
  // comes from `TRIGGER`.
  return special[code] ?? TRIGGER[code];
}
