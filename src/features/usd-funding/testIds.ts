export const fundingIds = {
  /** A tab of the sheet. */
  tab: (direction: 'deposit' | 'withdraw') => `funding.tab.${direction}`,
  /** A way for dollars, by its name. */
  way: (name: string) => `funding.way.${name}`,
  history: 'funding.history',
};
