export const webSignInIds = {
  /** For whoever isn't signed in in the app. */
  signIn: 'web-sign-in-first',
  /** "device", "browser" or "place". */
  fact: (name: string) => `web-sign-in-${name}`,
  keep: 'web-sign-in-keep',
  confirm: 'web-sign-in-confirm',
  cancel: 'web-sign-in-cancel',
};
