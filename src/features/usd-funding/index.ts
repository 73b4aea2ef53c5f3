export { useDepositWithdrawSheet } from './useDepositWithdrawSheet';
