import { isSameChain } from '@/core/wallet/savedAddresses';
import type { WhiteListStatus } from '@/lib/account/wireWhiteList';
import type { SavedAddress } from '@/lib/balances/AssetAPILib';
import type { DWCoinInfo } from '@/lib/trade/api/walletCalls';

/**
 * Puts the addresses to which coins can be sent now before all others. Within each of the two groups, the order stays.
 */
export function usableFirst(
  addresses: readonly SavedAddress[],
  coins: readonly DWCoinInfo[] = [],
  whitelistStatus?: WhiteListStatus,
): { item: SavedAddress; isUsable: boolean }[] {
  const isOpen = ({ coin, chain }: SavedAddress): boolean => {
    const chains = coins.filter(
      ({ coinName, protocol }) => coinName === coin && (!chain || isSameChain(protocol, chain)),
    );
    // A chain that is missing from the list of coins doesn't count as closed.
    return chains.length === 0 || chains.some(({ withdraw_enabled }) => withdraw_enabled);
  };
  const judged = addresses.map((item) => ({
    item,
    isUsable: whitelistStatus === 'on' ? item.whitelist === true : isOpen(item),
  }));
  return [...judged.filter(({ isUsable }) => isUsable), ...judged.filter(({ isUsable }) => !isUsable)];
}
