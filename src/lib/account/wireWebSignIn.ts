/** How the text of a code on the web site's sign-in page begins. */
export const WEB_SIGN_IN_SCHEME = 'zorvik_us://';

/** After `accountServiceHost`. */
export const WEB_SIGN_IN_PATHS = {
  /** POST of `qrcode_id` and `nonce`: who waits there, as `data.encrypt_data` that only the sender of the nonce can read. */
  verify: '/account/verify_qrcode',
  /** POST of `qrcode_id`, `token`, `sign` and `keep_login_state`: signs the web site in. */
  confirm: '/account/auth_qrcode_login',
} as const;

/** The code was used, or its time is over: the web site shows another one. */
export const WEB_CODE_ENDED = -4210;
