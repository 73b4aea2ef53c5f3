import { isNumber } from '@/lib/bot-trading/isNumber';
import type { SRCoinEntry } from '@/lib/bot-trading/rebalance/portfolio';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { Coins } from '../coins/portfolioChanges';

const atOnceOf = ({ condition, condition_direction, ...atOnce }: SRCoinEntry): SRCoinEntry => atOnce;

/** A coin that is bought at a price as it is typed, or at once where there is none. */
export function withTrigger(coin: SRCoinEntry, price: string, currentPrice: string): SRCoinEntry {
  const atOnce = atOnceOf(coin);
  if (!price) return atOnce;
  const rises = new SafeDecimal(price).gte(currentPrice);
  return { ...atOnce, condition: price, condition_direction: rises ? '1' : '-1' };
}

/** What was typed, as it can be sent. No price is ever 0. */
export const settledTriggers = (coins: Coins): Coins =>
  coins.map((coin) =>
    isNumber(coin.condition) ? { ...coin, condition: new SafeDecimal(coin.condition).toString() } : atOnceOf(coin),
  );

/** The largest share first. */
export const byShare = (coins: Coins): Coins =>
  [...coins].sort((one, other) => new SafeDecimal(other.percent).comparedTo(one.percent));
