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
  /** The order only closes: its value may be as small as it likes. */
  reduceOnly?: boolean;
  /** Off for an order that goes out in pieces. */
  checksMax?: boolean;
}

/** What the exchange tells of a contract beyond what all markets have. */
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

/** An order that opens something must also be worth enough. What is between two steps can't be bought. */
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

/** Prices have no more decimals than their market. */
function validatePriceStep(price: DecimalInput, { precision }: SymbolRecord): FuturesError | undefined {
  const nearest = new SafeDecimal(price).toDecimalPlaces(precision);
  return nearest.eq(price) ? undefined : cloneError(TRADE_PRICE_STEP, { price: nearest.toString() });
}

/** What a market order is taken to fill at. */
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

/** What a contract's own bounds say of an amount. Nothing is what a good one gets. */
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
