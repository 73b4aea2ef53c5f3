export { USDHistoryList } from './lazyScreens';
export { useDepositWithdrawSheet } from './useDepositWithdrawSheet';
