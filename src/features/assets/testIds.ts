export const assetsIds = {
  /** The tabs of the wallet's page: "all" and "spot". */
  tab: (name: string) => `assets-tab-${name}`,
  eye: 'assets-eye',
  total: 'assets-total',
  /** A place, by its type: "spot", "in_use", "trading_bot". */
  place: (type: string) => `assets-place-${type}`,
  placeTotal: (type: string) => `assets-place-total-${type}`,
  /** Of a place: a coin, or a bot by its id. */
  holding: (type: string, id: string) => `assets-holding-${type}-${id}`,
  coinTotal: 'assets-coin-total',
  /** Of a coin: "available", a bot by its id, or a place by its type. */
  holder: (id: string) => `assets-holder-${id}`,
  more: (type: string) => `assets-more-${type}`,
};
