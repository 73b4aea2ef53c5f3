import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { Market } from '../../markets';

const LOWEST_RATE = 0.001;
const HIGHEST_RATE = 0.1;
/** Factor on the smallest investment, as the price can move before the user confirms. */
const MARGIN = '1.02';
const ONE = new SafeDecimal(1);
const NOTHING = new SafeDecimal(0);

export interface InfinityWish {
  /** Investment in the quote coin; 0 asks for the smallest one. */
  readonly invest: SafeDecimal;
  readonly bottom: SafeDecimal;
  /** Profit per grid, as a fraction. */
  readonly rate: SafeDecimal;
  /** Coins that the user has for the investment. */
  readonly base: SafeDecimal;
  readonly quote: SafeDecimal;
}

/**
 * Checks the settings of an infinity grid. Such a grid has no highest price and keeps the value of its base coins
 * constant: each step up sells what they have gained, each step down buys what they have lost, until the lowest price.
 */
export function checkInfinityGrid(market: Market, price: SafeDecimal, wish: InfinityWish) {
  const { invest, bottom, rate } = wish;
  const answer = (code: string, sums = { least: NOTHING, base: NOTHING, quote: NOTHING }) => ({
    code,
    invest: invest.toString(),
    invest_allocate: sums.base.mul(price).add(sums.quote).toString(),
    invest_min: sums.least.toFixed(market.priceDecimals, SafeDecimal.ROUND_UP),
    base_allocate: sums.base.toString(),
    quote_allocate: sums.quote.toString(),
    price: price.toString(),
    ask1: price.toString(),
    bid1: price.toString(),
  });
  if (!bottom.gt(0) || rate.lt(LOWEST_RATE) || rate.gt(HIGHEST_RATE)) return answer('BAD_STRATEGY_PARAMETERS');
  if (bottom.gte(price)) return answer('OUT_OF_BOUNDS');

  const share = shareOf(price, bottom, rate);
  const least = leastKept(market, rate).mul(share).mul(MARGIN);
  const base = invest.div(share).div(price).toDP(market.amountDecimals, SafeDecimal.ROUND_DOWN);
  const sums = { least, base, quote: invest.sub(base.mul(price)) };
  if (invest.lt(least)) return answer('INSUFFICIENT_INVEST', sums);
  if (wish.base.mul(price).add(wish.quote).lt(invest)) return answer('INSUFFICIENT_FUNDS', sums);
  // An order first exchanges one coin for the missing amount of the other one.
  const missing = base.sub(wish.base);
  const side = missing.gt(0) ? 'buy' : 'sell';
  const amount = missing.gt(0) ? missing : SafeDecimal.max(0, sums.quote.sub(wish.quote).div(price));
  const isWorthAnOrder = amount.mul(price).gte(market.minCost);
  return {
    ...answer('SUCCESS', sums),
    ...(isWorthAnOrder && { balance_order: { side, amount: amount.toDP(market.amountDecimals).toString() } }),
  };
}

/**
 * Ratio of the whole investment to the value of the base coins. The rest of the money waits to buy while the price
 * falls.
 */
export function shareOf(price: SafeDecimal, bottom: SafeDecimal, rate: SafeDecimal): SafeDecimal {
  const stepsDown = Math.floor(Math.log(price.div(bottom).toNumber()) / Math.log(1 + rate.toNumber()));
  return rate.mul(stepsDown).add(ONE);
}

/** Smallest value of the base coins at which the sale of a single step is large enough for the market. */
export function leastKept({ minCost }: Market, rate: SafeDecimal): SafeDecimal {
  return rate.add(ONE).mul(minCost).div(rate);
}
