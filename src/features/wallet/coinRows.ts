import type { BalanceOverview } from '@/core/balances/balanceHooks';
import type { SymbolData } from '@/core/market/ExchangeSymbolCache';
import type { StakedProduct } from '@/core/staking/useStakedCoins';
import type { BalanceCurrencyRow } from '@/lib/balances/BalanceHelper';
import { PRODUCT_PLACES } from '@/lib/balances/holdings';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';

export type CoinName = Pick<BalanceCurrencyRow, 'base' | 'baseDisplay' | 'fullName'>;

/** Coins that are worth less than this, in US dollars, can be hidden. */
const SMALL_BALANCE = 10;

/** Adds an amount that is in use to the balance of a coin. */
function withMore(coin: BalanceCurrencyRow, more: string): BalanceCurrencyRow {
  if (new SafeDecimal(more).isZero()) return coin;
  const { quantity, frozen, USD, USDPrice } = coin;
  const worth = USDPrice === undefined ? undefined : SafeDecimal.mul(more, USDPrice);
  return {
    ...coin,
    quantity: new SafeDecimal(quantity).add(more).toString(),
    frozen: new SafeDecimal(frozen).add(more).toString(),
    USD: worth && new SafeDecimal(USD).add(worth).toString(),
  };
}

const NOTHING = { quantity: '0', frozen: '0', available: '0', USD: '0' };

/**
 * Adds what lies in products, such as the arbitrage fund, to the balance of each coin: the total counts it too. Some
 * coins lie only there: a dual investment can bring one that the spot account never had.
 */
function withProducts(coins: readonly BalanceCurrencyRow[], balances: BalanceOverview): BalanceCurrencyRow[] {
  const { total: _, ...groups } = balances;
  const rows = new Map(coins.map((coin) => [coin.base, coin]));
  for (const row of Object.values(groups).flatMap((group) => group.balances)) {
    if (!row.balanceType || !PRODUCT_PLACES[row.balanceType]) continue;
    rows.set(row.base, withMore(rows.get(row.base) ?? { ...row, ...NOTHING }, row.quantity));
  }
  return [...rows.values()];
}

const isSmall = ({ USD }: BalanceCurrencyRow) => USD !== undefined && new SafeDecimal(USD).abs().lt(SMALL_BALANCE);

interface Staked {
  amount: string;
  data: readonly Pick<StakedProduct, 'amount' | 'unclaimed'>[];
}

/**
 * Whether the user has left rewards behind when they unstaked a coin. The coin's row stays, so that they find the
 * rewards.
 */
const hasRewardsLeft = ({ data }: Staked): boolean =>
  data.some(({ amount, unclaimed }) => new SafeDecimal(unclaimed).gt(0) && new SafeDecimal(unclaimed).eq(amount));

/** Coin in the list. Some figures are undefined until it is known how much of the coin is staked. */
type WalletRow = Omit<BalanceCurrencyRow, 'quantity' | 'frozen'> & { quantity?: string; frozen?: string };

/**
 * Coins of the user, each with the whole amount, the most valuable first. Until it is known how much of a coin is
 * staked, the rest of it decides whether the coin is shown, and where.
 */
export const walletRows = (
  balances: BalanceOverview,
  stakedOf: (coin: string) => Staked | 'unknown' | undefined,
  hidesSmall: boolean,
): WalletRow[] =>
  withProducts(balances.trade.balances, balances)
    .flatMap((coin) => {
      const staked = stakedOf(coin.baseDisplay);
      const known = staked === 'unknown' ? undefined : staked;
      const sum = known ? withMore(coin, known.amount) : coin;
      const isHidden = hidesSmall && isSmall(sum) && !(known && hasRewardsLeft(known));
      if (new SafeDecimal(sum.quantity).isZero() || isHidden) return [];
      return { sum, isKnown: staked !== 'unknown' };
    })
    .sort((one, other) => new SafeDecimal(other.sum.USD).comparedTo(one.sum.USD))
    .map(({ sum, isKnown }) => (isKnown ? sum : { ...sum, quantity: undefined, frozen: undefined, USD: undefined }));

/** Total for the percentages of the coins: all that is in the list, also borrowed coins and coins for futures. */
export function shareTotal({ total, swap, debt }: BalanceOverview): string | undefined {
  const { tradeTotalInUSD, financeTotalInUSD } = total;
  if (tradeTotalInUSD === undefined || financeTotalInUSD === undefined) return undefined;
  return new SafeDecimal(tradeTotalInUSD).add(financeTotalInUSD).add(swap.totalUSD).sub(debt.totalUSD).toFixed(1);
}

/** A coin's part of the total. Undefined while the total or the coin's worth isn't known. */
export function shareOf(USD: string | undefined, total: string | undefined): `${number}%` | undefined {
  if (USD === undefined || total === undefined) return undefined;
  const whole = new SafeDecimal(total);
  const share = whole.gt(0) ? new SafeDecimal(USD).mul(100).div(whole).abs() : new SafeDecimal(0);
  return share.gte(100) ? '100.0%' : (`${share.toFixed(2, SafeDecimal.ROUND_DOWN)}%` as `${number}%`);
}

/**
 * The market of a coin against US dollars. If there is one, the user can sell the coin, convert it and usually buy it.
 */
export const dollarMarket = (coin: string, data: SymbolData | undefined): SymbolRecord | undefined =>
  data?.symbolMap.get(`${coin.toUpperCase()}_USD`);

/** Markets on which a coin can be traded. */
export function marketsOf(coin: string, data: SymbolData | undefined): readonly SymbolRecord[] {
  if (!data || coin === 'USDT') return [];
  return data.allSymbols.filter(({ base, quote }) => base === coin || (coin === 'HUSD' && quote === coin));
}
