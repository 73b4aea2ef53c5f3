export const rebalanceDetailIds = {
  tab: (name: string) => `rebalance-detail-${name}`,

  records: 'rebalance-records',
  /** What the bot does by itself, above its records. */
  rule: 'rebalance-rule',
  doneOnly: 'rebalance-done-only',
  /** By its type; the latest first. */
  record: (type: string) => `rebalance-record-${type}`,

  holdings: 'rebalance-holdings',
  worth: 'rebalance-worth',
  /** What the bot waits for or is about to do, or how it ended. */
  state: 'rebalance-state',
  held: (base: string) => `rebalance-held-${base}`,
  heldShare: (base: string) => `rebalance-held-share-${base}`,
  trigger: (base: string) => `rebalance-waits-${base}`,
  allocate: 'rebalance-allocate',

  parameters: 'rebalance-parameters',
  parameter: (name: string) => `rebalance-parameter-${name}`,
};
