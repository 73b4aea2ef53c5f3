import { type DecimalInput, type RoundingMode, SafeDecimal } from '@/lib/common/SafeDecimal';
import type { LimitRange, SymbolRecord } from '@/lib/quotation/symbolRecord';
import { above0 } from '../above0';
import {
  cloneError,
  type FuturesError,
  TRADE_PRICE_STEP,
  TRADE_QTY_HIGH_THAN_MAX,
  TRADE_QTY_LOW_THAN_MIN,
  TRADE_QUOTE_HIGH_THAN_MAX,
  TRADE_QUOTE_LOW_THAN_MIN,
} from '../futuresErrors';
import { CustomOrderSide, InvestSymbolSide } from '../wireFutures';
import type { WireFuturesMarket } from '../wireFuturesRecords';

const { ROUND_CEIL } = SafeDecimal;

type Range = readonly [min: SafeDecimal, max: SafeDecimal];

export interface ValidityOptions {
  /** True for an order that only closes: its value may be as small as the user likes. */
  reduceOnly?: boolean;
  /** False for an order that goes out in pieces, which may be larger than a single order. */
  checksMax?: boolean;
}

/** The exchange's terms of a contract, beyond those that all markets have. */
export const termsOf = ({ originData }: SymbolRecord): Partial<WireFuturesMarket> =>
  (originData ?? {}) as Partial<WireFuturesMarket>;

const rangeOf = (limit: LimitRange | undefined): Range => [
  new SafeDecimal(limit?.min),
  new SafeDecimal(limit?.max ?? Number.POSITIVE_INFINITY),
];

function formatValue(
  value: DecimalInput,
  symbol: SymbolRecord,
  side: InvestSymbolSide,
  rounding?: RoundingMode,
): string {
  const [places, coin] =
    side === InvestSymbolSide.base ? [symbol.amount, symbol.baseDisplay] : [symbol.precision, symbol.quoteDisplay];
  return `${new SafeDecimal(value).toDecimalPlaces(places, rounding)} ${coin}`;
}

const getMarketSpendingNotionRange = ({ limit }: SymbolRecord): Range => rangeOf(limit?.spending);

/**
 * Smallest and largest amount of an order. An order that opens something must also be worth enough; its smallest amount
 * is rounded up, since nothing between two steps can be bought.
 */
function qtyRange(kind: 'dumping' | 'amount', symbol: SymbolRecord, price: DecimalInput, reduceOnly = false): Range {
  const { limit, amount } = symbol;
  const [min, max] = rangeOf(limit?.[kind]);
  if (reduceOnly || !above0(price)) return [min, max];
  const least = SafeDecimal.max(min, rangeOf(limit?.spending)[0].div(price));
  return [least.toDecimalPlaces(amount, ROUND_CEIL), max];
}
const getMarketQtyRange = (symbol: SymbolRecord, price: DecimalInput, reduceOnly?: boolean): Range =>
  qtyRange('dumping', symbol, price, reduceOnly);
const getLimitQtyRange = (symbol: SymbolRecord, price: DecimalInput, reduceOnly?: boolean): Range =>
  qtyRange('amount', symbol, price, reduceOnly);

const tooLow = (min: SafeDecimal, symbol: SymbolRecord, side: InvestSymbolSide): FuturesError =>
  cloneError(side === InvestSymbolSide.base ? TRADE_QTY_LOW_THAN_MIN : TRADE_QUOTE_LOW_THAN_MIN, {
    min: formatValue(min, symbol, side, ROUND_CEIL),
  });

function validateMarketSpending(
  value: DecimalInput,
  symbol: SymbolRecord,
  { reduceOnly = false, checksMax = true }: ValidityOptions = {},
): FuturesError | undefined {
  const [min, max] = getMarketSpendingNotionRange(symbol);
  if (!reduceOnly && min.gt(value)) return tooLow(min, symbol, InvestSymbolSide.quote);
  return checksMax && max.lt(value) ? TRADE_QUOTE_HIGH_THAN_MAX : undefined;
}

const validateQty =
  (range: typeof getMarketQtyRange) =>
  (
    value: DecimalInput,
    symbol: SymbolRecord,
    price: DecimalInput,
    { reduceOnly, checksMax = true }: ValidityOptions = {},
  ): FuturesError | undefined => {
    const [min, max] = range(symbol, price, reduceOnly);
    if (min.gt(value)) return tooLow(min, symbol, InvestSymbolSide.base);
    return checksMax && max.lt(value) ? TRADE_QTY_HIGH_THAN_MAX : undefined;
  };

function validateLimitSpending(
  value: DecimalInput,
  symbol: SymbolRecord,
  price: DecimalInput,
  { reduceOnly, checksMax = true }: ValidityOptions = {},
): FuturesError | undefined {
  const [min, max] = getLimitQtyRange(symbol, price, reduceOnly);
  const quantity = new SafeDecimal(value).div(price);
  if (min.gt(quantity)) return tooLow(min.mul(price), symbol, InvestSymbolSide.quote);
  return checksMax && max.lt(quantity) ? TRADE_QUOTE_HIGH_THAN_MAX : undefined;
}

const getMaxImpactMarket = (symbol: SymbolRecord): SafeDecimal => new SafeDecimal(termsOf(symbol).max_impact_market);

/** A price may have no more decimals than its market. */
function validatePriceStep(price: DecimalInput, { precision }: SymbolRecord): FuturesError | undefined {
  const nearest = new SafeDecimal(price).toDecimalPlaces(precision);
  return nearest.eq(price) ? undefined : cloneError(TRADE_PRICE_STEP, { price: nearest.toString() });
}

/** Average price that a market order is assumed to fill at. */
function getAvgMarketPrice(
  symbol: SymbolRecord,
  markPrice: DecimalInput,
  side: CustomOrderSide,
  reduceOnly = false,
): SafeDecimal {
  const price = new SafeDecimal(markPrice);
  const left = new SafeDecimal(1).sub(getMaxImpactMarket(symbol));
  const average = reduceOnly ? price : side === CustomOrderSide.BUY ? price.div(left) : price.mul(left);
  return average.toDecimalPlaces(symbol.precision, ROUND_CEIL);
}

/** Checks of an amount against the contract's own limits. A good amount gets no error. */
export const TradeValidator = {
  formatValue,
  getMarketSpendingNotionRange,
  validateMarketSpending,
  getMaxMarketSpending: ({ limit }: SymbolRecord): SafeDecimal => rangeOf(limit?.spending)[1],
  getMaxMarketQty: ({ limit }: SymbolRecord): SafeDecimal => rangeOf(limit?.dumping)[1],
  getMaxLimitQty: ({ limit }: SymbolRecord): SafeDecimal => rangeOf(limit?.amount)[1],
  getMarketQtyRange,
  validateMarketQty: validateQty(getMarketQtyRange),
  getLimitQtyRange,
  validateLimitQty: validateQty(getLimitQtyRange),
  validateLimitSpending,
  validatePriceStep,
  getMaxImpactMarket,
  getAvgMarketPrice,
};
