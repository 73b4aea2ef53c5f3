export const taxIds = {
  /** Button on the page that presents the report. */
  open: 'tax-open',
  share: 'tax-share',
  /** Card of a method: "hifo" or "fifo". */
  method: (name: string) => `tax-method-${name}`,
  email: 'tax-email',
  send: 'tax-send',
};

export const exportIds = {
  /** State of the last file. */
  last: 'export-last',
  download: 'export-download',
  left: 'export-left',
  range: 'export-range',
  /** Field for a day: "start" or "end". */
  date: (name: string) => `export-date-${name}`,
  submit: 'export-submit',
  done: 'export-done',
  /** Choice of the edition: "present" or "earlier". */
  edition: (name: string) => `export-edition-${name}`,
};
