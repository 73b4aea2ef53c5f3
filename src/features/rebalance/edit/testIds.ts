export const rebalanceEditIds = {
  /** Checkbox that returns leftovers before coins are changed. */
  returnRests: 'rebalance-return-rests',
  name: 'rebalance-name',
  stop: 'rebalance-stop',
  profit: 'rebalance-stop-profit',
};
