export const assetsIds = {
  /** The tabs of the wallet's page: "all" and "spot". */
  tab: (name: string) => `assets-tab-${name}`,
  eye: 'assets-eye',
  total: 'assets-total',
  /** Part of the total in the summary: "trade" or "finance". */
  share: (name: string) => `assets-share-${name}`,
  trade: 'assets-trade',
  tradeToday: 'assets-trade-today',
  botsWorth: 'assets-bots-worth',
  botsToday: 'assets-bots-today',
  /** A running bot with what it has earned today. */
  botDay: (id: string) => `assets-bot-${id}`,
  /** Row that opens the list of coins outside bots. `freeCoin` is a row of that list. */
  free: 'assets-free',
  freeCoin: (coin: string) => `assets-free-${coin}`,
  /** A place, by its type: "spot", "in_use", "trading_bot". */
  place: (type: string) => `assets-place-${type}`,
  placeTotal: (type: string) => `assets-place-total-${type}`,
  /** Row of a place, for a coin or for a bot by its id. */
  holding: (type: string, id: string) => `assets-holding-${type}-${id}`,
  coinTotal: 'assets-coin-total',
  /** Row for a holder of a coin: "available", a bot by its id, or a place by its type. */
  holder: (id: string) => `assets-holder-${id}`,
  more: (type: string) => `assets-more-${type}`,
};
