export const selectorIds = {
  /** A coin in the list of recent searches. */
  recent: (name: string) => `search-recent-${name}`,
  clearHistory: 'search-clear-history',
};
