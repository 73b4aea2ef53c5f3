export { useAddressActions } from './useAddressActions';
export { useChooseAddress } from './useChooseAddress';
export { useDestination } from './useDestination';
