/** Calls that confirm an action piece by piece: after the account service's host. */
export const TRANSACTION_PATHS = {
  captcha: '/mfa/txn/v1/fetch_captcha',
  solvedCaptcha: '/mfa/txn/v1/verify_captcha',
  sendCode: '/mfa/txn/v1/send_verify_code',
  codes: '/mfa/txn/v1/verify_multi_codes',
  sendLink: '/mfa/txn/v1/send_hyperlink',
  link: '/mfa/txn/v1/verify_hyperlink',
  openLink: '/mfa/txn/v1/open_hyperlink',
  confirmLink: '/mfa/txn/v1/confirm_hyperlink',
  faceParams: '/mfa/txn/v1/fetch_face_params',
  face: '/mfa/txn/v1/verify_face_result',
} as const;

/** POST `walletApiHost`: opens a transaction for an action that moves money. */
export const OPEN_TRANSACTION_PATH = '/generate_mfa_params/';

/** One thing that the user has to confirm. */
export interface WireVerifyItem {
  verify_type: 'email' | 'sms' | 'google' | 'hyperlink' | 'kyc_face';
  /** Where a code or link goes. */
  target_type?: string;
  target_mask?: string;
  nonce?: string;
}

export interface WireMfaParams {
  txn_id: string;
  verify_items: readonly { items: readonly WireVerifyItem[] }[];
}

/** How far a check of the user's face is. */
export const FACE_RESULTS = ['NOT_STARTED', 'PENDING', 'PASSED', 'RESUBMISSION', 'FAILED'] as const;
