import { lazyScreenWith } from '@/ui/lazyScreen';

const lazyScreen = lazyScreenWith('wallet', 'funds', 'settings', 'signIn', 'verification', 'markets', 'charts');

export const AccountTab = lazyScreen(() => import('./screens/AccountTabPage'));
