export const gridRecordIds = {
  changes: 'grid-position-changes',
  change: (id: string) => `grid-position-change-${id}`,
  interest: 'grid-interest',
};
