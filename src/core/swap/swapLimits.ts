import { NumberCommonUtils } from '@/lib/common/NumberCommonUtils';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { OrderBookLevel, OrderBookRecord } from '@/lib/quotation/orderBook';
import type { PairName, SymbolRecord } from '@/lib/quotation/symbolRecord';
import { useTicker } from '../market/tickerHooks';
import { type SwapSymbolConfig, useSymbolSwapConfig } from './pairSwapConfig';
import { useSwapBook } from './useSwapBook';

const USUAL_BAND = 0.005;
const USUAL_INTERVAL = 5000;
const SOME_DECIMALS = 4;

export interface SwapDepth {
  /** Most of the quote coin that a buy may spend; 0 while it isn't known. */
  askMaxCalc: number;
  /** Most of the base coin that can be sold; 0 while it isn't known. */
  bidMaxCalc: number;
}

/** Adds up the levels near the current price. Plain numbers are enough here and fast: this runs at each new price. */
function sumWithin(
  levels: readonly OrderBookLevel[],
  isNear: (price: number) => boolean,
  amountOf: (level: OrderBookLevel) => number,
): number {
  let sum = 0;
  for (const level of levels) {
    if (!isNear(level.price)) break;
    sum += amountOf(level);
  }
  return sum;
}

/** How much can be traded before the price leaves the range that the configuration allows. */
export function depthNear(
  book: OrderBookRecord | undefined,
  price: number,
  config: Pick<SwapSymbolConfig, 'askMaxPer' | 'bidMaxPer'> = {},
): SwapDepth {
  if (!book || !(price > 0)) return { askMaxCalc: 0, bidMaxCalc: 0 };
  const cap = new SafeDecimal(config.askMaxPer || USUAL_BAND).add(1).mul(price).toNumber();
  const floor = new SafeDecimal(1)
    .sub(config.bidMaxPer || USUAL_BAND)
    .mul(price)
    .toNumber();
  return {
    askMaxCalc: sumWithin(
      book.asks,
      (ask) => ask <= cap,
      (level) => level.price * level.quantity,
    ),
    bidMaxCalc: sumWithin(
      book.bids,
      (bid) => bid >= floor,
      ({ quantity }) => quantity,
    ),
  };
}

/** Smallest and largest amount of the coin that the user gives. Infinite where there is no limit. */
export interface SwapLimits {
  min: number;
  max: number;
}

type Bounds = Partial<SwapSymbolConfig> & SwapDepth;

/**
 * Limits of an amount, by the market, the configuration and the order book. For a market order (`isMarketOrder`)
 * nothing can be given while the order book takes nothing, or isn't known.
 */
export function swapLimitsOf(symbol: SymbolRecord, isBuy: boolean, bounds: Bounds, isMarketOrder = false): SwapLimits {
  const range = isBuy ? symbol.limit?.spending : symbol.limit?.dumping;
  const usual = (isBuy ? symbol.precisionCost : symbol.amount) ?? SOME_DECIMALS;
  const decimals = range?.min ? NumberCommonUtils.getPrecision(range.min) || usual : usual;
  const depth = isBuy ? bounds.askMaxCalc : bounds.bidMaxCalc;
  const most = NumberCommonUtils.formatterDecimal(depth, decimals).toNumber();
  const known = (values: (number | null | undefined)[]) => values.filter((value): value is number => !!value);
  return {
    min: Math.max(...known([range?.min, isBuy ? bounds.askMinAva : bounds.bidMinAva])),
    max: Math.min(
      ...known([range?.max, isBuy ? bounds.askMaxAva : bounds.bidMaxAva]),
      most || (isMarketOrder ? 0 : Number.POSITIVE_INFINITY),
    ),
  };
}

/**
 * A pair's configuration, with the amounts that its order book can take near the current price. Followed while the
 * screen is in front.
 */
export function useSwapSymbolLimit({
  base,
  quote,
  currentPrice,
}: Partial<PairName> & { currentPrice: number }): Bounds {
  const config = useSymbolSwapConfig({ base, quote });
  const book = useSwapBook({ base, quote }, config?.interval || USUAL_INTERVAL);
  return { ...config, ...depthNear(book, currentPrice, config) };
}

/** How much of a coin can be converted at once; nothing without a market. */
export function useSwapLimitByOrderBook(
  symbol: SymbolRecord | undefined,
  isBuy: boolean,
  isMarketOrder?: boolean,
): SwapLimits | undefined {
  const { base, quote } = symbol ?? {};
  const currentPrice = useTicker(base, quote)?.latest ?? 0;
  const bounds = useSwapSymbolLimit({ base, quote, currentPrice });
  return symbol && swapLimitsOf(symbol, isBuy, bounds, isMarketOrder);
}
