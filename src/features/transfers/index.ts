export { useSendReceiveSheet } from './useSendReceiveSheet';
export { openWithdrawals } from './withdraw/openWithdrawals';
