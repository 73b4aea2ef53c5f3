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
 * Coins that are left once a bot has paid back its debt. It pays with the borrowed coin first, and sells the other one
 * for the missing part. Nothing while the debt isn't known, or the price or the fee for that sale.
 */
export function coinsAfterDebt(
  { baseAmount, quoteAmount }: Pick<BotCoins, 'baseAmount' | 'quoteAmount'>,
  base: string,
  debt: Debt | 'unknown' | undefined,
  price: number | undefined,
  fee: DecimalInput = 0,
): Coins | undefined {
  if (debt === 'unknown') return undefined;
  const owed = (isBase: boolean) => (debt && (debt.coin === base) === isBase ? debt.amount : 0);
  const left = {
    base: new SafeDecimal(baseAmount).sub(owed(true)),
    quote: new SafeDecimal(quoteAmount).sub(owed(false)),
  };
  const isShort = left.base.lt(0) || left.quote.lt(0);
  if (!isShort) return left;
  if (!price || fee === '') return undefined;
  const afterFee = new SafeDecimal(1).sub(fee);
  const rest = (coins: SafeDecimal) => SafeDecimal.max(0, coins);
  const zero = new SafeDecimal(0);
  return left.base.lt(0)
    ? { base: zero, quote: rest(left.base.mul(price).div(afterFee).add(left.quote)) }
    : { base: rest(left.quote.div(price).div(afterFee).add(left.base)), quote: zero };
}
