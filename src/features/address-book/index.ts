import './routes';

export { useAddressActions } from './useAddressActions';
export { useChooseAddress } from './useChooseAddress';
