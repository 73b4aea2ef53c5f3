import { percentText, priceText } from '@/lib/common/figures';
import { NumberCommonUtils } from '@/lib/common/NumberCommonUtils';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import type { TextLookup } from '@/lib/trade/serverErrors/serviceError';
import { SmartTradeType } from '@/lib/trade/wireBotSettings';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { balanceError } from '../balanceError';
import { sentNumber } from '../grid/createRequest';
import { isSet } from '../isSet';
import { SimpleTrading } from '../SimpleTrading';
import { thrownText } from '../thrownText';
import { type FieldError, firstError } from './fieldError';
import { boundOf, fractionOf, trailingError } from './trailing';

/** Factor on the smallest amount: coins that are sold for less than they cost must still be worth an order. */
const SPARE = 1.05;

export interface SmartTradeForm {
  symbol: SymbolRecord;
  /** Buy price as typed; `trigger` is the take-profit price, `stopLoss` the stop-loss price. */
  price: string;
  trigger: string;
  stopLoss: string;
  /** Amount of the base coin. */
  amount: string;
  /**
   * Distance in percent by which the price must turn before the sale; absent where the bot sells right at the
   * take-profit price.
   */
  trailing?: string;
  /** Balance in the quote coin; absent until it is known. */
  available?: string;
  /** Latest price; empty until it is known. */
  latest: string;
}

export type SmartTradeField = 'price' | 'amount' | 'trigger' | 'trailing' | 'stopLoss';

const costOf = ({ price, amount }: SmartTradeForm): SafeDecimal => SafeDecimal.mul(price, amount);

/** Smallest amount that can be sold again at the stop-loss price. */
function minAmount({ symbol, price, stopLoss }: SmartTradeForm): SafeDecimal {
  const lowest = isSet(stopLoss) ? stopLoss : price;
  const least = SafeDecimal.max(
    boundOf(symbol.limit?.dumping.min) ?? 0,
    SimpleTrading.getMinAmount(symbol, lowest) ?? 0,
  );
  return NumberCommonUtils.formatterDecimal(least.mul(SPARE), symbol.amount, SafeDecimal.ROUND_CEIL);
}

/**
 * Largest distance by which the price may turn before the sale, as a fraction. A larger one could sell below the buy
 * price.
 */
function maxTrailing({ price, trigger }: SmartTradeForm): SafeDecimal {
  if (!isSet(price) || !isSet(trigger) || !new SafeDecimal(trigger).gt(price)) return new SafeDecimal(0);
  return new SafeDecimal(trigger).sub(price).div(trigger).toDP(2, SafeDecimal.ROUND_DOWN);
}

/** Error in the fields that are filled in. Empty fields aren't errors; they only keep the form from being sent. */
function errorOf(form: SmartTradeForm, $st: TextLookup): FieldError<SmartTradeField> | undefined {
  const { symbol, price, amount, trigger, stopLoss, trailing, available, latest } = form;
  const { baseDisplay } = symbol;
  const isBelow = (one: string, other: string) => isSet(one) && isSet(other) && new SafeDecimal(one).lte(other);
  const priceError = (typed: string) =>
    isSet(typed) && thrownText(() => SimpleTrading.parsePriceSupportTrading(typed, symbol, $st));
  const amountError = () => {
    if (!isSet(price) || !isSet(amount)) return undefined;
    const least = minAmount(form);
    if (least.gt(amount)) return $st('trade_error_low_amount', { amount: `${least} ${baseDisplay}` });
    const most = boundOf(symbol.limit?.dumping.max);
    if (most?.lt(amount)) return $st('trade_error_high_amount', { amount: `${most} ${baseDisplay}` });
    return thrownText(() => SimpleTrading.parseAmountSupportTrading(amount, symbol, price, $st));
  };
  return firstError<SmartTradeField>([
    ['price', () => priceError(price)],
    ['amount', amountError],
    [
      'amount',
      () =>
        available !== undefined &&
        costOf(form).gt(available) &&
        balanceError(available, costOf({ ...form, amount: minAmount(form).toString() }), $st),
    ],
    ['trigger', () => isBelow(trigger, price) && $st('take_profit_price_need_bigger_than_buy_price')],
    [
      'trailing',
      () => {
        if (!trailing) return undefined;
        const most = maxTrailing(form);
        if (!isSet(price) || !isSet(trigger) || fractionOf(trailing).lte(most)) return trailingError(trailing, $st);
        return $st('trailing_percent_need_be_lower', { max: percentText(most.mul(100)) });
      },
    ],
    ['stopLoss', () => priceError(stopLoss)],
    ['stopLoss', () => isBelow(price, stopLoss) && $st('stop_loss_price_need_lower_than_buy_price')],
    ['stopLoss', () => isBelow(latest, stopLoss) && $st('grid_bullish_stop_loss_error_current_price')],
  ]);
}

