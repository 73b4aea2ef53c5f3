export const convertIds = {
  /** Coin that the user gives ("from"), or the one that they get ("to"). */
  coin: (side: string) => `convert-coin-${side}`,
  amount: (side: string) => `convert-amount-${side}`,
  available: 'convert-available',
  most: 'convert-most',
  exchange: 'convert-exchange',
  evenCoins: 'convert-even-coins',
  submit: 'convert-submit',
  /** Way to get more of a coin: "buy", "deposit" or "receive". */
  addFunds: (way: string) => `convert-add-funds-${way}`,
  order: 'convert-order',
  orderStatus: 'convert-order-status',
  smallCoin: (coin: string) => `convert-small-${coin}`,
  smallAll: 'convert-small-all',
  smallHistory: 'convert-small-history',
  smallSubmit: 'convert-small-submit',
  smallRecord: 'convert-small-record',
};
