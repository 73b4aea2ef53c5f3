/**
 * Codes for a token that is unknown or has expired: `ACCESS_REFUSED` for the access token, `TRADING_REFUSED` for a
 * trading token.
 */
export const ACCESS_REFUSED = 40101612;
export const TRADING_REFUSED = 40101632;
/** Code for a signature that doesn't match: its token, secret or time isn't the one that the service expects. */
export const SIGNATURE_REFUSED = -10001;
