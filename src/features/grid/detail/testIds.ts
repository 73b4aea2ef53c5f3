export const gridDetailIds = {
  tab: (name: string) => `grid-detail-${name}`,
  /** Tells what the bot does while it starts or stops, what it waits for, or how it ended. */
  state: 'grid-detail-state',
  resume: 'grid-detail-resume',
  /** Opens the sheet that tells how the bot's coins are used. */
  coins: 'grid-coins',
  price: 'grid-price',
  ladder: 'grid-ladder',
  order: (side: 'buy' | 'sell', number: number) => `grid-${side}-${number}`,
  /** Stands in the place of a side without orders. */
  none: (side: 'buy' | 'sell') => `grid-no-${side}`,
  transactions: 'grid-transactions',
  transaction: (id: string) => `grid-transaction-${id}`,
  total: 'grid-total',
  changes: 'grid-changes',
  interest: 'grid-interest-link',
  parameters: 'grid-parameters',
  /** A price that can be changed, by its kind. */
  stopPrice: (kind: string) => `grid-${kind}`,
  priceField: 'grid-price-field',
  stop: 'grid-stop',
};
