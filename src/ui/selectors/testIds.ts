export const selectorIds = {
  /** A coin that was searched lately. */
  recent: (name: string) => `search-recent-${name}`,
  clearHistory: 'search-clear-history',
};
