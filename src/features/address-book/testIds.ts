export const addressIds = {
  /** Saved address by its name, both on the address book's page and in the sheet of a withdrawal. */
  saved: (name: string) => `address-${name}`,
  add: 'address-add',
  whitelistOnly: 'address-whitelist-only',

  /** Action for a saved address: "withdraw", "rename", "whitelist", "delete" or "save". */
  action: (name: string) => `address-action-${name}`,

  memo: 'address-memo',
  name: 'address-name',
  joins: 'address-joins-whitelist',
  save: 'address-save',
};
