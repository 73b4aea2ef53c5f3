export const verificationIds = {
  tab: (kind: string) => `account-kind-${kind}`,
  account: 'account-field',
  areaCode: 'account-area-code',
  area: (code: string) => `area-${code}`,
  password: 'password-field',
  showPassword: 'password-show',

  /** Way to confirm a sign-in: "otp", "sms" or "biometrics". */
  factor: (kind: string) => `verify-by-${kind}`,

  /** Field for a code, by its kind: "email_code", "sms_code" or "verify_otp". */
  code: (kind: string) => `code-${kind}`,
  sendCode: (kind: string) => `code-send-${kind}`,
  confirmCodes: 'code-confirm',
  pasteCode: 'code-paste',
  otherChannel: 'code-other-channel',
  channel: (key: string) => `code-channel-${key}`,
  lostAuthenticator: 'code-lost-authenticator',

  sendLink: 'link-send',
  otherLink: 'link-other-way',
  faceCheck: 'face-check',
  closePuzzle: 'puzzle-close',
};
