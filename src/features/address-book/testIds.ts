export const addressIds = {
  /** Both on the book's page and in the sheet of a withdrawal. */
  saved: (name: string) => `address-${name}`,
  add: 'address-add',
  whitelistOnly: 'address-whitelist-only',

  /** What can be done with one: "withdraw", "rename", "whitelist", "delete" or "save". */
  action: (name: string) => `address-action-${name}`,

  memo: 'address-memo',
  name: 'address-name',
  joins: 'address-joins-whitelist',
  save: 'address-save',
};
