import { useMemo } from 'react';
import { useApiKey } from '@/core/account/useAccount';
import { useBalanceByAPIKey } from '@/core/balances/balanceHooks';
import { useKnownOrLate } from '@/core/market/useFirstPrices';
import { BalanceProvider } from '@/lib/balances/BalanceProvider';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { NamedCoin } from './coinNames';

export interface SellableAsset extends NamedCoin {
  /** Amount of the coin that the user can sell. */
  available: string;
  /** Worth of `available` in dollars; undefined if no price is known. */
  usd?: string;
}

const MOST_PATIENCE = 6000;

/** The user's spot balances, for `Loaded`. The app asks until they come, and tells the user after a while. */
export function useSpotBalances() {
  const data = useBalanceByAPIKey(useApiKey())?.trade.balances;
  const isLate = useKnownOrLate(data !== undefined, MOST_PATIENCE);
  return {
    data,
    failure: isLate && !data ? 'no balances in time' : undefined,
    reload: () => void BalanceProvider.instance.refreshed().subscribe(),
  };
}

type SpotBalance = Pick<
  NonNullable<ReturnType<typeof useSpotBalances>['data']>[number],
  'base' | 'available' | 'USDPrice'
>;

/** Coins that most users look for. */
const FIRST_COINS = ['BTC', 'ETH', 'USDT'];

/**
 * Coins with the user's balance of each, the most valuable first. Without `showAll`, coins without a balance are left
 * out, and the coins that most users look for come first.
 */
export function sellableAssets(
  coins: readonly NamedCoin[],
  balances: readonly SpotBalance[],
  showAll: boolean,
): SellableAsset[] {
  const assets = coins.map((named) => {
    const { available = '0', USDPrice } = balances.find(({ base }) => base === named.coin) ?? {};
    return {
      ...named,
      available,
      usd: USDPrice === undefined ? undefined : SafeDecimal.mul(available, USDPrice).toString(),
    };
  });
  const rank = ({ coin }: NamedCoin) =>
    showAll || !FIRST_COINS.includes(coin) ? FIRST_COINS.length : FIRST_COINS.indexOf(coin);
  return assets
    .filter(({ available }) => showAll || new SafeDecimal(available).gt(0))
    .sort(
      (one, other) =>
        rank(one) - rank(other) ||
        new SafeDecimal(other.usd ?? 0).comparedTo(one.usd ?? 0) ||
        one.coin.localeCompare(other.coin),
    );
}

/** The coins of `sellableAssets` with the signed-in user's balances, for `Loaded`. */
export function useSellableAssets(coins: readonly NamedCoin[], showAll = false) {
  const { data, ...state } = useSpotBalances();
  return { ...state, data: useMemo(() => data && sellableAssets(coins, data, showAll), [coins, data, showAll]) };
}
