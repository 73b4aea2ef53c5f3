export const overlayIds = {
  backdrop: 'overlay-backdrop',
  sheet: 'sheet',
  sheetHandle: 'sheet-handle',
  dialog: 'dialog',
  /** A button of a dialog, counted from the left. */
  action: (position: number) => `dialog-action-${position}`,
  input: 'dialog-input',
  tick: 'dialog-tick',
  /** The facts that the user reads before money moves. */
  money: 'money',
  /** The amount that leaves the account. */
  leaves: 'money-leaves',
  fact: (name: string) => `money-fact-${name}`,
  warnings: 'money-warnings',
  link: (name: string) => `money-link-${name}`,
  toast: 'toast',
  busy: 'busy',
};
