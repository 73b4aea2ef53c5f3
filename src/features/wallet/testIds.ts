export const walletIds = {
  profile: 'wallet-profile',
  settings: 'wallet-settings',
  invite: 'wallet-invite',
  total: 'wallet-total',
  eye: 'wallet-eye',
  /** Title of the wallet's card, which opens the page with all the user's money by place. */
  places: 'wallet-places',
  today: 'wallet-today',
  details: 'wallet-details',
  change: 'wallet-change',
  marker: 'wallet-marker',
  period: (days: number) => `wallet-period-${days}`,
  /** "buy", "deposit", "withdraw" or "send". */
  action: (name: string) => `wallet-action-${name}`,
  coin: (coin: string) => `wallet-coin-${coin}`,
  /** Text below the coins, or in place of them. */
  notice: 'wallet-notice',
  more: 'wallet-more',
  hideSmall: 'wallet-hide-small',
  showTradable: 'wallet-show-tradable',
  /** Action in a coin's sheet: "buy", "sell", "convert", "receive", "send", "deposit", "withdraw" or "frozen". */
  coinAction: (name: string) => `wallet-coin-action-${name}`,
  pair: (symbol: string) => `wallet-pair-${symbol}`,
};
