import { named } from '@/lib/common/named';

/** Stages of an account session, in the words of the reports. */
export const VerifyStatusType = named(
  ...(['start', 'gtest', 'email', 'phone'] as const),
  ...(['recaptcha', 'recaptchaScore', 'recaptchaCheckbox', 'password'] as const),
);
export type VerifyStatusType = keyof typeof VerifyStatusType;
