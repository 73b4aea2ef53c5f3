import { named } from '../common/named';

/** Kinds of proofs that a step can ask for. */
export const VerifyType = named(
  ...(['verify_recaptcha', 'verify_hcaptcha', 'verify_captcha', 'verify_code', 'email_code', 'sms_code'] as const),
  ...(['verify_otp', 'otp_code', 'verify_password', 'password_secret', 'voice_code', 'verify_kyc'] as const),
  ...(['verify_reset_questions', 'verify_phone', 'choose_reset', 'verify_FaceId', 'verify_TouchId'] as const),
  ...(['verify_Passcode', 'sms_email_code', 'hyperlink', 'kyc_face', 'verify_passkey', 'bind_passkey'] as const),
);
export type VerifyType = keyof typeof VerifyType;

/** Field of the answer for each kind of proof. */
export const VerifyDataKey = {
  verify_captcha: 'captcha_response',
  verify_code: 'verify_code',
  email_code: 'email_code',
  sms_code: 'sms_code',
  verify_otp: 'otp_code',
  verify_password: 'password',
  password_secret: 'password',
  voice_code: 'voice_code',
} as const;

/** Field with the id of a code that was sent. */
export const VerifyCodeKey = {
  email_code: 'email_code_id',
  sms_code: 'sms_code_id',
  voice_code: 'voice_code_id',
} as const;

export type CodeIds = Partial<Record<(typeof VerifyCodeKey)[keyof typeof VerifyCodeKey], string>>;

/** Kind of code, for steps that don't name it. */
export type CodeKind = 'email_code' | 'sms_code';

/** Kinds of an account's security settings. */
export const SecurityVerification = named('otp', 'phone_number', 'email');
export const BiometricType = named('FaceId', 'TouchId', 'Passcode');
export type BiometricType = keyof typeof BiometricType;
export const KYC_DOC_Type = named('ID_CARD', 'PASSPORT', 'DRIVING_LISENCE');
export const ReferralSource = named('dual_bonus');

/** Actions that need a verification, in the services' words. */
export const VerifyCodeAction = {
  login: 'login',
  withdraw: 'withdraw',
  register: 'register',
  forgetPassword: 'forget_password',
  accountBind: 'account_bind',
  add_whitelist_address: 'add_whitelist_address',
  modify_address_tag: 'modify_address_tag',
  move_to_whitelist_address: 'move_to_whitelist_address',
  move_out_whitelist_address: 'move_out_whitelist_address',
  open_whitelist_withdraw: 'open_whitelist_withdraw',
  close_whitelist_withdraw: 'close_whitelist_withdraw',
  reset_otp: 'reset_otp',
  kyc: 'kyc',
  close_user: 'close_user',
  account_unbind: 'account_unbind',
  bind_otp: 'bind_otp',
  reset_security_account: 'reset_security_account',
  pay_subscription_fee: 'pay_subscription_fee',
  openapi_createkey: 'openapi_createkey',
  openapi_modifykey: 'openapi_modifykey',
  openapi_delkey: 'openapi_delkey',
  bind_biometric_keys: 'bind_biometric_keys',
  fiat_currency_withdraw: 'fiat_currency_withdraw',
  third_login: '3rd_login',
  third_bind: '3rd_bind',
  gift_box_send: 'gift_box_send',
  kelvo_transfer: 'kelvo_transfer',
  kelvo_approve: 'kelvo_approve',
  kelvo_swap: 'kelvo_swap',
  passkey_registration: 'passkey_registration',
  passkey_unbind: 'passkey_unbind',
  unbind_biometric_key: 'unbind_biometric_key',
} as const;
export type VerifyCodeAction = (typeof VerifyCodeAction)[keyof typeof VerifyCodeAction];

/** Ways in which a verification code reaches the user. */
export const VerifyCodeType = named('sms', 'email', 'voice');
export type VerifyCodeType = keyof typeof VerifyCodeType;

export const OtpState = { BOUND: 'bound', NOT_BOUND: 'not_bound', NOT_CONFIRMED: 'not_confirmed' } as const;
export type OtpState = (typeof OtpState)[keyof typeof OtpState];

export const ThirdAccountType = named('google', 'apple');
export type ThirdAccountType = keyof typeof ThirdAccountType;
