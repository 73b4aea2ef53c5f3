/*
 * Pairs the two routes of the address book with screens whose modules are imported only when their
 * loader is called.
 */
import { MainRouterName } from '@/core/navigation/routes';
import { lazyScreenWith } from '@/ui/lazyScreen';

const lazyScreen = lazyScreenWith('addressBook', 'transfers', 'identity', 'trading', 'walletErrors');

export const screens = {
  [MainRouterName.AddressBook]: lazyScreen(() => import('./screens/AddressBookPage')),
  [MainRouterName.AddressAdd]: lazyScreen(() => import('./screens/AddressAddPage')),
};
