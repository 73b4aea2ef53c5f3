export const fundingIds = {
  /** The account that pays, on the page of an amount. */
  chosen: 'funding.chosen',
  /** Account by its id, in the sheet or on the page with all accounts. */
  account: (id: string) => `funding.account.${id}`,
  remove: (id: string) => `funding.remove.${id}`,
  manage: 'funding.manage',
  add: 'funding.add',
};
