/*
 * Loads the account tab's code on demand, with the text groups named here.
 */
import { lazyScreenWith } from '@/ui/lazyScreen';

const lazyScreen = lazyScreenWith('wallet', 'funds', 'settings', 'signIn', 'identity', 'markets', 'charts');

export const AccountTab = lazyScreen(() => import('./screens/AccountTabPage'));
