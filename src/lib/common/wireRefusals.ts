/** The services' words for tokens that they don't take, or no longer. */
export const ACCESS_REFUSED = 40101612;
export const TRADING_REFUSED = 40101632;
/** The signature doesn't fit: its token, its secret or its time is not what the service knows. */
export const SIGNATURE_REFUSED = -10001;
