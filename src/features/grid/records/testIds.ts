export const gridRecordIds = {
  changes: 'grid-position-changes',
  change: (id: string) => `grid-position-change-${id}`,
  /** Profit of sales that the owner's changes of the bot have made. */
  changeProfits: 'grid-change-profits',
  interest: 'grid-interest',
};
