export const rebalanceDetailIds = {
  tab: (name: string) => `rebalance-detail-${name}`,

  records: 'rebalance-records',
  /** The bot's rule, above its records. */
  rule: 'rebalance-rule',
  doneOnly: 'rebalance-done-only',
  /** A record by its type; the latest comes first. */
  record: (type: string) => `rebalance-record-${type}`,

  holdings: 'rebalance-holdings',
  worth: 'rebalance-worth',
  /** State of the bot: what it waits for or does, or how it ended. */
  state: 'rebalance-state',
  held: (base: string) => `rebalance-held-${base}`,
  heldShare: (base: string) => `rebalance-held-share-${base}`,
  trigger: (base: string) => `rebalance-waits-${base}`,
  allocate: 'rebalance-allocate',

  parameters: 'rebalance-parameters',
  parameter: (name: string) => `rebalance-parameter-${name}`,
};
