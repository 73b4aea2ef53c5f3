export { useKYCDirect } from './useKYCDirect';
export { useSSNCallback } from './useSSNCallback';
