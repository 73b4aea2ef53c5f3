export const buySellIds = {
  /** Button that leads from the simple view to trading by hand, and back. */
  switchView: 'buy-sell-switch-view',
  receive: 'buy-sell-receive',
  history: 'buy-sell-history',
  /** Link that tells what the coin earns when it is staked. */
  staking: 'buy-sell-staking',
  /** "Buy", "Sell" or "Convert". */
  tab: (name: string) => `buy-sell-tab-${name}`,
};
