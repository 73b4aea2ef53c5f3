/** Paths at the account service for the single proofs of a transaction. */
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

/** Path at the host `walletApiHost` (POST) that opens a transaction for an action that moves money. */
export const OPEN_TRANSACTION_PATH = '/generate_mfa_params/';

/** Path at the host `accountHost` (POST) that names the proofs for a change of the account's security. */
export const SECURITY_TRANSACTION_PATH = '/account/generate_mfa_params';

/** Kinds of proofs that a transaction can ask for. */
const VERIFY_ITEMS = [
  ...(['captcha', 'hyperlink', 'sms', 'email', 'google', 'kyc_face'] as const),
  ...(['passkey', 'FaceId', 'TouchId', 'Passcode'] as const),
] as const;
export type VerifyItemKind = (typeof VERIFY_ITEMS)[number];

/** One proof that a transaction wants from the user. */
export interface WireVerifyItem {
  verify_type: VerifyItemKind;
  /** Kind of address to which a code or link is sent. `target_mask` is the address, partly hidden. */
  target_type?: string;
  target_mask?: string;
  /** Text that a biometric key has to sign. */
  nonce?: string;
}

export interface WireMfaParams {
  txn_id: string;
  verify_items: readonly { items: readonly WireVerifyItem[] }[];
}

/** States of the check of the user's face. */
export const FACE_RESULTS = ['NOT_STARTED', 'PENDING', 'PASSED', 'RESUBMISSION', 'FAILED'] as const;
