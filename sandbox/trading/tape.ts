import type { Market } from './markets';
import { noise } from './noise';
import type { Trade } from './orders';

/** How far back trades are looked for, in seconds. */
const LOOK_BACK = 600;
/** Part of the seconds without a change of the price in which somebody trades all the same. */
const QUIET_TRADES = 0.2;

/**
 * Public trades after a time (ms), oldest first and at most `most`: those of users, and made-up ones among other
 * people: one for each change of the price, and some between.
 */
export function tradesAfter(
  market: Market,
  users: readonly Trade[],
  after: number,
  now: number,
  most: number,
): Trade[] {
  const trades = users.filter(({ at }) => at > after && at <= now);
  const first = Math.max(Math.floor(after / 1000), Math.floor(now / 1000) - LOOK_BACK);
  for (let second = Math.floor(now / 1000); second >= first && trades.length < most; second--) {
    const price = market.feed.price(second);
    const before = market.feed.price(second - 1);
    const at = second * 1000 + Math.floor(noise(price, second) * 1000);
    if (at <= after || at > now || (price === before && noise(second, 3) >= QUIET_TRADES)) continue;
    const isBuy = price === before ? noise(second, 4) < 0.5 : price > before;
    trades.push({ at, price, amount: crowdAmount(market, second), side: isBuy ? 'buy' : 'sell' });
  }
  return trades.sort((one, other) => one.at - other.at).slice(-most);
}

function crowdAmount({ base, amountDecimals }: Market, second: number): number {
  const dollars = 20 * 400 ** noise(second, base.code.length);
  return Math.max(1, Math.round((dollars / base.price) * 10 ** amountDecimals));
}
