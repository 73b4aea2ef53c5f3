/** Ids in the stand-in for Apple's and Google's sign-in windows, in the browser's test build. */
export const providerWindowIds = {
  window: 'providerWindow',
  email: 'providerWindow.email',
  success: 'providerWindow.success',
  cancel: 'providerWindow.cancel',
  failure: 'providerWindow.failure',
} as const;

/** Ids in the stand-in for the identity vendor's screens, in the browser's test build. */
export const identityWindowIds = {
  window: 'identityWindow',
  handIn: 'identityWindow.handIn',
  leave: 'identityWindow.leave',
  failure: 'identityWindow.failure',
} as const;

/** Ids in the stand-in for the payment vendor's screens, in the browser's test build. */
export const bankPaymentWindowIds = {
  window: 'bankPaymentWindow',
  pay: 'bankPaymentWindow.pay',
  failure: 'bankPaymentWindow.failure',
  cancel: 'bankPaymentWindow.cancel',
} as const;

/** Ids in the stand-in for the screens that link a bank account, in the browser's test build. */
export const bankLinkWindowIds = {
  window: 'bankLinkWindow',
  link: 'bankLinkWindow.link',
  leave: 'bankLinkWindow.leave',
  failure: 'bankLinkWindow.failure',
} as const;

/** Ids in the stand-in for a phone's notices, in the browser's test build. */
export const messageIds = {
  window: 'messageWindow',
  open: 'messageWindow.open',
  leave: 'messageWindow.leave',
} as const;
