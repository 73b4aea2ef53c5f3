import { isRecord } from '../../common/isRecord';
import { NumberCommonUtils } from '../../common/NumberCommonUtils';
import { type DecimalInput, SafeDecimal } from '../../common/SafeDecimal';
import type { SymbolRecord } from '../../quotation/symbolRecord';
import type { TextLookup } from '../../trade/serverErrors/serviceError';
import { ExchangeOrderSide } from '../../trade/wireOrderTypes';
import { isSet } from '../isSet';

/** Smallest order of the perpetual market, in the quote coin. */
export const ROZARID_SWAP_MIN_INVEST = 5;

export const FutureManualTradeType = {
  limit: 'limit',
  market: 'market',
  stop_limit: 'stop_limit',
  stop_limit_market: 'stop_limit_market',
} as const;
export type FutureManualTradeType = (typeof FutureManualTradeType)[keyof typeof FutureManualTradeType];

interface PricedOrder {
  side: ExchangeOrderSide;
  tradeType: FutureManualTradeType;
  /** Price as typed. */
  price: DecimalInput;
  /** Price by which the exchange values the position. */
  referencePrice: DecimalInput;
  /** Price at which the order will fill. */
  fillPrice: DecimalInput;
  leverage: DecimalInput;
  symbol: Pick<SymbolRecord, 'amount'>;
}

/**
 * Largest amount that a margin can open. An order at a worse price than the reference begins with a loss, which the
 * margin must cover too.
 */
export function calculateMarginCanBuy(margin: DecimalInput, order: PricedOrder): string {
  const { side, tradeType, price, referencePrice, fillPrice, leverage, symbol } = order;
  if (!isSet(price) || !isSet(fillPrice) || !isSet(leverage)) return '0';
  const isLimit = tradeType === FutureManualTradeType.limit || tradeType === FutureManualTradeType.stop_limit;
  const gain = new SafeDecimal(referencePrice)
    .sub(isLimit ? price : fillPrice)
    .mul(side === ExchangeOrderSide.buy ? 1 : -1);
  const each = new SafeDecimal(fillPrice).div(leverage).sub(SafeDecimal.min(0, gain));
  return NumberCommonUtils.formatterDecimalToStr(new SafeDecimal(margin).div(each), symbol.amount);
}

const HIGHEST_PRICE = "Limit price can't be higher than";
const BY_BEGINNING = [
  [
    'Leverage is smaller than permitted: insufficient margin balance.',
    'future_error_leverage_is_smaller_insufficient_margin',
  ],
  ['Margin type cannot be changed if there exists open orders.', 'future_error_exist_orders_to_change_margin_type'],
  [HIGHEST_PRICE, 'future_error_limit_price_need_lower'],
  ['Margin is insufficient', 'future_margin_insufficient'],
] as const;

const BY_CODE = new Map([
  ['40300100', 'future_trade_error_had_fsa'],
  ['40300200', 'future_spot_transfer_failed_cause_adjusting'],
  ['40300970', 'future_trading_margin_need_low'],
  ['40300980', 'future_trading_disable_desc'],
] as const);

/** Largest margin that an error text names. The service sends only a code for that error. */
const MOST_MARGIN = '20 USDT';

/** Fields of a failure that hold the user's tokens. */
const SECRET = ['config', 'headers', 'request', 'response'];

function messageIn(error: unknown): string {
  if (!isRecord(error)) return String(error);
  if (typeof error.message === 'string' && error.message) return error.message;
  return JSON.stringify(error, (name, value) => (SECRET.includes(name) ? undefined : value));
}

/** Text for a refusal of the futures service. An unknown refusal is shown as it came. */
export function futureErrorText(error: unknown, $st: TextLookup): string {
  if (error === undefined || error === null) return $st('trade_error_unknown');
  const key = isRecord(error) && BY_CODE.get(String(error.code) as never);
  if (key) return $st(key, { max: MOST_MARGIN });
  const message = messageIn(error);
  const known = BY_BEGINNING.find(([beginning]) => message.startsWith(beginning));
  return known ? $st(known[1], { price: message.slice(HIGHEST_PRICE.length).trim() }) : message;
}
