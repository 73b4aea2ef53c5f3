/*
 * Names the elements of the sign-in and sign-up pages for tests, so that screens and tests share
 * one constant.
 */
import { verificationIds } from '@/features/verification/testIds';

/**
 * The account and password ids are taken from verification, whose form parts these pages use, so
 * the two sets can't drift apart.
 */
export const signInIds = {
  account: verificationIds.account,
  password: verificationIds.password,
  newPassword: 'new-password-field',
  repeatPassword: 'new-password-repeated',
  savePassword: 'new-password-save',
  remember: 'remember-account',
  forgot: 'forgot-password',
  submit: 'sign-in-submit',
  signUp: 'sign-up-submit',
  createAccount: 'create-account-submit',
  reset: 'reset-password-submit',
  other: 'sign-in-switch',
  apple: 'sign-in-apple',
  google: 'sign-in-google',
  institution: 'institution-entry',
  referral: 'referral-field',
  services: 'services-link',

  prompt: 'sign-in-prompt',
  promptSignIn: 'sign-in-prompt-sign-in',
  promptSignUp: 'sign-in-prompt-sign-up',
  later: 'sign-up-later',
  verify: 'sign-up-verify',
};
