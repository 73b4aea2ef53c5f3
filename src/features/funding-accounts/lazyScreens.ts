import { MainRouterName } from '@/core/navigation/routes';
import { lazyScreenWith } from '@/ui/lazyScreen';
import './routes';

export const screens = {
  [MainRouterName.AddCashUserBankAccount]: lazyScreenWith('fundingAccounts')(() => import('./FundingAccountsPage')),
};
