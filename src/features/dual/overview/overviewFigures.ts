import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { coinAmountsToUsdt, isDollar, type PriceOf } from '@/lib/earn/dollarSums';
import type { WireDualWallet } from '@/lib/earn/wireDual';

/** What most people have comes first. */
const FIRST = ['BTC', 'ETH', 'USDT'];

/** What investments are worth in US dollars; nothing as long as the price of a coin isn't known. */
export const structuredInvested = (balance: WireDualWallet['balance'], priceOf: PriceOf): SafeDecimal | undefined =>
  coinAmountsToUsdt(
    balance.map(({ coin, free, frozen }) => ({ coin, amounts: new SafeDecimal(free).add(frozen).toString() })),
    priceOf,
  );

/** In US dollars: each coin by the price that it was settled at. */
export const structuredDayProfit = (list: WireDualWallet['day_profit_list']): SafeDecimal =>
  list.reduce(
    (sum, { coin, amount, delivery }) => sum.add(isDollar(coin) ? amount : SafeDecimal.mul(amount, delivery)),
    new SafeDecimal(0),
  );

const placeOf = (coin: string): number => (FIRST.includes(coin) ? 0 : 1);

export const sortByCoin = <Entry extends { coin: string }>(list: readonly Entry[]): Entry[] =>
  [...list].sort((one, other) => placeOf(one.coin) - placeOf(other.coin) || (one.coin < other.coin ? -1 : 1));
