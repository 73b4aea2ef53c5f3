export const martingaleIds = {
  /** A field of the form, by its name. */
  field: (name: string) => `martingale-form-${name}`,
  advanced: 'martingale-form-advanced',
  unit: 'martingale-form-unit',
  risk: 'martingale-form-risk',
  proposal: 'martingale-form-proposal',
  copyToManual: 'martingale-form-copy',
  plan: 'martingale-form-plan',
  /** A row that opens the page of a setting, by the setting's name. */
  jump: (name: string) => `martingale-jump-${name}`,

  /** Row of a ladder that can't be edited, by its number. */
  ladderRow: (number: string) => `martingale-ladder-${number}`,
  /** A field of an edited ladder, by its row (from 0) and its name. */
  rowField: (row: number, name: string) => `martingale-row-${row}-${name}`,
  fall: 'martingale-ladder-fall',
  shares: 'martingale-ladder-shares',
  addRow: 'martingale-ladder-add',
  removeRow: 'martingale-ladder-remove',
  books: 'martingale-books',
  saveBook: 'martingale-books-save',
  readBook: 'martingale-books-read',
  bookName: 'martingale-book-name',
  book: (title: string) => `martingale-book-${title}`,
  applyBook: 'martingale-book-apply',
  deleteBook: 'martingale-book-delete',

  /** `save` is the button that hands a choice back to the form, `picked` the field for a number to choose. */
  save: 'martingale-page-save',
  picked: 'martingale-page-value',
  upper: 'martingale-range-upper',
  lower: 'martingale-range-lower',
  signal: (type: string) => `martingale-signal-${type}`,
  seconds: 'martingale-signal-seconds',
  loss: 'martingale-stop-loss',
};
