export { verifyFace } from './faceCheck';
export { useDWKycStatus, useKycGate, useKycSheetLogicProxy } from './guards';
export { KycEntryBanner } from './parts/KycEntryBanner';

export { KycVerifyPrompt } from './parts/KycTips';
export { VerifiedOnly } from './parts/VerifiedOnly';
export { getQuestionnaireStatus, useQuestionnaireStatus, useQuestions } from './questionnaire/status';
export { useQuestionnaireGate } from './questionnaire/useQuestionnaireGate';
export { suspectedPlace } from './region/suspended';
export { refusalText, wasRefused } from './standing';
export { useKYCDirect } from './useKYCDirect';
export { useSSNCallback, useSSNCheck, useSSNInputSheet } from './useSSNCallback';
export { vendorLocale } from './vendorLocale';
