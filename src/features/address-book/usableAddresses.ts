import { isSameChain } from '@/core/wallet/savedAddresses';
import type { WhiteListStatus } from '@/lib/account/wireWhiteList';
import type { SavedAddress } from '@/lib/balances/AssetAPILib';
import type { DWCoinInfo } from '@/lib/trade/api/walletCalls';

/** The addresses to which coins can go now come first; their order is kept otherwise. */
export function usableFirst(
  addresses: readonly SavedAddress[],
  coins: readonly DWCoinInfo[] = [],
  whitelistStatus?: WhiteListStatus,
): { item: SavedAddress; isUsable: boolean }[] {
  const isOpen = ({ coin, chain }: SavedAddress): boolean => {
    const chains = coins.filter(
      ({ coinName, protocol }) => coinName === coin && (!chain || isSameChain(protocol, chain)),
    );
    // What the list doesn't know isn't closed for that.
    return chains.length === 0 || chains.some(({ withdraw_enabled }) => withdraw_enabled);
  };
  const judged = addresses.map((item) => ({
    item,
    isUsable: whitelistStatus === 'on' ? item.whitelist === true : isOpen(item),
  }));
  return [...judged.filter(({ isUsable }) => isUsable), ...judged.filter(({ isUsable }) => !isUsable)];
}
