import { useMemo } from 'react';
import { NumberCommonUtils } from '@/lib/common/NumberCommonUtils';
import { type DecimalInput, SafeDecimal } from '@/lib/common/SafeDecimal';
import type { OrderBookLevel } from '@/lib/quotation/orderBook';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import { useSwapBook } from './useSwapBook';

const { formatterDecimalToStr } = NumberCommonUtils;

export interface SwapQuestion {
  symbol: SymbolRecord | undefined;
  /** The quote coin is given, the base coin comes. */
  isBuy: boolean;
  /** What the user gives. */
  amount: DecimalInput;
  /** What the price is told for as long as no amount is typed. */
  sample?: DecimalInput;
  /** The part of it, such as 0.005, that the exchange keeps. */
  spread: number;
}

export interface SwapEstimate {
  /** What comes, to its last digit: the request names it. */
  quantity: string;
  /** The same with the decimals of its coin: this is what arrives. */
  quantityDisplay: string;
  /** Decimals of the coin that comes, and of the one given. */
  precision: number;
  sellPrecision: number;
  /** What one base coin costs or brings, in the quote coin, with all that the exchange keeps. */
  price: string;
  /**
   * `price` for the amount that arrives, which is cut to its decimals: for small sums that counts. It would jump while
   * an amount is typed, so only the last question names it.
   */
  paidPrice: string;
}

/** What an order book brings for an amount, level by level; its last price holds for all that it is too thin for. */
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

/** Prices can have more decimals than the dollars that they bring. */
const moneyPlaces = ({ quote, precision }: SymbolRecord): number =>
  quote === 'USD' ? Math.min(CENTS, precision) : precision;

/** Nothing while something isn't known: without an estimate nobody can order. */
export function estimateSwap(
  { symbol, isBuy, amount, sample, spread }: SwapQuestion,
  levels: readonly OrderBookLevel[] = [],
): SwapEstimate | undefined {
  const given = new SafeDecimal(amount || sample);
  if (!symbol || !given.gt(0)) return undefined;
  const received = fillFromBook(levels, isBuy, given.mul(new SafeDecimal(1).sub(spread)));
  if (!received.gt(0)) return undefined;
  const precision = isBuy ? symbol.amount : moneyPlaces(symbol);
  const quantityDisplay = formatterDecimalToStr(received, precision);
  const priceFor = (coming: SafeDecimal) =>
    formatterDecimalToStr(isBuy ? given.div(coming) : coming.div(given), symbol.precision);
  const arriving = new SafeDecimal(quantityDisplay);
  return {
    quantity: received.toString(),
    quantityDisplay,
    precision,
    sellPrecision: isBuy ? symbol.precision : symbol.amount,
    price: priceFor(received),
    paidPrice: priceFor(arriving.gt(0) ? arriving : received),
  };
}

const USUAL_FREQUENCY = 1000;

/** What the user would get now, while the screen is in front. `frequency`: at most one estimate every so many ms. */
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
