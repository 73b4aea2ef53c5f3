export const tradingIds = {
  pair: 'trading-pair',
  price: 'trading-price',
  priceLine: 'trading-price-line',
  /** "buy" or "sell". */
  side: (side: string) => `trading-side-${side}`,
  /** "limit_order", "market_order" or "grid_order". */
  kind: (kind: string) => `trading-kind-${kind}`,
  priceField: 'trading-price-field',
  quantity: 'trading-quantity',
  total: 'trading-total',
  /** 25, 50, 75 or 100. */
  share: (percent: number) => `trading-share-${percent}`,
  available: 'trading-available',
  lower: 'trading-lower',
  upper: 'trading-upper',
  count: 'trading-count',
  volume: 'trading-volume',
  submit: 'trading-submit',
  history: 'trading-history',
  /** The pairs whose orders are listed: "current" or "all". */
  orders: (pairs: string) => `trading-orders-${pairs}`,
  cancelAll: 'trading-cancel-all',
  openOrder: 'trading-open-order',
  cancel: 'trading-cancel',
  finishedOrder: 'trading-finished-order',
};
