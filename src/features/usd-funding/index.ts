export { jumpDepositUSDPage } from './jumpDepositUSDPage';
export { useDepositWithdrawSheet } from './useDepositWithdrawSheet';
