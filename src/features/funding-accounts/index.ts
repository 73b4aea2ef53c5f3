// Screens that use these name the texts of "fundingAccounts" too.
export { AccountPill } from './AccountPill';
export { EBankState, type FundingAccount, type FundingAccounts } from './fundingAccount';
export { useAccountPicker } from './useAccountPicker';
export { useChosenAccount } from './useChosenAccount';
