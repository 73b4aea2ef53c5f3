export const securityIds = {
  factors: 'security-factors',
  identity: 'security-identity',
  password: 'security-password',
  devices: 'security-devices',

  /** "phone_number", "email" or "authenticator". */
  factor: (kind: string) => `factor-${kind}`,

  bindAuthenticator: 'authenticator-bind',
  authenticatorKey: 'authenticator-key',
  copy: (what: string) => `authenticator-copy-${what}`,
  guide: 'authenticator-guide',
  confirmCode: 'authenticator-confirm',
  done: 'authenticator-done',
  /** Button that removes an authenticator, phone number or email address, on the page about it. */
  release: 'factor-release',
  hasAuthenticator: 'authenticator-at-hand',
  lostAuthenticator: 'authenticator-lost',

  /** An answer to a question about the account's past. */
  option: 'reset-option',

  bindAccount: 'account-bind',

  currentDevice: 'device-current',
  otherDevice: 'device-other',
  endAll: 'devices-end-all',

  closeAccount: 'close-account',
  /** Something that keeps the account open. */
  leftover: 'close-account-leftover',
  documentNumber: 'close-account-document',
  sendNumber: 'close-account-document-send',
};
