export const chartIds = {
  chart: 'chart',
  /** Cover over the chart until its candles are drawn. */
  loading: 'chart-loading',
  pair: 'chart-pair',
  /** A market in the menu of related markets, by "BASE/QUOTE". */
  related: (symbol: string) => `chart-related-${symbol}`,
  info: 'chart-info',
  price: 'chart-price',
  change: 'chart-change',
  funding: 'chart-funding',
  indexPrice: 'chart-index-price',
  gain: 'chart-gain',
  /** An interval by its value: "15m", "1d", "all". */
  interval: (interval: string) => `chart-interval-${interval}`,
  more: 'chart-more',
  /** An interval in the sheet of all intervals. */
  option: (interval: string) => `chart-option-${interval}`,
  /** Button that changes one of the four default intervals, by its place: "default1". */
  changeDefault: (slot: string) => `chart-change-${slot}`,
  settings: 'chart-settings',
  editIndicator: 'chart-edit-indicator',
  /** Field for a number of an indicator, by its place. */
  param: (index: number) => `chart-param-${index}`,
  confirmParams: 'chart-confirm-params',
  showOrders: 'chart-show-orders',
  fullScreen: 'chart-full-screen',
  book: 'chart-book',
  /** Prices of the buyers' side, one on each line. `asks` has those of the sellers. */
  bids: 'chart-bids',
  asks: 'chart-asks',
  precision: 'chart-precision',
  trade: 'chart-trade',
  depth: 'chart-depth',
  spread: 'chart-spread',
  favourite: 'chart-favourite',
  buySell: 'chart-buy-sell',
  createBot: 'chart-create-bot',
  description: 'chart-description',
  marketCap: 'chart-market-cap',
};

/** Test ids of the charts that show one coin in another. */
export const combinedIds = {
  mine: 'combined-mine',
  create: 'combined-create',
  /** A coin to choose, by its place from 0. */
  coin: (place: number) => `combined-coin-${place}`,
  submit: 'combined-submit',
  price: 'combined-price',
  change: 'combined-change',
  settings: 'combined-settings',
  /** A chart in the list, such as "BTC/ETH". */
  row: (pair: string) => `combined-row-${pair}`,
  remove: (pair: string) => `combined-remove-${pair}`,
};

/** Test ids of the head of a trading page. */
export const titleBarIds = {
  pair: 'title-bar-pair',
  price: 'title-bar-price',
  change: 'title-bar-change',
  contract: 'title-bar-contract',
  toggle: 'title-bar-toggle',
};
