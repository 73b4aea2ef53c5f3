import type { BalanceCurrencyRow } from '@/lib/balances/BalanceHelper';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { SwapRecordCoin } from '@/lib/trade/api/oneStepOrders';
import { SMALL_BALANCE_FEE } from '@/lib/trade/wireOneStep';

export const TARGET = 'USDT';
/** Coins that aren't changed here: USDT is what the user gets, and US dollars go to a bank. */
const DOLLARS: readonly string[] = ['USD', TARGET];
const DECIMALS = 8;

export type SmallCoin = Pick<BalanceCurrencyRow, 'base' | 'baseDisplay' | 'available' | 'USDPrice'>;

export const worthOf = ({ available, USDPrice }: SmallCoin): SafeDecimal => SafeDecimal.mul(available, USDPrice);

/** All coins that can be changed, whatever they are worth: the least valuable first, those without a price last. */
export const convertibleCoins = <T extends SmallCoin>(balances: readonly T[]): T[] =>
  balances
    .filter(({ base, available }) => !DOLLARS.includes(base) && new SafeDecimal(available).gt(0))
    .sort(
      (one, other) =>
        Number(!one.USDPrice) - Number(!other.USDPrice) ||
        worthOf(one).comparedTo(worthOf(other)) ||
        one.base.localeCompare(other.base),
    );

/** "Select all" leaves coins that are worth this many dollars or more: users press it to tidy up. */
export const SMALL = 10;

/** Coins that "Select all" chooses. */
export const smallOnes = <T extends SmallCoin>(coins: readonly T[]): T[] =>
  coins.filter((coin) => coin.USDPrice && worthOf(coin).lt(SMALL));

export interface SmallSum {
  /** Coins that are changed, the most valuable first. */
  coins: readonly SmallCoin[];
  worth: string;
  fee: string;
  /** Amount of USDT, to the last digit. */
  received: string;
}

/** What some coins bring together. The amount for each coin is rounded down separately, as the exchange does it. */
export function sumOf(coins: readonly SmallCoin[]): SmallSum {
  const part = new SafeDecimal(1).sub(SMALL_BALANCE_FEE);
  let worth = new SafeDecimal(0);
  let received = new SafeDecimal(0);
  for (const coin of coins) {
    worth = worth.add(worthOf(coin));
    received = received.add(worthOf(coin).mul(part).toDecimalPlaces(DECIMALS, SafeDecimal.ROUND_DOWN));
  }
  return {
    coins: [...coins].sort((one, other) => worthOf(other).comparedTo(worthOf(one))),
    worth: worth.toString(),
    fee: worth.sub(received).toString(),
    received: received.toString(),
  };
}

/** Coins that were changed together. */
export interface SwapRecord {
  timestamp: number;
  coins: readonly SwapRecordCoin[];
}

const TOGETHER = 60_000;

/**
 * Groups coins that were changed together, the newest first. A record has all coins that were changed within a minute
 * before its newest one.
 */
export function groupRecords(coins: readonly SwapRecordCoin[]): SwapRecord[] {
  const records: { timestamp: number; coins: SwapRecordCoin[] }[] = [];
  for (const coin of coins) {
    const last = records.at(-1);
    if (last && last.timestamp - coin.timestamp <= TOGETHER) last.coins.push(coin);
    else records.push({ timestamp: coin.timestamp, coins: [coin] });
  }
  return records;
}

/** The USDT that a record brought. */
export const receivedOf = ({ coins }: SwapRecord): string =>
  SafeDecimal.sum(
    coins.filter(({ targetCoin }) => targetCoin === TARGET).map(({ targetAmount }) => targetAmount),
  ).toString();
