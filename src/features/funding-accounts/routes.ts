/*
 * Adds the parameters of the accounts page to the shared route types.
 */
import type { FundingAccounts } from './fundingAccount';

declare module '@/core/navigation/routes' {
  interface RouteParams {
    AddCashUserBankAccount: { accounts: FundingAccounts };
  }
}
