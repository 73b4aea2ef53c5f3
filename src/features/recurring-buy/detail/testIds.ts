export const recurringDetailIds = {
  tab: (name: string) => `recurring-detail-${name}`,
  /** A row of the history by its type: "plan", "invest", "over_price_limit" or "balance_not_enough". */
  buy: (type: string) => `recurring-buy-${type}`,
  closing: 'recurring-closing',
  smallAssets: 'recurring-small-assets',
  parameter: (name: string) => `recurring-parameter-${name}`,
  facts: 'recurring-facts',
  interest: 'recurring-interest',
  /** The rewards of a day, or a single payment of that day. */
  payment: 'recurring-payment',
  adjustment: 'recurring-adjustment',
};
