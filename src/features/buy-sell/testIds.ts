export const buySellIds = {
  /** Leads from the simple view to trading by hand, and back. */
  switchView: 'buy-sell-switch-view',
  receive: 'buy-sell-receive',
  history: 'buy-sell-history',
  /** "Buy", "Sell" or "Convert". */
  tab: (name: string) => `buy-sell-tab-${name}`,
};
