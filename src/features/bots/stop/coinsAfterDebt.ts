import { type DecimalInput, SafeDecimal } from '@/lib/common/SafeDecimal';

/** What a bot holds, and the coin that it earns. */
export interface BotCoins {
  baseAmount: number;
  quoteAmount: number;
  earnCoin: string;
}

/** Borrowed coins with their interest: they go back first when a bot stops. */
export interface Debt {
  coin: string;
  amount: DecimalInput;
}

export interface Coins {
  base: SafeDecimal;
  quote: SafeDecimal;
}

/**
 * What is left of a bot's coins once it has paid back what it owes: out of that coin first, and by selling the other one
 * for what is missing. Nothing while the debt isn't known, or the price for that.
 */
export function coinsAfterDebt(
  { baseAmount, quoteAmount }: Pick<BotCoins, 'baseAmount' | 'quoteAmount'>,
  base: string,
  debt: Debt | 'unknown' | undefined,
  price: number | undefined,
): Coins | undefined {
  if (debt === 'unknown') return undefined;
  const owed = (isBase: boolean) => (debt && (debt.coin === base) === isBase ? debt.amount : 0);
  const left = {
    base: new SafeDecimal(baseAmount).sub(owed(true)),
    quote: new SafeDecimal(quoteAmount).sub(owed(false)),
  };
  const isShort = left.base.lt(0) || left.quote.lt(0);
  if (!isShort) return left;
  if (!price) return undefined;
  const worth = SafeDecimal.max(0, left.base.mul(price).add(left.quote));
  const zero = new SafeDecimal(0);
  return left.base.lt(0) ? { base: zero, quote: worth } : { base: worth.div(price), quote: zero };
}
