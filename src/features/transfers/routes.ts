declare module '@/core/navigation/routes' {
  interface RouteParams {
    /** Crypto that comes in; without a coin the page lets people choose one. */
    Deposit: { currentCoin?: string } | undefined;
    /** Crypto that goes out. */
    withdraw: { currentCoin?: string } | undefined;
  }
}

export {};
