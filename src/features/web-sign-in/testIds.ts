export const webSignInIds = {
  /** Button that signs in to the app first. */
  signIn: 'web-sign-in-first',
  /** Fact about the waiting browser: "device", "browser" or "place". */
  fact: (name: string) => `web-sign-in-${name}`,
  keep: 'web-sign-in-keep',
  confirm: 'web-sign-in-confirm',
  cancel: 'web-sign-in-cancel',
};
