export const taxIds = {
  /** On the page that presents the report. */
  open: 'tax-open',
  share: 'tax-share',
  /** "hifo" or "fifo". */
  method: (name: string) => `tax-method-${name}`,
  email: 'tax-email',
  send: 'tax-send',
};

export const exportIds = {
  /** How the last file stands. */
  last: 'export-last',
  download: 'export-download',
  left: 'export-left',
  range: 'export-range',
  /** "start" or "end". */
  date: (name: string) => `export-date-${name}`,
  submit: 'export-submit',
  done: 'export-done',
  /** "present" or "earlier". */
  edition: (name: string) => `export-edition-${name}`,
};
