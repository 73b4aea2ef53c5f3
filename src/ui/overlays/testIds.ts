export const overlayIds = {
  backdrop: 'overlay-backdrop',
  sheet: 'sheet',
  sheetHandle: 'sheet-handle',
  dialog: 'dialog',
  /** A dialog's buttons from left to right. */
  action: (position: number) => `dialog-action-${position}`,
  input: 'dialog-input',
  tick: 'dialog-tick',
  toast: 'toast',
  busy: 'busy',
};
