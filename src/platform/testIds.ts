/** The stand-in for Apple's and Google's sign-in windows in the browser's test build. */
export const providerWindowIds = {
  window: 'providerWindow',
  email: 'providerWindow.email',
  success: 'providerWindow.success',
  cancel: 'providerWindow.cancel',
  failure: 'providerWindow.failure',
} as const;

/** The stand-in for the identity vendor's screens there. */
export const identityWindowIds = {
  window: 'identityWindow',
  handIn: 'identityWindow.handIn',
  leave: 'identityWindow.leave',
  failure: 'identityWindow.failure',
} as const;

/** The stand-in for the payment vendor's screens there. */
export const bankPaymentWindowIds = {
  window: 'bankPaymentWindow',
  pay: 'bankPaymentWindow.pay',
  failure: 'bankPaymentWindow.failure',
  cancel: 'bankPaymentWindow.cancel',
} as const;

/** The stand-in for the screens there on which people link a bank account. */
export const bankLinkWindowIds = {
  window: 'bankLinkWindow',
  link: 'bankLinkWindow.link',
  leave: 'bankLinkWindow.leave',
  failure: 'bankLinkWindow.failure',
} as const;

/** The stand-in for the notices of a phone there. */
export const messageIds = {
  window: 'messageWindow',
  open: 'messageWindow.open',
  leave: 'messageWindow.leave',
} as const;
