export { KycEntryBanner } from './parts/KycEntryBanner';
export { useKYCDirect } from './useKYCDirect';
export { useSSNCallback } from './useSSNCallback';
