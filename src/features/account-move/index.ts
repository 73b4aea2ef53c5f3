export { AccountMoveTips } from './AccountMoveTips';
export { useAccountUpdate } from './useAccountUpdate';
