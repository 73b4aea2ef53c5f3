import { typedConditionText } from '@/features/bots';
import { passedTriggerError } from '@/lib/bot-trading/grid/createRequest';
import { isSet } from '@/lib/bot-trading/isSet';
import type { SRCoinEntry, SRSymbol } from '@/lib/bot-trading/rebalance/portfolio';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { TextLookup } from '@/lib/trade/serverErrors/serviceError';
import type { Coins } from '../coins/portfolioChanges';

const atOnceOf = ({ condition, condition_direction, ...atOnce }: SRCoinEntry): SRCoinEntry => atOnce;

/**
 * The coin with a trigger price as it was typed, or without one. Only the current price tells whether the price has to
 * rise or fall to it.
 */
export function withTrigger(coin: SRCoinEntry, price: string, currentPrice: number | undefined): SRCoinEntry {
  const atOnce = atOnceOf(coin);
  if (!price) return atOnce;
  if (!currentPrice) return { ...atOnce, condition: price };
  const rises = new SafeDecimal(price).gte(currentPrice);
  return { ...atOnce, condition: price, condition_direction: rises ? '1' : '-1' };
}

/** Typed trigger prices, ready to be sent. 0 counts as none. */
export const settledTriggers = (coins: Coins): Coins =>
  coins.map((coin) =>
    isSet(coin.condition) ? { ...coin, condition: new SafeDecimal(coin.condition).toString() } : atOnceOf(coin),
  );

/** Text for the trigger price that a coin waits for. */
export const typedTriggerText = (
  coin: SRCoinEntry,
  currentPrice: number | undefined,
  $st: TextLookup,
): string | undefined => {
  const { symbol, condition: triggerPrice, condition_direction: triggerDirection } = coin;
  return symbol && typedConditionText({ symbol, triggerPrice, triggerDirection, currentPrice }, $st);
};

/** Text for a trigger price that the market has passed since it was typed. */
export function passedTrigger(
  coins: Coins,
  latestOf: (symbol: SRSymbol) => number | undefined,
  $st: TextLookup,
): string | undefined {
  for (const { symbol, condition, condition_direction: triggerDirection } of coins) {
    if (!symbol) continue;
    const currentPrice = new SafeDecimal(latestOf(symbol)).toString();
    const error = passedTriggerError({ symbol, triggerPrice: condition, triggerDirection, currentPrice }, $st);
    if (error) return error;
  }
  return undefined;
}

/** Coins by share, the largest first. */
export const byShare = (coins: Coins): Coins =>
  [...coins].sort((one, other) => new SafeDecimal(other.percent).comparedTo(one.percent));
