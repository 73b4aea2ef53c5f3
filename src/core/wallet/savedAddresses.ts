import { finalize, type Observable, Subject } from 'rxjs';
import { AssetAPILib, type SavedAddress } from '@/lib/balances/AssetAPILib';
import { followByReading } from '@/lib/common/follow';
import { type LiveData, useOwnLive } from '../useLive';
import { isSameAddress } from './addressRules';

const changes = new Subject<void>();

/** Wraps a request that changes saved addresses. Whether it succeeds or not, open lists read the addresses again. */
export const changingAddresses = <T>(request: Observable<T>): Observable<T> =>
  request.pipe(finalize(() => changes.next()));

/** Follows saved addresses. They are also read again whenever the screen comes to the front. */
const useAddresses = (coinName: string | undefined, read: () => Observable<SavedAddress[]>) =>
  useOwnLive(
    ['saved addresses', coinName],
    coinName === ''
      ? undefined
      : (reloads) => followByReading({ name: 'saved_addresses', read, news: changes, reloads }),
  );

/** The user's saved addresses for all coins. */
export const useAddressBookListData = (): LiveData<SavedAddress[]> =>
  useAddresses(undefined, AssetAPILib.getAddressBookItems);

/** The user's saved addresses for one coin, on all its chains. Without a coin, nothing is asked for. */
export const useAddressWithCoin = (coinName: string): LiveData<SavedAddress[]> =>
  useAddresses(coinName, () => AssetAPILib.getAddressBookWithCoin(coinName));

export type Destination = Pick<SavedAddress, 'coin' | 'chain' | 'address' | 'memo'>;

/** Whether two names mean the same chain: services write both "Mainnet" and "MAINNET". */
export const isSameChain = (one = '', other = ''): boolean => one.toUpperCase() === other.toUpperCase();

/**
 * Finds the saved address for a destination. The same address can be saved for several chains and with several memos,
 * and each of these leads to another place. If the chain is missing on one side, it counts as the same.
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
  // The same address can be saved twice, with different capitals, and only one of them may be on the whitelist.
  return same.find(({ whitelist }) => whitelist) ?? same[0];
};
