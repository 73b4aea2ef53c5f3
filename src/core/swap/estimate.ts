import { useMemo } from 'react';
import { NumberCommonUtils } from '@/lib/common/NumberCommonUtils';
import { type DecimalInput, SafeDecimal } from '@/lib/common/SafeDecimal';
import type { OrderBookLevel } from '@/lib/quotation/orderBook';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import { useSwapBook } from './useSwapBook';

const { formatterDecimalToStr } = NumberCommonUtils;

export interface SwapQuestion {
  symbol: SymbolRecord | undefined;
  /** Whether the user gives the quote coin and gets the base coin. */
  isBuy: boolean;
  /** Amount that the user gives. */
  amount: DecimalInput;
  /** Amount for which the price is worked out while the user hasn't typed one. */
  sample?: DecimalInput;
  /** The part of the amount that the exchange keeps, such as 0.005. */
  spread: number;
}

export interface SwapEstimate {
  /** Amount that the user gets, as the request names it, with up to 17 digits. */
  quantity: string;
  /** `quantity` cut to the decimals of its coin: this amount arrives. */
  quantityDisplay: string;
  /** Decimals of the coin that the user gets. `sellPrecision` has those of the coin that they give. */
  precision: number;
  sellPrecision: number;
  /** Price of one base coin in the quote coin, with the part that the exchange keeps. */
  price: string;
  /**
   * Price for the amount that really arrives, which is cut to its decimals: for small amounts that makes a difference.
   * This price would jump while the user types, so only the last question before the order shows it.
   */
  paidPrice: string;
}

/**
 * Amount that the user gets for `given`, worked out level by level from the order book. If the book is too thin, its
 * last price counts for the rest.
 */
function fillFromBook(levels: readonly OrderBookLevel[], isBuy: boolean, given: SafeDecimal): SafeDecimal {
  let received = new SafeDecimal(0);
  let left = given;
  for (const [index, { price, quantity }] of levels.entries()) {
    const room = isBuy ? SafeDecimal.mul(price, quantity) : new SafeDecimal(quantity);
    const part = index === levels.length - 1 ? left : SafeDecimal.min(left, room);
    received = received.add(isBuy ? part.div(price) : part.mul(price));
    left = left.sub(part);
    if (!left.gt(0)) break;
  }
  return received;
}

const CENTS = 2;
/** Most digits of an amount in a request: a plain number has no more. */
const REQUEST_DIGITS = 17;

/** Decimals of amounts in the quote coin. Prices can have more decimals than dollars do. */
const moneyPlaces = ({ quote, precision }: SymbolRecord): number =>
  quote === 'USD' ? Math.min(CENTS, precision) : precision;

/** Decimals of the coin that the user gets. */
const placesToGet = (symbol: SymbolRecord, isBuy: boolean): number => (isBuy ? symbol.amount : moneyPlaces(symbol));

/** An order book gets worse with each level, so the price for a little more than the whole amount is on the safe side. */
const LITTLE_MORE = '1.01';

/** Amount to give so that at least `wanted` arrives; 0 if the order book has nothing on that side. */
export function amountToGive(
  { symbol, isBuy, spread }: { symbol: SymbolRecord; isBuy: boolean; spread: DecimalInput },
  wanted: DecimalInput,
  levels: readonly OrderBookLevel[],
): SafeDecimal {
  const arriving = new SafeDecimal(wanted).toDP(placesToGet(symbol, isBuy), SafeDecimal.ROUND_UP);
  // Seen from the other side, the book tells what an amount costs.
  const cost = fillFromBook(levels, !isBuy, arriving.mul(LITTLE_MORE)).div(LITTLE_MORE);
  return cost.div(new SafeDecimal(1).sub(spread));
}

/**
 * Works out what the user gets. Nothing while the pair or its order book isn't known: without an estimate the user
 * can't order.
 */
export function estimateSwap(
  { symbol, isBuy, amount, sample, spread }: SwapQuestion,
  levels: readonly OrderBookLevel[] = [],
): SwapEstimate | undefined {
  const given = new SafeDecimal(amount || sample);
  if (!symbol || !given.gt(0)) return undefined;
  const received = fillFromBook(levels, isBuy, given.mul(new SafeDecimal(1).sub(spread)));
  if (!received.gt(0)) return undefined;
  const precision = placesToGet(symbol, isBuy);
  const quantityDisplay = formatterDecimalToStr(received, precision);
  const priceFor = (coming: SafeDecimal) =>
    formatterDecimalToStr(isBuy ? given.div(coming) : coming.div(given), symbol.precision);
  const arriving = new SafeDecimal(quantityDisplay);
  return {
    quantity: received.toSignificantDigits(REQUEST_DIGITS, SafeDecimal.ROUND_DOWN).toString(),
    quantityDisplay,
    precision,
    sellPrecision: isBuy ? symbol.precision : symbol.amount,
    price: priceFor(received),
    paidPrice: priceFor(arriving.gt(0) ? arriving : received),
  };
}

const USUAL_FREQUENCY = 1000;

/**
 * Estimate of what the user gets, kept up to date while the screen is in front. New prices change it at most once every
 * `frequency` ms.
 */
export function useCoinTransferQuantity({
  symbol,
  isBuy,
  amount,
  sample,
  spread,
  frequency = USUAL_FREQUENCY,
}: SwapQuestion & { frequency?: number }): SwapEstimate | undefined {
  const book = useSwapBook(symbol ?? {}, frequency);
  const levels = isBuy ? book?.asks : book?.bids;
  return useMemo(
    () => estimateSwap({ symbol, isBuy, amount, sample, spread }, levels),
    [symbol, isBuy, amount, sample, spread, levels],
  );
}