/** Form of a smart trade, which buys at a price, then takes its profit or ends at its stop-loss. */
export const SmartTradeProcessor = {
  costOf,
  maxTrailing,
  errorOf,
  isComplete: ({ price, amount, trigger, stopLoss, trailing }: SmartTradeForm): boolean =>
    [price, amount, trigger, stopLoss, trailing ?? '1'].every(isSet),
  requestOf: ({ symbol, price, trigger, amount, trailing = '', stopLoss }: SmartTradeForm) => ({
    type: ExchangeOrderType.smartTrade,
    smart_type: SmartTradeType.smart_trade,
    base: symbol.base,
    quote: symbol.quote,
    buy: sentNumber(price),
    trigger: sentNumber(trigger),
    amount: sentNumber(amount),
    trailing_percentage: fractionOf(trailing).toString(),
    loss_stop: sentNumber(stopLoss),
    trailing_buy_percent: '0',
  }),
};

export interface MarketEntryForm {
  symbol: SymbolRecord;
  /** Investment in the quote coin. */
  invest: string;
  /** Distance in percent by which the price must turn before the sale. */
  trailing: string;
  available?: string;
  latest: string;
}

/**
 * Factor by which the price may rise before the coins are sold. It lowers the largest investment, because the market
 * takes only so many coins at once.
 */
const RISE = 1.2;

const costPlaces = ({ precisionCost, precision }: SymbolRecord): number => precisionCost ?? precision;

/** Smallest investment; undefined where the market has no limits, and until its price is known. */
function minCost({ symbol, latest }: MarketEntryForm): SafeDecimal | undefined {
  const [spending, dumping] = [boundOf(symbol.limit?.spending.min), boundOf(symbol.limit?.dumping.min)];
  if (!spending || !dumping || !isSet(latest)) return undefined;
  const least = SafeDecimal.max(spending, dumping.mul(latest)).mul(SPARE);
  return NumberCommonUtils.formatterDecimal(least, costPlaces(symbol), SafeDecimal.ROUND_CEIL);
}

function marketError(form: MarketEntryForm, $st: TextLookup): FieldError<'invest' | 'trailing'> | undefined {
  const { symbol, invest, trailing, available, latest } = form;
  const { limit, quote } = symbol;
  const cost = (sum: SafeDecimal) => `${priceText(sum, { exact: true })} ${quote}`;
  const investError = () => {
    if (!isSet(invest)) return undefined;
    const least = minCost(form);
    if (least?.gt(invest)) return $st('trade_error_low_cost', { cost: cost(least) });
    if (available !== undefined && new SafeDecimal(invest).gt(available)) return balanceError(available, least, $st);
    const most = boundOf(limit?.spending.max);
    if (most?.lt(invest)) return $st('trade_error_high_cost', { cost: cost(most) });
    const sellable = boundOf(limit?.dumping.max)?.div(RISE).mul(latest);
    if (!sellable || !isSet(latest) || sellable.gte(invest)) return undefined;
    return $st('trade_error_high_cost', { cost: cost(sellable.toDP(costPlaces(symbol), SafeDecimal.ROUND_DOWN)) });
  };
  return firstError<'invest' | 'trailing'>([
    ['invest', investError],
    ['trailing', () => trailingError(trailing, $st)],
  ]);
}

/** Form of a smart trade that buys at once, then follows the price and sells when it turns. */
export const SmartTradeMarketProcessor = {
  minCost,
  errorOf: marketError,
  isComplete: ({ invest, trailing }: MarketEntryForm): boolean => isSet(invest) && isSet(trailing),
  requestOf: ({ symbol, invest, trailing }: MarketEntryForm) => ({
    type: ExchangeOrderType.smartTrade,
    smart_type: SmartTradeType.smart_trade,
    base: symbol.base,
    quote: symbol.quote,
    buy: '0',
    trigger: '0',
    amount: sentNumber(invest),
    trailing_percentage: fractionOf(trailing).toString(),
    loss_stop: '0',
  }),
};
