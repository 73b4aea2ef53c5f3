import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import type { TrailingStopLimitParam } from '@/lib/trade/api/orderRequest';
import type { TextLookup } from '@/lib/trade/serverErrors/serviceError';
import { ExchangeOrderSide, ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { balanceError } from '../balanceError';
import { sentNumber } from '../grid/createRequest';
import { isSet } from '../isSet';
import { SimpleTrading } from '../SimpleTrading';
import { thrownText } from '../thrownText';
import { type FieldError, firstError } from './fieldError';
import { fractionOf, trailingError } from './trailing';

export interface TrailingStopForm {
  symbol: SymbolRecord;
  /** "buy" where the coins are still to be bought, at the trigger price. */
  side: ExchangeOrderSide;
  price: string;
  /** Distance in percent by which the price must turn before the sale. */
  trailing: string;
  /** Amount of the base coin. */
  amount: string;
  /** Balance in the coin that the order pays with; absent until it is known. */
  available?: string;
}

export type TrailingStopField = 'price' | 'trailing' | 'amount';

const costOf = ({ side, price, amount }: TrailingStopForm): SafeDecimal =>
  side === ExchangeOrderSide.buy ? SafeDecimal.mul(price, amount) : new SafeDecimal(amount);

/** Smallest amount that is still worth an order once the price has turned. */
function minAmount({ symbol, price, trailing }: TrailingStopForm): SafeDecimal | undefined {
  return isSet(price)
    ? SimpleTrading.getMinAmount(symbol, SafeDecimal.mul(price, new SafeDecimal(1).sub(fractionOf(trailing))))
    : undefined;
}

/** Error in the fields that are filled in. Empty fields aren't errors; they only keep the form from being sent. */
function errorOf(form: TrailingStopForm, $st: TextLookup): FieldError<TrailingStopField> | undefined {
  const { symbol, price, trailing, amount, available } = form;
  const amountError = () => {
    if (!isSet(amount)) return undefined;
    const least = minAmount(form);
    if (least?.gt(amount)) return $st('trade_error_low_amount', { amount: `${least} ${symbol.baseDisplay}` });
    if (available !== undefined && costOf(form).gt(available)) {
      return balanceError(available, least && costOf({ ...form, amount: least.toString() }), $st);
    }
    return thrownText(() => SimpleTrading.parseAmountSupportTrading(amount, symbol, price, $st));
  };
  return firstError<TrailingStopField>([
    ['price', () => isSet(price) && thrownText(() => SimpleTrading.parsePriceSupportTrading(price, symbol, $st))],
    ['trailing', () => trailingError(trailing, $st)],
    ['amount', () => isSet(price) && amountError()],
  ]);
}

/** Form of a trailing stop, which follows the price up from a trigger and sells once the price has turned. */
export const TrailingStopProcessor = {
  costOf,
  minAmount,
  errorOf,
  isComplete: ({ price, trailing, amount }: TrailingStopForm): boolean => [price, trailing, amount].every(isSet),
  requestOf: ({ symbol, side, price, trailing, amount }: TrailingStopForm): TrailingStopLimitParam => ({
    base: symbol.base,
    quote: symbol.quote,
    type: ExchangeOrderType.trailingStop,
    buy: side === ExchangeOrderSide.buy ? sentNumber(price) : '0',
    trigger: sentNumber(price),
    amount: sentNumber(amount),
    tickerPrice: '0',
    trailing_percentage: fractionOf(trailing).toString(),
    loss_stop: '0',
  }),
};
