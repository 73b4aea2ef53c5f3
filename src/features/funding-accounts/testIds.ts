export const fundingIds = {
  /** The account that pays, on the page of an amount. */
  chosen: 'funding.chosen',
  /** An account in the sheet, or on the page of all. */
  account: (id: string) => `funding.account.${id}`,
  remove: (id: string) => `funding.remove.${id}`,
  manage: 'funding.manage',
  add: 'funding.add',
};
