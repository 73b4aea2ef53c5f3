/** Whose orders and bots a trade API is about: the user's key for a market, kept by the service. */
export interface ExchangeApiKey {
  market: string;
  /** Empty when nobody is signed in. */
  cloudKeyId: string;
}
