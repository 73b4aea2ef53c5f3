/**
 * Test ids for the area outside a popover and menu entries.
 */
export const popoverIds = {
  outside: 'popover-outside',
  entry: (position: number) => `drop-down-entry-${position}`,
};
