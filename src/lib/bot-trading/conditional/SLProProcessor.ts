import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import type { StopLimitParam } from '@/lib/trade/api/orderRequest';
import type { TextLookup } from '@/lib/trade/serverErrors/serviceError';
import { ExchangeOrderSide, ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { balanceError } from '../balanceError';
import { sentNumber, type TriggerDirection } from '../grid/createRequest';
import { isSet } from '../isSet';
import { type LeverageLimits, leverageQuotaError } from '../manual/leverageQuota';
import { SimpleTrading } from '../SimpleTrading';
import { thrownText } from '../thrownText';
import { type FieldError, firstError } from './fieldError';

export interface StopLimitForm {
  symbol: SymbolRecord;
  side: ExchangeOrderSide;
  /** Trigger price as typed; `price` is the limit price, and `amount` the amount of the base coin. */
  trigger: string;
  price: string;
  amount: string;
  /** Balance in the coin that the order pays with; absent until it is known. */
  available?: string;
  /** Leveraged tokens that the user has already; `leverageCoinInfo` limits them. */
  baseTotalBalance?: string;
  leverageCoinInfo?: LeverageLimits;
}

export type StopLimitField = 'trigger' | 'price' | 'amount';

/** Most that the order can cost: the quote coin for a buy, the base coin for a sale. */
const costOf = ({ side, price, amount }: StopLimitForm): SafeDecimal =>
  side === ExchangeOrderSide.buy ? SafeDecimal.mul(price, amount) : new SafeDecimal(amount);

/** Error in the fields that are filled in. Empty fields aren't errors; they only keep the form from being sent. */
function errorOf(form: StopLimitForm, $st: TextLookup): FieldError<StopLimitField> | undefined {
  const { symbol, price, amount, available } = form;
  return firstError<StopLimitField>([
    ['price', () => isSet(price) && thrownText(() => SimpleTrading.parsePriceSupportTrading(price, symbol, $st))],
    [
      'amount',
      () =>
        isSet(price) &&
        isSet(amount) &&
        thrownText(() => SimpleTrading.parseAmountSupportTrading(amount, symbol, price, $st)),
    ],
    [
      'amount',
      () => {
        if (available === undefined || costOf(form).lte(available)) return undefined;
        const least = SimpleTrading.getMinAmount(symbol, price);
        return balanceError(available, least && costOf({ ...form, amount: least.toString() }), $st);
      },
    ],
    [
      'amount',
      () =>
        form.side === ExchangeOrderSide.buy &&
        leverageQuotaError({ ...form, cost: costOf(form), quote: symbol.quote }, $st),
    ],
  ]);
}

/** Form of a limit order that is placed once the price has come to a trigger. */
export const SLProProcessor = {
  costOf,
  errorOf,
  isComplete: ({ trigger, price, amount }: StopLimitForm): boolean => [trigger, price, amount].every(isSet),
  requestOf: ({ symbol, side, trigger, price, amount }: StopLimitForm, direction: TriggerDirection) => ({
    type: ExchangeOrderType.SL_Pro,
    base: symbol.base,
    quote: symbol.quote,
    side,
    condition: sentNumber(trigger),
    condition_direction: direction,
    conditionType: 'limit',
    price: sentNumber(price),
    amount: sentNumber(amount),
    quantity: null,
  }),
  /** Request for the first type of stop limit, whose direction follows from the current price. */
  firstRequestOf: ({ symbol, side, trigger, price, amount }: StopLimitForm, latest: string): StopLimitParam => ({
    stop: sentNumber(trigger),
    limit: sentNumber(price),
    customParam: {
      base: symbol.base,
      quote: symbol.quote,
      side,
      type: ExchangeOrderType.stopLimit,
      price: latest,
      amount: sentNumber(amount),
    },
  }),
};
