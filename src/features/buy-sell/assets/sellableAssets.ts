import { useMemo } from 'react';
import { useApiKey } from '@/core/account/useAccount';
import { useBalanceByAPIKey } from '@/core/balances/balanceHooks';
import { useKnownOrLate } from '@/core/market/useFirstPrices';
import { BalanceProvider } from '@/lib/balances/BalanceProvider';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { NamedCoin } from './coinNames';

export interface SellableAsset extends NamedCoin {
  /** Of the coin. */
  available: string;
  /** Worth of what is available, in dollars; nothing where no price is known. */
  usd?: string;
}

const MOST_PATIENCE = 6000;

/** The user's spot balances, for `Loaded`. They are asked for until they come; after a while people are told. */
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

/** What most people look for. */
const FIRST_COINS = ['BTC', 'ETH', 'USDT'];

/** Coins with what there is of them, the dearest first. Without `showAll` those that the user has, the usual ones first. */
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

/** The same for the signed-in user, for `Loaded`. */
export function useSellableAssets(coins: readonly NamedCoin[], showAll = false) {
  const { data, ...state } = useSpotBalances();
  return { ...state, data: useMemo(() => data && sellableAssets(coins, data, showAll), [coins, data, showAll]) };
}
