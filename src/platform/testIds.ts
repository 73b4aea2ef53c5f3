/** The stand-in for Apple's and Google's sign-in windows in the browser's test build. */
export const providerWindowIds = {
  window: 'providerWindow',
  email: 'providerWindow.email',
  success: 'providerWindow.success',
  cancel: 'providerWindow.cancel',
  failure: 'providerWindow.failure',
} as const;
