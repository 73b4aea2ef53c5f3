export const gridIds = {
  bottom: 'grid-form-bottom',
  top: 'grid-form-top',
  count: 'grid-form-count',
  invest: 'grid-form-invest',
  /** Profit per grid, in the form of a grid without an upper price. */
  profit: 'grid-form-profit',
  /** Choice of the coins that pay. */
  side: 'grid-form-side',
  investCoin: (coin: string) => `grid-form-invest-${coin}`,
  trigger: 'grid-form-trigger',
  takeProfit: 'grid-form-take-profit',
  stopLoss: 'grid-form-stop-loss',
  advanced: 'grid-form-advanced',
  /** A period of the backtest, by its days. */
  period: (days: number) => `grid-form-period-${days}`,
  proposal: 'grid-form-proposal',
  copyToManual: 'grid-form-copy',
  /** Coins in which the grid begins. */
  funds: 'grid-funds',
  /** The liquidation price after a change of the margin. */
  liquidation: 'grid-liquidation',
};

export const gridCardIds = {
  /** The result in dollars, on cards of bots that count in another coin. */
  dollars: 'grid-dollars',
  /** Warns of a liquidation. */
  debtTip: 'grid-debt-tip',
  /** Profit or loss of the grid's coins, as far as it can still change. */
  openProfit: 'grid-open-profit',
};
