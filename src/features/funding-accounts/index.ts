// Screens that use these exports have to load the texts of "fundingAccounts" too.
export { AccountPill } from './AccountPill';
export { EBankState, type FundingAccount, type FundingAccounts } from './fundingAccount';
export { useAccountPicker } from './useAccountPicker';
export { useChosenAccount } from './useChosenAccount';
