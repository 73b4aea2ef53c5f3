export const galleryIds = {
  open: 'developer-gallery',
  openReports: 'developer-reports',
  report: 'reported-event',
  search: 'gallery-search',
  /** A row of the gallery's list. The ids of all rows begin with "gallery-entry-". */
  entry: (name: string) => `gallery-entry-${name}`,
  /** Page of an entry. It exists once the part is drawn. */
  page: (name: string) => `gallery-page-${name}`,
  state: (title: string) => `gallery-state-${title}`,
  /** All answers so far, separated by commas, beside the button that opens the part. */
  answers: 'gallery-answers',
  theme: 'gallery-theme',
  back: 'gallery-back',
  measure: 'gallery-measure',
  /** Result of a measurement. */
  figure: 'gallery-figure',
};
