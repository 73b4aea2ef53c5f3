import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { Market } from '../../markets';

const LOWEST_RATE = 0.001;
const HIGHEST_RATE = 0.1;
/** The price moves while the user thinks. */
const MARGIN = '1.02';
const NOTHING = new SafeDecimal(0);

export interface InfinityWish {
  /** In the quote coin; zero asks for the least. */
  readonly invest: SafeDecimal;
  readonly bottom: SafeDecimal;
  /** Profit per grid, a fraction. */
  readonly rate: SafeDecimal;
  /** What the user has to put in. */
  readonly base: SafeDecimal;
  readonly quote: SafeDecimal;
}

/**
 * A grid without a top keeps its base coins worth the same: each step up sells what they have gained, each step down
 * buys what they have lost, as far as the bottom.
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

  const stepsDown = Math.floor(Math.log(price.div(bottom).toNumber()) / Math.log(1 + rate.toNumber()));
  const share = rate.mul(stepsDown).add(1);
  const least = new SafeDecimal(market.minCost).div(rate).mul(share).mul(MARGIN);
  const base = invest.div(share).div(price).toDP(market.amountDecimals, SafeDecimal.ROUND_DOWN);
  const sums = { least, base, quote: invest.sub(base.mul(price)) };
  if (invest.lt(least)) return answer('INSUFFICIENT_INVEST', sums);
  if (wish.base.mul(price).add(wish.quote).lt(invest)) return answer('INSUFFICIENT_FUNDS', sums);
  const missing = base.sub(wish.base);
  const side = missing.gt(0) ? 'buy' : 'sell';
  const isWorthAnOrder = missing.abs().mul(price).gte(market.minCost);
  return {
    ...answer('SUCCESS', sums),
    ...(isWorthAnOrder && { balance_order: { side, amount: missing.abs().toString() } }),
  };
}
