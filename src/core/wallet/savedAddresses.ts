import { finalize, type Observable, Subject } from 'rxjs';
import { AssetAPILib, type SavedAddress } from '@/lib/balances/AssetAPILib';
import { followByReading } from '@/lib/common/follow';
import { type LiveData, useOwnLive } from '../useLive';
import { isSameAddress } from './addressRules';

const changes = new Subject<void>();

/** For a request that changes saved addresses: whatever becomes of it, open lists read them again. */
export const changingAddresses = <T>(request: Observable<T>): Observable<T> =>
  request.pipe(finalize(() => changes.next()));

/** Also read anew whenever the screen comes to the front. */
const useAddresses = (coinName: string | undefined, read: () => Observable<SavedAddress[]>) =>
  useOwnLive(
    ['saved addresses', coinName],
    coinName === ''
      ? undefined
      : (reloads) => followByReading({ name: 'saved_addresses', read, news: changes, reloads }),
  );

/** The addresses that the user has saved, of all coins. */
export const useAddressBookListData = (): LiveData<SavedAddress[]> =>
  useAddresses(undefined, AssetAPILib.getAddressBookItems);

/** Those of one coin on all its chains; without a coin nothing is asked for. */
export const useAddressWithCoin = (coinName: string): LiveData<SavedAddress[]> =>
  useAddresses(coinName, () => AssetAPILib.getAddressBookWithCoin(coinName));

export type Destination = Pick<SavedAddress, 'coin' | 'chain' | 'address' | 'memo'>;

/** Chains are written "Mainnet" and "MAINNET". */
export const isSameChain = (one = '', other = ''): boolean => one.toUpperCase() === other.toUpperCase();

/**
 * The saved address that stands for a destination. One address can be saved for several chains, and with several memos:
 * each leads somewhere else. A chain that either side doesn't name counts as the same.
 */
export const findSavedAddress = (
  list: readonly SavedAddress[],
  { coin, chain, address, memo = '' }: Destination,
): SavedAddress | undefined => {
  const same = list.filter(
    (saved) =>
      saved.coin === coin &&
      isSameAddress(saved.address, address) &&
      (saved.memo ?? '') === memo &&
      (!chain || !saved.chain || isSameChain(saved.chain, chain)),
  );
  // One address can be saved twice, with different capitals, and be on the whitelist only once.
  return same.find(({ whitelist }) => whitelist) ?? same[0];
};
