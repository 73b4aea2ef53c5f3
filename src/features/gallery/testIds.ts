export const galleryIds = {
  open: 'developer-gallery',
  openReports: 'developer-reports',
  report: 'reported-event',
  search: 'gallery-search',
  /** A row of the list. All of them begin with "gallery-entry-". */
  entry: (name: string) => `gallery-entry-${name}`,
  /** The page of one part, there once the part is drawn. */
  page: (name: string) => `gallery-page-${name}`,
  state: (title: string) => `gallery-state-${title}`,
  /** Beside a button that opens something: all answers so far, divided by commas. */
  answers: 'gallery-answers',
  theme: 'gallery-theme',
  back: 'gallery-back',
  measure: 'gallery-measure',
  /** What was measured. */
  figure: 'gallery-figure',
};
