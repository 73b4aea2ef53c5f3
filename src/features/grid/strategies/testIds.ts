export const strategyIds = {
  row: (pair: string) => `strategy-${pair}`,
  star: (pair: string) => `strategy-star-${pair}`,
  category: (name: string) => `strategy-category-${name}`,
  /** Tab with all pairs, or with the suggested ones. */
  tab: (type: string) => `strategy-tab-${type}`,
  sort: 'strategy-sort',
  sortBy: (sort: number) => `strategy-sort-${sort}`,
};
