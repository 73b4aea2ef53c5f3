import { calculateAvgPercent, type SRCoinEntry, type SRSymbol } from '@/lib/bot-trading/rebalance/portfolio';
import { SafeDecimal } from '@/lib/common/SafeDecimal';

export type Coins = readonly SRCoinEntry[];

/** Changes the current portfolio, not the one from when a page was opened: pages hand back their choice late. */
export type ChangeCoins = (change: (coins: Coins) => Coins) => void;

/** Most coins that the user can choose. Bots that were set up outside the app can hold more. */
export const MOST_COINS = 10;

/**
 * `LEAST_SHARE` and `MOST_SHARE` are the bounds of a share, `SHARE_STEP` is the step of its buttons. All are fractions.
 */
export const LEAST_SHARE = '0.05';
export const MOST_SHARE = '0.95';
const SHARE_STEP = '0.01';

/** Share of a coin that is added to others, as a fraction. */
const FIRST_SHARE = '0.01';

/**
 * The portfolio after the user chose its coins. The first choice is shared evenly. Later, coins that stay keep their
 * share and their trigger price.
 */
export function withChosen(coins: Coins, symbols: readonly SRSymbol[]): Coins {
  if (symbols.length === 0) return [];
  if (coins.length === 0) {
    const [each, last] = calculateAvgPercent(symbols.length);
    return symbols.map((symbol, index) => ({ index, symbol, percent: index === symbols.length - 1 ? last : each }));
  }
  return symbols.map((symbol, index) => {
    const kept = coins.find((coin) => coin.symbol?.base === symbol.base);
    return kept ? { ...kept, index } : { index, symbol, percent: FIRST_SHARE };
  });
}

export const withoutCoin = (coins: Coins, { index }: SRCoinEntry): Coins =>
  coins.filter((coin) => coin.index !== index);

export const withCoin = (coins: Coins, changed: SRCoinEntry): Coins =>
  coins.map((coin) => (coin.index === changed.index ? changed : coin));

/** The share, moved within its bounds. */
export const boundedShare = (percent: string): string =>
  SafeDecimal.min(SafeDecimal.max(percent, LEAST_SHARE), MOST_SHARE).toString();

/** The share after a press on minus or plus; nothing where the press would leave the bounds. */
export function steppedShare(percent: string, direction: 1 | -1): string | undefined {
  const share = SafeDecimal.mul(SHARE_STEP, direction).add(percent);
  return direction < 0 ? atLeast(share, LEAST_SHARE) : atMost(share, MOST_SHARE);
}

const atLeast = (share: SafeDecimal, least: string) => (share.lt(least) ? undefined : share.toString());
const atMost = (share: SafeDecimal, most: string) => (share.gt(most) ? undefined : share.toString());

/** The share in percent: "12.5" for 0.125. */
export const percentOf = (share: string | number): string => SafeDecimal.mul(share, 100).toString();

/** The share in percent with all its decimals: shares that add up to a bit less than 100% must not read as 100%. */
export const shareText = (share: string | number): `${number}%` => `${percentOf(share)}%` as `${number}%`;
