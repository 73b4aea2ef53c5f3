export const recurringDetailIds = {
  tab: (name: string) => `recurring-detail-${name}`,
  /** A line of the history, by what it tells: "plan", "invest", "over_price_limit" or "balance_not_enough". */
  buy: (type: string) => `recurring-buy-${type}`,
  closing: 'recurring-closing',
  smallAssets: 'recurring-small-assets',
  parameter: (name: string) => `recurring-parameter-${name}`,
  facts: 'recurring-facts',
  interest: 'recurring-interest',
  /** What was paid on a day, or at a time of that day. */
  payment: 'recurring-payment',
  adjustment: 'recurring-adjustment',
};
