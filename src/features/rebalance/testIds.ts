export const rebalanceIds = {
  /** Place for a coin in the form for two coins, by its number from 0. */
  place: (index: number) => `rebalance-place-${index}`,
  invest: 'rebalance-invest',
  /** Names the coins whose shares are too small to be bought. */
  unbought: 'rebalance-unbought',
  index: 'rebalance-index',
  advanced: 'rebalance-advanced',

  /** Row of a coin in the coin list. */
  coin: (base: string) => `rebalance-coin-${base}`,
  share: (base: string) => `rebalance-share-${base}`,
  lessShare: (base: string) => `rebalance-share-less-${base}`,
  moreShare: (base: string) => `rebalance-share-more-${base}`,
  removeCoin: (base: string) => `rebalance-remove-${base}`,
  addCoin: 'rebalance-add-coin',
  shareSum: 'rebalance-share-sum',

  /** A coin that the user can choose. */
  choice: (base: string) => `rebalance-choice-${base}`,
  chosen: 'rebalance-chosen',
  chooseAll: 'rebalance-choose-all',
  publishedIndex: (id: string) => `rebalance-published-${id}`,
  indexOrder: 'rebalance-index-order',
  takeIndex: 'rebalance-take-index',

  mode: 'rebalance-mode',
  parameter: 'rebalance-parameter',
  triggerPrices: 'rebalance-trigger-prices',
  triggerPrice: (base: string) => `rebalance-trigger-${base}`,
  saveTriggers: 'rebalance-trigger-save',

  /** A coin with its share, to read only. */
  proportion: (base: string) => `rebalance-proportion-${base}`,
  cardCoins: 'rebalance-card-coins',
  cardRule: 'rebalance-card-rule',
  /** On a card: the trigger prices that the bot waits for. */
  cardTriggers: 'rebalance-card-triggers',
  /** List of all trigger prices that a bot waits for. */
  triggers: 'rebalance-triggers',
};
