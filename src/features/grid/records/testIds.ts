export const gridRecordIds = {
  changes: 'grid-position-changes',
  change: (id: string) => `grid-position-change-${id}`,
  /** What the bot won by sales that its owner's changes made. */
  changeProfits: 'grid-change-profits',
  interest: 'grid-interest',
};
