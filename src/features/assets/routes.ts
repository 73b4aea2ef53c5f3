declare module '@/core/navigation/routes' {
  interface RouteParams {
    /** All the user's money. The tab "all" sums it up in figures, "spot" lists it by place. */
    WalletPage: { tab?: 'all' | 'spot' } | undefined;
    /** All holdings of a place that has more than fit into the overview. */
    HoldingPlace: { type: string };
    /** Bots, orders and products that hold a coin of the user's. */
    StrategyFrozenBalance: { base: string; baseDisplay: string; fullName?: string };
    /** List of the user's coins outside bots. */
    MyTradeFreeBalance: undefined;
  }
}

export {};
