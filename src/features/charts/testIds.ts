export const chartIds = {
  chart: 'chart',
  /** Stands over the chart until its candles are drawn. */
  loading: 'chart-loading',
  pair: 'chart-pair',
  /** A market in the menu of related ones, by "BASE/QUOTE". */
  related: (symbol: string) => `chart-related-${symbol}`,
  info: 'chart-info',
  price: 'chart-price',
  change: 'chart-change',
  funding: 'chart-funding',
  indexPrice: 'chart-index-price',
  gain: 'chart-gain',
  /** By its value: "15m", "1d", "all". */
  interval: (interval: string) => `chart-interval-${interval}`,
  more: 'chart-more',
  /** In the sheet of all intervals. */
  option: (interval: string) => `chart-option-${interval}`,
  /** Beside one of the four default intervals: "default1". */
  changeDefault: (slot: string) => `chart-change-${slot}`,
  settings: 'chart-settings',
  editIndicator: 'chart-edit-indicator',
  /** A number of the indicator that is edited, by its place. */
  param: (index: number) => `chart-param-${index}`,
  confirmParams: 'chart-confirm-params',
  showOrders: 'chart-show-orders',
  fullScreen: 'chart-full-screen',
  book: 'chart-book',
  /** The prices of a side, one on each line. */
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

/** Charts of one coin in another. */
export const combinedIds = {
  mine: 'combined-mine',
  create: 'combined-create',
  /** Counted from 0. */
  coin: (place: number) => `combined-coin-${place}`,
  submit: 'combined-submit',
  price: 'combined-price',
  change: 'combined-change',
  settings: 'combined-settings',
  /** "BTC/ETH" */
  row: (pair: string) => `combined-row-${pair}`,
  remove: (pair: string) => `combined-remove-${pair}`,
};

/** Of the head of a trading page. */
export const titleBarIds = {
  pair: 'title-bar-pair',
  price: 'title-bar-price',
  change: 'title-bar-change',
  contract: 'title-bar-contract',
  toggle: 'title-bar-toggle',
};
