import { SafeDecimal } from '../common/SafeDecimal';

const DOLLARS = ['USD', 'USDT', 'USDC', 'BUSD'];

export const isDollar = (coin: string): boolean => DOLLARS.includes(coin);

export interface FSAmountItem {
  coin: string;
  /** Amount of the coin, as a decimal text. */
  amounts: string;
}

/** Answers the price of a coin in dollars; undefined until it is known. */
export type PriceOf = (coin: string) => number | undefined;

/** Value of amounts in several coins, in dollars; undefined as long as the price of one of them isn't known. */
export function coinAmountsToUsdt(items: readonly FSAmountItem[], priceOf: PriceOf): SafeDecimal | undefined {
  let sum = new SafeDecimal(0);
  for (const { coin, amounts } of items) {
    const amount = new SafeDecimal(amounts);
    if (amount.isZero()) continue;
    const price = isDollar(coin) ? 1 : priceOf(coin);
    if (!price) return undefined;
    sum = sum.add(amount.mul(price));
  }
  return sum;
}
