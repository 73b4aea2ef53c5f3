/** The user's key for a market, kept by the service. It tells whose orders and bots a trade API is about. */
export interface ExchangeApiKey {
  market: string;
  /** Empty when nobody is signed in. */
  cloudKeyId: string;
}
