export { KycEntryBanner } from './parts/KycEntryBanner';
export { useKYCDirect, useKYCToDo } from './useKYCDirect';
export { useSSNCallback } from './useSSNCallback';
