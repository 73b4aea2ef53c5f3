export const marketIds = {
  /** A page inside the tab: "spot", "new_listing", "rank" or "tools". */
  tab: (name: string) => `market-tab-${name}`,
  newBadge: 'market-new-badge',
  search: 'market-search',
  /** A list by its quote coin, or "PICKS" for the favourites. */
  list: (page: string) => `market-list-${page}`,
  sort: (key: string) => `market-sort-${key}`,
  /** Row of a market, by "BASE/QUOTE". */
  row: (symbol: string) => `market-row-${symbol}`,
  price: 'market-price',
  change: 'market-change',
  favourite: 'market-favourite',
  /** Star at the end of a market's row. */
  star: (symbol: string) => `market-star-${symbol}`,
  suggestion: (symbol: string) => `market-suggestion-${symbol}`,
  addSuggestions: 'market-add-suggestions',
  coin: (symbol: string) => `market-coin-${symbol}`,
  capTotal: 'market-cap-total',
};

export const searchIds = {
  /** A market that was found, by "BASE/QUOTE". */
  found: (symbol: string) => `search-found-${symbol}`,
  hot: (symbol: string) => `search-hot-${symbol}`,
  person: (userId: string) => `search-person-${userId}`,
};

export const pickerIds = {
  list: (page: string) => `picker-list-${page}`,
  sort: (key: string) => `picker-sort-${key}`,
  row: (symbol: string) => `picker-row-${symbol}`,
};
