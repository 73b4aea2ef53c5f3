export const strategyIds = {
  row: (pair: string) => `strategy-${pair}`,
  star: (pair: string) => `strategy-star-${pair}`,
  category: (name: string) => `strategy-category-${name}`,
  /** All pairs, or the suggested ones. */
  tab: (type: string) => `strategy-tab-${type}`,
  sort: 'strategy-sort',
  sortBy: (sort: number) => `strategy-sort-${sort}`,
};
