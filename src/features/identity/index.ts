import './routes';

export { verifyFace } from './faceCheck';
export { useDWKycStatus, useKycGate, useKycSheetLogicProxy } from './guards';
export { KycEntryBanner } from './parts/KycEntryBanner';
export { KycGuideView } from './parts/KycGuideView';
export { KycVerifyPrompt } from './parts/KycTips';
export { openQuestionnaireTipsSheet } from './questionnaire/openQuestionnaireTipsSheet';
export { getQuestionnaireStatus, useQuestionnaireStatus, useQuestions } from './questionnaire/status';
export { useQuestionnaireGate } from './questionnaire/useQuestionnaireGate';
export { useKYCDirect } from './useKYCDirect';
export { useSSNCallback, useSSNCheck, useSSNInputSheet } from './useSSNCallback';
export { vendorLocale } from './vendorLocale';
