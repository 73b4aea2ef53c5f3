/**
 * Codes for a token that is unknown or has expired: `ACCESS_REFUSED` for the access token, `TRADING_REFUSED` for a
 * trading token.
 */
export const ACCESS_REFUSED = 40101612;
export const TRADING_REFUSED = 40101632;
/** Code for a signature that doesn't match: its token, secret or time isn't the one that the service expects. */
export const SIGNATURE_REFUSED = -10001;

/** Codes of the wallet service for a wrong verification code. */
export const WALLET_CODE_REFUSED: readonly unknown[] = [40300400, 40320735, 40320799];
/**
 * Codes for a refused answer, such as a wrong verification code: the user can give another one. Some of the account
 * service's can also refuse a password or a passkey.
 */
export const ANSWER_REFUSED: readonly unknown[] = [
  ...[-4209, -4210, -5203, -109903, -4212, -102000, -100501, -100508, -100511, -101012, -101033, -100011, -101601],
  ...WALLET_CODE_REFUSED,
];
