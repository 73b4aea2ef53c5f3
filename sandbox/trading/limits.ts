import type { Market } from './markets';

interface Range {
  readonly min: number;
  readonly max: number;
}

/** Smallest and largest sizes of an order: amounts in the base coin, costs in the quote coin. */
export interface OrderLimits {
  readonly limitAmount: Range;
  /** Amount of a market sell. */
  readonly marketAmount: Range;
  /** Cost of a market buy. */
  readonly spending: Range;
}

/** Worth of the largest limit order in US dollars; `LARGEST_MARKET` is that of a market order. */
const LARGEST_LIMIT = 10_000_000;
const LARGEST_MARKET = 1_000_000;

export function limitsOf({ base, quote, amountDecimals, minCost }: Market): OrderLimits {
  const min = Number(`1e-${amountDecimals}`);
  const amounts = (dollars: number) => ({
    min,
    max: Math.max(min, Number((dollars / base.price).toFixed(amountDecimals))),
  });
  const most = Number((LARGEST_MARKET / quote.price).toFixed(quote.price === 1 ? 2 : 8));
  return {
    limitAmount: amounts(LARGEST_LIMIT),
    marketAmount: amounts(LARGEST_MARKET),
    spending: { min: minCost, max: most },
  };
}
