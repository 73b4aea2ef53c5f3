export const overlayIds = {
  backdrop: 'overlay-backdrop',
  sheet: 'sheet',
  sheetHandle: 'sheet-handle',
  dialog: 'dialog',
  /** A dialog's buttons from left to right. */
  action: (position: number) => `dialog-action-${position}`,
  input: 'dialog-input',
  tick: 'dialog-tick',
  /** What is read before money moves. */
  money: 'money',
  /** The amount that leaves the account. */
  leaves: 'money-leaves',
  fact: (name: string) => `money-fact-${name}`,
  warnings: 'money-warnings',
  link: (name: string) => `money-link-${name}`,
  toast: 'toast',
  busy: 'busy',
};
