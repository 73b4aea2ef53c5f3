/*
 * Loads the accounts page and its texts only when they are needed.
 */
import { MainRouterName } from '@/core/navigation/routes';
import { lazyScreenWith } from '@/ui/lazyScreen';

export const screens = {
  [MainRouterName.AddCashUserBankAccount]: lazyScreenWith('fundingAccounts')(() => import('./FundingAccountsPage')),
};
