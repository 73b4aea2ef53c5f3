import { DAY, HOUR } from '@/lib/common/durations';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { coinAmountsToUsdt, isDollar, type PriceOf } from '@/lib/earn/dollarSums';
import type { WireDualWallet } from '@/lib/earn/wireDual';

/** Coins that are listed first: most users have them. */
const FIRST = ['BTC', 'ETH', 'USDT'];

/** Worth of the investments in US dollars; nothing while the price of a coin isn't known. */
export const structuredInvested = (balance: WireDualWallet['balance'], priceOf: PriceOf): SafeDecimal | undefined =>
  coinAmountsToUsdt(
    balance.map(({ coin, free, frozen }) => ({ coin, amounts: new SafeDecimal(free).add(frozen).toString() })),
    priceOf,
  );

/** Profit of the last day in US dollars. Each coin counts by the price at which it was settled. */
export const structuredDayProfit = (list: WireDualWallet['day_profit_list']): SafeDecimal =>
  SafeDecimal.sum(
    list.map(({ coin, amount, delivery }) => (isDollar(coin) ? amount : SafeDecimal.mul(amount, delivery))),
  );

/** Hour of the day in UTC in which the investments of the day are settled. */
const SETTLING = 8;

/** Time until which the investments of the day are being settled; nothing while none are. */
export function settlingUntil(time: number): number | undefined {
  const midnight = time - (time % DAY);
  return Math.floor((time - midnight) / HOUR) === SETTLING ? midnight + (SETTLING + 1) * HOUR : undefined;
}

const placeOf = (coin: string): number => (FIRST.includes(coin) ? 0 : 1);

export const sortByCoin = <Entry extends { coin: string }>(list: readonly Entry[]): Entry[] =>
  [...list].sort((one, other) => placeOf(one.coin) - placeOf(other.coin) || (one.coin < other.coin ? -1 : 1));
