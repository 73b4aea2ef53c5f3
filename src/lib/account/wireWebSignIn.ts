/** First part of the text in a QR code on the website's sign-in page. */
export const WEB_SIGN_IN_SCHEME = 'zorvik_us://';

/** Paths for a sign-in to the website by QR code, at the host `accountServiceHost`. */
export const WEB_SIGN_IN_PATHS = {
  /**
   * POST with `qrcode_id` and `nonce` tells which browser waits for the sign-in, as `data.encrypt_data`, which only the
   * sender of the nonce can read.
   */
  verify: '/account/verify_qrcode',
  /** POST with `qrcode_id`, `token`, `sign` and `keep_login_state` signs the user in to the website. */
  confirm: '/account/auth_qrcode_login',
} as const;

/** Code of a refusal: the QR code was used or has expired, and the website shows a new one. */
export const WEB_CODE_ENDED = -4210;
