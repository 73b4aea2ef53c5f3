export const fundingIds = {
  /** A tab of the sheet. */
  tab: (direction: 'deposit' | 'withdraw') => `funding.tab.${direction}`,
  /** A way for dollars, by its name. */
  way: (name: string) => `funding.way.${name}`,
  history: 'funding.history',
};

export const wireIds = {
  next: 'wire.next',
  /** Line of the bank details for a wire, by its name. */
  line: (name: string) => `wire.line.${name}`,
  copy: (name: string) => `wire.copy.${name}`,
  sent: 'wire.sent',
  done: 'wire.done',
  guide: 'wire.guide',
  closeGuide: 'wire.closeGuide',
};
