import { NumberCommonUtils } from '../common/NumberCommonUtils';
import { type DecimalInput, SafeDecimal } from '../common/SafeDecimal';
import type { SymbolRecord } from '../quotation/symbolRecord';
import type { TextLookup } from '../trade/serverErrors/serviceError';
import { isSet } from './isSet';

const { formatterDecimal } = NumberCommonUtils;
const { ROUND_CEIL, ROUND_FLOOR } = SafeDecimal;

/** Limit of a market; undefined where it is absent or 0, which means no limit. */
const bound = (value: DecimalInput): SafeDecimal | undefined => (isSet(value) ? new SafeDecimal(value) : undefined);

const largest = (...values: (SafeDecimal | undefined)[]): SafeDecimal => SafeDecimal.max(0, ...values);

function smallest(...values: (SafeDecimal | undefined)[]): SafeDecimal | undefined {
  const known = values.filter((value) => value !== undefined);
  return known.length > 0 ? SafeDecimal.min(...known) : undefined;
}

/** The smallest base amount of an order at a price; undefined for a market without limits. */
function getMinAmount({ limit, amount }: SymbolRecord, price: DecimalInput): SafeDecimal | undefined {
  if (!limit) return undefined;
  const byCost = bound(price) && bound(limit.cost.min)?.div(price);
  return formatterDecimal(largest(bound(limit.amount.min), byCost), amount, ROUND_CEIL);
}

/** The smallest value of an order at a price, in the quote coin. */
function getMinCost(symbol: SymbolRecord, price: DecimalInput): SafeDecimal | undefined {
  const { limit, precision, precisionCost } = symbol;
  if (!limit) return undefined;
  const byAmount = bound(limit.amount.min)?.mul(price);
  return formatterDecimal(
    largest(bound(limit.cost.min), byAmount),
    Math.max(precision, precisionCost || 0),
    ROUND_CEIL,
  );
}

/** The largest base amount of an order at a price; undefined where there is no limit. */
function getMaxAmount({ limit, amount }: SymbolRecord, price: DecimalInput): SafeDecimal | undefined {
  const byCost = bound(price) && bound(limit?.cost.max)?.div(price);
  return smallest(bound(limit?.amount.max), byCost)?.toDP(amount, ROUND_FLOOR);
}

/** The largest value of an order at a price, in the quote coin. */
function getMaxCost({ limit, precision }: SymbolRecord, price: DecimalInput): SafeDecimal | undefined {
  const byAmount = bound(price) && bound(limit?.amount.max)?.mul(price);
  return smallest(bound(limit?.cost.max), byAmount)?.toDP(precision, ROUND_FLOOR);
}

/** Whether the market accepts orders at this price. */
function checkPrice(price: DecimalInput, { limit, precision }: SymbolRecord): boolean {
  if (price === undefined || price === null || price === '') return false;
  const cut = formatterDecimal(price, precision);
  const { min, max } = limit?.price ?? {};
  return !bound(min)?.gt(cut) && !bound(max)?.lt(cut);
}

/**
 * Parses a typed price for an order. It must lie strictly between the market's limits. Throws the text of the error.
 */
function parsePriceSupportTrading(
  priceText: string,
  { limit, precision, quote }: SymbolRecord,
  $st: TextLookup,
): SafeDecimal {
  if (!priceText) throw $st('trade_error_input_price');
  const price = formatterDecimal(priceText, precision);
  const min = bound(limit?.price.min);
  const max = bound(limit?.price.max);
  if (min?.gte(price)) throw $st('trade_error_price_too_low', { price: `${min} ${quote}` });
  if (max?.lte(price)) throw $st('trade_error_price_too_high', { price: `${max} ${quote}` });
  if (price.isZero()) throw $st('trade_error_input_price');
  return price;
}

/** Parses a typed amount for an order; throws the text of the error. */
function parseAmountSupportTrading(
  amountText: string,
  symbol: SymbolRecord,
  price: DecimalInput,
  $st: TextLookup,
): SafeDecimal {
  if (!amountText) throw $st('trade_error_input_quantity');
  const amount = formatterDecimal(amountText, symbol.amount);
  const min = getMinAmount(symbol, price);
  const max = getMaxAmount(symbol, price);
  if (min?.gt(amount)) throw $st('trade_error_low_amount', { amount: `${min} ${symbol.baseDisplay}` });
  if (max?.lt(amount)) throw $st('trade_error_high_amount', { amount: `${max} ${symbol.baseDisplay}` });
  return amount;
}

/** Parses a typed value in the quote coin for an order; throws the text of the error. */
function parseCostSupportTrading(
  costText: string,
  symbol: SymbolRecord,
  price: DecimalInput,
  $st: TextLookup,
): SafeDecimal {
  if (!costText) throw $st('trade_error_input_invest');
  const cost = formatterDecimal(costText, symbol.precision);
  const min = getMinCost(symbol, price);
  const max = getMaxCost(symbol, price);
  if (min?.gt(cost)) throw $st('trade_error_low_cost', { cost: `${min} ${symbol.quote}` });
  if (max?.lt(cost)) throw $st('trade_error_high_cost', { cost: `${max} ${symbol.quote}` });
  return cost;
}

/** Limits for the orders of a market, and parsers for typed figures. */
export const SimpleTrading = {
  getMinAmount,
  getMinCost,
  getMaxAmount,
  getMaxCost,
  checkPrice,
  parsePriceSupportTrading,
  parseAmountSupportTrading,
  parseCostSupportTrading,
};
