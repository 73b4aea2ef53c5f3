export const convertIds = {
  /** Of the coin given ("from") and the one that comes ("to"). */
  coin: (side: string) => `convert-coin-${side}`,
  amount: (side: string) => `convert-amount-${side}`,
  available: 'convert-available',
  most: 'convert-most',
  exchange: 'convert-exchange',
  evenCoins: 'convert-even-coins',
  submit: 'convert-submit',
  /** "buy", "deposit" or "receive". */
  addFunds: (way: string) => `convert-add-funds-${way}`,
  order: 'convert-order',
  orderStatus: 'convert-order-status',
  smallCoin: (coin: string) => `convert-small-${coin}`,
  smallAll: 'convert-small-all',
  smallHistory: 'convert-small-history',
  smallSubmit: 'convert-small-submit',
  smallRecord: 'convert-small-record',
};
