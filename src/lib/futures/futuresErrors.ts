/*
 * Builds the errors with which the app refuses an order or change, and turns their codes into text
 * for the user. Each constant is one shared object made at import; its `message` is looked up on
 * reading, through the installed dependency, with the English text at hand. Where a text names
 * values, the thrower calls `cloneError` with them and throws the copy, so the shared constant
 * keeps its '--'.
 */
import { getTradeDependencyInstance } from '@/lib/common/dependency';
import type { RequestFailure } from '@/lib/common/failure';
import englishTexts from '@/locales/en/futuresErrors.json';

type Values = Record<string, string | number>;

/**
 * Turns a key such as `errorCode:0025000018` into its bare code. Keys without the prefix become
 * `never` and drop out of the union.
 */
type CodeOf<Key> = Key extends `errorCode:${infer Code}` ? Code : never;
/**
 * Taken from the English texts, so a code without an entry there doesn't compile.
 */
type Code = CodeOf<keyof typeof englishTexts>;

/**
 * An order or change that the app refuses by itself, before anything is sent. Thrown as it is: `message` is the text
 * for the user.
 */
export interface FuturesError<V extends Values = Values> extends RequestFailure {
  code: Code;
  /**
   * Values by the name of their place in the text; `textOf` finds them by that name.
   */
  data: V;
}

/** No service has texts for these codes, so English comes with this file; other languages may have their own. */
function textOf(code: Code, data: Values): string {
  // The places are filled after translation, so a translated text may put them in another order as
  // long as it keeps their names.
  const text = getTradeDependencyInstance().translateServerError(code, englishTexts[`errorCode:${code}`], data);
  // With { min: 2, max: 20 }, `{min}` becomes 2. Zero and an empty string are filled in too; a
  // name without a value stays in its braces.
  return text.replace(/\{(\w+)\}/g, (place, name: string) => String(data[name] ?? place));
}

/**
 * Keeps `data` by reference, and the getter reads it anew each time, so changing the data of a
 * shared constant would change its text everywhere.
 */
const error = <V extends Values>(code: Code, data = {} as V): FuturesError<V> => ({
  code,
  // Has to stay a getter: a plain value would need the dependency at import and would fix the
  // language then. Spreading an error into a new object also turns it into a fixed text.
  get message() {
    return textOf(code, data);
  },
  serverMessage: 'refused before it was sent',
  data,
  path: '',
});

/** A copy of the error with the values that its text names. */
export const cloneError = <V extends Values>({ code }: FuturesError<V>, data: V): FuturesError<V> => error(code, data);

/** Stands in a text where a value wasn't filled in. */
const unknown = '--' as string | number;

// Orders
export const TRADE_NO_CURRENT_PRICE = error('0025000000');
export const TRADE_NO_LIMIT_PRICE = error('0025000001');
export const TRADE_NO_INVEST = error('0025000002');
export const TRADE_QTY_LOW_THAN_MIN = error('0025000004', { min: unknown });
export const TRADE_QTY_HIGH_THAN_MAX = error('0025000005');
export const TRADE_QUOTE_LOW_THAN_MIN = error('0025000006', { min: unknown });
export const TRADE_QUOTE_HIGH_THAN_MAX = error('0025000007');
export const TRADE_LIMIT_PRICE_HIGH = error('0025000008');
export const TRADE_LIMIT_PRICE_LOW = error('0025000009');
/**
 * Also thrown while the position mode isn't known, even for an order that only closes.
 */
export const TRADE_NO_AVAILABLE = error('0025000010');
export const TRADE_FUTURES_AVAILABLE_NOT_ENOUGH = error('0025000011');
export const TRADE_INVEST_MORE_THAN_CAN_BUY = error('0025000012');
export const TRADE_DISABLE_OF_LIQUIDATION = error('0025000013');
export const TRADE_LIMIT_POST_PRICE_HIGH = error('0025000014');
export const TRADE_LIMIT_POST_PRICE_LOW = error('0025000015');
export const TRADE_NO_LEVERAGE_ROW = error('0025000016');
export const TRADE_NOTIONAL_NEED_LOWER_LEVERAGE_ROW = error('0025000017');
export const TRADE_TRIGGER_PRICE_NONE = error('0025000018');
export const TRADE_SYMBOL_INFO_NONE = error('0025000019');
export const TRADE_NO_VALUE = error('0025000020');
export const TRADE_VALUE_MORE_THAN_CAN_BUY = error('0025000021');
export const CLOSE_POSITION_MORE_THAN_CAN_BUY = error('0025000022');
export const TRADE_MULTI_MISSING_PARAMS = error('0025000023');
export const TRADE_MULTI_BOTTOM_GT_HIGHT = error('0025000024');
export const TRADE_MULTI_ROW_ERROR = error('0025000025', { min: unknown, max: unknown });
export const TRADE_MULTI_LT_MIN_INVEST = error('0025000026', { amount: unknown });
export const TRADE_MULTI_GT_MAX_CAN_BUY = error('0025000027');
export const TRADE_AVAILABLE_NOT_ENOUGH = error('0025000028');
/**
 * `price` is the trigger rounded down, so the limit that the text names doesn't lie above the
 * trigger again. For sales, the next error has it rounded up.
 */
export const TRADE_LIMIT_GT_TRIGGER = error('0025000029', { price: unknown });
export const TRADE_LIMIT_LT_TRIGGER = error('0025000030', { price: unknown });
export const TRADE_NOTIONAL_EXCEED = error('0025000031', {
  base: unknown,
  quote: unknown,
  leverage: unknown,
  limit: unknown,
});
export const TRADE_TP_RATE_TOO_LOW = error('0025000032', { value: unknown });
export const TRADE_TP_RATE_TOO_HIGH = error('0025000033', { value: unknown });
export const TRADE_SL_RATE_TOO_LOW = error('0025000034', { value: unknown });
export const TRADE_SL_RATE_TOO_HIGH = error('0025000035', { value: unknown });
export const TRADE_NO_FEE_RATE = error('0025000036');
/**
 * A trigger of 105 typed to be reached by a rise is refused with this once the price is 106, as
 * the direction has turned to LESS_EQUAL.
 */
export const TRADE_TRIGGER_PASSED = error('0025000037', { price: unknown });
export const TRADE_PRICE_STEP = error('0025000038', { price: unknown });

// Leveraged tokens, leverage, margin and reversals
export const TRADE_LEVERAGED_TOTAL_QUOTA = error('0025100001', { quota: unknown });
export const TRADE_LEVERAGED_ACCOUNT_LIMIT = error('0025100002', { quota: unknown });
export const TRADE_NOT_HAVE_LEVERAGED_CONFIG = error('0025100003');
export const TRADE_CHANGED_LEVERAGED_LOW_MARGIN = error('0025100004');
export const TRADE_CHANGED_LEVERAGED_HIGH_POSITION_VALUE = error('0025100005');
export const TRADE_CHANGED_LEVERAGED_HAS_ACTIVE_ORDERS = error('0025100006');
export const TRADE_CHANGED_POSITION_MODE_FAILURE = error('0025100007');
export const TRADE_CHANGED_MARGIN_TYPE_FAILURE = error('0025100008', { symbolName: unknown });
export const TRADE_CHANGE_ISOLATE_LEVERAGE = error('0025100009');
export const REVERSE_QTY_LOW_THAN_MIN = error('0025100010', { min: unknown });
export const POSITION_CHANGED = error('0025100011');
export const REVERSE_ONLY_CLOSED = error('0025100012', { reason: unknown });
