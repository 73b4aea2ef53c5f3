import './routes';

export { KycEntryBanner } from './parts/KycEntryBanner';
export { useKYCDirect, useKYCToDo } from './useKYCDirect';
export { useSSNCallback, useSSNCheck, useSSNInputSheet } from './useSSNCallback';
