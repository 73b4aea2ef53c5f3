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
  passkeyParams: '/mfa/txn/v1/fetch_passkey_params',
  passkey: '/mfa/txn/v1/verify_passkey',
  biometric: '/mfa/txn/v1/verify_biometric',
} as const;

/** POST `walletApiHost`: opens a transaction for an action that moves money. */
export const OPEN_TRANSACTION_PATH = '/generate_mfa_params/';

/** POST `accountHost`: tells what a transaction that changes the account's security wants confirmed. */
export const SECURITY_TRANSACTION_PATH = '/account/generate_mfa_params';

/** All that a transaction can ask for. */
const VERIFY_ITEMS = [
  ...(['captcha', 'hyperlink', 'sms', 'email', 'google', 'kyc_face'] as const),
  ...(['passkey', 'FaceId', 'TouchId', 'Passcode'] as const),
] as const;
export type VerifyItemKind = (typeof VERIFY_ITEMS)[number];

/** One thing that the user has to confirm. */
export interface WireVerifyItem {
  verify_type: VerifyItemKind;
  /** Where a code or link goes. */
  target_type?: string;
  target_mask?: string;
  /** What a biometric key signs. */
  nonce?: string;
}

export interface WireMfaParams {
  txn_id: string;
  verify_items: readonly { items: readonly WireVerifyItem[] }[];
}

/** How far a check of the user's face is. */
export const FACE_RESULTS = ['NOT_STARTED', 'PENDING', 'PASSED', 'RESUBMISSION', 'FAILED'] as const;
