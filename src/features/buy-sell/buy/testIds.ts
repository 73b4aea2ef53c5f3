export const buyIds = {
  coin: 'buy-coin',
  amount: 'buy-amount',
  /** Button for a quick amount: "50", for example, or "all". */
  quick: (amount: string) => `buy-quick-${amount}`,
  error: 'buy-error',
  addDollars: 'buy-add-dollars',
  payment: 'buy-payment',
  /** A way to pay in the sheet, by its channel. */
  way: (channel: string) => `buy-way-${channel}`,
  /** A row of figures: "get", "price" or "fee". */
  figure: (name: string) => `buy-figure-${name}`,
  submit: 'buy-submit',
  /** A row of the comparison, by the seller's name. */
  seller: (name: string) => `buy-seller-${name}`,
  /** A coin on a page where one is chosen. */
  option: (coin: string) => `choose-asset-${coin}`,
  /** Way to get more of a coin when the balance is too low: "swap", "buy" or "deposit". */
  help: (way: string) => `shortfall-${way}`,
  /** Button that changes a coin into the one that is missing. */
  swap: (coin: string) => `shortfall-swap-${coin}`,
  received: 'buy-received',
  failure: 'buy-failure',
  done: 'buy-done',
  copyBot: 'buy-copy-bot',
};
