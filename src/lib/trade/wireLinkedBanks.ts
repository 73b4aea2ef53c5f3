export const LinkedBankStatus = {
  PENDING: 'PENDING',
  SUCCESS: 'SUCCESS',
  /** The bank no longer gives the vendor access: the user must renew the link. */
  REAUTHENTICATION: 'REAUTHENTICATION',
  FAILD: 'FAILD',
} as const;
export type LinkedBankStatus = keyof typeof LinkedBankStatus;

/** Companies that process payments of linked bank accounts. */
export const ACH_PROCESSORS = ['CIRCLE', 'CHECKOUT'] as const;
export type AchProcessor = (typeof ACH_PROCESSORS)[number];

/** A bank account that the user has linked. */
export interface WireLinkedBank {
  id: string;
  status: LinkedBankStatus;
  channel: AchProcessor;
  account_number: string;
  routing_number: string;
  plaid_info: { plaid_institution_name: string };
  /** Whether the user must still prove that the account is theirs. */
  verify_required: boolean;
  fail_reason: string;
}

/** The vendor's data about a bank account that the user has just linked. */
export interface WireNewLink {
  channel: string;
  plaid_public_token: string;
  plaid_institution_id?: string;
  plaid_institution_name?: string;
  plaid_account_id?: string;
  plaid_account_name?: string;
  plaid_account_mask?: string;
}

/** Purpose of email codes for payments from linked bank accounts, in the service's words. */
export const ACH_DEPOSIT_USAGE = 'ach_deposit';

/**
 * Reasons for which a link was refused: `mcode` in the data of the answer. `ACH_PAYMENT_REFUSALS` are those of a
 * payment from a linked account.
 */
export const LINK_REFUSALS = [
  'CIRCLE_ACH_ACCOUNT_TOO_MUCH',
  'CIRCLE_ACH_TRY_TOO_MUCH',
  'CIRCLE_ACH_STATUS_INVALID',
  'CIRCLE_ACH_PLAID_ERROR',
  'CIRCLE_ACH_NOT_SUPPORT_JOINT_ACCOUNT',
  'CIRCLE_ACH_NAME_NOT_MATCH',
] as const;
export const ACH_PAYMENT_REFUSALS = [
  'CIRCLE_ACH_RE_AUTHENTICATION',
  'CIRCLE_PARAMETER_ERROR',
  'CIRCLE_ACH_ACCOUNT_INVALID',
  'DATA_NOT_FOUND',
  'CIRCLE_PAYMENT_CARD_NOT_MATCH',
  'CIRCLE_KYC_NOT_PASSED',
  'PAYMENT_CHANNEL_MAINTENANCE',
  'CIRCLE_BALANCE_NOT_ENOUGH',
  'INTERNAL_ERROR',
] as const;
/** Reasons for which a review ended with a refusal: the account's `fail_reason`. */
export const REVIEW_REFUSALS = [
  'VERIFICATION_FAILED',
  'BANK_ACCOUNT_AUTHORIZATION_EXPIRED',
  'BANK_ACCOUNT_ERROR',
  'BANK_ACCOUNT_INELIGIBLE',
  'BANK_ACCOUNT_NOT_FOUND',
  'BANK_ACCOUNT_UNAUTHORIZED',
  'UNSUPPORTED_ROUTING_NUMBER',
  'RISK_DENIED',
  'MANUAL_REJECT',
] as const;

/**
 * Path at which the test build's stand-in for the linking vendor tells the sandbox exchange that the user has linked a
 * bank account.
 */
export const TEST_LINK_PATH = '/link-vendor/links';
