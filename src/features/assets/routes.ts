declare module '@/core/navigation/routes' {
  interface RouteParams {
    /** Everything that the user has: by where it is, or first in figures. */
    WalletPage: { tab?: 'all' | 'spot' } | undefined;
    /** A place that holds more than fits into the overview. */
    HoldingPlace: { type: string };
    /** What holds a coin of the user's: bots, orders, products. */
    StrategyFrozenBalance: { base: string; baseDisplay: string; fullName?: string };
    /** The coins outside bots. */
    MyTradeFreeBalance: undefined;
  }
}

export {};
