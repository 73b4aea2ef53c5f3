import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { WireDualWallet } from '@/lib/earn/wireDual';

const DOLLARS = ['USD', 'USDT', 'USDC', 'BUSD'];
/** What most people have comes first. */
const FIRST = ['BTC', 'ETH', 'USDT'];

export const isDollar = (coin: string): boolean => DOLLARS.includes(coin);

/** What investments are worth in US dollars; nothing as long as the price of a coin isn't known. */
export function structuredInvested(
  balance: WireDualWallet['balance'],
  priceOf: (coin: string) => number | undefined,
): SafeDecimal | undefined {
  let sum = new SafeDecimal(0);
  for (const { coin, free, frozen } of balance) {
    const amount = new SafeDecimal(free).add(frozen);
    if (amount.isZero()) continue;
    const price = isDollar(coin) ? 1 : priceOf(coin);
    if (!price) return undefined;
    sum = sum.add(amount.mul(price));
  }
  return sum;
}

/** In US dollars: each coin by the price that it was settled at. */
export const structuredDayProfit = (list: WireDualWallet['day_profit_list']): SafeDecimal =>
  list.reduce(
    (sum, { coin, amount, delivery }) => sum.add(isDollar(coin) ? amount : SafeDecimal.mul(amount, delivery)),
    new SafeDecimal(0),
  );

const placeOf = (coin: string): number => (FIRST.includes(coin) ? 0 : 1);

export const sortByCoin = <Entry extends { coin: string }>(list: readonly Entry[]): Entry[] =>
  list.toSorted((one, other) => placeOf(one.coin) - placeOf(other.coin) || (one.coin < other.coin ? -1 : 1));
